#pragma once
#include "client/screens/Screen.h"

// Somebody wants one in his guild. Only a yes is an answer.
class UIGuildInvitationPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(QString text MEMBER _infoTxt NOTIFY changed)
public:
    explicit UIGuildInvitationPanel(Screens& all);
    bool IsModal() const override { return false; }  // strangers must not stop a fight
    Q_INVOKABLE void AcceptAction();
    Q_INVOKABLE void RefuseAction() { CloseAction(); }

private:
    void Draw() override;
    QString _infoTxt;
};
