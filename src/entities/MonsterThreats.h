#pragma once
#include "entities/GameEntity.h"
#include <vector>

class Monster;

// Remembers how much each creature has hurt or taunted a monster. The monster attacks the one with the highest threat
// near by.
class MonsterThreats {
public:
    void Add(GameEntity* entity, int threat);
    int Get(const GameEntity* entity) const;
    void Clear() { _threats.clear(); }
    bool Empty() const { return _threats.empty(); }
    int Max() const;
    void FoundNoWayTo(const GameEntity* entity);
    // The greatest threat within the range, unless its chase would only end at a wall. Of two equal ones, the creature
    // that attacked first.
    GameEntity* CheckTarget(const Monster& monster, float chaseRange) const;

private:
    struct Threat {
        Ref<GameEntity> entity;
        int value;
        bool needsSight = false;  // it stood behind a wall, and no way led there
    };
    std::vector<Threat> _threats;
};

// The damage that a party, or a player without a party, has done to a monster.
struct AttackersGroup {
    std::optional<int> PartyId;
    Ref<Player> Attacker;  // the player who hit first; its party shares what the monster gives
    float Damage = 0;
};

// Remembers how much damage each player has done to a monster, which decides who gets its experience and drops.
class MonsterDamages {
public:
    void Add(GameEntity* entity, int damage);
    float Of(const Player& player) const;
    float AllDamages() const { return _allDamages; }  // includes damage for which no player is responsible
    // The player with the most damage who is still in the world, or null.
    Player* GetPlayerForLoot() const;
    std::vector<AttackersGroup> GetGroupedAttackers() const;

private:
    struct Entry {
        Ref<Player> player;
        std::string name;
        float damage;
        Player* Who() const;  // also somebody who has left the game and come back
    };
    std::vector<Entry> _damages;
    float _allDamages = 0;
};
