#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include "model/GameItem.h"
#include "view/LootUIController.h"
#include <map>

class Loot;

// Lists the contents of all loot bags near by, the best items first, with their coins summed up in one row. It is
// updated when other players take something, and closes when nothing is left or the player has walked away.
class LootPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
public:
    explicit LootPanel(Screens& all);
    void Open(const std::vector<Loot*>& loots);
    void Update(float) override;
    Q_INVOKABLE void PickUpAll();
    Q_INVOKABLE void FightOn();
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
    const LootModel* Find(int row) const;  // null for the row of the coins
    struct Contents {
        std::size_t items = 0, inReach = 0;  // items: in all bags; inReach: bags close enough to take from
        bool operator==(const Contents&) const = default;
    };
    Contents Look() const;
    LootUIController& _view;
    std::vector<Ref<Loot>> _loots;
    std::vector<LootModel> _items;
    // The numbers of the rows, by bag and slot. An item keeps its number while the window is open.
    std::map<std::pair<int, uint8_t>, int> _numbers;
    Contents _drawn;
};
