/*
 * Works out what a skill costs, how far it reaches and how much it hurts for a given caster and
 * level, and decides whether it may be cast. The skill is constant data, which the methods combine
 * with the player's weapon, attributes and masteries. Client and server both ask CanUseSkill, so
 * they judge a cast by the same rules, except that Sees demands more on the server. Levels count
 * from 1, so values that lie between a first and a last level are reached in MaxLevel - 1 steps.
 */
#include "skills/ScriptableSkill.h"
#include "engine/net/NetworkObject.h"
#include "fight/Opponents.h"
#include "foundation/Rounding.h"
#include "growth/PlayerMasterySkill.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "skills/PlayerSkills.h"
#include "skills/Skills.h"

namespace {
float F(int value) { return static_cast<float>(value); }

// A client knows only what it is shown; on the server the id of a target could name anybody in the world.
bool Sees(const Player& player, const GameEntity& other) {
    return player.GetWorld().IsClient() || std::ranges::count(other.Network().Observers(), player.OwnerConnection());
}
}

const std::vector<const ScriptableSkill*>& ScriptableSkill::All() {
// A skill must be listed in SKILLS, or neither All nor Find knows it.
#define ADDRESS(name) &Skills::name,
    static const std::vector<const ScriptableSkill*> all{SKILLS(ADDRESS)};
    return all;
}

const ScriptableSkill* ScriptableSkill::Find(::SkillType type) {
    // Built once, on the first call, and indexed by the number of the type, which must stay below
    // 256. Types without a skill stay null.
    static const auto byType = [] {
        std::array<const ScriptableSkill*, 256> found{};
        for (const ScriptableSkill* each : All()) found[static_cast<std::size_t>(each->SkillType)] = each;
        return found;
    }();
    return byType[static_cast<std::size_t>(type)];
}

int ScriptableSkill::GetLearnOrUpgradeCost(int skillLevel) const {
    const int required = GetLevelRequirement(skillLevel);
    if (skillLevel == 0) return 0;
    // Above level 3 the price grows with the square of the required level: a skill that starts at
    // character level 1 costs 150 coins to learn, then 588 for level 2, which requires 7.
    if (required <= 3) return required < 3 ? 150 : 190;
    return RoundToInt(F(required) / 12.5f * 150 * F(required));
}
// Does not look at the level learned so far; callers pass the next one.
bool ScriptableSkill::CanUpgrade(const Player& player, int skillLevel) const {
    return skillLevel <= MaxLevel && player.Coins() >= GetLearnOrUpgradeCost(skillLevel) &&
           player.CurrentLevel() >= GetLevelRequirement(skillLevel);
}

int ScriptableSkill::GetManaCost(const Player& player, int skillLevel) const {
    // From 10 to 30 mana over 5 levels the step is 5, so level 3 costs 20, and 18 with a reduction
    // of a tenth. A single level has no step, which also avoids dividing by zero.
    const float step = MaxLevel > 1 ? F(MaxManaCost - BaseManaCost) / F(MaxLevel - 1) : 0;
    const int cost = RoundToInt(F(BaseManaCost) + step * F(skillLevel - 1));
    return RoundToInt((1 - player.MasterySkills().Fraction(MasterySkillType::ManaReduction)) * F(cost));
}

float ScriptableSkill::GetCooldown(const Player& player) const {
    // The minimum is applied last, so no reduction gets below it. An attack cooldown of 2 seconds
    // and a factor of 3 give 5.1 seconds.
    return std::max(
        (1 - player.CooldownReduction()) * (player.CalculateAttackCooldown() * 0.85f * Cooldown), LeastCooldown);
}

int ScriptableSkill::GetManaCostNow(const Player& player, int skillLevel) const {
    return SkillType == SkillType::SummonSpider && player.Get<PlayerSkills>()->RangerSummon()
               ? 0
               : GetManaCost(player, skillLevel);
}

