/*
 * Computes what a player's attack does: its damage range, skill power and hit chance, the defence
 * that it meets and the effects that follow. For the base damage, the skill and the weapon decide
 * between a physical and a magic formula, which builds a `Range` of floats that `Whole` turns into
 * integers. The order of the steps matters, because a factor raises only what was added before it.
 * Attackers are cast to Player without a check. Defenders are tested, because fights between
 * players use other levels and rates.
 */
#include "fight/BaseCombatModule.h"
#include "foundation/Rounding.h"
#include "growth/PlayerClassData.h"
#include "growth/PlayerMasterySkill.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "skills/ScriptableSkill.h"

using enum MasterySkillType;

namespace {
float F(int value) { return static_cast<float>(value); }
const Player& P(const GameEntity& entity) { return static_cast<const Player&>(entity); }

struct Range {
    float min, max;
    Range& operator+=(float by) {
        min += by;
        max += by;
        return *this;
    }
    Range& operator*=(float by) {
        min *= by;
        max *= by;
        return *this;
    }
    // Bonuses that raise only the minimum can push it up to the maximum or past it. The range then
    // becomes max - 1 to max: 12 and 10 give 9 and 10.
    std::pair<int, int> Whole() const { return {RoundFloorToInt(min < max ? min : max - 1), RoundFloorToInt(max)}; }
};

// What the masteries for this kind of weapon add to its damage, as a fraction.
float Strengthener(const PlayerMasterySkill& mastery, WeaponType weapon, bool pvp) {
    // Axes and crossbows have a second mastery that counts only against players. Kinds of weapon
    // without a case get no bonus.
    switch (weapon) {
    case WeaponType::Axe: return mastery.Fraction(AxeStrengthener) + (pvp ? mastery.Fraction(AxeMastery) : 0);
    case WeaponType::Sword: return mastery.Fraction(SwordStrengthener);
    case WeaponType::Mace: return mastery.Fraction(MaceStrengthener);
    case WeaponType::Spear: return mastery.Fraction(SpearStrengthener);
    case WeaponType::Bow: return mastery.Fraction(BowStrengthener);
    case WeaponType::Crossbow:
        return mastery.Fraction(CrossbowStrengthener) + (pvp ? mastery.Fraction(CrossbowMastery) : 0);
    default: return 0;
    }
}

Range WeaponDamage(const Player& player, const GameItem& weapon, bool pvp) {
    const PlayerMasterySkill& mastery = player.MasterySkills();
    const GameItem& offhand = player.Equipment().Offhand();
    Range range{F(weapon.GetWeaponDamage(true)), F(weapon.GetWeaponDamage(false))};
    range *= 1 + Strengthener(mastery, weapon.WeaponType(), pvp);
    // Added after the strengthener, which therefore raises the weapon's own damage but not the
    // shield's share.
    if (offhand.IsShield()) range += mastery.Fraction(ShieldMastery) * F(offhand.DefenseRate());
    if (offhand.IsAmmunition()) {
        // The flat bonus comes first, so that the ammunition's percentage raises it too.
        range += F(offhand.AmmunitionInceaseAttackPower());
        range *= 1 + offhand.AmmunitionDamagePercent() / 100;
    }
    return {std::floor(range.min), std::floor(range.max)};
}

float WingsQuality(const GameItem& wings) { return wings.IsEmpty() ? 0 : 4 * F(Number(wings.quality)); }
// Without a defender nobody is far away, so the bonuses for distance are left out.
bool IsFar(const Player& player, const GameEntity* defender) {
    return defender && Distance(player.Position(), defender->Position()) >= 4;
}

float SkillDamage(const Player& player) {
    const GameBuff* obsidian = player.TryGetActiveBuff(BuffType::Obsidian);
    return player.Perk(PerkType::SkillDamage) + (obsidian ? F(obsidian->value) : 0);
}

// In a fight between players, the average of both levels decides what the attacker's attributes are worth.
Range PhysicalDamage(const Player& player, const GameEntity* defender, const GameItem& weapon,
    const ScriptableSkill* skill, int skillLevel) {
    // Null for a monster and also when there is no defender, so both cases use the player's own
    // attributes.
    const auto* victim = dynamic_cast<const Player*>(defender);
    // Integer division: levels 50 and 61 give 55.
    const auto level = victim ? std::optional((player.CurrentLevel() + victim->CurrentLevel()) / 2) : std::nullopt;
    const PlayerMasterySkill& mastery = player.MasterySkills();
    const PlayerEquipment& worn = player.Equipment();
    Range range = WeaponDamage(player, weapon, victim);
    range.min += F(player.ClassData().GetAttackPower(weapon.WeaponType(), true, level));
    range.max += F(player.ClassData().GetAttackPower(weapon.WeaponType(), false, level));
    // A normal attack gets neither the skill's damage nor the bonuses to skill damage.
    if (skill) range += skill->GetFullDamage(player, skillLevel) + SkillDamage(player);
    range += std::max(worn.Offhand().OffhandFatDamageBonus(), 0.0f) + WingsQuality(worn.Wings());
    range.min += mastery.Bonus(IncreaseMinimumAttackPower) + player.Perk(PerkType::MinDamage);
    range.max += mastery.Bonus(IncreaseMaximumAttackPower) + player.Perk(PerkType::MaxDamage);
    // The bonus per level uses the average level against a player: a perk of 2 at level 50 adds 2
    // * 50 / 20 = 5.
    range += player.Perk(PerkType::AttackDamage) + player.Perk(PerkType::JeweleryDamage) +
             player.Perk(PerkType::DamagePerLevel) * F(level.value_or(player.CurrentLevel())) / 20 +
             mastery.Bonus(WeaponMastery) + (IsFar(player, defender) ? mastery.Bonus(Marksman) : 0);
    // From here on the order decides the result. With 100 so far, 20 percent, a cloth set and a
    // devil pet give 100 * 1.2 * 1.1 * 1.3 = 171.6. A power-up of 10 is added after these, which
    // makes 181.6, and only the wings raise it as well.
    range *= 1 + player.Perk(PerkType::DamagePercent) / 100;
    if (worn.IsSet(ArmorType::Cloth)) range *= 1.1f;
    if (worn.Pet().IsDevilPet()) range *= 1.3f;
    if (const int power = player.GetBuffPowerUpBonus(); power >= 1) range += F(power);
    if (!worn.Wings().IsEmpty()) range *= 1 + worn.Wings().GetWingdsIncreaseDamage();
    return range;
}

Range MagicDamage(const Player& player, const GameEntity* defender, const GameItem& weapon,
    const ScriptableSkill* skill, int skillLevel) {
    const auto* victim = dynamic_cast<const Player*>(defender);
    const PlayerMasterySkill& mastery = player.MasterySkills();
    const PlayerEquipment& worn = player.Equipment();
    // Against a player, the attacker's intelligence is taken at the victim's level, not at the
    // average that physical damage uses.
    const float intelligence =
        F(victim ? player.ClassData().GetIntelligence(victim->CurrentLevel(), true) : player.Intelligence());
    // A staff gives 2 for each of its levels and half of its weapon damage: level 5 with a damage
    // of 20 gives 10 + 10 = 20. Other weapons add nothing here.
    const auto staff = [&](bool min) {
        return weapon.IsStaff() ? 2 * F(weapon.level) + 0.5f * F(weapon.GetWeaponDamage(min)) : 0;
    };
    const GameBuff* magic = player.TryGetActiveBuff(BuffType::InnerMagic);
    const float inner = 1 + (magic ? F(magic->value) / 100 : 0);
    // InnerMagic raises only the minimum and so narrows the range. An intelligence of 90 alone
    // gives 12 to 22.5, and with a buff of 50 percent 18 to 22.5.
    Range range{inner * (mastery.Bonus(IncreaseMinimumMagic) + intelligence / 9 * 1.2f + staff(true)),
        mastery.Bonus(IncreaseMaximumMagic) + intelligence * 0.25f + staff(false)};
    range +=
        WingsQuality(worn.Wings()) + mastery.Bonus(MagicMastery) + worn.Offhand().OffhandFatDamageBonus() +
        player.Perk(PerkType::MagicDamage) + player.Perk(PerkType::DamagePerLevel) * F(player.CurrentLevel()) / 20 +
        player.Perk(PerkType::JeweleryDamage);
    // The two percentages are added up, not multiplied: 10 and 20 give a factor of 1.3.
    range *= 1 + player.Perk(PerkType::MagicDamagePercent) / 100 + player.Perk(PerkType::DamagePercent) / 100;
    if (worn.IsSet(ArmorType::Cloth)) range *= 1.1f;
    if (worn.Pet().IsDevilPet()) range *= 1.3f;
    // These come after the percentages, the set and the pet, which therefore don't raise them. The
    // staff and the wings still do.
    if (IsFar(player, defender)) range += mastery.Bonus(GrandMagicPowUp);
    range += SkillDamage(player);
    // An attack without a skill counts as a base of 3, so it adds 3 to the minimum and 4.5 to the
    // maximum.
    const float base = skill ? skill->GetFullDamage(player, skillLevel) : 3;
    range.min += base;
    range.max += 1.5f * base;
    // Multiplies the skill's damage too. Without a staff the factor is 1. The power-up below is
    // added afterwards, so the staff doesn't raise it.
    range *= player.GetStaffPower(victim);
    range += F(player.GetBuffPowerUpBonus());
    if (!worn.Wings().IsEmpty()) range *= 1 + worn.Wings().GetWingdsIncreaseDamage();
    return range;
}
}

