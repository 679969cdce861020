/*
 * Turns one attack into damage. CombatAttack rolls whether it lands, builds the raw damage,
 * subtracts the defence and applies the modifiers of both sides, while virtual methods supply what
 * differs between kinds of attacker. DoDamage then lets a mana shield take its part and passes the
 * rest to the defender. It lowers `damage` in place, so AfterDamage and the response see only what
 * was left.
 */
#include "fight/BaseCombatModule.h"
#include "entities/Monster.h"
#include "foundation/Rounding.h"
#include "player/Player.h"

// Chances are rolled in this order: hit, parry, critical, excellent, ignored defence, double damage, amount of damage,
// block.
CombatAttackResponse BaseCombatModule::CombatAttack(const CombatInfo& info) const {
    using enum FloatingValueType;
    GameEntity &attacker = *info.attacker, &defender = *info.defender;
    if (!Roll(GetHitChance(attacker, defender))) {
        ShowNoDamagePopup(attacker, defender, Miss);
        return CombatAttackResponse{};
    }
    if (Roll(defender.ParryChance())) {
        ShowNoDamagePopup(attacker, defender, Parry);
        return CombatAttackResponse{};
    }

    const bool critical = Roll(attacker.CriticalDamageRate() + info.bonusCriticalDamageRate),
               excellent = IsExcellent(attacker);
    float defense =
        static_cast<float>(defender.GetBuffProtectBonus() + GetDefense(attacker, defender, info.damageType));
    const auto [min, max] = GetBaseDamage(attacker, &defender, info.skill);
    // The result is rounded down: ignoring 0.25 of a defence of 50 leaves 37, not 37.5.
    if (const float ignored = GetIgnoreDefense(attacker); ignored > 0) defense = std::floor((1 - ignored) * defense);
    const bool isDouble = Random::Value() < attacker.DoubleDamageChance();

    // The 0 is only a placeholder: if max is above min, one of the branches below replaces it. If
    // not, min stands, and Random::Range is not asked for an empty range.
    float raw = static_cast<float>(max <= min ? min : 0);
    FloatingValueType kind = Normal;
    if (excellent) {
        // Excellent wins over critical but includes its bonus: with a max of 100, a critical bonus
        // of 20 and an excellent bonus of 15 it gives 145, where a critical hit gives 120.
        raw = GetExcellentDmgBonus(attacker) + static_cast<float>(attacker.CriticalDamageBonus()) +
              static_cast<float>(max) * 1.1f;
        kind = Excellent;
    } else if (critical) {
        // The sum is made in 64 bits so that a large bonus cannot overflow an int.
        raw = static_cast<float>(int64_t{max} + attacker.CriticalDamageBonus());
        kind = Critical;
    } else if (max > min) {
        raw = static_cast<float>(Random::Range(min, max));
    }

    // The level multiplier scales the raw damage but not the defence. The result can be negative
    // here; the minimum near the end lifts it again.
    float damage = GetLevelDiffMultiplier(attacker, defender) * raw - defense;
    const auto* player = dynamic_cast<const Player*>(&defender);
    const bool pvp = player && dynamic_cast<const Player*>(&attacker);
    if (Roll(defender.BlockChance() * (pvp ? 0.5f : 1))) {
        damage *= 0.25f;
        kind = Block;
    }
    // Perks count in percent and GetAbsorbDamage as a fraction. Each is capped at three quarters
    // on its own, so with both at the cap 100 damage becomes 25 and then 6.25.
    if (player)
        damage *= 1 - std::min(player->Perk(PerkType::DamageDecrease) + player->Perk(PerkType::DamageDecreaseLegendary),
                          75.0f) /
                          100;
    if (const GameDebuff* weak = attacker.TryGetActiveDebuff(DebuffType::DamageReduction))
        damage *= 1 - static_cast<float>(weak->value) / 100;
    if (player) damage *= 1 - std::min(player->GetAbsorbDamage(), 0.75f);
    damage *= GetSkillPower(attacker, defender, info.skill);
    if (info.isInvisibilityDamage) damage *= 2;
    // DoubleDamage replaces the kind chosen so far, even Block. Together with an attack from
    // invisibility the damage is multiplied by four.
    if (isDouble) {
        damage *= 2;
        kind = DoubleDamage;
    }
    if (const auto* monster = dynamic_cast<const ::Monster*>(&defender))
        damage *= (monster->IsBoss() ? 0.7f : 1) * (monster->IsElite() ? 0.85f : 1);
    // The attacker's minimum applies before damageFactor, the 1 after it: a minimum of 5 with a
    // factor of 0.1 gives 0.5, which is raised to 1.
    damage = std::max(std::max(GetEntityMinimalDamage(attacker, defender), damage) * info.damageFactor, 1.0f);

    DoDamage(attacker, defender, kind, damage);
    AfterDamage(info, defense, damage);
    return {damage > 0, RoundFloorToInt(damage)};
}

