/*
 * Computes a character's attributes and the base values that follow from them, such as health,
 * attack rate and defence. Each class has its own set of formulas, and ClassOf picks one when
 * PlayerClassData is constructed. PlayerClassData replaces omitted arguments with the player's
 * current values and passes them to these formulas. Some formulas go the other way and ask the
 * player's class data for the agility at another level. CalculateStat joins the points given to an
 * attribute, the base of the class and the bonuses.
 */
#include "growth/PlayerClassData.h"
#include "foundation/Rounding.h"
#include "growth/PlayerAttributeSystem.h"
#include "growth/PlayerMasterySkill.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"

namespace {
// The formulas divide as floats, so that fractions add up before the final Floor. Integer division
// would drop the fraction of each term.
float F(int value) { return static_cast<float>(value); }
int Floor(float value) { return RoundFloorToInt(value); }

struct KnightClass final : BaseClass {
    ::ClassType ClassType() const override { return ::ClassType::Knight; }
    int BaseStrenght() const override { return 28; }
    int BaseAgility() const override { return 20; }
    int BaseVitality() const override { return 25; }
    int BaseIntelligence() const override { return 10; }
    // 28 strength gives about 4.67 at least and 7 at most. The fraction stays here, and
    // PlayerClassData::GetAttackPower rounds down.
    float GetAttackPower(bool isMin, int s, int, int) const override { return isMin ? F(s) / 6 : 0.25f * F(s); }
    int MaxBaseHp(int v, int level) const override { return 3 * v + 2 * level + 33; }
    int MaxBaseMana(int i) const override { return Floor(10 + 0.5f * F(Level()) + F(i)); }
    // This override hides the base class's overload that takes a factor, so the call must name
    // BaseClass.
    int PvpAttackRate() const override { return BaseClass::PvpAttackRate(4.5f); }
    int AttackSpeed(int a) const override { return Floor(F(a) / 15); }
    int SkillAttackPower(int i) const override { return Floor(F(i) / 10 + 100); }
    // Vitality counts only beyond the base of the class: 30 agility and 55 vitality give 30 / 3 +
    // 30 / 30 = 11.
    int Defense(int a, int v) const override { return Floor(F(a) / 3 + F(v - BaseVitality()) / 30); }
    int MagicDefense(int i) const override { return Floor(F(i) / 3); }
    int PvpDefenseRate(int level) const override { return BaseClass::PvpDefenseRate(level, 0.5f); }
};

struct RangerClass final : BaseClass {
    ::ClassType ClassType() const override { return ::ClassType::Ranger; }
    int BaseStrenght() const override { return 22; }
    int BaseAgility() const override { return 25; }
    int BaseVitality() const override { return 20; }
    int BaseIntelligence() const override { return 15; }
    float GetAttackPower(bool isMin, int s, int a, int) const override {
        // Strength adds only what exceeds the base of 22: with 36 strength and 35 agility the
        // minimum is 35 / 7 + 14 / 14 = 6, and the maximum 35 / 5 + 14 / 10 = 8.4.
        const float over = F(s - BaseStrenght());
        return isMin ? F(a) / 7 + over / 14 : F(a) / 5 + over / 10;
    }
    int MaxBaseHp(int v, int level) const override { return 2 * v + level + 39; }
    int MaxBaseMana(int i) const override { return Floor(1.5f * F(Level()) + 1.5f * F(i)) + 6; }
    int PvpAttackRate() const override { return BaseClass::PvpAttackRate(0.6f); }
    int AttackSpeed(int a) const override { return Floor(F(a) / 50); }
    int SkillAttackPower(int i) const override { return Floor(F(i) / 40 + 100); }
    int Defense(int a, int v) const override { return Floor(F(a) / 10 + F(v - BaseVitality()) / 30); }
    int MagicDefense(int i) const override { return Floor(F(i) / 5); }
    int DefenseRate() const override { return Floor(0.25f * F(Player->Agility())); }
    int PvpDefenseRate(int level) const override {
        // The level is the attacker's. The agility is asked for at that level too, not at the
        // character's own.
        return Floor(F(2 * level) + F(Player->ClassData().GetAgility(level, true)) / 10);
    }
};

struct WizardClass final : BaseClass {
    ::ClassType ClassType() const override { return ::ClassType::Wizard; }
    int BaseStrenght() const override { return 18; }
    int BaseAgility() const override { return 18; }
    int BaseVitality() const override { return 15; }
    int BaseIntelligence() const override { return 30; }
    // Intelligence alone counts: 36 of it give 4 at least and 9 at most.
    float GetAttackPower(bool isMin, int, int, int i) const override { return isMin ? F(i) / 9 : 0.25f * F(i); }
    int MaxBaseHp(int v, int level) const override { return v + level + 44; }
    int MaxBaseMana(int i) const override { return 2 * (i + Level()) - 2; }
    int PvpAttackRate() const override { return BaseClass::PvpAttackRate(4); }
    int AttackSpeed(int a) const override { return Floor(F(a) / 10); }
    int Defense(int a, int v) const override { return Floor(F(v - BaseVitality()) / 30 + 0.25f * F(a)); }
    int MagicDefense(int i) const override { return Floor(F(i) / 12); }
    int PvpDefenseRate(int level) const override { return BaseClass::PvpDefenseRate(level, 0.25f); }
};

struct PaladinClass final : BaseClass {
    ::ClassType ClassType() const override { return ::ClassType::Paladin; }
    int BaseStrenght() const override { return 20; }
    int BaseAgility() const override { return 20; }
    int BaseVitality() const override { return 23; }
    int BaseIntelligence() const override { return 20; }
    float GetAttackPower(bool isMin, int s, int, int i) const override {
        // Both attributes count: 28 strength and 24 intelligence give 4 + 2 = 6 at least and 3 + 7
        // = 10 at most.
        return isMin ? F(s) / 7 + F(i) / 12 : 0.125f * F(i) + 0.25f * F(s);
    }
    // Level 1 adds nothing: with the base vitality of 23 the result is 40 + 57.5, rounded down to
    // 97.
    int MaxBaseHp(int v, int level) const override { return Floor(40 + 1.5f * F(level - 1) + 2.5f * F(v)); }
    int MaxBaseMana(int i) const override { return Floor(F(Level() + 10) + 1.5f * F(i)); }
    int PvpAttackRate() const override { return BaseClass::PvpAttackRate(4.5f); }
    int AttackSpeed(int a) const override { return Floor(F(a) / 10); }
    // Overrides the overload with two values, while Knight and Ranger override the one that takes
    // intelligence alone. 70 strength and 20 intelligence give 2 + 100 + 2 = 104.
    int SkillAttackPower(int s, int i) const override { return Floor(F(s) / 35 + 100 + F(i) / 10); }
    int Defense(int a, int v) const override { return Floor(F(a) / 3 + F(v - BaseVitality()) / 30); }
    int MagicDefense(int i) const override { return Floor(F(i) / 10); }
    int PvpDefenseRate(int level) const override { return BaseClass::PvpDefenseRate(level, 0.5f); }
};

// Throws for None and for numbers outside the enum, so PlayerClassData can't be constructed
// without a set of formulas.
std::unique_ptr<BaseClass> ClassOf(ClassType type) {
    switch (type) {
    case ClassType::Knight: return std::make_unique<KnightClass>();
    case ClassType::Ranger: return std::make_unique<RangerClass>();
    case ClassType::Wizard: return std::make_unique<WizardClass>();
    case ClassType::Paladin: return std::make_unique<PaladinClass>();
    case ClassType::None: break;
    }
    throw std::invalid_argument("a character without a class");
}

// Where bonuses to one attribute come from: a perk of the class sigil, a perk summed over the worn
// items, and a mastery.
struct StatSource {
    PerkType sigil, item;
    MasterySkillType mastery;
};
// Empty for None, so callers must check before they use it.
std::optional<StatSource> SourceOf(StatType type) {
    switch (type) {
    case StatType::Strength:
        return StatSource{PerkType::SigilStrengthBonus, PerkType::Strength, MasterySkillType::StrengthIncrease};
    case StatType::Agility:
        return StatSource{PerkType::SigilAgilityBonus, PerkType::Agility, MasterySkillType::AgilityIncrease};
    case StatType::Vitality:
        return StatSource{PerkType::SigilVitalityBonus, PerkType::Vitality, MasterySkillType::VitalityIncrease};
    case StatType::Intelligence:
        return StatSource{
            PerkType::SigilIntelligenceBonus, PerkType::Intelligence, MasterySkillType::IntelligenceIncrease};
    case StatType::None: break;
    }
    return {};
}
}