std::pair<int, int> PlayerCombatModule::GetBaseDamage(
    const GameEntity& attacker, const GameEntity* defender, GameSkill used) const {
    const ScriptableSkill* skill = ScriptableSkill::Find(used.skillType);
    const GameItem weapon =
        P(attacker).Equipment().GetRequiredWeapon(skill ? skill->RequiredWeaponTypes : std::span<const WeaponType>());
    // A skill decides by its own damage type, whatever the weapon is. Only without a skill does
    // the weapon decide. Holy skills take the physical formula, because just Magic is tested.
    const bool magic = skill ? skill->DamageType == DamageType::Magic : weapon.IsMagicWeapon();
    return (magic ? MagicDamage : PhysicalDamage)(P(attacker), defender, weapon, skill, used.level).Whole();
}

// In a fight between players, the attacker's attributes count as if it had the victim's level.
float PlayerCombatModule::GetSkillPower(const GameEntity& attacker, GameSkill used, const Player* victim) const {
    const ScriptableSkill* skill = ScriptableSkill::Find(used.skillType);
    // A factor that changes nothing, for attacks without a skill.
    if (!skill) return 1;
    // The player's power is in percent and the skill's bonus is a fraction: 150 and 0.5 give 2. A
    // negative bonus counts as 0.
    const float power =
        F(P(attacker).GetSkillPower(victim ? std::optional(victim->CurrentLevel()) : std::nullopt)) / 100 +
        std::max(skill->GetSkillBonusPower(used.level), 0.0f);
    const bool holyStaff = skill->DamageType == DamageType::Holy && P(attacker).Equipment().Weapon().IsStaff();
    // A paladin with a staff has a skill power of 0 from `Player::GetSkillPower`, so his holy
    // skills live on the skill's bonus and this part. A staff power of 1.5 adds 1.2.
    return holyStaff ? power + 0.8f * P(attacker).GetStaffPower(victim) : power;
}
float PlayerCombatModule::GetSkillPower(const GameEntity& attacker, const GameEntity& defender, GameSkill used) const {
    return GetSkillPower(attacker, used, dynamic_cast<const Player*>(&defender));
}

