#pragma once
#include "foundation/SmallList.h"
#include "model/ItemUser.h"
#include "model/PerkType.h"
#include "model/items/ArmorItem.h"
#include "model/items/MaterialItem.h"
#include "model/items/OffhandItem.h"
#include "model/items/OtherEquipment.h"
#include "model/items/UsableItem.h"
#include "model/items/WeaponItem.h"

struct ICharacterItem;

// One item, wherever it is: worn, carried, in a storage, on the market or on the ground. It holds only what can differ
// between items with the same definition (ScriptableItem). Copying it is cheap: 128 bytes, no allocation, and the
// definition is looked up only once.
//
// All functions also work for the empty item and for one whose definition was removed: it is of no kind and has no name
// and no stats. In stored items a missing list means the same as an empty one.
struct GameItem {
    SmallText<36> id;  // new for each instance and each copy made with GetNewCopy
    uint8_t level = 0;
    QualityType quality{};
    int32_t hashId = 0;  // names the definition; 0: the empty item
    int32_t amountOrDurability = 0;
    int64_t premiumDuration = 0;  // when a premium item expires: ticks of 100 ns since 0001-01-01 UTC
    RarityType rarity{};
    SmallList<PerkType, 8> perks;       // an ancient item's first one is its set
    SmallList<uint8_t, 8> perksValues;  // the roll of each perk
    SmallList<uint8_t, 3> gearScore;    // 0 to 100 for each rolled stat
    float durabilityDown = 0;           // wear on the way to the next lost point; stays on the server

    // ---- making items
    static GameItem Empty() { return {}; }
    bool IsEmpty() const { return hashId == 0; }
    // `durability` 0 means one piece of a stackable item, and full durability for any other.
    static GameItem CreateNew(const ScriptableItem& definition, uint8_t level = 0, int32_t durability = 0,
        QualityType quality = {}, RarityType rarity = {}, std::span<const PerkType> perks = {},
        std::span<const uint8_t> perksValues = {}, std::span<const uint8_t> gearScore = {});
    static GameItem CreateNew(const ICharacterItem& stored);
    GameItem GetNewCopy() const;
    void SetVipDuration(int64_t ticks) { premiumDuration = ticks; }
    // Rolls quality, rarity, perks and gear scores of a new piece of equipment.
    GameItem SetupEquipmentItem(float raritymodifier, float qualityModifier, bool includeAncient) const;

    // ---- its definition: null for the empty item and for an unknown hash
    const ScriptableItem* Data() const {
        if (hashId == 0) return nullptr;
        return _definition.item && _definition.item->Hash() == hashId ? _definition.item : Resolve();
    }
    template <class T> bool Is() const { return Data() && Data()->Is<T>(); }
    template <class T> const T* As() const { return Data() ? Data()->As<T>() : nullptr; }
    const ::EquipmentItem* EquipmentItem() const { return As<::EquipmentItem>(); }
    const ::WeaponItem* WeaponItem() const { return As<::WeaponItem>(); }
    const ::ArmorItem* ArmorItem() const { return As<::ArmorItem>(); }
    const ::ClassSigilItem* ClassSigilItem() const { return As<::ClassSigilItem>(); }
    const ::ToolItem* ToolItem() const { return As<::ToolItem>(); }
    const ::UsableItem* UsableItem() const { return As<::UsableItem>(); }
    const ::CraftableItem* CraftableItem() const { return As<::CraftableItem>(); }
    const ::CookedFishItem* CookedFishItem() const { return As<::CookedFishItem>(); }
    const ::AmmunitionItem* AmmunitionItem() const { return As<::AmmunitionItem>(); }
    const ::JewelItem* JewelItem() const { return As<::JewelItem>(); }
    const ::JeweleryItem* JeweleryItem() const { return As<::JeweleryItem>(); }
    const ::ShardMaterialItem* ShardMaterialItem() const { return As<::ShardMaterialItem>(); }
    const ::PetItem* PetItem() const { return As<::PetItem>(); }
    const ::DimensionMap* DimensionMap() const { return As<::DimensionMap>(); }

