#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

// The menu. Each button closes it and opens a window. Many of these windows also have a key.
class UICommandPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(Rows* buttons READ Buttons CONSTANT)
public:
    explicit UICommandPanel(Screens& all) : UIComponentBehaviour(all) {}
    void SetupPlayer(Player& player) override;
    void Show() override;
    Rows* Buttons() { return &buttons; }
    Q_INVOKABLE void ChooseAction(int id);
    void PressKey(int code);                // opens the key's window or, if that is open, closes it
    QString KeyOf(const char* text) const;  // the key of the window that has this text in the menu; empty on a phone
    Rows buttons;

private:
    void Draw() override;
};
