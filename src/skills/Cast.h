#pragma once
#include "growth/PlayerMasterySkill.h"
#include "player/Player.h"
#include "skills/Skills.h"
#include <map>
#include <set>

// One use of a skill, on the server. It is small and meant to be copied into lambdas that run later. All delayed
// actions and missiles of a cast end when the caster leaves the world, so `caster` is always valid. `target` may be
// gone by then.
struct Cast {
    Player& caster;
    const ScriptableSkill& skill;
    int level;
    Ref<GameEntity> target;  // null for skills that need no target
    bool fromHiding = caster.IsInvisible();

    // ---- Creatures that the caster may attack, at most `most` of them, in random order: all around a place, or those
    // around the caster that stand towards the target, within `arc` degrees.
    static constexpr std::size_t Everybody = ~std::size_t{0};
    std::vector<GameEntity*> Around(
        Vector2 centre, float radius, std::size_t most = Everybody, const GameEntity* except = nullptr) const;
    std::vector<GameEntity*> Ahead(
        float radius, float arc, std::size_t most = Everybody, const GameEntity* except = nullptr) const;
    // Whether an area of this skill affects a creature. Outside of PvP zones, areas of a murderer spare all players but
    // the target, so that it murders only whom it aims at.
    bool Affects(GameEntity& each) const;

    // ---- Damage. Strike can also set the creature on fire, with the skill's chance to ignite.
    CombatAttackResponse Strike(GameEntity& on, float factor = 1, float bonusCriticalRate = 0) const;
    CombatAttackResponse StrikeWithoutFire(GameEntity& on, float factor = 1, float bonusCriticalRate = 0) const;
    void Threaten(GameEntity& on, float damage) const;  // adds threat, which makes monsters attack the caster

    // ---- Missiles. `hit` is called only for creatures that the caster may attack. Shoot hits the target alone. Pierce
    // hits everything between two places once. Circle sends two missiles around the caster, which can hit a creature
    // several times.
    using Hit = std::function<void(GameEntity& met)>;
    void Shoot(GameAnimationProjectileType look, Hit hit, float radius = 0.2f) const;
    void Pierce(Vector2 from, Vector2 to, Hit hit, float radius = 0.1f, float speed = 12,
        std::function<void(Vector2)> end = {}) const;
    void Circle(float distance, Hit hit, float radius) const;
    // The place at the skill's range in the direction of the target, turned by `aside` degrees.
    Vector2 Reach(float aside = 0) const;
    // Missiles fly along the ground, but clients draw them as high as the caster's hands. The place where they draw
    // what is at `ground`.
    Vector2 Drawn(Vector2 ground) const { return ground + caster.TargetPoint() - caster.Position(); }
    GameAnimationProjectileType Loaded(GameAnimationProjectileType bow, GameAnimationProjectileType crossbow) const;

    // The caster runs to the target, and strikes everything around the target's place on arrival.
    void Dash(std::function<void(GameEntity& met)> strike) const;

    // ---- Delayed actions. A stun or the death of the caster cancels those of Then, but not those of Later. Later runs
    // the action at once if `seconds` is 0.
    void Then(float seconds, std::function<void()> action) const { caster.ActionWithDelay(std::move(action), seconds); }
    void Later(float seconds, std::function<void()> action) const;

    float Range() const { return skill.GetRange(caster); }
    std::optional<float> Mastery(MasterySkillType type) const { return caster.MasterySkills().TryGetBonus(type); }
    float Bonus(MasterySkillType type) const { return caster.MasterySkills().Bonus(type); }
    // For masteries whose value is a chance in percent.
    bool Rolls(MasterySkillType type) const { return Random::Value() < caster.MasterySkills().Fraction(type); }
    // Whether the target is still there and the caster may attack it.
    bool Reaches() const { return caster.CanAttackEntity(target.Get()); }
};

float OffhandRadius(const Player& player);  // units that the Offhand mastery adds to the radius of novas
