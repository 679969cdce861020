/*
 * Derives a player's combat figures from class, attributes, equipment, masteries, perks and buffs.
 * They are computed anew on each call, so callers get the current state. Only
 * `SetAttackCooldownTime` writes something, the time of the next attack. Functions that take a
 * level serve fights between players: they take the class values at that level but keep the
 * player's own equipment, masteries and perks. Many perks and buffs are in percent and are divided
 * by 100 here, while `Fraction` of a mastery is used as it is.
 */
#include "engine/net/NetworkTime.h"
#include "engine/space/Space.h"
#include "foundation/GameUtils.h"
#include "foundation/Layers.h"
#include "foundation/Rounding.h"
#include "growth/PlayerAttributeSystem.h"
#include "growth/PlayerClassData.h"
#include "growth/PlayerMasterySkill.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"

using enum MasterySkillType;

namespace {
float F(int value) { return static_cast<float>(value); }
int Floor(float value) { return RoundFloorToInt(value); }
// A buff that isn't active counts as 0, so callers can add it without a test.
float Value(const GameBuff* buff) { return buff ? static_cast<float>(buff->value) : 0; }
}

int Player::Strength() const { return _attributeSystem->GetStats(StatType::Strength); }
int Player::Agility() const { return _attributeSystem->GetStats(StatType::Agility); }
int Player::Vitality() const { return _attributeSystem->GetStats(StatType::Vitality); }
int Player::Intelligence() const { return _attributeSystem->GetStats(StatType::Intelligence); }
std::optional<float> Player::TryGetActivePerkValue(PerkType perk) const {
    return _attributeSystem->TryGetPerkValue(perk);
}

// The perks in `factor` scale the basic chance, but not the share from InnerMagic, which is added
// afterwards. A leather set with 50 percent from those perks gives 0.2 * 1.5 = 0.3. The sum is
// capped at 0.8.
float Player::CriticalDamageRate() const {
    const float chance =
        (_equipment->IsSet(ArmorType::Leather) ? 0.2f : 0.1f) + _masterySkills->Fraction(IncreaseCriticalDamageRate) +
        Perk(PerkType::AncientCriticalChance) / 100;
    const float factor = 1 + Perk(PerkType::CriticalChance) / 100 + Perk(PerkType::JeweleryCriticalChance) / 100 +
                         Value(TryGetActiveBuff(BuffType::Innovation)) / 100;
    const float magic = ContainsActiveBuff(BuffType::InnerMagic) ? _masterySkills->Fraction(InnerMagicMastery) : 0;
    return std::min(magic + chance * factor, 0.8f);
}
int Player::CriticalDamageBonus() const {
    // The same Obsidian buff also raises skill damage in PlayerCombatModule.
    return static_cast<int>(Value(TryGetActiveBuff(BuffType::Obsidian))) + Floor(Perk(PerkType::CriticalDamage));
}

float Player::ParryChance() const { return _masterySkills->Fraction(WeaponBlock); }
float Player::BlockChance() const {
    const GameItem& offhand = _equipment->Offhand();
    // Without a shield the mastery has no effect either. With one, the sum is capped at 0.75.
    return offhand.IsShield() ? std::min(offhand.BlockChance() + _masterySkills->Fraction(ShieldBlock), 0.75f) : 0;
}
float Player::RevageChance() const { return _masterySkills->Fraction(Revenge); }

// In percent. The perk's value is scaled: 33 gives 50 percent.
static float Resistance(const Player& player, PerkType perk, MasterySkillType mastery) {
    // The cap applies to the sum: a perk of 33 and a mastery bonus of 30 would give 80, but 75 is
    // returned.
    return std::min(player.Perk(perk) / 33 * 50 + player.MasterySkills().Bonus(mastery), 75.0f);
}
float Player::IgniteResistance() const {
    return Resistance(*this, PerkType::IgniteResitance, IncreaseIgniteResistance);
}
float Player::IceResistance() const { return Resistance(*this, PerkType::SlowResistance, IncreaseSlowResistance); }
float Player::PoisonResistance() const {
    return Resistance(*this, PerkType::PoisonResistance, PoisonResistanceIncrease);
}
float Player::BleedingResistance() const {
    return Resistance(*this, PerkType::BleedResistance, IncreaseBleedingResistance);
}
float Player::StunResistance() const { return Resistance(*this, PerkType::StunResistance, IncreaseStunResistance); }