    bool IsEquipmentItem() const { return Is<::EquipmentItem>(); }
    bool IsWeaponItem() const { return Is<::WeaponItem>(); }
    bool IsArmorItem() const { return Is<::ArmorItem>(); }      // shields too
    bool IsOffhandItem() const { return Is<::OffhandItem>(); }  // not shields
    bool IsRing() const { return Is<::RingItem>(); }
    bool IsNecklace() const { return Is<::NecklaceItem>(); }
    bool IsJewelery() const { return Is<::JeweleryItem>(); }
    bool IsWings() const { return Is<::WingItem>(); }
    bool IsPet() const { return Is<::PetItem>(); }
    bool IsTool() const { return Is<::ToolItem>(); }
    bool IsAmmunition() const { return Is<::AmmunitionItem>(); }
    bool IsClassSigilItem() const { return Is<::ClassSigilItem>(); }
    bool IsUsableItm() const { return Is<::UsableItem>(); }
    bool IsConsumableItem() const { return Is<::ConsumableItem>(); }
    bool IsPotion() const { return Is<::PotionItem>(); }
    bool IsCookedFishItem() const { return Is<::CookedFishItem>(); }
    bool IsLegendaryBoxItem() const { return Is<::LegendaryBoxItem>(); }
    bool IsMapItem() const { return Is<::DimensionMap>(); }
    bool IsCraftableItem() const { return Is<::CraftableItem>(); }
    bool IsMaterial() const { return Is<::MaterialItem>(); }
    bool IsRawMaterial() const { return Is<::RawMaterialItem>(); }
    bool IsJewel() const { return Is<::JewelItem>(); }
    bool IsRarityJewel() const { return Is<::RarityJewelItem>(); }
    bool IsQualityJewel() const { return Is<::QualityJewelItem>(); }
    bool IsShardMaterialItem() const { return Is<::ShardMaterialItem>(); }
    bool IsGameScore() const { return IsWeaponItem() || IsArmorItem() || IsOffhandItem(); }  // has gear scores

    std::string_view Name() const { return Data() ? std::string_view(Data()->Name()) : ""; }
    std::string_view Icon() const { return Data() ? std::string_view(Data()->Icon()) : ""; }
    std::optional<TierType> GetTierType() const {
        return Data() && !IsClassSigilItem() ? Data()->GetTierType() : std::nullopt;
    }
    int Tier() const { return Number(GetTierType().value_or(TierType::Rookie)); }
    int32_t MaxDurability() const { return Data() ? Data()->MaxDurability() : 0; }  // 0: it does not wear

    ::EquipmentType EquipmentType() const {
        return IsEquipmentItem() ? EquipmentItem()->EquipmentType() : ::EquipmentType::None;
    }
    ::WeaponType WeaponType() const { return IsWeaponItem() ? WeaponItem()->WeaponType() : ::WeaponType::None; }
    ::AmmunitionType RequiredAmunition() const {
        return IsWeaponItem() ? WeaponItem()->RequiredAmunition() : ::AmmunitionType::None;
    }
    ::AmmunitionType AmmunitionType() const {
        return IsAmmunition() ? AmmunitionItem()->AmmunitionType() : ::AmmunitionType::None;
    }
    ::ProfessionType ProfessionType() const { return IsTool() ? ToolItem()->ProfessionType() : ::ProfessionType::None; }
    ::PetType PetType() const { return IsPet() ? PetItem()->Type() : ::PetType::None; }
    bool IsDevilPet() const { return PetType() == ::PetType::Devil; }
    bool IsShield() const { return IsArmorItem() && EquipmentType() == ::EquipmentType::Offhand; }
    bool IsTwoHanded() const { return IsWeaponItem() && WeaponItem()->IsTwoHanded(); }
    bool IsBowOrCrossbow() const { return IsWeaponItem() && WeaponItem()->IsBow(); }
    bool IsSword() const { return WeaponType() == ::WeaponType::Sword; }
    bool IsAxe() const { return WeaponType() == ::WeaponType::Axe; }
    bool IsSpear() const { return WeaponType() == ::WeaponType::Spear; }
    bool IsMace() const { return WeaponType() == ::WeaponType::Mace; }
    bool IsBow() const { return WeaponType() == ::WeaponType::Bow; }
    bool IsStaff() const { return WeaponType() == ::WeaponType::Staff; }
    bool IsCrossbow() const { return WeaponType() == ::WeaponType::Crossbow; }
    bool IsMagicWeapon() const { return IsStaff(); }
    bool IsRawFish() const { return IsRawMaterial() && As<::RawMaterialItem>()->IsRawFish(); }
    bool IsCoins() const { return Is<::CoinsItem>(); }
    bool IsStackable() const { return Data() && Data()->IsStackable(); }
    bool IsPremiumItem() const { return Data() && Data()->IsPremium(); }
    bool CanBeDropped() const { return Data() && Data()->Droppable(); }
    bool IsTradable() const;  // ammunition only as a full stack
    bool IsSellable() const { return CanBeDropped() && !IsStackable(); }
    bool CanBeRepair() const { return IsEquipmentItem() && EquipmentItem()->CanBeRepair(); }
    bool RequireRepair() const { return CanBeRepair() && amountOrDurability < MaxDurability(); }
    bool CheckDurability() const { return MaxDurability() == 0 || amountOrDurability > 0; }  // not broken
    bool IsRookieTool() const { return IsTool() && ScriptableItem::RookieTool(ProfessionType()) == hashId; }

