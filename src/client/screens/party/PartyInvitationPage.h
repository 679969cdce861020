#pragma once
#include "client/screens/Screen.h"

// Somebody asks one to join his party. It stays until it is answered, or until somebody else asks.
class PartyInvitationPage : public Screen {
    Q_OBJECT
    Q_PROPERTY(QString text MEMBER text NOTIFY changed)
public:
    explicit PartyInvitationPage(Screens& all);
    void PlayerGone() override { SetOpen(false); }
    Q_INVOKABLE void ConfirmAction();
    Q_INVOKABLE void RefuseAction() { SetOpen(false); }
    QString text;

private:
    std::string _sender;
};