float BaseCombatModule::GetHitChance(const GameEntity& attacker, const GameEntity& defender) const {
    const auto defence = static_cast<float>(defender.DefenseRate()), attack = static_cast<float>(attacker.AttackRate());
    // A defence of 100 against an attack of 300 gives 100 - 10000 / 400 = 75, so a chance of 0.75.
    // However high the defence, 5 percent remain.
    return std::max((100 - defence * 100 / (attack + 100)) / 100, 0.05f);
}

float BaseCombatModule::GetEntityMinimalDamage(const GameEntity& attacker, const GameEntity&) const {
    return std::max(1.0f, static_cast<float>(attacker.CurrentLevel()) / 10);
}

int BaseCombatModule::GetDefense(const GameEntity&, const GameEntity& defender, DamageType damageType) const {
    switch (damageType) {
    case DamageType::Physical: return defender.GetDefense();
    case DamageType::Magic: return defender.GetMagicDefense();
    case DamageType::Holy:
        return RoundFloorToInt(static_cast<float>(defender.GetDefense() + defender.GetMagicDefense()) * 0.5f);
    }
    throw std::invalid_argument("a damage type without a defence");
}

void BaseCombatModule::DoDamage(
    GameEntity& attacker, GameEntity& defender, FloatingValueType valueType, float& damage) const {
    CheckManaShield(attacker, defender, damage);
    defender.ServerDoDamage(&attacker, valueType, RoundFloorToInt(damage));
}

void BaseCombatModule::CheckPreservation(GameEntity& attacker, GameEntity& defender, float& damage, float ignored) {
    auto* victim = dynamic_cast<Player*>(&defender);
    if (!victim || victim->PP() <= 0) return;
    victim->ServerDamagePreservation(&attacker, RoundToInt(0.9f * (1 - ignored) * damage));
    // Having some points left is enough for the full reduction: 200 damage becomes 20, and 5
    // becomes 1 because of the lower limit.
    damage = std::max(1.0f, 0.1f * damage);
}

void BaseCombatModule::CheckManaShield(GameEntity& attacker, GameEntity& defender, float& damage) {
    auto* player = dynamic_cast<Player*>(&defender);
    const GameBuff* shield = player ? player->TryGetActiveBuff(BuffType::ManaShield) : nullptr;
    if (!shield) return;
    // The shield takes its percentage, but no more than the mana there is: at 40 percent, 50
    // damage costs 20 mana and leaves 30; with only 12 mana it leaves 38.
    const int taken = RoundFloorToInt(
        std::min(static_cast<float>(shield->value) / 100 * damage, static_cast<float>(player->CurrentMana())));
    if (taken < 1) return;
    player->ServerOnManaDamage(&attacker, taken);
    damage -= static_cast<float>(taken);
}

// Damage that a player's perks and masteries return to the attacker. The Revenge mastery works even if the player has
// died of the blow, reflected damage does not.
void BaseCombatModule::AfterDamage(const CombatInfo& info, float, float damage) const {
    const auto* player = dynamic_cast<Player*>(info.defender.Get());
    if (!player) return;
    const int reflected = RoundFloorToInt(player->Perk(PerkType::ReflectDamage) / 100 * damage);
    // Returned damage goes straight to ServerDoDamage and not through CombatAttack, so it is not
    // rolled, blocked or reflected by these steps again.
    if (reflected >= 1 && !player->IsDead())
        info.attacker->ServerDoDamage(info.defender.Get(), FloatingValueType::Reflect, reflected);
    if (Roll(player->RevageChance()))
        info.attacker->ServerDoDamage(info.defender.Get(), FloatingValueType::Reflect, RoundToInt(damage));
}

void BaseCombatModule::ShowNoDamagePopup(GameEntity& attacker, GameEntity& defender, FloatingValueType valueType) {
    // Responsible() leads from a summon to its owner, so he also sees the misses of his summon.
    for (GameEntity* one : {&attacker, &defender})
        if (Player* player = one->Responsible()) player->ServerShowPopup(valueType, defender.ObjectId());
}
