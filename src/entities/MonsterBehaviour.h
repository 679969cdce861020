#pragma once
#include "fight/CombatModule.h"
#include <boost/describe.hpp>
#include <string>
#include <vector>

class Monster;

// Which attacks may turn into it when the target stands out of its range.
DESCRIBED_ENUM(MonsterBehaviourType, int32_t, All, Melee, Range)

// A special attack, as content/monsters.json describes it: a warning on the ground, the time to leave it, and the blow.
// What happens in one cast is kept with that cast, since many monsters share the attack.
struct MonsterBehaviour {
    std::string asset, behaviourMame;  // the latter is what players read
    DamageType _damageType = DamageType::Magic;
    DebuffType _debuffType = DebuffType::None;  // that a hit may bring
    MonsterBehaviourType _type{};
    float castingTime = 1, range = 0;  // seconds; range 0: whatever the distance
    float damageModifier = 2, _activationChance = 0.1f;
    float _radius = 0, lenghtInSeconds = 0;  // of circles, and of those that stay
    float size = 2, projectileSize = 1.5f, projectileSpeed = 1;
    int32_t number = 0, maxProjectiles = 0;           // of circles; of missiles
    bool onlyOnTargets = false, onlyTargets = false;  // no circle or storm without somebody to meet
    ProjectileType _projectile = ProjectileType::EnergyBall;
    std::string animation = "ShockWaveStaff";  // of the sheet "effects"
    std::string custopClip;                    // the sound of the blow
    void (*use)(Monster& monster, const MonsterBehaviour& behaviour, uint8_t index) = nullptr;
    float missileWidth = 0;  // of what it shoots, and of the warning

    float Radius() const { return _radius > 0 ? _radius : 1; }
    std::optional<DebuffType> Debuff() const {
        return _debuffType == DebuffType::None ? std::nullopt : std::optional(_debuffType);
    }
    bool IsActivated(Monster& monster, bool isRanged) const;
    void SetClass(std::string_view name);  // an error for an unknown one
};
BOOST_DESCRIBE_STRUCT(MonsterBehaviour, (),
    (asset, behaviourMame, _debuffType, _type, castingTime, range, damageModifier, _activationChance, _radius,
        lenghtInSeconds, size, projectileSize, projectileSpeed, number, maxProjectiles, onlyOnTargets, onlyTargets,
        _projectile, animation, custopClip))
