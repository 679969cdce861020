#pragma once
#include "client/screens/Screen.h"
#include "engine/objects/Ref.h"

// Another player, and what one can do with him. It closes when he is gone or too far away.
class UITargetInformationPanel : public UIComponentBehaviour {
    Q_OBJECT
    Q_PROPERTY(QString title MEMBER title NOTIFY changed)
    Q_PROPERTY(QString look MEMBER look NOTIFY changed)
    Q_PROPERTY(QString hindrance MEMBER hindrance NOTIFY changed)
    Q_PROPERTY(bool mayInviteToParty MEMBER mayInviteToParty NOTIFY changed)
    Q_PROPERTY(bool mayInviteToGuild MEMBER mayInviteToGuild NOTIFY changed)
public:
    explicit UITargetInformationPanel(Screens& all) : UIComponentBehaviour(all) {}
    void Show(Player& target);
    void Update(float) override;
    Q_INVOKABLE void PartyAction();
    Q_INVOKABLE void GuildInvitationAction();
    Q_INVOKABLE void InspectAction();
    QString title, look, hindrance;  // hindrance: why one can't invite him
    bool mayInviteToParty = false, mayInviteToGuild = false;

private:
    using UIComponentBehaviour::Show;
    void Draw(const Player& player) override;
    Ref<Player> _target;
};
