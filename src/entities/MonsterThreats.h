#pragma once
#include "entities/GameEntity.h"
#include <vector>

// Whom a monster fights: who hurt or taunted it most and is still near. In the order in which they first did.
class MonsterThreats {
public:
    void Add(GameEntity* entity, int threat);
    int Get(const GameEntity* entity) const;
    void Clear() { _threats.clear(); }
    bool Empty() const { return _threats.empty(); }
    int Max() const;
    // On equal threat, who came first.
    GameEntity* CheckTarget(Vector2 position, float chaseRange) const;

private:
    struct Threat {
        Ref<GameEntity> entity;
        int value;
    };
    std::vector<Threat> _threats;
};

// The damage of a party together, or of a player without one.
struct AttackersGroup {
    std::optional<int> PartyId;
    Ref<Player> Attacker;  // without a party
    float Damage = 0;
};

// Who gets what a monster is worth. In the order of the first damage.
class MonsterDamages {
public:
    void Add(GameEntity* entity, int damage);
    void Clear() {
        _damages.clear();
        _allDamages = 0;
    }
    float Of(const Player& player) const;
    float AllDamages() const { return _allDamages; }  // also what nobody is credited with
    Player* GetPlayerForLoot() const;                 // who did most; none if nobody is left
    std::vector<AttackersGroup> GetGroupedAttackers() const;

private:
    struct Entry {
        Ref<Player> player;
        float damage;
    };
    std::vector<Entry> _damages;
    float _allDamages = 0;
};
