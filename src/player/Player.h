#pragma once
#include "entities/GameEntity.h"
#include "foundation/CustomColor.h"
#include "model/CharacterTypes.h"
#include "model/GameContract.h"
#include "model/GameItem.h"
#include "model/GameProfession.h"
#include "model/MapType.h"
#include "model/NeutralNpcType.h"
#include "model/StoredItem.h"
#include "model/TopPlayerModel.h"
#include "player/PlayerPools.h"
#include "player/WorldCharacter.h"
#include "world/maps/MapVisitor.h"
#include <deque>

struct Effect;
struct Tap;
class Loot;
class DbConnection;
class PlayerAttributeSystem;
struct CharacterSave;
struct DbAccount;
struct DbAccountStorage;
struct DbCharacter;
class PlayerClassData;
class PlayerEquipment;
class PlayerExperience;
class PlayerFeature;
class PlayerGuild;
class PlayerMasterySkill;
class PlayerParty;
class PlayerPredictionMoveController;
class PlayerStorage;

using WornItems = std::vector<std::pair<EquipmentSlotType, GameItem>>;

// The character of a player: on the server with all that it does, on its owner's client with input and
// screens, on others' clients with its looks. One class, a file for each feature; what clients show stands in
// the files named ...Client.cpp.
class Player final : public GameEntity, public ItemUser, public MapVisitor, public WorldCharacter {
public:
    // ---- The remote calls under their numbers, which follow GameEntity's.
    // 5 to 14: Administrators
    void CmdStartRedDragonInvasionCounting(FromOwner);
    void ServerRpcAdminAddCoins(FromOwner, int64_t amount);
    void ServerRpcAdminAddItem(FromOwner, int hash, int amount);
    void CmdServerGetRates(FromOwner);
    void CmdSetExperienceRate(FromOwner, float rate);
    void CmdStartCastleFight(FromOwner);
    void CmdStartTurnOffServer(FromOwner, int minutes, const std::string& message);
    void CmdSetMovementSpeed(FromOwner, float speed);
    void CmdSetDropRate(FromOwner, float rate);
    void RatesCallback(ToOwner, float xpRate, float dropRate);

    // 15 to 19: Gathering and enchanting, answers
    void TargetRpcSuccessEnchant(ToOwner);
    void TargetRpcFailEnchant(ToOwner);
    void TargetRpcGatheringFail(ToOwner, ProfessionType profession);
    void TargetRpcSuccessGathering(ToOwner, int hashId);
    void TargetRpcProfessionLevelUpPopup(ToOwner, ProfessionType pt);

    // 20 to 24: Notices
    void TargetRpcShowIntValueFloatingMessage(ToOwner, int damage, FloatingValueType type, int objectId);
    void TargetRpcShowPopup(ToOwner, FloatingValueType type, int objectId);
    void TargetRpcObjectWarped(ToOwner, Vector2 position);
    void TargetRpcObjectWarpedWihoutChangeScene(ToOwner, MapType mapType, Vector2 position);
    void TargetRpcInspectCallback(ToOwner, const WornItems& eq, int objectId);

    // 25 to 36: World events
    void TargetRpcSpawnDarkDimension(ToOwner, int id);
    void TargetRpcDarkDimensionInfo(ToOwner, double timer, int killCounter, int level);
    void TargetRpcDarkDimensionKillCounter(ToOwner, int killCounter);
    void TargetRpcShowRedDragonInvasionMessage(ToOwner, int time);
    void TargetRpcShowCastleFightMessage(ToOwner, int time);
    void TargetRpcCastleFightStartedMessage(ToOwner);
    void TargetRpcShowTurnServerOff(ToOwner, int time);
    void TargetRpcShowRedDragonInvasionStartedMessage(ToOwner);
    void TargetRpcShowGuildVictoryMessage(ToOwner, const std::string& guildName);
    void TargetRpcAddTauntTarget(ToOwner, int objectId);
    void TargetRpcLogoutTimer(ToOwner, int time);
    void TargetRpcCaveAppeared(ToOwner, MapType map);

    // 37 to 66: Effects that everybody sees
    void OrcShowIntValueFloatingMessage(ToAll, int damage, FloatingValueType type, int objectId);
    void OrcPlayProjectileAnimation(ToAll, GameAnimationProjectileType type, int targetObjectId);
    void OrcAegisOfMenhirAnimation(ToAll, NearPlace startPosition, int targetObjectId);
    void OrcPlayAnimationOnTarget(ToAll, GameAnimationEffectType type, int targetObjectId);
    void OrcPlayProjectileAnimationWithCustomStartPosition(
        ToAll, GameAnimationProjectileType type, int targetObjectId, NearPlace startPos);
    void OrcPlayProjectileAnimationWithStaticPosition(ToAll, GameAnimationProjectileType type, NearPlace position);
    void OrcPlayAnimation(ToAll, GameAnimationEffectType type, NearPlace position);
    void OrcPlayAnimationWithCustomRadius(ToAll, GameAnimationEffectType type, NearPlace position, float radius);
    void OrcPlayFollowAnimation(ToAll, GameAnimationEffectType type, int objectId);
    void OrcPlayStormAnimation(ToAll, const std::vector<NearPlace>& positions);
    void OrcRunIceArrowMastryImpactAnimation(ToAll, NearPlace position, float radius);
    void ObserversRpcPlayAttackAnimation(ToAll, int targetObjectId);
    void ObserversRpcPlayStarfall(ToAll, int targetObjectId);
    void OrcPlayFireballMasteryAnimation(ToAll, NearPlace position);
    void OrcRunMightySlash(ToAll, NearPlace position, float angle, float radius);
    void ObserverRpcRunWarcryAnimation(ToAll, NearPlace position, uint16_t skillLevel);
    void OrcRunRushHitAnimation(ToAll, NearPlace position);
    void OrcRunSprinningSlashAnimation(ToAll, float radius);
    void OrcRunFireblowAnimation(ToAll, NearPlace position, float radius);
    void ObserverRpcRunSprinningSacredFlame(ToAll, float radius);
    void ObserversRpcRunSkillAnimation(ToAll, SkillType skillType, NearPlace target);
    void ObserversRpcRunSkillAnimationWithStartPosition(
        ToAll, SkillType skillType, NearPlace startPosition, NearPlace target);
    void OrcRunAnimationWithRotationAngle(ToAll, GameAnimationEffectType type, int targetObjectId);
    void ObserverRpcHolyBurtsAnimation(ToAll, int targetObjectId);
    void ObserverRpcSacredFlameAnimation(ToAll, NearPlace position);
    void ObserverRpcPlaySkillSound(ToAll, SkillType skillType);
    void OrcInfernoAnimation(ToAll, uint8_t radius);
    void OrcShockwaveAnimationAnimation(ToAll);
    void OrcPlayerLevelUp(ToAll);
    void OrcRunIceNovaAnimation(ToAll, NearPlace position, float radius);

