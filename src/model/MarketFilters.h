#pragma once
#include "foundation/SmallList.h"
#include "model/CharacterTypes.h"
#include "model/ItemTypes.h"
#include "model/PerkType.h"

// What a buyer searches for. The values come from the client as they are: the market must check each one.
struct EquipmentMarketFilter {
    int32_t page = 0;
    std::optional<uint8_t> typeItem;  // EquipmentType, PetType or AmmunitionType, by category; 0: any
    std::optional<uint8_t> minLevel, maxLevel;
    std::optional<RarityType> rarity;
    std::optional<QualityType> quality;
    SmallList<PerkType, 8> perks;  // an offer must have all of them
};
BOOST_DESCRIBE_STRUCT(EquipmentMarketFilter, (), (page, typeItem, minLevel, maxLevel, rarity, quality, perks))

struct SigilMarketFilter {
    int32_t page = 0;
    ClassType classType = ClassType::None;  // None: every class
    PerkType orderBy = PerkType::None;      // None: by price; else the strongest in this perk first
    std::optional<uint8_t> minLevel, maxLevel;
};
BOOST_DESCRIBE_STRUCT(SigilMarketFilter, (), (page, classType, orderBy, minLevel, maxLevel))