float Player::DoubleDamageChance() const {
    const float spear = _equipment->Weapon().IsSpear() ? _masterySkills->Bonus(SpearMastery) : 0;
    // The enum's name has to be written out, because inside a member function the plain name would
    // mean `Player::DoubleDamageChance`.
    return (spear + _masterySkills->Bonus(MasterySkillType::DoubleDamageChance) + Perk(PerkType::DoubleDamageChance) +
               Perk(PerkType::JeweleryDoubleDamageChance)) /
           100;
}
float Player::ExcellentDamageChance() const {
    // The parts are in percent, but the result is a fraction, as the roll in `IsExcellent` takes
    // it.
    return (Perk(PerkType::ExcellentDamageChance) + _masterySkills->Bonus(IncreaseExcellentDamageRate) +
               Perk(PerkType::JeweleryExcellentDamageChance)) /
           100;
}

// The class's speed is passed in, so that the same formula can also be asked about another value.
float Player::AttackSpeed() const { return CalculateAttackSpeed(_classData->AttackSpeed()); }
float Player::CalculateAttackSpeed(int classAttackSpeed) const {
    const GameItem &weapon = _equipment->Weapon(), &offhand = _equipment->Offhand();
    float speed = F(classAttackSpeed + weapon.AttackSpeed());
    // An axe with something in the other hand halves the speed of class and weapon before bonuses.
    // 20 + 30 become 25, and 20 percent from jewellery then make 30.
    if (weapon.IsAxe() && !offhand.IsEmpty()) speed /= 2;
    speed = speed * (1 + offhand.AttackSpeedBonus() + Perk(PerkType::JeweleryAttackSpeed) / 100) +
            Perk(PerkType::AttackSpeed);
    // Flat bonuses come after the percentage and are not scaled by it. The masteries count only
    // while the matching item is worn.
    if (weapon.IsSword()) speed += _masterySkills->Bonus(SwordMastery);
    if (weapon.IsBow()) speed += _masterySkills->Bonus(BowMastery);
    if (weapon.IsStaff()) speed += _masterySkills->Bonus(OneHandedStaffMastery);
    if (offhand.IsOffhandItem()) speed += _masterySkills->Bonus(OffhandMastery);
    return _equipment->IsSet(ArmorType::Cloth) ? speed + 10 : speed;
}
float Player::CalculateAttackCooldown() const { return GameUtils::CalculateAttackSpeed(AttackSpeed()); }
void Player::SetAttackCooldownTime(float cooldownFactor) {
    const double now = NetworkTime::Time();
    // A cooldown that is still running is neither extended nor shortened, so a second call during
    // it has no effect. A cooldown of 0.8 seconds with a factor of 0.5 allows the next attack
    // after 0.4.
    if (ServerOnly("SetAttackCooldownTime") && _nextAttackTime <= now)
        _nextAttackTime = now + CalculateAttackCooldown() * cooldownFactor;
}
float Player::CooldownReduction() const { return _equipment->Offhand().CooldownModifier(); }

float Player::GetBaseAttackRate() const {
    const float rate = F(_classData->AttackRate()), factor = _equipment->IsSet(ArmorType::Leather) ? 1.1f : 1.0f;
    // The leather set raises the class's rate and the perk, but not the mastery's part.
    return _masterySkills->Limited(IncreaseAttackRate, rate) + factor * (rate + Perk(PerkType::AttackRate));
}
int Player::PvpAttackRate() const {
    const float rate = F(_classData->PvpAttackRate()), factor = _equipment->IsSet(ArmorType::Leather) ? 1.1f : 1.0f;
    // Unlike in `GetBaseAttackRate`, the perk is rounded down before the factor is applied, and
    // the result is a whole number.
    return Floor(_masterySkills->Limited(PvPAttackRate, rate) + factor * (rate + F(Floor(Perk(PerkType::AttackRate)))));
}