    // 67 to 69: Castle storage
    void CmdLoadCastleStorage(FromOwner);
    void CmdWithdrawCastleStorageItem(FromOwner, const std::string& itemId, int amount);
    void CmdAllWithdrawCastleStorageItem(FromOwner, const std::string& itemId);

    // 70 to 74: Contracts
    void CmdCheckContractPoints(FromOwner);
    void CmdRefreshContracts(FromOwner, TierType tier);
    void CmdSelectNormalContract(FromOwner, uint8_t index);
    void CmdResignNormalContact(FromOwner, uint8_t index);
    void CmdCompleteContract(FromOwner, uint8_t index);

    // 75 to 78: Items, answers
    void TargetRpcPetPickCoins(ToOwner, int64_t amount);
    void TargetRpcUpgradeResult(ToOwner, bool success, const std::string& itemId);
    void TargetRpcUpgradeEqupmentFail(ToOwner, EquipmentSlotType slot);
    void TargetRpcAddedItemToInventoryInfo(ToOwner, const std::string& result);

    // 79 to 94: Items: upgrade, shop, salvage, sale
    void ServerUpgradeItemLevel(FromOwner, const std::string& itemId);
    void ServerUpgradeInventoryItemQuality(FromOwner, const std::string& itemId);
    void CmdEnchantItem(
        FromOwner, const std::string& itemToEnchantId, const std::string& itemToSacrificeId, bool isFromInventory);
    void CmdUpgradenventoryItemRarity(FromOwner, const std::string& itemId);
    void CmdUpgadeEquipedItemRarity(FromOwner, EquipmentSlotType slot);
    void ServerUpgradeEquipedItemLevel(FromOwner, EquipmentSlotType slot);
    void ServerUpgradeEquipedItemQuality(FromOwner, EquipmentSlotType slot);
    void CmdUpgradeHealthPotionItem(FromOwner, int hash);
    void CmdUpgradeManaPotionItem(FromOwner, int hash);
    void CmdBuyPotions(FromOwner, TierType tier, PotionType type, int amount);
    void CmdUpgradeMapItem(FromOwner, int hash);
    void CmdInventoryRollPerkValue(FromOwner, const std::string& itemId, PerkType perk);
    void CmdEquipmentRollPerkValue(FromOwner, EquipmentSlotType slot, PerkType perk);
    void CmdSalvageItems(FromOwner, const std::vector<std::string>& itemIds);
    void CmdSellITems(FromOwner, const std::vector<std::string>& itemIds);
    void CmdSalvage(FromOwner, const std::string& itemId, int amount);

    // 95 to 106: Items: equip
    void CmdEquipSigil(FromOwner, const std::string& itemId);
    void CmdEquipWeapon(FromOwner, const std::string& itemId);
    void CmdEquipShield(FromOwner, const std::string& itemId);
    void CmdEquipPet(FromOwner, const std::string& itemId);
    void CmdEquipWings(FromOwner, const std::string& itemId);
    void CmdEquipOffhand(FromOwner, const std::string& itemId);
    void CmdEquipAmmunition(FromOwner, const std::string& itemId);
    void CmdEquipLeftRing(FromOwner, const std::string& itemId);
    void CmdEquipRightRing(FromOwner, const std::string& itemId);
    void CmdEquipTool(FromOwner, const std::string& itemId);
    void CmdEquipArmor(FromOwner, const std::string& itemId);
    void CmdEquipNecklace(FromOwner, const std::string& itemId);

    // 107 to 116: Items: use, drop, repair, store
    void CmdPlayerDrop(FromOwner, const std::string& itemId, int amount);
    void CmdUseDimensionMap(FromOwner, const std::string& itemId, uint8_t level);
    void CmdUseItem(FromOwner, const std::string& itemId);
    void CmdRepairItem(FromOwner, const std::string& itemId);
    void CmdRepairAllItems(FromOwner);
    void CmdAllStorageItem(FromOwner, const std::string& itemId);
    void CmdStorageAllItemToCastleSiege(FromOwner, const std::string& itemId);
    void CmdStorageItem(FromOwner, const std::string& itemId, int amount);
    void CmdStorageItemToCastleStorage(FromOwner, const std::string& itemId, int amount);
    void CmdPurchaseMysteryBox(FromOwner, TierType tierType);