int BaseClass::Level() const { return Player->CurrentLevel(); }
// From an eighth to a quarter of the intelligence, each rounded down: 30 gives 3 and 7.
int BaseClass::MinWizardryPower(int i) const { return Floor(F(i) * 0.125f); }
int BaseClass::MaxWizardryPower(int i) const { return Floor(F(i) * 0.25f); }
// Levels above 400 add nothing to the attack rates.
int BaseClass::AttackRate(int s, int a) const {
    // At level 410, with 20 agility and 28 strength: 2000 + 30 + 7 = 2037.
    return Floor(F(5 * std::min(Level(), 400)) + 1.5f * F(a) + 0.25f * F(s));
}
int BaseClass::PvpAttackRate(float ofAgility) const {
    return Floor(F(3 * std::min(Level(), 400)) + ofAgility * F(Player->Agility()));
}
int BaseClass::DefenseRate() const { return Floor(F(Player->Agility()) / 3); }
int BaseClass::PvpDefenseRate(int attackerLevel, float ofAgility) const {
    // Taking the defender's agility at the attacker's level, and not at its own, makes the whole
    // rate follow the attacker's level.
    return Floor(F(2 * attackerLevel) + ofAgility * F(Player->ClassData().GetAgility(attackerLevel, true)));
}

// The class is read once, here. SetPlayer must run before any formula that reads Player, such as
// Level().
PlayerClassData::PlayerClassData(const Player& player) : _player(player), _baseClass(ClassOf(player.ClassTypeValue())) {
    _baseClass->SetPlayer(player);
}

