#pragma once
#include "client/screens/hud/ForegroundUIButtonsController.h"

// The same with a mouse and keys, each button with its key.
class ForegroundPcUIButtonsController : public ForegroundUIButtonsController {
    Q_OBJECT
    Q_PROPERTY(QString pickUpKey MEMBER pickUpKey NOTIFY changed)
    Q_PROPERTY(QString interactionKey MEMBER interactionKey NOTIFY changed)
    Q_PROPERTY(QString spot MEMBER spot NOTIFY changed)
public:
    using ForegroundUIButtonsController::ForegroundUIButtonsController;
    void SetupPlayer(Player&) override;
    void InteractionAction() override;        // gathers where nobody serves
    QString pickUpKey, interactionKey, spot;  // spot: the profession's picture, while the interaction's key gathers

private:
    void Draw(const Player& player) override;
};