    // 117 to 125: Crafting
    void CmdRefining(FromOwner, int materialHash, int amount);
    void ServerRpcCooking(FromOwner, int materialHash, int amount);
    void ServerRpcCrafting(FromOwner, int hash);
    void ServerRpcCraftingSigil(FromOwner, int itemHash, int levelRange);
    void ServerRpcCraftingJewel(FromOwner, int itemHash);
    void TargetRpcRefiningResult(ToOwner, ProfessionType profession, int successes, int fails, int64_t experience);
    void TargetRpcCraftingResult(
        ToOwner, ProfessionType profession, bool result, const std::string& itemName, int64_t experience);
    void TargetRpcUnknownCraftingResult(ToOwner, ProfessionType profession);
    void TargetRpcCookingResult(ToOwner, int successes, int fails, int64_t experience);

    // 126 to 133: Progress and premium shop
    void TargetRpcConfirmPremiumItemBuy(ToOwner, PremiumItemType type);
    void CmdAddStatsPoint(FromOwner, StatType statType, int amount);
    void CmdResetStatsPoints(FromOwner);
    void CmdResetMasteries(FromOwner);
    void Unused130(FromOwner);
    void CmdUsePremiumSkin(FromOwner, CharacterSkinType type);
    void CmdTakeOffPremiumSkin(FromOwner);
    void CmdBuyPremiumItem(FromOwner, PremiumItemType type);

    // 134 to 140: PvP, castle, rebirth
    void CmdUseCastleWarp(FromOwner);
    void CmdSetPvpOn(FromOwner);
    void CmdSetPvpOff(FromOwner);
    void CmdUseLorenToCastleWarp(FromOwner);
    void CmdRebirth(FromOwner);
    void CmdEnterCastleFight(FromOwner);
    void CmdExitDarkDimension(FromOwner);

    // 141 to 151: Other players, attack, warps, leaving, saving
    void CmdInspectPlayer(FromOwner, int objectId);
    void CmdPlayerKillAction(FromOwner, int objectId);
    void CmdClientError(FromOwner, const std::string& condition, const std::string& stackTrace, LogType type);
    void CmdAttackTarget(FromOwner, int objectId);
    void CmdDisconnect(FromOwner);
    void CmdUseTransition(FromOwner, MapType from, MapType to);
    void CmdUseWarp(FromOwner, WarpMapType warp);
    void CmdRespawnInCastle(FromOwner);
    void CmdRespawnMainTown(FromOwner);
    void CmdLoadTopPlayers(FromOwner);
    void TargetRpcNotStored(ToOwner);

    CALLS(Player, GameEntity, CmdStartRedDragonInvasionCounting, ServerRpcAdminAddCoins, ServerRpcAdminAddItem,
        CmdServerGetRates, CmdSetExperienceRate, CmdStartCastleFight, CmdStartTurnOffServer, CmdSetMovementSpeed,
        CmdSetDropRate, RatesCallback, TargetRpcSuccessEnchant, TargetRpcFailEnchant, TargetRpcGatheringFail,
        TargetRpcSuccessGathering, TargetRpcProfessionLevelUpPopup, TargetRpcShowIntValueFloatingMessage,
        TargetRpcShowPopup, TargetRpcObjectWarped, TargetRpcObjectWarpedWihoutChangeScene, TargetRpcInspectCallback,
        TargetRpcSpawnDarkDimension, TargetRpcDarkDimensionInfo, TargetRpcDarkDimensionKillCounter,
        TargetRpcShowRedDragonInvasionMessage, TargetRpcShowCastleFightMessage, TargetRpcCastleFightStartedMessage,
        TargetRpcShowTurnServerOff, TargetRpcShowRedDragonInvasionStartedMessage, TargetRpcShowGuildVictoryMessage,
        TargetRpcAddTauntTarget, TargetRpcLogoutTimer, TargetRpcCaveAppeared, OrcShowIntValueFloatingMessage,
        OrcPlayProjectileAnimation, OrcAegisOfMenhirAnimation, OrcPlayAnimationOnTarget,
        OrcPlayProjectileAnimationWithCustomStartPosition, OrcPlayProjectileAnimationWithStaticPosition,
        OrcPlayAnimation, OrcPlayAnimationWithCustomRadius, OrcPlayFollowAnimation, OrcPlayStormAnimation,
        OrcRunIceArrowMastryImpactAnimation, ObserversRpcPlayAttackAnimation, ObserversRpcPlayStarfall,
        OrcPlayFireballMasteryAnimation, OrcRunMightySlash, ObserverRpcRunWarcryAnimation, OrcRunRushHitAnimation,
        OrcRunSprinningSlashAnimation, OrcRunFireblowAnimation, ObserverRpcRunSprinningSacredFlame,
        ObserversRpcRunSkillAnimation, ObserversRpcRunSkillAnimationWithStartPosition, OrcRunAnimationWithRotationAngle,
        ObserverRpcHolyBurtsAnimation, ObserverRpcSacredFlameAnimation, ObserverRpcPlaySkillSound, OrcInfernoAnimation,
        OrcShockwaveAnimationAnimation, OrcPlayerLevelUp, OrcRunIceNovaAnimation, CmdLoadCastleStorage,
        CmdWithdrawCastleStorageItem, CmdAllWithdrawCastleStorageItem, CmdCheckContractPoints, CmdRefreshContracts,
        CmdSelectNormalContract, CmdResignNormalContact, CmdCompleteContract, TargetRpcPetPickCoins,
        TargetRpcUpgradeResult, TargetRpcUpgradeEqupmentFail, TargetRpcAddedItemToInventoryInfo, ServerUpgradeItemLevel,
        ServerUpgradeInventoryItemQuality, CmdEnchantItem, CmdUpgradenventoryItemRarity, CmdUpgadeEquipedItemRarity,
        ServerUpgradeEquipedItemLevel, ServerUpgradeEquipedItemQuality, CmdUpgradeHealthPotionItem,
        CmdUpgradeManaPotionItem, CmdBuyPotions, CmdUpgradeMapItem, CmdInventoryRollPerkValue,
        CmdEquipmentRollPerkValue, CmdSalvageItems, CmdSellITems, CmdSalvage, CmdEquipSigil, CmdEquipWeapon,
        CmdEquipShield, CmdEquipPet, CmdEquipWings, CmdEquipOffhand, CmdEquipAmmunition, CmdEquipLeftRing,
        CmdEquipRightRing, CmdEquipTool, CmdEquipArmor, CmdEquipNecklace, CmdPlayerDrop, CmdUseDimensionMap, CmdUseItem,
        CmdRepairItem, CmdRepairAllItems, CmdAllStorageItem, CmdStorageAllItemToCastleSiege, CmdStorageItem,
        CmdStorageItemToCastleStorage, CmdPurchaseMysteryBox, CmdRefining, ServerRpcCooking, ServerRpcCrafting,
        ServerRpcCraftingSigil, ServerRpcCraftingJewel, TargetRpcRefiningResult, TargetRpcCraftingResult,
        TargetRpcUnknownCraftingResult, TargetRpcCookingResult, TargetRpcConfirmPremiumItemBuy, CmdAddStatsPoint,
        CmdResetStatsPoints, CmdResetMasteries, Unused130, CmdUsePremiumSkin, CmdTakeOffPremiumSkin, CmdBuyPremiumItem,
        CmdUseCastleWarp, CmdSetPvpOn, CmdSetPvpOff, CmdUseLorenToCastleWarp, CmdRebirth, CmdEnterCastleFight,
        CmdExitDarkDimension, CmdInspectPlayer, CmdPlayerKillAction, CmdClientError, CmdAttackTarget, CmdDisconnect,
        CmdUseTransition, CmdUseWarp, CmdRespawnInCastle, CmdRespawnMainTown, CmdLoadTopPlayers, TargetRpcNotStored)

