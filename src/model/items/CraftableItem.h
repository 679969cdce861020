#pragma once
#include "foundation/SmallList.h"
#include "model/items/ScriptableItem.h"

class MaterialItem;

// The gear scores of one item, 0 to 100 each; empty for items that have none.
using GearScore = std::span<const uint8_t>;
inline std::optional<uint8_t> ScoreAt(GearScore scores, std::size_t place) {
    return place < scores.size() ? std::optional(scores[place]) : std::nullopt;
}
// The value for the gear score at `place`: `base` at score 0, `top` at 100. Items without that score have `base`.
inline float Scored(float base, float top, GearScore scores, std::size_t place) {
    return place < scores.size() ? (top - base) * scores[place] / 100 + base : base;
}

struct RequiredIngredientModel {
    Definition<MaterialItem> materialItem;
    int32_t amount = 0;
};

// An item that players make with a profession.
class CraftableItem : public ScriptableItem {
public:
    static constexpr ItemKind Kind = ItemKind::Craftable;
    CraftableItem() { Add(Kind); }

    TierType ItemTierType() const { return _itemTierType; }
    std::optional<TierType> GetTierType() const override { return _itemTierType; }
    ProfessionType RequiredProfessionType() const { return _requiredProfessionType; }
    int32_t RequiredProfessionLevel() const override { return _requiredProfessionLevel; }
    int32_t Experience() const { return _experience; }
    std::span<const RequiredIngredientModel> RequiredIngredients() const { return _requiredIngredients; }

    virtual float GetCraftingChance(int professionLevel) const { return GetRefiningChance(professionLevel); }
    float GetRefiningChance(int professionLevel) const;

    // Drawn rarest first; the modifier multiplies every chance.
    static RarityType RollRarity(float modifier);
    static QualityType RollQuality(float modifier);

    TierType _itemTierType = TierType::I;
    float _chance = 0;
    ProfessionType _requiredProfessionType{};
    int32_t _requiredProfessionLevel = 0, _experience = 0;
    Recipe<RequiredIngredientModel> _requiredIngredients;
};
BOOST_DESCRIBE_STRUCT(CraftableItem, (ScriptableItem),
    (_itemTierType, _chance, _requiredProfessionType, _requiredProfessionLevel, _experience, _requiredIngredients))

// An item that a character wears. For each of the three attributes it has the amount required at gear score 0 and at
// 100, the amount when legendary, and what each upgrade level adds.
class EquipmentItem : public CraftableItem {
public:
    static constexpr ItemKind Kind = ItemKind::Equipment;
    EquipmentItem() { Add(Kind); }

    ::EquipmentType EquipmentType() const { return _equipmentType; }
    const std::string& Paperdoll() const { return _paperdoll.empty() ? asset : _paperdoll; }
    bool CanBeRepair() const { return _canBeRepair; }
    float StrenghtPerLevel() const { return _strPerLevel; }
    float AgilityPerLevel() const { return _agiPerLevel; }
    float IntelligencePerLevel() const { return _intPerLevel; }
    float StrenghtRarityModifier() const { return static_cast<float>(_legendaryStrenght - _strenght) * 0.25f; }
    float AgilityRarityModifier() const { return static_cast<float>(_legendaryAgility - _agility) * 0.25f; }
    float IntelligenceRarityModigier() const {
        return static_cast<float>(_legendaryIntelligence - _intelligence) * 0.25f;
    }
    int32_t GetStrenghtRequired(GearScore scores) const;
    int32_t GetAglityRequired(GearScore scores) const;
    int32_t GetIntelligenceRequired(GearScore scores) const;

    virtual int ItemMaxLevel() const { return 15; }
    virtual int GameScoresCount() const { return 1; }

    // Multiplies the chances of high rarities when a crafter of this level makes the item.
    float CraftingRarityModifier(const ItemUser& player, int professionLevel) const;
    GameItem CreateGameItem(const ItemUser& player, int professionLevel) const;

    ::EquipmentType _equipmentType{};
    std::string _paperdoll;
    bool _canBeRepair = true;
    int32_t _strenght = 0, _maxStrenght = 0, _legendaryStrenght = 0;
    int32_t _agility = 0, _maxAgility = 0, _legendaryAgility = 0;
    int32_t _intelligence = 0, _maxIntelligence = 0, _legendaryIntelligence = 0;
    float _strPerLevel = 0, _agiPerLevel = 0, _intPerLevel = 0;
};
BOOST_DESCRIBE_STRUCT(EquipmentItem, (CraftableItem),
    (_equipmentType, _paperdoll, _canBeRepair, _strenght, _strPerLevel, _maxStrenght, _legendaryStrenght, _agility,
        _agiPerLevel, _maxAgility, _legendaryAgility, _intelligence, _intPerLevel, _maxIntelligence,
        _legendaryIntelligence))
