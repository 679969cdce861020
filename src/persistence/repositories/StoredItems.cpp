/*
 * Turns items of the game into rows for the database, and rows back into items. CreateNew copies
 * an item field by field and takes its perks from StoredPerks; GameItems goes the other way, one
 * item for each row, in the same order.
 */
#include "persistence/repositories/StoredItems.h"

std::vector<DbPerkModel> StoredPerks(const GameItem& item) {
    std::vector<DbPerkModel> perks;
    // A perk without a value of its own gets 0: with three perks and two values, the third is
    // stored as 0.
    for (std::size_t i = 0; i < item.perks.size(); ++i)
        perks.push_back({item.perks[i], i < item.perksValues.size() ? item.perksValues[i] : uint8_t{0}});
    return perks;
}

DbCharacterItem DbCharacterItem::CreateNew(const GameItem& item, std::optional<EquipmentSlotType> equipmentSlot) {
    DbCharacterItem stored;
    stored.ItemId = std::string_view(item.id);
    stored.ItemHash = item.hashId;
    stored.ItemLevel = item.level;
    stored.Name = item.FullName();
    stored.Durability = item.amountOrDurability;
    stored.DurabilityDown = item.durabilityDown;
    stored.PremiumDuration = item.premiumDuration;
    stored.Quality = item.quality;
    stored.Rarity = item.rarity;
    stored.EquipementSlot = equipmentSlot;
    stored.Perks = StoredPerks(item);
    // Without gear scores the field stays as a new row has it.
    if (!item.gearScore.empty()) stored.GearScore.emplace(item.gearScore.begin(), item.gearScore.end());
    return stored;
}

std::vector<GameItem> GameItems(const std::vector<DbCharacterItem>& stored) {
    std::vector<GameItem> items;
    items.reserve(stored.size());
    for (const DbCharacterItem& each : stored) items.push_back(GameItem::CreateNew(each));
    return items;
}
