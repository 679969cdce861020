/*
 * Turns the attributes and level of a character into its health, mana, attack and defence.
 * BaseClass is the interface with the rules of one class: it takes plain numbers and has defaults
 * for what a class need not change. PlayerClassData owns one such object and stands between it and
 * callers, who may leave out the attributes or the level. Both keep a link to the same kind of
 * Player without owning it, so neither may be used after that character is gone.
 */
#pragma once
#include "model/CharacterTypes.h"
#include "model/ItemTypes.h"
#include "model/PerkType.h"
#include <memory>
#include <optional>

class Player;

// The rules of a class: its attributes at level 1, and formulas that make health, mana, attack and defence from
// attributes and level.
class BaseClass {
public:
    virtual ~BaseClass() = default;
    // Keeps only the address, so the character must outlive this object. The member `Player` hides
    // the class of the same name in here, which is why the type is written `::Player`.
    void SetPlayer(const ::Player& player) { Player = &player; }

    virtual float GetAttackPower(bool isMin, int strenght, int agility, int intelligence) const = 0;
    virtual ::ClassType ClassType() const = 0;
    // StatsPoints::All multiplies this by the levels gained: with 5, a character at level 10 has
    // earned 9 * 5 = 45 points.
    virtual int PointsPerLevel() const { return 5; }
    virtual int BaseStrenght() const { return 8; }
    virtual int BaseAgility() const { return 8; }
    virtual int BaseVitality() const { return 8; }
    virtual int BaseIntelligence() const { return 8; }
    virtual int MaxBaseHp(int vitality, int level) const = 0;
    virtual int MaxBaseMana(int intelligence) const = 0;
    virtual int MinWizardryPower(int intelligence) const;
    virtual int MaxWizardryPower(int intelligence) const;
    virtual int AttackRate(int strenght, int agility) const;
    virtual int PvpAttackRate() const = 0;
    virtual int AttackSpeed(int agility) const = 0;
    virtual int SkillAttackPower(int) const { return 100; }
    virtual int SkillAttackPower(int, int) const { return 100; }
    virtual int Defense(int agility, int vitality) const = 0;
    virtual int MagicDefense(int intelligence) const = 0;
    virtual int DefenseRate() const;
    virtual int PvpDefenseRate(int attackerLevel) const = 0;

protected:
    // A subclass that overrides PvpAttackRate() hides this overload, and must call it as
    // BaseClass::PvpAttackRate(...). The same goes for PvpDefenseRate below.
    int PvpAttackRate(float ofAgility) const;
    int PvpDefenseRate(int attackerLevel, float ofAgility) const;
    int Level() const;
    // Null until SetPlayer is called.
    const ::Player* Player = nullptr;
};

// Applies the rules of its class to a character. Where a function takes optional attributes or levels, those of the
// character are used for what is not given.
class PlayerClassData {
public:
    explicit PlayerClassData(const Player& player);

    int StatsPointsPerLevel() const { return _baseClass->PointsPerLevel(); }
    int GetStrenght(std::optional<int> level, bool withBonus) const {
        return CalculateStat(StatType::Strength, level, withBonus);
    }
    int GetAgility(std::optional<int> level, bool withBonus) const {
        return CalculateStat(StatType::Agility, level, withBonus);
    }
    int GetVitality(std::optional<int> level, bool withBonus) const {
        return CalculateStat(StatType::Vitality, level, withBonus);
    }
    int GetIntelligence(std::optional<int> level, bool withBonus) const {
        return CalculateStat(StatType::Intelligence, level, withBonus);
    }
    int CalculateStat(StatType type, std::optional<int> level, bool withBonus) const;
    int GetBaseStat(StatType type) const;
    int GetBonusStats(StatType type, int baseStat) const;  // what the class sigil and masteries add
    int GetSigilPerkValue(PerkType perk) const;

    // Values can be given to see what they would lead to: MaxBaseHp(20) asks for vitality 20 at
    // the character's present level.
    int MaxBaseHp(std::optional<int> vitality = {}, std::optional<int> level = {}) const;
    int MaxBaseMana(std::optional<int> intelligence = {}) const;
    int MaxBasePP() const;
    int MinWizardryPower(std::optional<int> intelligence = {}) const;
    int MaxWizardryPower(std::optional<int> intelligence = {}) const;
    int AttackRate(std::optional<int> strenght = {}, std::optional<int> agility = {}) const;
    int PvpAttackRate() const { return _baseClass->PvpAttackRate(); }
    int AttackSpeed(std::optional<int> agility = {}) const;
    int SkillAttackPower(std::optional<int> intelligence = {}) const;
    // Has no default arguments, so that a call with none or one goes to the overload above without
    // ambiguity.
    int SkillAttackPower(std::optional<int> strenght, std::optional<int> intelligence) const;
    int Defense(std::optional<int> agility = {}, std::optional<int> vitality = {}) const;
    int MagicDefense(std::optional<int> intelligence = {}) const;
    int DefenseRate() const { return _baseClass->DefenseRate(); }
    int PvpDefenseRate(int attackerLevel) const { return _baseClass->PvpDefenseRate(attackerLevel); }
    int GetAttackPower(WeaponType weaponType, bool isMin, std::optional<int> level = {}) const;

private:
    const Player& _player;
    // The inline functions above use it without a check for null, so it must be set from
    // construction on.
    std::unique_ptr<BaseClass> _baseClass;
};