    // ---- Hooks of the values below.
    void StateOnChange(std::string_view old, std::string_view now) override;
    void LevelOnChange(int old, int now, bool asServer);  // growth/PlayerLevel.cpp
    void Map_OnChange(::MapType previous, ::MapType next);
    void Stats_OnChange(const SyncChange<StatType, int32_t>& change);
    void Inventory_OnChange(const SyncChange<int, GameItem>& change);
    void Skin_OnChange();

    // ---- The synchronised values under their numbers, which follow GameEntity's.
    SyncList<GameItem> _castleStorage{this, SeenBy::Owner};
    SyncList<GameContract> _availableContracts{this, SeenBy::Owner};
    SyncValue<uint8_t> _availableContractPoints{this, SeenBy::Owner};
    SyncValue<int64_t> _lastContractRefresh{this, SeenBy::Owner};
    SyncList<GameContract> _contracts{this, SeenBy::Owner};
    SyncList<GameItem, &Player::Inventory_OnChange> _inventory{this, SeenBy::Owner};
    SyncValue<int64_t> _coins{this, SeenBy::Owner};
    SyncValue<int64_t> _trials{this, SeenBy::Owner};
    SyncValue<int64_t> _tempTrials{this, SeenBy::Owner};
    SyncValue<uint8_t> _overweight{this};
    SyncDictionary<::ProfessionType, GameProfession> _professions{this, SeenBy::Owner};
    SyncDictionary<StatType, int32_t, &Player::Stats_OnChange> _stats{this, SeenBy::Owner};
    SyncValue<int32_t> _statsPoints{this, SeenBy::Owner};
    SyncList<TopPlayerModel> _topLevels{this, SeenBy::Owner};
    SyncList<TopPlayerModel> _topKillers{this, SeenBy::Owner};
    SyncValue<int32_t> _topPlacement{this, SeenBy::Owner};
    SyncValue<int64_t> _availablePremiumGems{this, SeenBy::Owner};
    SyncValue<int64_t> _vipEndDate{this, SeenBy::Owner};  // ticks of 100 ns, UTC
    SyncValue<bool> _premiumShopAvaiable{this, SeenBy::Owner};
    SyncList<CharacterSkinType> _premiumSkins{this, SeenBy::Owner};
    SyncValue<::MapType, &Player::Map_OnChange> _map{this, SeenBy::Owner};
    SyncValue<double> _nextAttackTime{this, SeenBy::Owner};  // readings of NetworkTime
    SyncValue<double> _nextGatherTime{this, SeenBy::Owner};
    SyncValue<int32_t> _instanceDungeonId{this, SeenBy::Owner};
    SyncValue<int32_t> _rebirths{this, SeenBy::Owner};
    SyncValue<::PermissionType> _permission{this, SeenBy::Owner};
    SyncValue<Vector2> _forcePosition{this, SeenBy::Owner};  // where a rush goes; (0, 0): nowhere
    SyncValue<bool> _inSafeZone{this};
    SyncValue<ClassType> _classType{this};
    SyncValue<CharacterSkinType, &Player::Skin_OnChange> _skin{this};
    SyncValue<double> _protectiveBubbleTime{this};
    SyncValue<std::string> _nickname{this};
    SyncValue<::PvpStatus> _pvpStatus{this};
    SyncValue<bool> _inPvpZone{this};

