#pragma once
#include "client/screens/hud/ForegroundUIButtonsController.h"

// The fight's buttons for mouse and keys: each shows its key.
class ForegroundPcUIButtonsController : public ForegroundUIButtonsController {
    Q_OBJECT
    Q_PROPERTY(QString pickUpKey MEMBER pickUpKey NOTIFY changed)
    Q_PROPERTY(QString interactionKey MEMBER interactionKey NOTIFY changed)
    Q_PROPERTY(QString spot MEMBER spot NOTIFY changed)
public:
    using ForegroundUIButtonsController::ForegroundUIButtonsController;
    void SetupPlayer(Player&) override;
    void InteractionAction() override;        // gathers, unless somebody who serves players is near
    QString pickUpKey, interactionKey, spot;  // spot: the profession's picture if the interaction key would gather

private:
    void Draw(const Player& player) override;
};
