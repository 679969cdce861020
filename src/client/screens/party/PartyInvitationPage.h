#pragma once
#include "client/screens/Screen.h"

// Another player invites this one to his party. The invitation stays until it is answered, or until the next one comes.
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
