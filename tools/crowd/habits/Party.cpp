#include "crowd/habits/Mind.h"
#include "social/chat/PlayerChat.h"
#include "social/party/PlayerParty.h"

// Hunts with whoever is near: asks others to join, joins who asks, tells them where it fights, and
// leaves again one day.
class Party : public Mind {
    using Mind::Mind;

    void Think(Player& player) override {
        TeamUp(player);
        const PlayerParty& own = PlayerParty::Of(player);
        if (own.InParty() && Random::Range(0, 100) == 0)
            player.Get<PlayerChat>()->CmdMsgParty("More of them over here!");
        if (own.InParty() && Random::Range(0, 2000) == 0) PlayerParty::Of(player).CmdLeaveParty();
        HuntMonsters(player);
    }
};
HABIT(Party)
