#pragma once
#include "fight/CombatModule.h"
#include <boost/describe.hpp>
#include <string>
#include <vector>

class Monster;

// Whether a special attack can replace a melee or a ranged attack when its target is farther away than `range`.
DESCRIBED_ENUM(MonsterBehaviourType, int32_t, All, Melee, Range)

// A special attack from content/monsters.json: a warning on the ground, time to walk out of it, and the blow. Many
// monsters share one object of this struct, so it must hold nothing that changes during an attack.
struct MonsterBehaviour {
    std::string asset, behaviourMame;  // behaviourMame is shown to players
    DamageType _damageType = DamageType::Magic;
    DebuffType _debuffType = DebuffType::None;  // that a hit can cause
    MonsterBehaviourType _type{};
    float castingTime = 1, range = 0;  // seconds; units, where 0 means any distance
    float damageModifier = 2, _activationChance = 0.1f;
    float _radius = 0, lenghtInSeconds = 0;  // of a circle, and how long it stays on the ground
    float size = 2, projectileSize = 1.5f, projectileSpeed = 1;
    int32_t number = 0, maxProjectiles = 0;           // how many circles and missiles
    bool onlyOnTargets = false, onlyTargets = false;  // no circle, or no storm, without a target
    ProjectileType _projectile = ProjectileType::EnergyBall;
    std::string animation = "ShockWaveStaff";  // of the sheet "effects"
    std::string custopClip;                    // sound of the blow
    void (*use)(Monster& monster, const MonsterBehaviour& behaviour, uint8_t index) = nullptr;
    float missileWidth = 0;  // of the missiles and of the lines that warn of them

    float Radius() const { return _radius > 0 ? _radius : 1; }
    std::optional<DebuffType> Debuff() const {
        return _debuffType == DebuffType::None ? std::nullopt : std::optional(_debuffType);
    }
    bool IsActivated(Monster& monster, bool isRanged) const;
    void SetClass(std::string_view name);  // throws if there is no attack of that name
};
BOOST_DESCRIBE_STRUCT(MonsterBehaviour, (),
    (asset, behaviourMame, _debuffType, _type, castingTime, range, damageModifier, _activationChance, _radius,
        lenghtInSeconds, size, projectileSize, projectileSpeed, number, maxProjectiles, onlyOnTargets, onlyTargets,
        _projectile, animation, custopClip))
