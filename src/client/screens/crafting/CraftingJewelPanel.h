/*
 * Holds what the layout of the jewel window binds to: the jewels to choose from, the single
 * ingredient and the details of the chosen jewel. The choice is one pointer; the details are
 * filled from it at each draw that finds it set.
 */
#pragma once
#include "client/controls/Rows.h"
#include "client/screens/crafting/CraftsmanScreen.h"

class JewelItem;

// Ten shards become a jewel: the jeweller's list of jewels as a window of its own.
class CraftingJewelPanel : public CraftsmanScreen {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(Rows* ingredients READ Ingredients CONSTANT)
    Q_PROPERTY(bool selected READ IsSelected NOTIFY changed)
    Q_PROPERTY(bool ready MEMBER ready NOTIFY changed)
    Q_PROPERTY(int outcome MEMBER outcome CONSTANT)
    Q_PROPERTY(ItemIconUIController item MEMBER item NOTIFY changed)
    Q_PROPERTY(QString name MEMBER name NOTIFY changed)
    Q_PROPERTY(QString professionLevel MEMBER professionLevel NOTIFY changed)
    Q_PROPERTY(QString chance MEMBER chance CONSTANT)
public:
    using CraftsmanScreen::CraftsmanScreen;
    // The earlier choice is dropped before the base class shows the window, so it opens with no
    // jewel selected.
    void Show() override {
        _jewelForCraft = nullptr;
        Changed();
        CraftsmanScreen::Show();
    }
    Q_INVOKABLE void OnClickAction(int hash);
    Q_INVOKABLE void ShowItemInfoAction();
    Q_INVOKABLE void CraftAction();
    Rows* AllRows() { return &_rows; }
    Rows* Ingredients() { return &_ingredients; }
    bool IsSelected() const { return _jewelForCraft; }
    bool ready = false;
    int outcome = 0;  // it never fails
    ItemIconUIController item;
    QString name, professionLevel, chance = "100%";

private:
    void Draw(const Player& player) override;
    Rows _rows, _ingredients;
    // Null while nothing is chosen. It points to an item of the common item list and is not owned
    // here.
    const JewelItem* _jewelForCraft = nullptr;
};