    EquipmentSlotType GetEquipmentSlot() const;  // only for equipment; for rings always LeftRing
    MarketCategory GetMarketCategory() const;

    // ---- stats: 0 for items of other kinds; a broken item keeps a fifth
    int32_t GetWeaponDamage(bool isMinDamage) const;
    int32_t MinimumDamage() const { return GetWeaponDamage(true); }
    int32_t MaximumDamage() const { return GetWeaponDamage(false); }
    int32_t AttackSpeed() const;
    int32_t WizardryPower() const;
    int32_t Defense() const;
    int32_t MagicDefense() const;
    int32_t DefenseRate() const;
    float BlockChance() const;  // a fraction
    int32_t StrenghtRequirement() const;
    int32_t AgilityRequirement() const;
    int32_t IntelligenceRequirement() const;
    int32_t LevelRequired() const;
    int32_t AmmunitionInceaseAttackPower() const;
    float AmmunitionDamagePercent() const;
    float GatheringSpeed() const;
    float CooldownModifier() const;  // of collars. From here on all are fractions, except an orb's damage
    float AttackSpeedBonus() const;
    float HealthModifier() const;  // of keys
    float HealthRecoveryModifier() const;
    float ManaModifier() const;  // of magic books
    float ManaRecoveryModifier() const;
    float OffhandFatDamageBonus() const;  // of orbs
    float HealingModifier() const;
    float GetWingdsIncreaseDamage() const;
    int32_t GetWingsDefense() const;
    int32_t GetAbsorbDamage() const;
    int32_t BonusThreat() const { return 0; }
    int32_t CalculateBonusPerLevel() const;

    uint8_t GetPerk(PerkType type) const;                       // the perk's roll; 0 if the item lacks the perk
    std::optional<float> TryGetPerkValue(PerkType type) const;  // what the roll is worth

    bool CanBeEquiped(const ItemUser& player) const;
    bool CanBeUsed(const ItemUser& player) const;
    bool TryUse(ItemUser& player) const;
    bool CanBeUsableItemBeEquipped(const ItemUser& player) const;

    // ---- upgrading and enchanting: chances are fractions, prices coins
    bool CanLevelBeUpgraded(const ItemUser& player) const;
    bool IsQualityUpgradable() const;
    bool IsRarityUpgradable() const;
    bool CanRollPerks() const;
    bool IsUpgradable(const ItemUser& player) const;
    float UpgradeLevelChance() const;
    float UpgradeQualityChance() const;
    float UpgradeRarityChance() const;
    float GetEnchantChance(const GameItem& sacrificeItem) const;
    int64_t UpgradeLevelPrice() const;
    static int64_t GetEnchantPrice(float chance);
    std::vector<GameItem> GetRequiredItemsForUpgradeLevel() const;
    std::vector<GameItem> GetRequiredItemsForUpgradeQuality() const;
    std::vector<GameItem> GetRequiredItemsForUpgradeRarity() const;
    void UpgradeLevel();
    void DegradeLevel();
    void UpgradeQuality();
    bool TryUpgradeRarity();
    void ClientUpgradeRarityForUpgradePanel();  // for a preview: raises the rarity without rolling a new perk
    void RerollPerkValue(PerkType perkToRoll);
    RarityType GetRollRarity(PerkType type) const;  // the rarity at which the item gained this perk
    std::vector<int32_t> GetRarityPerksIndexes() const;

    // ---- texts
    std::string FullName() const;
    std::string Description() const;
    static std::span<const std::string> RarityColors();
    std::string GetUIItemInfo(bool withAmount, bool withPerks, bool isMarketItem) const;  // with colour tags

    // ---- wear, repair, sale and salvage
    void DurabilityDown(float value);
    void DurabilitDownOnDeath();
    float DurabilityPercent() const;  // a fraction
    void RepairItem();
    int64_t RepairItemPrice() const;
    int64_t SellPrice() const;
    bool IsSalvageable() const;
    int32_t SalvageSigilShards() const;
    int32_t SalvageJewelShards() const;
    std::vector<const ScriptableItem*> GetPossibleSlavageMaterials() const;
    std::vector<std::pair<int32_t, int32_t>> GetMaterialsForSalvage() const;  // hash and count; rolled at each call

    friend bool operator==(const GameItem&, const GameItem&) = default;  // every field; items are told apart by id

private:
    const ScriptableItem* Resolve() const;
    struct Resolved {  // a cache; comparing items ignores it
        const ScriptableItem* item = nullptr;
        friend bool operator==(const Resolved&, const Resolved&) { return true; }
    };
    mutable Resolved _definition;
};
// The wire form; durabilityDown is left out.
BOOST_DESCRIBE_STRUCT(GameItem, (),
    (id, level, hashId, amountOrDurability, premiumDuration, quality, rarity, perks, perksValues, gearScore))
static_assert(sizeof(GameItem) == 128);