float PlayerCombatModule::GetIgnoreDefense(const GameEntity& attacker) const {
    return (P(attacker).Perk(PerkType::AncientIgnoreDefense) + P(attacker).Perk(PerkType::IgnoreDefense)) / 100;
}
float PlayerCombatModule::GetExcellentDmgBonus(const GameEntity& attacker) const {
    return P(attacker).Perk(PerkType::ExcellentDamage);
}
bool PlayerCombatModule::IsExcellent(const GameEntity& attacker) const {
    return Roll(P(attacker).ExcellentDamageChance());
}

float PlayerCombatModule::GetHitChance(const GameEntity& attacker, const GameEntity& defender) const {
    const auto* victim = dynamic_cast<const Player*>(&defender);
    // At least one hit in ten may land, against monsters as well as against players.
    if (!victim) return std::max(BaseCombatModule::GetHitChance(attacker, defender), 0.1f);
    const float attack = F(P(attacker).PvpAttackRate()),
                defence = F(victim->GetPvpDefenseRate(attacker.CurrentLevel()));
    // The attacker's share of both rates: 300 against 100 gives 0.75. The test keeps two rates of
    // 0 from a division by zero.
    return attack + defence > 0 ? std::max(attack / (attack + defence), 0.1f) : 0.1f;
}