    // ---- Life of the object (Player.cpp).
    Player();
    ~Player() override;
    void Awake() override;
    void OnStartClient() override;
    void OnStopClient() override;

    // ---- Who it is (Player.cpp).
    Player* Responsible() override { return this; }
    bool IsDead() const override { return GameEntity::IsDead(); }
    bool IsLocalPlayer() const override;  // this client's own
    const std::string& Nickname() const override { return _nickname; }
    ClassType ClassTypeValue() const override { return _classType; }
    CharacterSkinType Skin() const { return _skin; }
    ::MapType MapType() const { return _map; }
    bool IsAdmin() const { return _permission == ::PermissionType::Admin; }
    int Rebirths() const { return _rebirths; }
    int InstanceDungeonId() const override { return _instanceDungeonId; }
    int64_t Coins() const { return _coins; }
    // A sum that overflows is dropped.
    void ServerAddCoins(int64_t amount);
    // Callers check the balance; it never goes below 0.
    void ServerRemoveCoins(int64_t amount);
    // False: the character has too few coins, and nothing was taken.
    bool ServerPay(int64_t price) { return Coins() >= price && (ServerRemoveCoins(price), true); }
    // The bonus that its guild gives, as a fraction.
    float GetCoinsBonus() const;

    // This character and the members of its party, those of them who are within `range` of the place.
    std::vector<Player*> Companions(Vector2 place, float range = GameConstants::PartyShareRange);
    // Itself, or a member of its party or guild; the owner's client can ask too.
    bool IsFriend(const Player& other) const;

    // Calls a function of each feature: Features(&PlayerFeature::ServerLeaves).
    void Features(auto what, auto&&... with) const {
        for (PlayerFeature* each : _features) (each->*what)(with...);
    }
    PlayerEquipment& Equipment() const { return *_equipment; }
    PlayerStorage& Storage() const { return *_storage; }
    PlayerAttributeSystem& AttributeSystem() const { return *_attributeSystem; }
    PlayerMasterySkill& MasterySkills() const { return *_masterySkills; }
    PlayerExperience& Experience() const { return *_experience; }
    PlayerParty& Party() const { return *_party; }
    PlayerGuild& Guild() const { return *_guild; }
    void RecoverPreservation(int value) { _pp->AddRecovery(value, false); }
    void ServerAddBuff(BuffType type, int value, double seconds) override {
        GameEntity::ServerAddBuff(type, value, seconds);
    }
    void ServerRestorePreservation(int amount) override { _pp->AddRecovery(amount, true); }
    const PlayerClassData& ClassData() const { return *_classData; }
    void SetupClassData();    // once class and level are known; on the server and the owner's client
    void EquipmentChanged();  // speed and attributes follow
    int CurrentMana() const override { return _mana->Current(); }
    int MaxMana() const override { return _mana->Max(); }
    int PP() const override { return _pp->Current(); }
    int MaxPP() const override { return _pp->Max(); }
    int CurrentLevel() const override { return GameEntity::CurrentLevel(); }
    int Hp() const override { return GameEntity::Hp(); }
    int MaxHp() const override { return GameEntity::MaxHp(); }
    int MaxHpAtLevel(int level) const { return static_cast<PlayerHealth*>(_health)->MaxWithCustomLevel(level); }

    // ---- Fighting values (fight/PlayerCombatValues.cpp): computed from class, equipment, perks, masteries and buffs
    // at every reading. Chances are fractions, resistances percent.
    int Strength() const override;
    int Agility() const override;
    int Vitality() const;
    int Intelligence() const override;
    std::optional<float> TryGetActivePerkValue(PerkType perk) const override;
    float Perk(PerkType perk) const { return TryGetActivePerkValue(perk).value_or(0); }
    float CriticalDamageRate() const override;
    int CriticalDamageBonus() const override;
    float ParryChance() const override;
    float BlockChance() const override;
    float RevageChance() const override;
    float IgniteResistance() const override;
    float IceResistance() const override;
    float PoisonResistance() const override;
    float BleedingResistance() const override;
    float StunResistance() const override;
    float DoubleDamageChance() const override;
    float ExcellentDamageChance() const;
    bool IsInvisible() const override { return ContainsActiveBuff(BuffType::Invisibility); }
    float AttackSpeed() const;
    float CalculateAttackSpeed(int classAttackSpeed) const;
    float CalculateAttackCooldown() const;  // seconds
    void SetAttackCooldownTime(float cooldownFactor);
    float CooldownReduction() const;
    float GetBaseAttackRate() const override;
    float GetBaseDefenseRate() const override { return static_cast<float>(GetDefenseRate()); }
    int GetDefenseRate() const;
    int PvpAttackRate() const;
    int GetPvpDefenseRate(int attackerLevel) const;
    int GetBaseDefense() const override;
    int GetBaseMagicDefense() const override;
    int CalculateDefense() const;
    int CalculateDefense(int baseDefense) const;
    int CalculateMagicDefense() const;
    int CalculateMagicDefense(int baseMagicDefense) const;
    int GetPvpDefense(int level) const;
    int GetPvpMagicDefense(int level) const;
    int GetSkillPower(std::optional<int> level = {}) const;
    float GetStaffPower(bool isPvp) const;
    int GetBuffPowerUpBonus() const;
    float HealingSkillModifier() const;
    bool IsInfinityArrowActive() const;
    int InfinityArrowManaCost() const;
    float GetHealthBonus(int baseHealth) const;
    float GetManaBonus(int baseMana) const;
    float GetMovementSpeed() const;  // units a second
    float BonusThreat() const override;
    float GetAbsorbDamage() const;
    uint32_t GetTargetsLayerMask() const override;
    AmmunitionType GetWeaponRequiredAmmunition() const override;

