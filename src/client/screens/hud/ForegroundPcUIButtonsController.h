#pragma once
#include "client/screens/hud/ForegroundUIButtonsController.h"

// The fight's buttons for mouse and keys: each shows its key.
class ForegroundPcUIButtonsController : public ForegroundUIButtonsController {
    Q_OBJECT
    Q_PROPERTY(QString pickUpKey MEMBER pickUpKey NOTIFY changed)
    Q_PROPERTY(QString interactionKey MEMBER interactionKey NOTIFY changed)
    Q_PROPERTY(QString spot MEMBER spot NOTIFY changed)
    Q_PROPERTY(QString rest MEMBER rest NOTIFY changed)
public:
    using ForegroundUIButtonsController::ForegroundUIButtonsController;
    void SetupPlayer(Player&) override;
    void InteractionAction() override;  // gathers, unless somebody who serves players is near
    QString pickUpKey, interactionKey;
    QString spot, rest;  // if the interaction key gathers: the profession's picture, and the seconds until the next try

private:
    void Draw(const Player& player) override;
};
