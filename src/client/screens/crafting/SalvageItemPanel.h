#pragma once
#include "client/controls/ItemRows.h"
#include "client/screens/crafting/CraftsmanScreen.h"
#include <map>
#include <set>

DESCRIBED_ENUM(SalvageSelectType, int32_t, None, All, Arrows, Weapons, Armors, Tools, Sigils)

// The part of the window that shows which materials the tapped item may give, and asks how many units to salvage.
class SalvageDetails : public QObject {
    Q_OBJECT
    Q_PROPERTY(bool shown MEMBER shown NOTIFY changed)
    Q_PROPERTY(Row line MEMBER line NOTIFY changed)
    Q_PROPERTY(Rows* results READ Results CONSTANT)
    Q_PROPERTY(bool uncertain MEMBER uncertain NOTIFY changed)
    Q_PROPERTY(int most MEMBER most NOTIFY changed)
    Q_PROPERTY(int amount MEMBER amount NOTIFY changed)
    Q_PROPERTY(QString amountText READ AmountText NOTIFY changed)
public:
    void Show(const GameItem& item);
    Q_INVOKABLE void LookAction() { look(item); }
    Q_INVOKABLE void SalvageAction() { salvage(item, amount); }
    Q_INVOKABLE void CloseAction() {
        item = {};
        shown = false;
        emit changed();
    }
    Rows* Results() { return &_ingredients; }
    QString AmountText() const { return QString("%1 / %2").arg(amount).arg(most); }
    std::function<void(const GameItem&)> look;
    std::function<void(const GameItem&, int)> salvage;
    GameItem item;
    Row line;
    bool shown = false, uncertain = false;
    int most = 1, amount = 1;

signals:
    void changed();

private:
    Rows _ingredients;
};

// Turns items back into materials: the one whose card is open, or all that are ticked.
class SalvageItemPanel : public CraftsmanScreen {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(Rows* kinds READ Kinds CONSTANT)
    Q_PROPERTY(int count MEMBER count NOTIFY changed)
    Q_PROPERTY(SalvageDetails* details READ Details CONSTANT)
public:
    explicit SalvageItemPanel(Screens& all);
    void Show() override {
        _selectedItems.clear();
        _before.clear();  // the window may have been closed before the server answered
        _details.CloseAction();
        Changed();
        CraftsmanScreen::Show();
    }
    Q_INVOKABLE void TickAction(int row);
    Q_INVOKABLE void DetailsAction(int row);
    Q_INVOKABLE void Select(int type);
    Q_INVOKABLE void SalvageSelectedAction();
    Rows* AllRows() { return &_items.rows; }
    Rows* Kinds() { return &_kinds; }
    SalvageDetails* Details() { return &_details; }
    int count = 0;  // of ticked items

private:
    void Draw(const Player& player) override;
    // Sends the request, after a question if some of these items are valuable, or wings.
    void Salvage(const std::vector<GameItem>& items, const std::function<void(Player&)>& request);
    void TellGain(const Player& player);
    std::map<int, int> _before;  // the inventory at that time, as numbers of units by hash
    ItemRows _items;
    Rows _kinds;
    SalvageDetails _details;
    std::set<std::string, std::less<>> _selectedItems;  // by id
};