    // ---- Moving (PlayerMoving.cpp).
    void SetMoving(Vector2 direction);  // the direction of each simulated tick
    float Overweight() const;           // the factor of its speed, by the weight it carries
    Vector2 RushTarget() const { return _forcePosition; }
    bool IsInRushState() const { return ContainsActiveBuff(BuffType::Rush); }
    bool IsTargetInTauntAttackRange(const GameEntity& target) const;
    bool CanMove() const { return !IsDead() && _canMove; }  // the owner's client stops it while a map appears
    void SetCanMove(bool canMove) { _canMove = canMove; }

    // ---- PvP and zones (PlayerZones.cpp).
    ::PvpStatus PvpStatus() const { return _pvpStatus; }
    bool IsPvpStatusOn() const { return _pvpStatus == ::PvpStatus::On || _inPvpZone; }
    bool IsPvpStatusOff() const override { return _pvpStatus == ::PvpStatus::Off && !_inPvpZone; }
    bool IsPk() const { return _pvpStatus == ::PvpStatus::Pk; }
    bool InSafeSonze() const override { return _inSafeZone; }
    bool InPvpZone() const { return _inPvpZone; }
    bool CanBeAttacked() const override;  // not in a safe zone, under the bubble or while teleporting
    void ServerSetPvpZone(bool on) { _inPvpZone = on; }
    void ServerEnterSafeZone() override;
    void ServerExitSafeZone() override;
    void ServerOffProtectiveBubble() { _protectiveBubbleTime = 0; }
    void ServerTaunt(Player* caster, float duration) override;
    void ServerSetCastingTime(float seconds) { ServerAddDebuff(DebuffType::Casting, 0, seconds); }
    void ServerCheckEnergy();  // pools follow maxima that fell
    void ServerValidatePremiumItems();
    std::string_view UpdateServer() override;
    void UpdateServerShort() override;
    void UpdateServerLong() override;

    // ---- Growth (growth/PlayerLevel.cpp).
    void ServerLevelUp();

    // ---- Fighting (fight/PlayerAttacks.cpp, fight/PlayerDamage.cpp).
    bool IsInCombat() const { return _lastCombat + 15 > GetWorld().Now(); }
    int TimeToRespawn() const;  // seconds
    bool GetCanPerformAttack() const;
    bool IsTargetInRange(const GameEntity* target, float range) const;
    bool IsTargetInAttackRange(const GameEntity* target) const;
    bool CanAttackEntity(GameEntity* target) override;
    // The same, but also while this character is stunned or teleporting: for missiles that it sent off before.
    bool IsEnemy(GameEntity* target, bool alsoBehindWalls = false);
    bool CanPlayerKillAction(GameEntity* target);
    void ServerAttackTarget(GameEntity* target);
    void ServerSpendOnAttack();  // what each blow and each skill against an enemy uses up
    void ServerPostKillEntity(int monsterLevel);
    void ServerReduceHp(int value) override { _health->Subtract(value); }
    void ServerOnDamage(GameEntity* attacker, FloatingValueType valueType, int damage) override;
    void ServerOnManaDamage(GameEntity* attacker, int value);
    void ServerDamagePreservation(GameEntity* attacker, int damage);
    void ServerDevourHp(int value);
    void ServerInstantHealWithDelay(int value, float delay) override;
    void ServerHealWithDelay(int value, float delay);
    void ServerInstantRecoverMana(int value, float delay);
    void ServerRecoverMana(int value, float delay) { ServerInstantRecoverMana(value, delay); }
    void ServerDrinkPotion(const GameBuff& potion) override;
    void ServerOnDeath(GameEntity* killer) override;
    void ServerRespawn();  // full pools, in the main town; callers move the character
    void ServerIncrementPlayerKill() { ++_killsCount; }
    void IncreaseMurderPoints() { _pkPoints += 5000; }
    void ServerSetForcePosition(Vector2 position) { _forcePosition = position; }
    // Numbers and words that rise above `target`: for the party members near by, or for the owner alone.
    void ServerShowValuePopup(FloatingValueType valueType, int value, int target);
    void ServerShowPvpValuePopup(Player* attacker, FloatingValueType valueType, int value, int target);
    void ServerShowPopup(FloatingValueType valueType, int target);
    Event<GameEntity*> OnDamageReceivedAction;

    // ---- Warps (PlayerWarps.cpp).
    void ServerInnerWarp(Vector2 position, std::optional<::MapType> map = {});  // within what the client shows
    void ServerMapWarp(Vector2 position);
    void ServerMapWarp(::MapType map, Vector2 position) override;
    std::string WhyNotLeave(::MapType map) const override;
    void ServerMapTransition(::MapType from, ::MapType to) override;
    bool CanWarp() const;  // whether it may warp from anywhere: alive, PvP off, and in no instance
    bool IsVipActive() const;
    void ClientUseNpcWarp(::MapType from, ::MapType to);
    void ClientUseWarp(WarpMapType warp);

    // ---- Loading and saving (PlayerLoading.cpp). A save writes the whole row back; columns that nobody changed stay
    // as they were read.
    void ServerLoadData(CharacterSave stored, const DbAccount& account);
    CharacterSave ServerPrepareCharacterToSave(bool online) const;
    Later<bool> ServerSavePlayerState(bool online) override;
    void ServerSaveSoon();  // one save for everything that happens in this frame
    int AccountId() const;

