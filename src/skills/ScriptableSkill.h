#pragma once
#include "fight/CombatModule.h"
#include "model/CharacterTypes.h"
#include "model/ItemTypes.h"
#include "model/MasterySkillType.h"
#include <span>

struct Cast;

// Whom a skill is cast on. The client finds somebody fitting by itself when the selected one does not fit.
enum class SkillTarget : uint8_t { Nobody, Enemy, Friend, Wounded };

DESCRIBED_ENUM(ElementalType, int32_t, Fire, Ice, Lightning, Wind)

// A skill: what it asks, costs and does at each level, and the function that casts it. Where two numbers stand for one
// thing, they are those of level 1 and of MaxLevel, with a straight line between them. Each skill has a file of its
// own, with this row and its function.
struct ScriptableSkill {
    ::SkillType SkillType{};
    ::ClassType ClassType{};
    std::string_view Name = {}, Description = {};  // its icon has the name
    int MinLevelRequired = 1, MaxLevel = 1;
    int BaseManaCost = 0, MaxManaCost = 0;
    float Cooldown = 1;       // a factor: the faster its caster strikes, the shorter
    float LeastCooldown = 0;  // in seconds

    SkillTarget Target = SkillTarget::Nobody;
    // With any other weapon it strikes around its caster, and needs no target.
    bool AimsWithStaffAlone = false;
    std::optional<MasterySkillType> UnboundBy = {};        // who has that mastery strikes whomever it sees
    float Range = 0, StaffRange = 0;                       // 0: the weapon's; with a staff, if that differs
    std::span<const WeaponType> RequiredWeaponTypes = {};  // none: any, or bare hands
    bool RequiresShield = false;
    std::optional<::BuffType> BuffType = {};  // that it gives: it ends when the skill leaves the skill bar

    ::DamageType DamageType = ::DamageType::Physical;
    std::optional<ElementalType> Element = {};
    int BaseDamage = 0, MaxBaseDamage = 0;
    // Added to the factor by which the caster's attributes multiply it.
    float MinBonusSkillDmg = 0, MaxBonusSkillDmg = 0;
    float Strength = 0, Agility = 0, Intelligence = 0;    // so many points of an attribute give one of damage
    std::optional<MasterySkillType> Strengthener = {};    // adds its value to the damage
    float (*MoreDamage)(const Player& player) = nullptr;  // what else does
    float BaseIgniteChance = 0, MoreIgniteChance = 0;     // of each hit: at level 1, and what MaxLevel adds

    void (*Apply)(const Cast& cast) = nullptr;  // on the server

    // Screens say this below what all skills have in common. What stays the same at each level is told once.
    using Lines = std::vector<std::string>;
    Lines (*Tell)(const Player& player, int skillLevel) = nullptr;
    std::string_view TellOnce = {};

    static const ScriptableSkill* Find(::SkillType type);  // none for a number without a skill
    static const std::vector<const ScriptableSkill*>& All();

    int GetLevelRequirement(int skillLevel) const { return MinLevelRequired + 6 * (skillLevel - 1); }
    int GetLearnOrUpgradeCost(int skillLevel) const;              // in coins, for reaching that level
    bool CanUpgrade(const Player& player, int skillLevel) const;  // to that level; 1 is learning it
    int GetManaCost(const Player& player, int skillLevel) const;
    int GetManaCostNow(const Player& player, int skillLevel) const;  // nothing for sending a summoned creature away
    float GetCooldown(const Player& player) const;                   // seconds
    bool NeedsTarget(const Player& player) const;
    bool IsWeaponTypeRequiredMatch(const Player& player) const;
    float GetRange(const Player& player) const;
    int GetDamage(int skillLevel) const;
    float GetFullDamage(const Player& player, int skillLevel) const;  // with what attributes and masteries add
    float GetSkillBonusPower(int skillLevel) const;
    float GetIgniteChance(int skillLevel) const;

    // What screens say about it, in lines with the game's tags (SkillTexts.cpp).
    std::string GetDescription() const;
    std::string WeaponTypeReqToString() const;  // "Bow/Crossbow"
    std::string SkillInfo(const Player& player, int skillLevel) const;
    std::string NextLevelSkillInfo(const Player& player, int skillLevel) const;  // what that level changes
    std::string GetStatModifier() const;                                         // "strength / 60"

    // Whether it can be cast now: weapon, life and mana. Both sides ask, the client for its buttons.
    bool ClientCanUseSkill(const Player& caster, int skillLevel) const;
    bool CanUseSkill(Player& caster, GameEntity* target, int skillLevel) const;  // and on whom
};

inline constexpr std::array MeleeWeapons{WeaponType::Sword, WeaponType::Axe, WeaponType::Spear, WeaponType::Mace};
inline constexpr std::array Bows{WeaponType::Bow, WeaponType::Crossbow};
inline constexpr std::array Staffs{WeaponType::Staff};
inline constexpr std::array HolyWeapons{WeaponType::Mace, WeaponType::Staff};
