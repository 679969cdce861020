#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"

// The progress of the player's contracts, on the heads-up display.
class ContractProgressController : public BaseUIController {
    Q_OBJECT
    Q_PROPERTY(Rows* contracts READ Contracts CONSTANT)
public:
    using BaseUIController::BaseUIController;
    void SetupPlayer(Player& player) override;
    Rows* Contracts() { return &contracts; }
    Rows contracts;

private:
    void Draw(const Player& player) override;
};
