#pragma once
#include "foundation/Tiers.h"
#include <array>
#include <optional>
#include <string_view>
#include <utility>

// Numbers, names and small tables that server and client must agree on. Lengths are units, times seconds.
namespace GameConstants {
inline constexpr float NormalWeaponRange = 1.42f, BowRange = 5, DistanceFromNpcTiInteract = 4, PickUpRange = 4,
                       PartyShareRange = 18, InteractionRange = 3, RangeProjectileSpeed = 12, BaseMovementSpeed = 3.3f;
inline constexpr int NpcReturnRange = 15,  // a monster turns back so far from where its chase began
    NpcChaseMaxRange = 12,                 // it gives up a target that is farther from it
    NpcMaxRangeFromSpawnpoint = 24;

inline constexpr float SaveInterval = 300, CastingDebuffLenght = 0.85f;
inline constexpr int GameTickInSeconds = 3, TimeInSecondsToClaimCastle = 120, LogoutTimer = 30,
                     UsableItemCooldownInSeconds = 1, MinutesBetweenRefreshContracts = 60;

inline constexpr int PlayerMaxLevel = 400, GuildMaxLevel = 41, SkillMaxLevel = 20, RebirthCost = 10'000'000,
                     RebirthPoints = 200, PlayerKillProtectionLevel = 15, NumberOfActiveSkills = 5, MaxCharacters = 5;
inline constexpr float MasteryPointsPerLevels = 2.5f, StatMaxFactor = 20, BaseDebuffChance = 0.1f;
inline constexpr float LossPowerWithZeroDurability = 0.2f;  // the share of its power that a broken item keeps

inline constexpr TierType MaxTierAvaiable = TierType::V;
inline constexpr int InventorySlots = 80, StorageMaxSlots = 200, VipStorageMaxSlots = 400, MaxDropAmount = 20,
                     MiscUpgradeRequiredAmount = 3, CraftingMaxValue = 25, WingCraftingPrice = 1'000'000,
                     UnlockCastleDimensionMapCost = 1'000'000, MaxDimensionCastlePortals = 5, MaxContracts = 3,
                     AvailableContracts = 6;

inline constexpr float MarketTax = 0.03f;
inline constexpr int MarketItemsPerPage = 30, MaxMarketItemsOnSale = 10, MaxVipMarketItemsOnSale = 20;

inline constexpr std::string_view StartingAxeWeaponName = "1.SmallAxe", StartingSwordWeaponName = "1.ShortSword",
                                  StartingSpearWeaponName = "1.Spear", StartingBowWeaponName = "1.ShortBow",
                                  StartingStaffWeaponName = "1.WoodenStaff", StartingMaceWeaponName = "1.Mace";

// Chances in percent, rarest first: whoever rolls tries them in this order and takes the first that succeeds.
inline constexpr std::array<std::pair<QualityType, float>, 4> QualityChances{{
    {QualityType::Masterpiece, 0.01f},
    {QualityType::Perfect, 0.1f},
    {QualityType::Outstanding, 0.5f},
    {QualityType::Good, 5.0f},
}};
inline constexpr std::array<std::pair<RarityType, float>, 5> RarityChances{{
    {RarityType::Ancient, 0.006f},
    {RarityType::Epic, 0.009f},
    {RarityType::Unique, 0.03f},
    {RarityType::Rare, 0.2f},
    {RarityType::Magic, 0.4f},
}};

// The highest character level that a dark dimension of the tier admits; none for Rookie.
constexpr std::optional<int> DimensionMapMaxLevel(TierType tier) {
    if (tier == TierType::Rookie || tier > TierType::IX) return std::nullopt;
    return tier <= TierType::IV ? 60 * Number(tier) : 400;
}

namespace Messages {
inline constexpr std::string_view NoInventorySpace = "There is no space in inventory";
}
namespace Scene {
inline constexpr std::string_view ServerScene = "ServerScene", ClientScene = "ClientScene";
}
namespace Path {
inline constexpr std::string_view PlayerSpritesPath = "Sprites/Player", SkillIconsResourcePath = "SkillsIcons";
}

namespace Dots {  // damage over time
inline constexpr int PoisonDamageSeconds = 5, BleedingDamagePerSeconds = 3, IgniteDamagePerSeconds = 4,
                     DurationInSeconds = 6, ShockDuration = 2;
}

namespace Layer {
inline constexpr std::string_view MoveBlock = "MoveBlock", SafeZone = "SafeZone", OreLogSpawnPoint = "OreLogSpawnPoint",
                                  FishSpawnPoint = "FishSpawnPoint", MonsterSpawnPoint = "MonsterSpawnPoint";
}

namespace Tag {
inline constexpr std::string_view Monster = "EnemyNpc", Player = "Player", Loot = "Loot", ResourceSpot = "ResourceSpot",
                                  MoveBlock = "MoveBlock", Summmon = "Summon", PointedTarget = "PointedTarget",
                                  PointTarget = "PointTarget";
}

namespace EntityStates {
inline constexpr std::string_view Idle = "IDLE", Dead = "DEAD", Moving = "MOVING", Combat = "COMBAT",
                                  Stunned = "STUNNED", Casting = "CASTING";
namespace Player {
inline constexpr std::string_view Teleporting = "TELEPORTING";
}
namespace Summon {
inline constexpr std::string_view RandomMoving = "RANDOM_MOVING", ChaseTarget = "CHASE_TARGET",
                                  ReturnToOwner = "RETURN_TO_OWNER";
}
}

namespace Validation {
inline constexpr int LoginMinLength = 4, LoginMaxLength = 16, NicknameMinLength = 4, NicknameMaxLength = 16,
                     PasswordMinLength = 6, PasswordMaxLength = 16;
bool IsAllowedAccountName(std::string_view login);  // letters, digits and the underscore
bool IsAllowedCharacterName(std::string_view name);
// Whether it looks like an address such as a@bc.de, and holds nothing that could add a line or a receiver to a mail.
bool EmailValid(std::string_view email);
}
}
