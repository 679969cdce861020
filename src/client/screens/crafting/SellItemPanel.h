#pragma once
#include "client/controls/ItemRows.h"
#include "client/screens/crafting/CraftsmanScreen.h"
#include <set>

// Sells all ticked items at once. Valuable ones are ticked only after a question.
class SellItemPanel : public CraftsmanScreen {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(Rows* chosen READ Chosen CONSTANT)
    Q_PROPERTY(QString value MEMBER _value NOTIFY changed)
    Q_PROPERTY(bool ready MEMBER ready NOTIFY changed)
public:
    using CraftsmanScreen::CraftsmanScreen;
    void Show() override {
        _selectedItems.clear();
        Changed();
        CraftsmanScreen::Show();
    }
    Q_INVOKABLE void TickAction(int row);
    Q_INVOKABLE void AllAction();  // ticks all but what may be worth keeping; the next press unticks them
    Q_INVOKABLE void LookAction(int row);
    Q_INVOKABLE void SellAction();
    Rows* AllRows() { return &_items.rows; }
    Rows* Chosen() { return &_chosen; }
    QString _value;  // of all that is ticked
    bool ready = false;

private:
    void Draw(const Player& player) override;
    ItemRows _items;
    Rows _chosen;
    std::set<std::string, std::less<>> _selectedItems;  // by id
};
