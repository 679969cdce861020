/*
 * Outside a guild it answers an invitation or, rarely, founds a guild of its own, and does nothing
 * else in that thought. Inside one it invites a player near by, and independent draws decide on
 * paying, changing ranks, kicking and leaving.
 */
#include "crowd/habits/Mind.h"
#include "social/guild/PlayerGuild.h"
#include "view/GuildInvitation.h"

// Founds a guild when it can pay for one, or joins who asks it; takes others in, pays into the
// treasury, and leaves some day.
class Guild : public Mind {
    using Mind::Mind;
    void Think(Player& player) override {
        if (_feet.Rests()) _feet.GoTo(_home + Random::InsideCircle() * 3);
        PlayerGuild& own = player.Guild();
        const auto once = [](int in) { return Random::Range(0, in) == 0; };
        if (!own.IsInGuild()) {
            if (!own._invitationFrom->empty())
                own.CmdAcceptGuildInvitation(player.GetWorld().Of<GuildInvitation>().guildName);
            else if (once(40) && own.CanCreateGuild())
                own.CmdCreateGuild(fmt::format("Crowd{}", Random::Range(0, 1000)),
                    static_cast<uint8_t>(Random::Range(0, GuildHelper::Emblems)), Color{});
            return;
        }
        // One member, perhaps itself, is drawn for all four commands below. The name is a copy, so
        // it does not depend on the list afterwards.
        const std::string somebody = Random::Element(own._members)->name;
        if (Player* other = Nearest<Player>(player, 20, [&](Player& each) { return own.CanInvite(each); }))
            own.CmdSendGuildInvitation(other->ObjectId());
        // With at least 11 coins and a payment of 9 at most, it cannot pay more than it has.
        if (once(8) && player.Coins() > 10) {
            own.CmdDepositCoins(Random::Range(1, 10));
            Hope(player, _deeds.paid);
        }
        // The draw comes first, so the guild's rules are asked only when it succeeds, here once in
        // 20 thoughts.
        if (once(20) && own.CanPromote(somebody)) own.CmdPromote(somebody);
        if (once(100) && own.CanDemote(somebody)) own.CmdDemote(somebody);
        if (once(100) && own.CanSetLeader(somebody)) own.CmdSetLeader(somebody);
        if (once(200) && own.CanKick(somebody)) own.CmdKick(somebody);
        if (once(400) && own.CanLeave()) own.CmdLeave();
    }
};
HABIT(Guild)
