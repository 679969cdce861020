#pragma once
#include "engine/objects/Ref.h"
#include "model/CharacterTypes.h"
#include "model/SocialTypes.h"
#include <algorithm>
#include <string>
#include <vector>

class Player;

struct GamePartyMember {
    std::string nickname;
    int32_t objectId = 0;
    ClassType classType{};
    Ref<Player> player;  // on the server only
    friend bool operator==(const GamePartyMember&, const GamePartyMember&) = default;
};
BOOST_DESCRIBE_STRUCT(GamePartyMember, (), (nickname, objectId, classType))

struct GameParty {
    static constexpr int LevelRequiredToCreateParty = 1, LevelGap = 400, Capacity = 5;

    int32_t partyId = 0, partyVersion = 0;
    std::vector<GamePartyMember> members;  // the leader first; none in the empty party
    PartyShareLootOption partyShareLoot{};
    uint8_t lootSequenceNumber = 0;  // on the server only

    static GameParty Create(GamePartyMember leader, GamePartyMember member);  // with an id of its own
    const GamePartyMember& Leader() const { return members.front(); }
    bool Contains(int32_t objectId) const { return std::ranges::count(members, objectId, &GamePartyMember::objectId); }
    bool Contains(std::string_view nickname) const {
        return std::ranges::count(members, nickname, &GamePartyMember::nickname);
    }
    bool IsFull() const { return members.size() == Capacity; }
    // The factor for the experience of a kill that so many members share. `goldParty`: they are of at least three
    // classes.
    static float GetPartyBonus(int members, bool goldParty);
    friend bool operator==(const GameParty&, const GameParty&) = default;
};
BOOST_DESCRIBE_STRUCT(GameParty, (), (partyId, partyVersion, members, partyShareLoot))
