#pragma once
#include "client/screens/Screen.h"

// Somebody invites the player to his guild. Refusing sends nothing to the server.
class UIGuildInvitationPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(QString text MEMBER _infoTxt NOTIFY changed)
public:
    explicit UIGuildInvitationPanel(Screens& all);
    bool IsModal() const override { return false; }  // invitations must not interrupt a fight
    Q_INVOKABLE void AcceptAction();
    Q_INVOKABLE void RefuseAction() { CloseAction(); }

private:
    void Draw() override;
    QString _infoTxt;
};
