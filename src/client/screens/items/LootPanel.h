#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include "model/GameItem.h"
#include "view/LootUIController.h"

class Loot;

// What the bags near by hold, the best first, and all their coins in one row. It follows what others take, and closes
// when nothing is left or one has walked away.
class LootPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
public:
    explicit LootPanel(Screens& all);
    void Open(const std::vector<Loot*>& loots);
    void Update(float) override;
    Q_INVOKABLE void PickUpAll();
    Q_INVOKABLE void PickupItemAction(int row);
    Q_INVOKABLE void ShowInventoryItemInfo(int row);
    Rows* AllRows() { return &rows; }
    Rows rows;

private:
    struct LootModel {
        int id;
        GameItem item;
        Ref<Loot> loot;
        uint8_t index;
    };
    static bool Before(const LootModel& one, const LootModel& other);
    void Draw() override;
    const LootModel* Find(int row) const;  // none for the coins
    struct Contents {
        std::size_t items = 0, inReach = 0;  // the second counts bags
        bool operator==(const Contents&) const = default;
    };
    Contents Look() const;
    LootUIController& _view;
    std::vector<Ref<Loot>> _loots;
    std::vector<LootModel> _items;
    Contents _drawn;
};
