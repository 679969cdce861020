#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

// The menu. Each button closes it and opens a window.
class UICommandPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(Rows* buttons READ Buttons CONSTANT)
public:
    explicit UICommandPanel(Screens& all) : UIComponentBehaviour(all) {}
    void SetupPlayer(Player& player) override;
    Rows* Buttons() { return &buttons; }
    Q_INVOKABLE void ChooseAction(int id);
    Rows buttons;

private:
    void Draw() override;
};