    // A trade of coins and things that is stored in one step. ServerExchange first takes what the character pays and
    // gives, then stores, and then hands over what it earns and gets. If the database refuses, it hands back what it
    // took, and tells the player. False: refused, or the character had too little.
    struct Exchange {
        int64_t pays = 0, earns = 0;     // coins
        GameItem gives = {}, gets = {};  // of a stack, its amount
        bool fromStorage = false;        // takes `gives` from the storage in place of the inventory
        // Writes the other rows that change; an error in it refuses the exchange.
        std::function<void(DbConnection&)> also = {};
    };
    Later<bool> ServerExchange(const Exchange& exchange);

    // ---- Calls that wait for the database (PlayerRequests.cpp): CmdBuy(...) { ServerRequest(Buy(*this, ...)); }. They
    // run one after another, and the character stays in the world until they are through, so it is always there. Other
    // players who take part may be gone after a wait.
    void ServerRequest(Routine request);
    void ServerAsked(Routine request);  // the same for what its client asks for: more than a handful is not kept
    bool HasRequests() const override { return !_requests.empty(); }

    // ---- Leaving the world (PlayerLoading.cpp) is the host's business; any deed cancels the countdown.
    Object& Body() override { return Owner(); }
    void BeginLogout() override { DropActions(); }
    void ShowLogoutTimer(int seconds) override;
    void ShowTurnServerOff(int seconds) override;
    void ServerStopDisconnect() override;

    // ---- Services (PlayerZones.cpp): whether it is alive and beside somebody who offers that.
    bool MayUse(NeutralNpcType service) const;
    bool MayUse(::ProfessionType craft) const;
    bool MayWorkOnEquipment() const;  // any of the five crafts will do

    // ---- What clients show (PlayerClient.cpp).
    void ClientStateOnChange(std::string_view old, std::string_view now);
    void UpdateClient(float seconds) override;
    bool IsWingsActive() const;

    // ---- How its player controls it (PlayerClientControl.cpp): the client selects and asks; the server decides.
    void ClientCheckClickOnScreen(const Tap& tap);
    // The nearest that may be attacked, or could be if there were no walls.
    GameEntity* ClientFindTarget(float range, bool alsoBehindWalls = false);
    void ClientAttack();  // the button, the key, and the second tap on a target
    void ClientAttack(int targetId);
    void ClientSetTarget(GameEntity* target);
    void ClientRemoveSelectedTarget();  // not while the character is taunted
    void SetAttackTarget() { _attackTarget = true; }
    bool IsAttackingTarget() const { return _attackTarget; }
    std::vector<Loot*> ClientLootNear(float range) const;  // what it may take
    void PickUp();

    // ---- Inventory (items/PlayerInventory.cpp): an ordered list that refuses nothing for its weight, but too heavy a
    // load slows the character. Searches give the first entry that fits; if there is none, the empty item, 0 or -1.
    // Items that agree in definition, level and rarity form one stack.
    bool CanAddItemToInventory(const GameItem& item, int amount) const;      // false: a stack would overflow
    bool ServerAddItemToInventory(const GameItem& item, int amount);         // the amount counts for stacks alone
    bool ServerTryRemoveInventoryItem(std::string_view itemId, int amount);  // from one entry, all or nothing
    bool TryRemoveInventoryItem(int hash, int amount);
    // Replaces the entry with the same id, which most likely stands at `index`.
    void ServerInventorySetItem(const GameItem& item, int index);
    bool ServerTakeBackToInventory(const GameItem& item, bool forced);  // all of it; false: its stack would overflow
    GameItem ServerTakeAmmunition(AmmunitionType type);                 // the first stack of that type, whole
    const std::vector<GameItem>& InventoryItems() const { return _inventory.All(); }
    template <class Filter> int FindInventoryIndex(std::string_view itemId, Filter&& filter) const {
        for (std::size_t i = 0; !itemId.empty() && i < _inventory.size(); ++i)
            if (_inventory[i].id == itemId && filter(_inventory[i])) return static_cast<int>(i);
        return -1;
    }
    int FindInventoryIndex(std::string_view itemId) const {
        return FindInventoryIndex(itemId, [](const GameItem&) { return true; });
    }
    GameItem GetInventoryItem(std::string_view itemId) const;
    GameItem GetInventoryItem(int hash) const;
    GameItem GetInventoryItemByRarity(int hash, RarityType rarity) const;
    GameItem GetItemByLevel(int hash, uint8_t itemLevel) const;
    int CountInventoryItems(int hash) const { return GetInventoryItem(hash).amountOrDurability; }
    int CountInventoryItemsByRarity(int hash, RarityType rarity) const {
        return GetInventoryItemByRarity(hash, rarity).amountOrDurability;
    }
    std::vector<GameItem> GetItems(RarityType rarity, int hash, int amount) const;  // at most `amount` entries
    std::vector<GameItem> GetAllUsableItems() const;                                // for quick use
    std::vector<GameItem> GetTradableItems() const;                                 // what the market takes
    float InventoryWeight() const;
    int GetInventorySlots() const;   // the weight that it carries without being slowed
    void ServerRefreshOverweight();  // call it when the load changed, or what the character can carry

    int64_t Trials() const { return _trials; }  // earned by kills; the temporary ones are lost by dying
    int64_t TempTrials() const { return _tempTrials; }
    void ServerAddTrials(int64_t amount) { _trials += amount; }
    void ServerAddTempTrials(int64_t amount) { _tempTrials += amount; }
    void ServerTempTrialsTransfer();
    void ServerPetPickedCoins(int64_t amount);

