#pragma once
#include "fight/CombatModule.h"
#include "model/CharacterTypes.h"
#include "model/ItemTypes.h"
#include "model/MasterySkillType.h"
#include <span>

struct Cast;

// What a skill can be cast on. If the selected target does not fit, the client chooses another one. Friend and Wounded
// are all but opponents, strangers too; Ally is only the caster with its party and its guild.
enum class SkillTarget : uint8_t { Nobody, Enemy, Friend, Wounded, Ally };

DESCRIBED_ENUM(ElementalType, int32_t, Fire, Ice, Lightning, Wind)

// The description of a skill: requirements, costs, damage, and the function that casts it. Pairs such as BaseDamage and
// MaxBaseDamage are the values at level 1 and at MaxLevel; levels in between lie on a straight line. Each skill has a
// file in a folder below this one.
struct ScriptableSkill {
    ::SkillType SkillType{};
    ::ClassType ClassType{};
    std::string_view Name = {}, Description = {};  // the name is also that of the icon
    int MinLevelRequired = 1, MaxLevel = 1;
    int BaseManaCost = 0, MaxManaCost = 0;
    float Cooldown = 1;       // a factor of the time between two attacks of the caster
    float LeastCooldown = 0;  // seconds that the cooldown lasts at least

    SkillTarget Target = SkillTarget::Nobody;
    // The skill needs a target only if the caster holds a staff. With other weapons it strikes around the caster.
    bool AimsWithStaffAlone = false;
    std::optional<MasterySkillType> UnboundBy = {};        // with this mastery it may be cast at whoever is seen
    float Range = 0, StaffRange = 0;                       // 0: the weapon's range; StaffRange 0: the same as Range
    std::span<const WeaponType> RequiredWeaponTypes = {};  // empty: any weapon, or none
    bool RequiresShield = false;
    std::optional<::BuffType> BuffType = {};  // buff of the skill, which ends when the skill leaves the skill bar

    ::DamageType DamageType = ::DamageType::Physical;
    std::optional<ElementalType> Element = {};
    int BaseDamage = 0, MaxBaseDamage = 0;
    // Added to the factor with which the caster's attributes multiply the damage.
    float MinBonusSkillDmg = 0, MaxBonusSkillDmg = 0;
    float Strength = 0, Agility = 0, Intelligence = 0;    // points of the attribute that add 1 damage
    std::optional<MasterySkillType> Strengthener = {};    // the value of this mastery is added to the damage
    float (*MoreDamage)(const Player& player) = nullptr;  // further damage
    float BaseIgniteChance = 0, MoreIgniteChance = 0;     // of each hit: at level 1, and what is added up to MaxLevel

    void (*Apply)(const Cast& cast) = nullptr;  // casts the skill; runs on the server

    // Further lines of the description, below those that all skills have. Where a screen shows what the next level
    // changes, TellOnce is left out, and so are the lines that stay.
    using Lines = std::vector<std::string>;
    Lines (*Tell)(const Player& player, int skillLevel) = nullptr;
    std::string_view TellOnce = {};
    std::string (*TellFirst)(const Player& player) = nullptr;  // a line above all others
    // GetStatModifier's text, where it does not follow from the attributes above.
    std::optional<std::string_view> Bonus = {};
    std::string_view Formula = {};  // how the value of a heal or a buff is calculated; the trainer shows it

    static const ScriptableSkill* Find(::SkillType type);  // null if there is no such skill
    static const std::vector<const ScriptableSkill*>& All();

    int GetLevelRequirement(int skillLevel) const { return MinLevelRequired + 6 * (skillLevel - 1); }
    int GetLearnOrUpgradeCost(int skillLevel) const;              // coins to reach that level
    bool CanUpgrade(const Player& player, int skillLevel) const;  // whether it can pay for that level
    int GetManaCost(const Player& player, int skillLevel) const;
    int GetManaCostNow(const Player& player, int skillLevel) const;  // dismissing a summon costs nothing
    float GetCooldown(const Player& player) const;                   // seconds
    bool NeedsTarget(const Player& player) const;
    bool IsWeaponTypeRequiredMatch(const Player& player) const;
    float GetRange(const Player& player) const;
    bool DoesDamage() const { return Target == SkillTarget::Enemy || MaxBaseDamage > 0; }
    int GetDamage(int skillLevel) const;  // 0 also for skills that hurt by weapon and attributes alone
    float GetFullDamage(const Player& player, int skillLevel) const;  // including attributes and masteries
    float GetSkillBonusPower(int skillLevel) const;
    float GetIgniteChance(int skillLevel) const;

    // Texts for the screens, with the game's tags for colours (SkillTexts.cpp).
    std::string GetDescription() const;
    std::string WeaponTypeReqToString() const;  // "Bow/Crossbow"
    std::string SkillInfo(const Player& player, int skillLevel) const;
    std::string NextLevelSkillInfo(const Player& player, int skillLevel) const;  // only what that level changes
    std::string GetName(const Player& player) const;  // that of a summoned creature, else the skill's
    std::string GetStatModifier() const;              // "strength / 60"

    std::string BonusLine() const;  // the same as a line of its own; empty if there is none

    // Whether the caster has the right weapon, is alive and has enough mana. CanUseSkill also checks the target.
    bool ClientCanUseSkill(const Player& caster, int skillLevel) const;
    bool CanUseSkill(Player& caster, GameEntity* target, int skillLevel) const;
};

inline constexpr std::array MeleeWeapons{WeaponType::Sword, WeaponType::Axe, WeaponType::Spear, WeaponType::Mace};
inline constexpr std::array Bows{WeaponType::Bow, WeaponType::Crossbow};
inline constexpr std::array Staffs{WeaponType::Staff};
inline constexpr std::array HolyWeapons{WeaponType::Mace, WeaponType::Staff};
