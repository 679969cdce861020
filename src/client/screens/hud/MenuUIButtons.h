/*
 * Declares the state and the actions of the corner's buttons; each Update asks for a refresh, for
 * which Draw fills the properties.
 */
#pragma once
#include "client/screens/Screen.h"

// The buttons in the upper right corner.
class MenuUIButtons : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(bool pvpShown MEMBER pvpShown NOTIFY changed)
    Q_PROPERTY(bool isPvpOn MEMBER isPvpOn NOTIFY changed)
    Q_PROPERTY(QString inventoryKey MEMBER inventoryKey NOTIFY changed)
    Q_PROPERTY(int points MEMBER points NOTIFY changed)  // attribute and talent points to spend
public:
    explicit MenuUIButtons(Screens& all) : BaseUIController(all) {}
    void Update(float) override { Changed(); }
    Q_INVOKABLE void OpenMenu();
    Q_INVOKABLE void OpenInventory();
    Q_INVOKABLE void OpenChat();
    Q_INVOKABLE void PvpAction();
    // The value of isPvpOn is also a memory: Draw reads the former one while the status is neither
    // on nor off.
    bool pvpShown = false, isPvpOn = false;
    int points = 0;
    QString inventoryKey;

private:
    void Draw() override;
};