bool ScriptableSkill::NeedsTarget(const Player& player) const {
    return Target != SkillTarget::Nobody && (!AimsWithStaffAlone || player.Equipment().Weapon().IsStaff());
}
bool ScriptableSkill::IsWeaponTypeRequiredMatch(const Player& player) const {
    return RequiredWeaponTypes.empty() || std::ranges::find(RequiredWeaponTypes,
                                              player.Equipment().Weapon().WeaponType()) != RequiredWeaponTypes.end();
}
float ScriptableSkill::GetRange(const Player& player) const {
    // The staff's range goes before the general one, and the weapon's own range counts only if
    // neither is set.
    if (StaffRange > 0 && player.Equipment().Weapon().IsStaff()) return StaffRange;
    if (Range > 0) return Range;
    return IsWeaponTypeRequiredMatch(player) ? player.Equipment().GetWeaponAttackRange()
                                             : GameConstants::NormalWeaponRange;
}

int ScriptableSkill::GetDamage(int skillLevel) const {
    // If only one of the two values is set, it holds at all levels. Otherwise 10 to 30 over 5
    // levels gives 20 at level 3.
    if (BaseDamage == 0 || MaxBaseDamage == 0 || MaxLevel == 1) return std::max(BaseDamage, MaxBaseDamage);
    return RoundFloorToInt(F(BaseDamage) + F(MaxBaseDamage - BaseDamage) / F(MaxLevel - 1) * F(skillLevel - 1));
}

float ScriptableSkill::GetFullDamage(const Player& player, int skillLevel) const {
    float more = Strengthener ? player.MasterySkills().Bonus(*Strengthener) : 0;
    // The skill's value is a divisor: 90 strength at 60 points each adds 1.5. Zero leaves the
    // attribute out.
    if (Strength > 0) more += F(player.Strength()) / Strength;
    if (Agility > 0) more += F(player.Agility()) / Agility;
    if (Intelligence > 0) more += F(player.Intelligence()) / Intelligence;
    if (MoreDamage) more += MoreDamage(player);
    return F(GetDamage(skillLevel)) + more;
}

float ScriptableSkill::GetSkillBonusPower(int skillLevel) const {
    // Without a minimum the line starts at level 0, so level 1 already has a share: a maximum of
    // 0.5 over 5 levels gives 0.1.
    if (MinBonusSkillDmg == 0) return MaxBonusSkillDmg / F(MaxLevel) * F(skillLevel);
    if (MaxLevel == 1) return MinBonusSkillDmg;
    return ((MaxBonusSkillDmg * 100 - MinBonusSkillDmg * 100) / F(MaxLevel - 1) * F(skillLevel - 1) +
               MinBonusSkillDmg * 100) /
           100;
}

float ScriptableSkill::GetIgniteChance(int skillLevel) const {
    // The first upgrade counts twice: with 0.1 more over 5 levels, level 2 adds 0.04 and each
    // later level 0.02.
    return skillLevel <= 1 ? BaseIgniteChance : BaseIgniteChance + MoreIgniteChance / F(MaxLevel) * F(skillLevel);
}

bool ScriptableSkill::ClientCanUseSkill(const Player& caster, int skillLevel) const {
    return IsWeaponTypeRequiredMatch(caster) && (!RequiresShield || caster.Equipment().Offhand().IsShield()) &&
           !caster.IsDead() && caster.CurrentMana() >= GetManaCostNow(caster, skillLevel);
}

bool ScriptableSkill::CanUseSkill(Player& caster, GameEntity* target, int skillLevel) const {
    if (!ClientCanUseSkill(caster, skillLevel)) return false;
    if (!NeedsTarget(caster)) return true;
    // This mastery replaces the checks of range and side below.
    if (UnboundBy && caster.MasterySkills().TryGetBonus(*UnboundBy)) return target && Sees(caster, *target);
    if (!caster.IsTargetInRange(target, GetRange(caster))) return false;
    if (Target == SkillTarget::Enemy) return caster.CanAttackEntity(target);
    // A creature is judged by the player who answers for it; without one it gets no help.
    const Player* helped = target->Responsible();
    return helped && !target->IsDead() &&
           (Target == SkillTarget::Ally ? caster.IsFriend(*helped) : !AreOpponents(caster, *helped));
}
