#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include "model/CharacterTypes.h"

// Everything a craftsman does, one tap away: his lists of recipes, and his services.
class MenuCraftingPanel : public ServiceScreen {
    Q_OBJECT
    Q_PROPERTY(QString title MEMBER title NOTIFY changed)
    Q_PROPERTY(Rows* lists READ Lists CONSTANT)
public:
    explicit MenuCraftingPanel(Screens& all)
        : ServiceScreen(all, "Weaponsmithing", "Armoring", "Engineering", "Arcana", "Jewelery") {}
    Q_INVOKABLE void ListAction(int id);
    Q_INVOKABLE void UpgradeOnClick();
    Q_INVOKABLE void RepairOnClick();
    Q_INVOKABLE void SalvageOnClick();
    Q_INVOKABLE void SellOnClick();
    Rows* Lists() { return &_lists; }
    QString title;

private:
    void Draw(const Player& player) override;
    template <class Window> void Open();  // in place of the menu
    Rows _lists;
};