// What the Evasion buff, the perk and a heavy armour set add to a defence rate. Without any of them it is 1.
float Player::RateOf(int base) const {
    // Returns only the addition, so callers add the base themselves. A base of 200 with an Evasion
    // of 10 and a heavy set gives 1 + 20 + 20 = 41.
    const float rate = F(base);
    float more = 1;
    if (const GameBuff* evasion = TryGetActiveBuff(BuffType::Evasion)) more += F(evasion->value) / 100 * rate;
    more += Perk(PerkType::DefenseRate) / 100 * rate;
    return more + (_equipment->IsSet(ArmorType::Heavy) ? 0.1f * rate : 0);
}
int Player::GetDefenseRate() const {
    const int base = _classData->DefenseRate() + _equipment->Offhand().DefenseRate();
    // The mastery takes its share of the base alone, not of what buff, perk and set have added.
    return Floor(RateOf(base) + _masterySkills->Fraction(IncreaseDefenseSuccessRate) * F(base) + F(base));
}
int Player::GetPvpDefenseRate(int attackerLevel) const {
    // Only the class's part depends on the attacker's level. The offhand counts in full.
    const int base = _classData->PvpDefenseRate(attackerLevel) + _equipment->Offhand().DefenseRate();
    return Floor(RateOf(base) + _masterySkills->Limited(PvpDefenceRateIncrease, F(base)) + F(base));
}

int Player::GetBaseDefense() const { return _attributeSystem->GetStats(AttributeType::Defense); }
int Player::GetBaseMagicDefense() const { return _attributeSystem->GetStats(AttributeType::MagicDefense); }

int Player::DefenceOf(int base, int armour, PerkType perk, PerkType perLevel) const {
    // The mastery's share of the armour is capped at 450 points. A base of 50 and an armour of 200
    // with a share of 0.1 give 220 here. A shield perk of 10 percent then adds 27, which makes 297
    // in all.
    float worn = F(armour) + std::min(_masterySkills->Fraction(IncreaseDefense) * F(armour), 450.0f);
    if (_equipment->IsSet()) worn += _masterySkills->Bonus(ArmorSetBonusIncrease);
    // Uses the player's own level even when the base was taken at an attacker's level.
    float more = Perk(perk) + Perk(PerkType::JeweleryDefense) + Perk(perLevel) * (F(CurrentLevel()) / 20);
    if (const GameItem& shield = _equipment->Offhand(); shield.IsShield()) {
        // The percentage covers armour and base, but not the flat perks already in `more`.
        more += (worn + F(base)) * Perk(PerkType::DefensePercentWhenShieldIsEquipped) / 100;
        more += (_masterySkills->Fraction(ShieldStrengthener) + _masterySkills->Fraction(NormalShieldMastery)) *
                F(shield.DefenseRate());
    }
    return Floor(worn + F(base) + more);
}
int Player::CalculateDefense(int base) const {
    return DefenceOf(base, _equipment->GetArmorsDefense(), PerkType::PhysicalDefense, PerkType::PhysicArmorPerLevel);
}
int Player::CalculateMagicDefense(int base) const {
    return DefenceOf(base, _equipment->GetArmorsMagicDefense(), PerkType::MagicDefense, PerkType::MagicArmorPerLevel);
}
// The basis without an opponent: the class's present defence goes through the same formula as in
// fights between players.
int Player::CalculateDefense() const { return CalculateDefense(_classData->Defense()); }
int Player::CalculateMagicDefense() const { return CalculateMagicDefense(_classData->MagicDefense()); }
int Player::GetPvpDefense(int level) const {
    // Agility and vitality are taken at the given level, while the armour and the bonuses stay
    // those of the player.
    const int defence = CalculateDefense(
        _classData->Defense(_classData->GetAgility(level, true), _classData->GetVitality(level, true)));
    const GameDebuff* reduced = TryGetActiveDebuff(DebuffType::DefenseReduction);
    // Taken off the finished figure: 300 with a value of 20 leaves 240. The magic counterpart has
    // no such step.
    return reduced ? Floor(F(defence) * (1 - F(reduced->value) / 100)) : defence;
}
int Player::GetPvpMagicDefense(int level) const {
    return CalculateMagicDefense(_classData->MagicDefense(_classData->GetIntelligence(level, true)));
}