// An attribute as it would be at another level: the character keeps the share of its points that it has given to this
// attribute.
int PlayerClassData::CalculateStat(StatType type, std::optional<int> level, bool withBonus) const {
    const int own = _player.CurrentLevel(), at = level.value_or(own);
    // An attribute without an entry has been given no points and counts as 0.
    const int32_t* added = _player._stats.Find(type);
    int points = added ? *added : 0;
    const int all = 200 * _player.Rebirths() + own * StatsPointsPerLevel();
    // The check for 0 keeps a character without any points from dividing by zero. With 5 points
    // per level and no rebirths, 125 of the 250 points at level 50 are half, so level 100 gives
    // half of 500, which is 250.
    if (at != own && all != 0) points = Floor(F(points) / F(all) * F(at * StatsPointsPerLevel()));
    const int stat = points + GetBaseStat(type);
    if (!withBonus) return stat;
    // Each perk is rounded down by itself: two perks of 1.5 add 2, not 3.
    const auto perk = [&](PerkType of) { return Floor(_player.Perk(of)); };
    const auto source = SourceOf(type);
    // GetBonusStats receives only the given points plus the base, so the mastery is not worked out
    // on what the item perks add.
    return stat + GetBonusStats(type, stat) + perk(source ? source->item : PerkType::Intelligence) +
           perk(PerkType::AllAttributes);
}

