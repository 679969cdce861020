#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

// The contracts that the player has taken, from the menu.
class UIContractsPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
    Q_PROPERTY(QString way MEMBER way NOTIFY changed)  // how to get a contract, while there is none
public:
    explicit UIContractsPanel(Screens& all);
    void SetupPlayer(Player& player) override;
    Rows* AllRows() { return &rows; }
    Rows rows;
    QString way;

private:
    void Draw(const Player& player) override;
};
