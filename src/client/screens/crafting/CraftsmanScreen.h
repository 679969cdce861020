#pragma once
#include "client/screens/PaidScreen.h"

struct GameItem;

// A window of a craftsman, with the player's coins in its title. The back button leads to the craftsman's menu, and so
// to his other windows.
class CraftsmanScreen : public PaidScreen {
    Q_OBJECT
    Q_PROPERTY(double coins READ Coins NOTIFY changed)
    Q_PROPERTY(bool mayGoBack READ MayGoBack NOTIFY changed)
public:
    using PaidScreen::PaidScreen;
    void SetupPlayer(Player& player) override;  // redraws whenever the character's coins or items change
    void BackAction() override;
    double Coins() const;
    bool MayGoBack() const;  // whether this craftsman has a menu

protected:
    // Whether a player could regret it if this item were sold or salvaged: ask him first.
    static bool IsValuable(const GameItem& item);
};