int PlayerClassData::GetBaseStat(StatType type) const {
    switch (type) {
    case StatType::Strength: return _baseClass->BaseStrenght();
    case StatType::Agility: return _baseClass->BaseAgility();
    case StatType::Vitality: return _baseClass->BaseVitality();
    case StatType::Intelligence: return _baseClass->BaseIntelligence();
    case StatType::None: break;
    }
    return 0;
}

int PlayerClassData::GetBonusStats(StatType type, int baseStat) const {
    const auto source = SourceOf(type);
    if (!source) return 0;
    return Floor(_player.MasterySkills().Limited(source->mastery, F(baseStat)) + F(GetSigilPerkValue(source->sigil)));
}

// Read from the worn sigil itself, not from the perk sums of all equipment.
int PlayerClassData::GetSigilPerkValue(PerkType perk) const { return _player.Equipment().ClassSigil().GetPerk(perk); }

// A given vitality wins over the one calculated for the level, but the level still enters the
// formula on its own.
int PlayerClassData::MaxBaseHp(std::optional<int> vitality, std::optional<int> level) const {
    return _baseClass->MaxBaseHp(
        vitality ? *vitality : GetVitality(level, true), level.value_or(_player.CurrentLevel()));
}
// With a value passed in, a caller learns the result for an attribute that the player doesn't
// have. The forwarding methods further down work the same way.
int PlayerClassData::MaxBaseMana(std::optional<int> i) const {
    return _baseClass->MaxBaseMana(i.value_or(_player.Intelligence()));
}
// The same formula for all classes: a defence of 50, level 10 and 100 attribute points in total
// give 50 + 12 + 120 = 182.
int PlayerClassData::MaxBasePP() const {
    const int all = _player.Strength() + _player.Agility() + _player.Vitality() + _player.Intelligence();
    return Floor(F(_player.GetDefense()) + 1.2f * F(_player.CurrentLevel()) + 1.2f * F(all));
}
int PlayerClassData::MinWizardryPower(std::optional<int> i) const {
    return _baseClass->MinWizardryPower(i.value_or(_player.Intelligence()));
}
int PlayerClassData::MaxWizardryPower(std::optional<int> i) const {
    return _baseClass->MaxWizardryPower(i.value_or(_player.Intelligence()));
}
int PlayerClassData::AttackRate(std::optional<int> s, std::optional<int> a) const {
    return _baseClass->AttackRate(s.value_or(_player.Strength()), a.value_or(_player.Agility()));
}
int PlayerClassData::AttackSpeed(std::optional<int> a) const {
    return _baseClass->AttackSpeed(a.value_or(_player.Agility()));
}
int PlayerClassData::SkillAttackPower(std::optional<int> i) const {
    return _baseClass->SkillAttackPower(i.value_or(_player.Intelligence()));
}
int PlayerClassData::SkillAttackPower(std::optional<int> s, std::optional<int> i) const {
    return _baseClass->SkillAttackPower(s.value_or(_player.Strength()), i.value_or(_player.Intelligence()));
}
int PlayerClassData::Defense(std::optional<int> a, std::optional<int> v) const {
    return _baseClass->Defense(a.value_or(_player.Agility()), v.value_or(_player.Vitality()));
}
int PlayerClassData::MagicDefense(std::optional<int> i) const {
    return _baseClass->MagicDefense(i.value_or(_player.Intelligence()));
}

// The weapon type has no influence on the result. With a level, all three attributes are
// calculated for it, bonuses included; without one, the current ones are used. Rounding happens
// only here, so a Knight with 28 strength gets 4 to 7.
int PlayerClassData::GetAttackPower(WeaponType, bool isMin, std::optional<int> level) const {
    const auto stat = [&](StatType type, int now) { return level ? CalculateStat(type, level, true) : now; };
    return Floor(_baseClass->GetAttackPower(isMin, stat(StatType::Strength, _player.Strength()),
        stat(StatType::Agility, _player.Agility()), stat(StatType::Intelligence, _player.Intelligence())));
}
