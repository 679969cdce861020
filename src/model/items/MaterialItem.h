/*
 * Defines gathered goods, refined materials, shards and jewels as kinds of item definition. Each
 * constructor adds its class's bit to those its bases have set, so Is and As see a gem as a raw
 * material too, and a feather as a material. Recipes and jewels point to other definitions through
 * Definition, which does not own them, and the describe macros name the fields that a class adds.
 */
#pragma once
#include "model/items/CraftableItem.h"

// What is gathered: ore, logs, hides and fish.
class RawMaterialItem : public ScriptableItem {
public:
    // Is<T> and As<T> test the bit T::Kind, so a subclass needs a Kind of its own. With an
    // inherited one, As would accept every raw material and cast it to the wrong class.
    static constexpr ItemKind Kind = ItemKind::RawMaterial;
    RawMaterialItem() { Add(Kind); }
    TierType ItemTierType() const { return _itemTierType; }
    std::optional<TierType> GetTierType() const override { return _itemTierType; }
    ::ProfessionType ProfessionType() const { return _requiredProfession; }
    int32_t RequiredProfessionLevel() const override { return _requiredProfessionLevel; }
    bool IsRawFish() const { return _isRawFish; }
    int32_t Experience() const { return experience; }
    // -1: the character's level in the profession is too low.
    virtual float GatheringChance(int professionLevel) const { return GatheringChance(professionLevel, 0.01f); }

    TierType _itemTierType = TierType::I;
    ::ProfessionType _requiredProfession{};
    // With both left at 1, a high enough profession level gives a chance of 1.
    float minChance = 1, maxChance = 1;
    int32_t _requiredProfessionLevel = 0;
    bool _isRawFish = false;
    int32_t experience = 0;

protected:
    float GatheringChance(int professionLevel, float perLevel) const;
};
BOOST_DESCRIBE_STRUCT(RawMaterialItem, (ScriptableItem),
    (_itemTierType, _requiredProfession, minChance, maxChance, _requiredProfessionLevel, _isRawFish, experience))

class GemItem : public RawMaterialItem {
public:
    static constexpr ItemKind Kind = ItemKind::Gem;
    GemItem() { Add(Kind); }
    float GatheringChance(int professionLevel) const override {
        // The qualified name is needed because this override hides the two-argument overload. A
        // level adds far less than with the default step: 100 levels above the requirement add
        // 0.0045 here and 1.0 there.
        return RawMaterialItem::GatheringChance(professionLevel, 0.000045f);
    }
};
BOOST_DESCRIBE_STRUCT(GemItem, (RawMaterialItem), ())

struct RawMaterialRequirement {
    Definition<RawMaterialItem> rawMaterialItem;
    int32_t amount = 0;
};

// Refined from raw materials, and an ingredient of almost everything else.
class MaterialItem : public CraftableItem {
public:
    static constexpr ItemKind Kind = ItemKind::Material;
    MaterialItem() { Add(Kind); }
    // The leading :: names the struct, which this method of the same name hides inside the class.
    std::span<const ::RawMaterialRequirement> RawMaterialRequirement() const { return _requiredRawMaterials; }

    Recipe<::RawMaterialRequirement> _requiredRawMaterials;
};
BOOST_DESCRIBE_STRUCT(MaterialItem, (CraftableItem), (_requiredRawMaterials))

class FeatherItem : public MaterialItem {
public:
    static constexpr ItemKind Kind = ItemKind::Feather;
    FeatherItem() { Add(Kind); }
};
BOOST_DESCRIBE_STRUCT(FeatherItem, (MaterialItem), ())

// Shards, of which jewels and sigils are made.
class ShardMaterialItem : public ScriptableItem {
public:
    static constexpr ItemKind Kind = ItemKind::ShardMaterial;
    ShardMaterialItem() { Add(Kind); }
    ::ShardMaterialType ShardMaterialType() const { return _shardMaterialType; }
    ::RarityType RarityType() const { return _rarity; }

    ::ShardMaterialType _shardMaterialType{};
    ::RarityType _rarity{};
};
BOOST_DESCRIBE_STRUCT(ShardMaterialItem, (ScriptableItem), (_shardMaterialType, _rarity))

class JewelItem : public CraftableItem {
public:
    static constexpr ItemKind Kind = ItemKind::Jewel;
    static constexpr int32_t ShardsRequiredToCraft = 10;
    const ShardMaterialItem* ShardMaterial() const { return _shardMaterial.Get(); }
    // Returned as written, without the Fill step of ScriptableItem::Description.
    std::string Description() const override { return _description; }

    Definition<ShardMaterialItem> _shardMaterial;

protected:
    // Takes the subclass's kind and sets it besides Jewel, so that As matches both JewelItem and
    // the subclass.
    explicit JewelItem(ItemKind kind) {
        Add(Kind);
        Add(kind);
    }
};
BOOST_DESCRIBE_STRUCT(JewelItem, (CraftableItem), (_shardMaterial))

class QualityJewelItem : public JewelItem {
public:
    static constexpr ItemKind Kind = ItemKind::QualityJewel;
    // Kind is QualityJewelItem's own constant here, because it hides JewelItem::Kind.
    QualityJewelItem() : JewelItem(Kind) {}
};
BOOST_DESCRIBE_STRUCT(QualityJewelItem, (JewelItem), ())

class RarityJewelItem : public JewelItem {
public:
    static constexpr ItemKind Kind = ItemKind::RarityJewel;
    RarityJewelItem() : JewelItem(Kind) {}
    ::RarityType RarityType() const { return _rarityType; }

    ::RarityType _rarityType{};
};
BOOST_DESCRIBE_STRUCT(RarityJewelItem, (JewelItem), (_rarityType))

class CoinsItem : public ScriptableItem {
public:
    static constexpr ItemKind Kind = ItemKind::Coins;
    CoinsItem() { Add(Kind); }
};
BOOST_DESCRIBE_STRUCT(CoinsItem, (ScriptableItem), ())
