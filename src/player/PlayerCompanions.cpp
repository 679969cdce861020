/*
 * Answers questions about a player's party and guild: which members are near a place, who is a
 * friend, and what coin bonus applies.
 */
#include "foundation/GameUtils.h"
#include "player/Player.h"
#include "social/guild/PlayerGuild.h"
#include "social/party/PlayerParty.h"

std::vector<Player*> Player::Companions(Vector2 place, float range) {
    std::vector<Player*> near;
    const auto take = [&](Player* player) {
        if (player && GameUtils::IsInRange(*player, place, range)) near.push_back(player);
    };
    // In a party the player is found through the member list, so he is added by hand only without
    // one.
    const PlayerParty& party = PlayerParty::Of(*this);
    if (!party.InParty()) take(this);
    for (const GamePartyMember& member : party.Members()) take(party.Find(member));
    return near;
}

bool Player::IsFriend(const Player& other) const {
    return PlayerParty::Of(*this).IsFriend(other) || _guild->InSameGuild(other);
}

float Player::GetCoinsBonus() const { return _guild->GetCoinsBonus(); }
