/*
 * Works out the maxima and recovery rates of health, mana and preservation points. Each maximum
 * starts from the base of the class; the bonuses are worked out from that base and added up, so
 * none of them raises another. The recovery rates build on Max() and so rise with the same
 * bonuses.
 */
#include "player/PlayerPools.h"
#include "foundation/Rounding.h"
#include "growth/PlayerClassData.h"
#include "growth/PlayerMasterySkill.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"

void PlayerHealth::Awake() {
    Health::Awake();
    _player = Get<Player>();
}
void PlayerMana::Awake() {
    Energy::Awake();
    _player = Get<Player>();
}
void PlayerPreservation::Awake() {
    Energy::Awake();
    _player = Get<Player>();
}

// Only the base is taken at the given level; equipment and masteries count as they are now.
int PlayerHealth::MaxWithCustomLevel(std::optional<int> level) const {
    const int base = _player->ClassData().MaxBaseHp({}, level);
    const float mastery =
        _player->MasterySkills().Limited(MasterySkillType::IncreaseMaximumLife, static_cast<float>(base));
    return base + RoundFloorToInt(_player->GetHealthBonus(base) + _player->Equipment().GetHealthBonus(base) + mastery);
}

float PlayerHealth::RecoveryRate() const {
    const float share = 0.01f + _player->Perk(PerkType::JeweleryHpRecovery) / 100;
    const float rate = std::max(share * static_cast<float>(Max()), 1.0f);
    // A sum of percentages, to which the wings add their quality as a number. A maximum of 1000
    // without the jewelery perk recovers 10; 50 here makes that 15, or 3.75 in combat.
    const float more =
        _player->Equipment().Offhand().HealthRecoveryModifier() * 100 + _player->Perk(PerkType::HpRecovery) +
        static_cast<float>(Number(_player->Equipment().Wings().quality)) +
        _player->MasterySkills().Bonus(MasterySkillType::IncreaseAutomaticHpRecovery);
    const float total = rate + rate * more / 100;
    // The minimum is needed a second time, because the quarter that combat leaves can fall below
    // 1.
    return std::max(_player->IsInCombat() ? 0.25f * total : total, 1.0f);
}

int PlayerMana::Max() const {
    const int base = _player->ClassData().MaxBaseMana();
    const float mastery =
        _player->MasterySkills().Limited(MasterySkillType::IncreaseMaximumMana, static_cast<float>(base));
    return base + RoundFloorToInt(_player->GetManaBonus(base) + _player->Equipment().GetManaBonus(base) + mastery);
}

float PlayerMana::RecoveryRate() const {
    const auto max = static_cast<float>(Max());
    // A maximum of 550 gives 20, and a jewelery perk of 2 adds 2% of the maximum, 11 more.
    const float rate = max / 27.5f + _player->Perk(PerkType::JeweleryManaRecovery) / 100 * max;
    const float more =
        _player->Equipment().Offhand().ManaRecoveryModifier() * 100 + _player->Perk(PerkType::ManaRecovery) +
        _player->MasterySkills().Bonus(MasterySkillType::AutomaticIncreaseManaRecovery);
    return std::max(rate + rate * more / 100, 1.0f);
}

int PlayerPreservation::Max() const {
    const auto base = static_cast<float>(_player->ClassData().MaxBasePP());
    const PlayerMasterySkill& mastery = _player->MasterySkills();
    float bonus = mastery.Limited(MasterySkillType::MaximumSdIncrease, base) +
                  mastery.Limited(MasterySkillType::IncreasedMaximumPP, base);
    if (const GameBuff* morale = _player->TryGetActiveBuff(BuffType::RiseMoraleMastery))
        bonus += static_cast<float>(morale->value) / 100 * base;
    return RoundFloorToInt(bonus + base);
}

float PlayerPreservation::RecoveryRate() const {
    if (_player->IsInCombat()) return 0;
    const float more = _player->MasterySkills().Fraction(MasterySkillType::AutomaticSdRecoveryIncrease);
    // Rounded down without a minimum, unlike health and mana: with no mastery a maximum of 30
    // gives 1, and one below 20 gives nothing.
    return std::floor(0.05f * static_cast<float>(Max()) * (1 + more));
}
