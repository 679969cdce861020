#pragma once
#include "foundation/Tiers.h"
#include "model/ItemTypes.h"
#include "model/PerkType.h"
#include <optional>
#include <string>
#include <vector>

struct DbPerkModel {
    PerkType type{};
    uint8_t value = 0;  // its roll
};
BOOST_DESCRIBE_STRUCT(DbPerkModel, (), (type, value))

// An item as the database keeps it: these names in this order are its JSON.
struct ICharacterItem {
    std::string ItemId;
    int32_t ItemHash = 0;
    uint8_t ItemLevel = 0;
    std::string Name;  // for people who look into the table; the server never reads it
    int32_t Durability = 0;
    float DurabilityDown = 0;
    int64_t PremiumDuration = 0;
    QualityType Quality{};
    RarityType Rarity{};
    std::optional<EquipmentSlotType> EquipementSlot;
    std::optional<std::vector<DbPerkModel>> Perks;
    std::optional<std::vector<uint8_t>> GearScore;
};
BOOST_DESCRIBE_STRUCT(ICharacterItem, (),
    (ItemId, ItemHash, ItemLevel, Name, Durability, DurabilityDown, PremiumDuration, Quality, Rarity, EquipementSlot,
        Perks, GearScore))
