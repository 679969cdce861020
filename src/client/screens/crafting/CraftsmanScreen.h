#pragma once
#include "client/screens/PaidScreen.h"

// A window at a craftsman, with the coins in its head. His others are two taps away, without walking up to him again.
class CraftsmanScreen : public PaidScreen {
    Q_OBJECT
    Q_PROPERTY(double coins READ Coins NOTIFY changed)
    Q_PROPERTY(bool mayGoBack READ MayGoBack NOTIFY changed)
public:
    using PaidScreen::PaidScreen;
    void SetupPlayer(Player& player) override;  // whatever its character owns
    Q_INVOKABLE void BackAction();
    double Coins() const;
    bool MayGoBack() const;  // he has a menu
};
