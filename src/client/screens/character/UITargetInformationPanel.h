#pragma once
#include "client/screens/Screen.h"
#include "engine/objects/Ref.h"

// What can be done with another player: invite, inspect, whisper. It closes when that player is gone or too far away.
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
    QString title, look, hindrance;  // hindrance: why this player can't be invited
    bool mayInviteToParty = false, mayInviteToGuild = false;

private:
    using UIComponentBehaviour::Show;
    void Draw(const Player& player) override;
    Ref<Player> _target;
};