int PlayerCombatModule::GetDefense(
    const GameEntity& attacker, const GameEntity& defender, DamageType damageType) const {
    int defence = 0;
    if (const auto* victim = dynamic_cast<const Player*>(&defender)) {
        const int level = attacker.CurrentLevel();
        // Physical damage meets only the body's defence and magic damage only the mind's. Holy
        // damage meets the average of both: 100 and 60 give 80.
        const int body = damageType == DamageType::Magic ? 0 : victim->GetPvpDefense(level);
        const int mind = damageType == DamageType::Physical ? 0 : victim->GetPvpMagicDefense(level);
        defence = damageType == DamageType::Holy ? RoundFloorToInt(F(body + mind) * 0.5f) : body + mind;
    } else {
        defence = BaseCombatModule::GetDefense(attacker, defender, damageType);
    }
    // Applies to monsters and players alike: if the roll succeeds, 70 of 100 points of defence
    // remain.
    return Roll(P(attacker).MasterySkills().Fraction(IgnoreArmorChance)) ? RoundFloorToInt(F(defence) * 0.7f) : defence;
}

// A player who has a lower level than the attacker loses the same share of its health as it would at the attacker's
// level.
float PlayerCombatModule::GetLevelDiffMultiplier(const GameEntity& attacker, const GameEntity& defender) const {
    const auto* victim = dynamic_cast<const Player*>(&defender);
    if (!victim || attacker.CurrentLevel() <= victim->CurrentLevel()) return 1;
    // A victim with 1000 health that would have 2000 at the attacker's level takes half the
    // damage. The lower bound of 1 prevents a division by zero.
    return F(victim->MaxHp()) / F(std::max(victim->MaxHpAtLevel(attacker.CurrentLevel()), 1));
}

void PlayerCombatModule::DoDamage(
    GameEntity& attacker, GameEntity& defender, FloatingValueType valueType, float& damage) const {
    CheckPreservation(attacker, defender, damage, P(attacker).Perk(PerkType::IgnoreSd) / 100);
    BaseCombatModule::DoDamage(attacker, defender, valueType, damage);
}

void PlayerCombatModule::AfterDamage(const CombatInfo& info, float defense, float damage) const {
    BaseCombatModule::AfterDamage(info, defense, damage);
    Player& attacker = static_cast<Player&>(*info.attacker);
    const PlayerMasterySkill& mastery = attacker.MasterySkills();
    attacker.Equipment().ServerWeaponsDurabilityDown(defense);
    if (attacker.Equipment().Weapon().IsMace() && Roll(mastery.Fraction(MaceMastery)))
        info.defender->ServerAddDebuff(DebuffType::Dazzle, 0, 2);
    // The roll is made only if the player has the mastery. Health and shield are rolled for
    // separately, so one hit can restore both.
    if (const auto life = mastery.TryGetBonus(AbsorbLife); life && Roll(0.15f))
        attacker.GetHealth()->AddRecovery(RoundFloorToInt(*life), false);
    if (const auto shield = mastery.TryGetBonus(AbsorbShield); shield && Roll(0.15f))
        attacker.RecoverPreservation(RoundFloorToInt(*shield));
}
