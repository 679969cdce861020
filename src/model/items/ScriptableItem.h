#pragma once
#include "engine/base/Codec.h"
#include "model/CharacterTypes.h"
#include "model/ItemTypes.h"
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <vector>

namespace boost::json {
class value;
}
struct GameItem;
class ItemUser;
class CoinsItem;
class DimensionMap;
class FeatherItem;
class JewelItem;
class LegendaryBoxItem;
class PetItem;
class PotionItem;
class ClassSigilItem;
class QualityJewelItem;
class ShardMaterialItem;

// One bit for each class of item definitions. A definition has the bits of its own class and of all its base classes.
DESCRIBED_ENUM(ItemKind, uint8_t, Craftable, Equipment, Armor, Shield, Weapon, Offhand, Collar, Key, MagicBook, Orb,
    Jewelery, Necklace, Ring, Pet, Tool, Wing, Ammunition, ClassSigil, Material, Feather, Jewel, QualityJewel,
    RarityJewel, Usable, Consumable, Potion, CookedFish, DimensionMap, LegendaryBox, RawMaterial, Gem, Coins,
    ShardMaterial)

// The definition of an item, as the designers wrote it in content/items. Definitions are loaded once at start and never
// change, so plain pointers to them stay valid. Items store only the hash of `asset`, so that name must never change.
class ScriptableItem {
public:
    virtual ~ScriptableItem() = default;

    const std::string& AssetName() const { return asset; }
    int32_t Hash() const { return hash; }
    bool Is(ItemKind kind) const { return _kinds >> static_cast<int>(kind) & 1; }
    template <class T> bool Is() const { return Is(T::Kind); }
    template <class T> const T* As() const { return Is<T>() ? static_cast<const T*>(this) : nullptr; }

    const std::string& Name() const { return _name; }
    bool IsTradable() const { return _tradable; }
    bool IsStackable() const { return _isStackable; }
    bool Droppable() const { return _droppable; }
    bool IsPremium() const { return _premium; }
    const std::string& Icon() const { return _icon.empty() ? asset : _icon; }
    float Weight() const { return _weight; }
    bool AsLoot() const { return _asLoot; }
    int16_t MinDropLootLevel() const { return _minDropLootLevel; }
    int16_t MaxDropLootLevel() const { return _maxDropLootLevel; }

    virtual std::string Description() const;
    virtual int32_t MaxDurability() const { return 0; }  // 0: it does not wear
    virtual int32_t RequiredProfessionLevel() const { return 0; }
    virtual std::optional<TierType> GetTierType() const { return std::nullopt; }
    int Tier() const { return Number(GetTierType().value_or(TierType::Rookie)); }

    // ---- the registry of all definitions
    // Reads all content; an error names the file, the place and what is wrong there. Later calls do nothing.
    static void InitCache();
    static std::span<const ScriptableItem* const> All();  // in the order of loading
    static const ScriptableItem* Find(int32_t hash);      // none for an unknown hash
    template <class T = ScriptableItem> static const T& GetItem(int32_t hash) {
        const ScriptableItem* item = Find(hash);
        if (!item) throw std::out_of_range("There is no item definition with hash " + std::to_string(hash));
        if constexpr (std::is_same_v<T, ScriptableItem>) return *item;
        else if (const T* kind = item->As<T>()) return *kind;
        throw std::invalid_argument(item->AssetName() + " is an item of another kind");
    }

    static const QualityJewelItem& QualityJewel();
    static const CoinsItem& Coins();
    static const ShardMaterialItem& TrialShard();
    static const FeatherItem& Feather();
    static const PotionItem* GetPotion(TierType tier, PotionType type);  // null if the tier has no such potion
    static const PetItem& GetPet(PetType type);
    static const DimensionMap& GetMap(TierType tier);
    static const LegendaryBoxItem& GetLegendaryBox(TierType tier);
    static const JewelItem& GetJewel(RarityType rarity);
    // Magic to Epic, in this order; a rarity without a jewel is left out.
    static std::span<const std::pair<RarityType, const JewelItem*>> RarityJewels();
    static std::span<const ClassSigilItem* const> ClassSigils();
    static std::span<const ScriptableItem* const> Wings();
    static int32_t RookieTool(ProfessionType profession);  // its hash, 0 for none
    static std::span<const int32_t> ContractRewards(ContractRewardType type, TierType tier);
    static std::optional<ContractRewardType> GetContractRewardType(const ScriptableItem* item);

    // ---- as written in content; the rules read through the functions above
    std::string asset;
    std::string _name, _description, _icon;
    bool _tradable = false, _isStackable = false, _droppable = false, _premium = false, _asLoot = false;
    float _weight = 1;
    int16_t _minDropLootLevel = 0, _maxDropLootLevel = 0;
    int32_t hash = 0;

protected:
    ScriptableItem() = default;
    ScriptableItem(const ScriptableItem&) = default;
    ScriptableItem& operator=(const ScriptableItem&) = default;
    void Add(ItemKind kind) { _kinds |= uint64_t{1} << static_cast<int>(kind); }

private:
    uint64_t _kinds = 0;
};
BOOST_DESCRIBE_STRUCT(ScriptableItem, (),
    (_name, _description, _icon, _tradable, _isStackable, _droppable, _premium, _asLoot, _weight, _minDropLootLevel,
        _maxDropLootLevel))

// A definition named in another one: content writes its asset name.
template <class T> class Definition {
public:
    Definition() = default;
    Definition(const T* item) : _item(item) {}
    const T* Get() const { return _item; }
    const T& operator*() const { return *_item; }
    const T* operator->() const { return _item; }
    explicit operator bool() const { return _item; }
    void ToJson(std::string& to) const;
    static Definition FromJson(const boost::json::value& name);  // implemented in ItemContent.cpp

private:
    const T* _item = nullptr;
};

// What something is made of: in content the asset names with their amounts, {"1.CopperBar": 3}.
template <class Line> class Recipe : public std::vector<Line> {
public:
    void ToJson(std::string& to) const;
    static Recipe FromJson(const boost::json::value& amounts);
};