    void ServerLoadInventory(std::vector<GameItem> stored);
    std::vector<GameItem> ServerPrepareInventoryForSave() const;

    // ---- Professions (items/crafting/Professions.cpp).
    void ServerLoadProfessions(const std::vector<GameProfession>& stored);
    std::optional<int> ProfessionLevel(::ProfessionType profession) const override;
    // Adds at least 1, and raises the level as often as the sum allows.
    void ServerAddProfessionExperience(::ProfessionType type, int64_t xp);

    // ---- Using, dropping and losing items (items/PlayerItemUse.cpp).
    void ServerUseCookedFish(const CookedFishItem& fish) override;
    void ServerSpawnDimensionPortal(TierType tier, uint8_t level) override;
    bool ServerOpenLegendaryBox(TierType tier) override;
    void ServerDropItemsOnDeath(GameEntity* killer);

    // ---- Services at those who work on equipment (items/crafting/).
    int64_t GetRepairAllCosts() const;              // of the inventory
    static int GetMysteryBoxPrices(TierType tier);  // in trials
    std::optional<GameItem> TryGetSacrificeItem(
        const GameItem& item, const std::string& sacrificeId, bool isFromInventory) const;

    // ---- What the owner's screens ask for (items/PlayerItemsClient.cpp).
    void ClientEquip(const GameItem& item);  // a ring on the left hand
    void ClientEquipRing(const GameItem& ring, EquipmentSlotType hand);
    void ClientUse(std::string_view itemId);
    void ClientUse(int itemHash);  // quick use, which then rests for a second
    void ClientDrop(const GameItem& item, int amount);
    bool ClientTryStorageItem(const GameItem& item, int amount);  // false: it is full, which the player is told
    bool ClientTryAllStorageItem(const GameItem& item);
    double UsableItemCooldownEnd() const { return _usableItemCooldownEnd; }  // a reading of NetworkTime

private:
    void Protect();                 // PlayerWarps.cpp
    Color ClientNameColor() const;  // PlayerClient.cpp
    void ClientUnselect();
    void ClientPlay(Effect effect);  // PlayerEffectsClient.cpp
    void ClientPlayOn(GameAnimationEffectType type, const GameEntity* on, float angle = 0);
    Routine LoadTopPlayers();  // PlayerReports.cpp
    RoutineHandle _loadsTopPlayers;
    Routine RunRequests();  // PlayerRequests.cpp
    // Things and trials that pass from this character to others (items/PlayerItemUse.cpp). They are taken from it at
    // once, but `pass` hands them on only after the database has stored the character without them: so nothing exists
    // twice, whenever the server dies. If the database refuses, the character gets them back. `also` is stored in the
    // same step.
    struct Parting {
        std::vector<GameItem> items;
        std::function<void()> pass;
        int64_t trials = 0;
        std::function<void(DbConnection&)> also = {};
    };
    void PartWith(Parting with);
    Routine PartWithAll();
    static void EachColumn(auto& row, auto& player, auto&& copy);  // PlayerLoading.cpp
    Routine SaveInTurn(Later<bool> answer);
    Routine SaveSoon();
    Routine EndExchange(Exchange exchange, Later<bool> stored, Later<bool> done);
    int DefenceOf(int baseDefence, int armour, PerkType perk, PerkType perLevel) const;
    float RateOf(int base) const;

    PlayerMana* _mana = nullptr;
    PlayerPreservation* _pp = nullptr;
    PlayerExperience* _experience = nullptr;
    PlayerAttributeSystem* _attributeSystem = nullptr;
    PlayerEquipment* _equipment = nullptr;
    PlayerStorage* _storage = nullptr;
    PlayerMasterySkill* _masterySkills = nullptr;
    PlayerParty* _party = nullptr;
    PlayerGuild* _guild = nullptr;
    PlayerPredictionMoveController* _moveController = nullptr;
    std::vector<PlayerFeature*> _features;
    std::deque<Routine> _requests;   // the first one runs
    std::vector<Parting> _partings;  // stored in one step
    bool _savesSoon = false;
    std::unique_ptr<PlayerClassData> _classData;
    std::unique_ptr<DbCharacter> _dbCharacter;  // as it was read
    float _movementSpeed = GameConstants::BaseMovementSpeed;
    int32_t _killsCount = 0, _pkPoints = 0;  // players killed; murder points
    double _pkTimer = 0;                     // until then a murderer stays one even without murder points
    double _deadTime = 0;                    // when it last died, in network time
    double _lastCombat = -100;               // when it last took damage, in the world's own time
    // Each dropped thing moves this by half a second, which limits how fast a character can drop things; in the world's
    // own time.
    double _restedFromDropping = 0;
    uint32_t _clientErrors = 0;  // that its client has reported
    int _topVersion = 0;         // of the top lists that it holds
    bool _canMove = true;
    bool _attackTarget = false;  // the owner's client strikes the selected target by itself
    double _usableItemCooldownEnd = 0;
    std::vector<GameItem> _unknownItems;  // of no known definition: nobody sees them, and they are stored as they came
};

// Who is in the world, by name (on the server), and the one character that is this client's own.
struct ServerOnlinePlayers : std::map<std::string, Ref<Player>, std::less<>> {
    Player* Find(std::string_view nickname) const {
        const auto found = find(nickname);
        return found == end() ? nullptr : found->second.Get();
    }
};
struct ClientLocalPlayer {
    Ref<Player> player;
    Event<Player*> OnChange;  // the character came, or went (null)
    static Player* Get() { return World::Current().Of<ClientLocalPlayer>().player.Get(); }
};
