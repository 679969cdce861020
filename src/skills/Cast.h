#pragma once
#include "growth/PlayerMasterySkill.h"
#include "player/Player.h"
#include "skills/Skills.h"
#include <map>
#include <set>

// One use of a skill, on the server. A small value: whatever happens later keeps a copy, and what several of its blows
// share is kept by the function that they call. All that a cast sets off ends when its caster leaves the world, so the
// caster is always there. The target may be gone by then.
struct Cast {
    Player& caster;
    const ScriptableSkill& skill;
    int level;
    Ref<GameEntity> target;  // none for a skill that needs none

    // ---- Whom it meets: those whom the caster may attack, in any order and at most so many.
    static constexpr std::size_t Everybody = ~std::size_t{0};
    std::vector<GameEntity*> Around(
        Vector2 centre, float radius, std::size_t most = Everybody, const GameEntity* except = nullptr) const;
    std::vector<GameEntity*> Ahead(
        float radius, float arc, std::size_t most = Everybody, const GameEntity* except = nullptr) const;

    // ---- What it does to them.
    // A hit may ignite.
    CombatAttackResponse Strike(GameEntity& on, float factor = 1, float bonusCriticalRate = 0) const;
    CombatAttackResponse StrikeWithoutFire(GameEntity& on, float factor = 1, float bonusCriticalRate = 0) const;
    void Threaten(GameEntity& on, float damage) const;  // a monster turns to who seems so dangerous

    // ---- Missiles, which meet those whom the caster may attack: one that is meant for the target alone, one that
    // pierces whatever stands on its way, and two that fly around the caster and meet each as often as they come by.
    using Hit = std::function<void(GameEntity& met)>;
    void Shoot(GameAnimationProjectileType look, Hit hit, float radius = 0.2f) const;
    void Pierce(Vector2 from, Vector2 to, Hit hit, float radius = 0.1f, float speed = 12,
        std::function<void(Vector2)> end = {}) const;
    void Circle(float distance, Hit hit, float radius) const;
    Vector2 Reach(float aside = 0) const;  // where a missile towards the target ends; so many degrees aside
    GameAnimationProjectileType Loaded(GameAnimationProjectileType bow, GameAnimationProjectileType crossbow) const;

    // To where the target stands now, and then at all around that place.
    void Dash(std::function<void(GameEntity& met)> strike) const;

    // ---- Later. A stun or the caster's death ends what `Then` waits for, never what `Later` does, which without
    // a wait comes at once.
    void Then(float seconds, std::function<void()> action) const { caster.ActionWithDelay(std::move(action), seconds); }
    void Later(float seconds, std::function<void()> action) const;

    float Range() const { return skill.GetRange(caster); }
    std::optional<float> Mastery(MasterySkillType type) const { return caster.MasterySkills().TryGetBonus(type); }
    float Bonus(MasterySkillType type) const { return caster.MasterySkills().Bonus(type); }
    // Its value is a chance.
    bool Rolls(MasterySkillType type) const { return Random::Value() < caster.MasterySkills().Fraction(type); }
    // The target is still there and may be struck.
    bool Reaches() const { return caster.CanAttackEntity(target.Get()); }
};

float OffhandRadius(const Player& player);  // so much wider is a nova for who has mastered what its other hand holds
