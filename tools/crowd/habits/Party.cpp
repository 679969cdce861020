#include "crowd/habits/Mind.h"
#include "social/chat/PlayerChat.h"
#include "social/party/PlayerParty.h"
#include "view/PartyInvitationController.h"

// Hunts with whoever is near: asks others to join, joins who asks, tells them where it fights, and leaves again one day.
class Party : public Mind {
public:
    explicit Party(const MindSetting& setting) : Mind(setting) {}

private:
    void Think(Player& player) override {
        if (!std::exchange(_listens, true)) player.GetWorld().Of<PartyInvitationController>().OnInvitation.Listen(&_ears, [this](const std::string& sender) { _askedBy = sender; });
        const PlayerParty& own = PlayerParty::Of(player);
        if (!_askedBy.empty()) PlayerParty::Of(player).CmdAcceptPartyInvitation(std::exchange(_askedBy, ""));
        else if (Random::Range(0, 40) == 0)
            if (const Player* other = Nearest<Player>(player, 18, [&](Player& each) { return own.CanInviteToParty(each) && !own.Contains(each.ObjectId()); }))
                PlayerParty::Of(player).CmdPartyInvite(other->ObjectId());
        if (own.InParty() && Random::Range(0, 100) == 0) player.Get<PlayerChat>()->CmdMsgParty("More of them over here!");
        if (own.InParty() && Random::Range(0, 2000) == 0) PlayerParty::Of(player).CmdLeaveParty();
        HuntMonsters(player);
    }
    Tracked _ears;
    std::string _askedBy;
    bool _listens = false;
};
HABIT(Party)