int Player::GetSkillPower(std::optional<int> level) const {
    const bool paladin = ClassTypeValue() == ClassType::Paladin;
    // With a staff, a paladin's power comes from the staff instead:
    // `PlayerCombatModule::GetSkillPower` adds it for holy skills.
    if (paladin && _equipment->Weapon().IsStaff()) return 0;
    const int intelligence = level ? _classData->GetIntelligence(level, true) : Intelligence();
    if (!paladin) return _classData->SkillAttackPower(intelligence);
    // Paladins are the only class whose strength counts besides intelligence. With a level, both
    // are taken at that level.
    return _classData->SkillAttackPower(level ? _classData->GetStrenght(level, true) : Strength(), intelligence);
}
float Player::GetStaffPower(bool isPvp) const {
    // Is 1 without a staff, so that callers can multiply by it in every case.
    return _equipment->Weapon().IsStaff() ? 1 + _equipment->GetWizardryPower(isPvp) : 1;
}
int Player::GetBuffPowerUpBonus() const {
    const GameBuff* power = _buffs->TryGetValue(BuffType::PowerUp);
    // An intelligence of 70 gives 10 points, which the mastery then raises. They end together with
    // the buff, or as soon as the mana is too low for a shot.
    const float arrows =
        IsInfinityArrowActive() ? F(Intelligence()) / 7 * (1 + _masterySkills->Fraction(InfinityArrow)) : 0;
    return Floor(F(power ? power->GetBonusValue() : 0) + arrows);
}
float Player::HealingSkillModifier() const {
    return 1 + _masterySkills->Fraction(HealStregthener) + _equipment->GetHealingModifier();
}
bool Player::IsInfinityArrowActive() const {
    // The buff alone is not enough. `ServerSpendOnAttack` asks this before it subtracts the cost,
    // so the mana covers what is taken.
    return ContainsActiveBuff(BuffType::InfinityArrow) && CurrentMana() >= InfinityArrowManaCost();
}
int Player::InfinityArrowManaCost() const {
    const GameItem& offhand = _equipment->Offhand();
    // Better ammunition costs more: tier 2 with a rarity of 1 takes 3 + 2 + 1 = 6.
    return offhand.IsAmmunition() ? 3 + offhand.Tier() + Number(offhand.rarity) : 3;
}

float Player::GetHealthBonus(int baseHealth) const {
    float share = Perk(PerkType::HpPercent) / 100 + Perk(PerkType::JeweleryMaxHp) / 100 +
                  Value(TryGetActiveBuff(BuffType::RiseMorale)) / 100;
    if (_equipment->IsSet(ArmorType::Heavy)) share += 0.1f;
    // The shares are added up and apply to the base only. With a base of 1000, 50 flat, 10 percent
    // and a heavy set, the bonus is 50 + 0.2 * 1000 = 250.
    return F(Floor(Perk(PerkType::HpFlat))) + share * F(baseHealth);
}
float Player::GetManaBonus(int baseMana) const {
    const float share =
        Perk(PerkType::ManaPercent) / 100 + Value(TryGetActiveBuff(BuffType::RiseMoraleProficiency)) / 100 +
        Value(TryGetActiveBuff(BuffType::ManaShieldMastery)) / 100 + Perk(PerkType::JeweleryMaxMana) / 100;
    return F(Floor(Perk(PerkType::ManaFlat))) + share * F(baseMana);
}

// Uses only values that the client knows too, so that the owner's client predicts the same speed as the server.
float Player::GetMovementSpeed() const {
    const GamePresentItem& weapon = _equipment->WeaponPresentItem();
    const bool melee = !weapon.IsStaff() && !weapon.IsBow();
    // The mastery scales only the basic speed. A speed of 4 with 0.05 gives 4.2, and melee and
    // wings raise it to 4.9425.
    return _movementSpeed * (1 + _masterySkills->Fraction(IncreaseMovementSpeed)) + (melee ? 0.4125f : 0) +
           (IsWingsActive() ? 0.33f : 0);
}
bool Player::IsWingsActive() const { return !_equipment->WingsPresentItem().IsEmpty(); }

float Player::BonusThreat() const {
    // The qualified name is needed here too, because the function has the same name as the
    // mastery.
    return (_equipment->Offhand().IsShield() ? 0.5f : 0) + _masterySkills->Fraction(MasterySkillType::BonusThreat);
}
float Player::GetAbsorbDamage() const { return _equipment->GetAbsorbAmount(); }
uint32_t Player::GetTargetsLayerMask() const {
    // With PvP off, only the layer of enemy NPCs is searched. Missiles add players and summons to
    // this mask themselves.
    return IsPvpStatusOn() ? Space::Mask(Layers::EnemyNpc, Layers::Player, Layers::Summon)
                           : Space::Mask(Layers::EnemyNpc);
}
AmmunitionType Player::GetWeaponRequiredAmmunition() const { return _equipment->GetWeaponRequiredAmmunition(); }
