/*
 * Converts between items of the game and the rows that keep them.
 */
#pragma once
#include "model/GameItem.h"
#include "model/StoredItem.h"
#include "persistence/Row.h"

struct DbCharacterItem : ICharacterItem {
    static DbCharacterItem CreateNew(const GameItem& item, std::optional<EquipmentSlotType> equipmentSlot = {});
};
/* Names the base, so that a walk over the described members can reach the inherited fields. */
BOOST_DESCRIBE_STRUCT(DbCharacterItem, (ICharacterItem), ())

std::vector<DbPerkModel> StoredPerks(const GameItem& item);
std::vector<GameItem> GameItems(const std::vector<DbCharacterItem>& stored);
