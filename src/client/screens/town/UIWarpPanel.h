/*
 * Declares the travel screen, which offers its places as rows and takes the id of the chosen row
 * back in WarpAction.
 */
#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

// The menu's "Travel": all places to which the player can warp.
class UIWarpPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(double coins MEMBER coins NOTIFY changed)
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
public:
    using UIComponentBehaviour::UIComponentBehaviour;
    void SetupPlayer(Player& player) override;
    void Show() override;
    Q_INVOKABLE void WarpAction(int id);
    Rows* AllRows() { return &rows; }
    // A double, because QML numbers are doubles and an int could overflow.
    double coins = 0;
    Rows rows;

private:
    void Draw(const Player& player) override;
};
