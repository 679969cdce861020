/*
 * Builds the drop table and the box lists once from all loot items, then rolls on them for each
 * dead monster or opened box. For a monster, the public RollItems adds up the bonuses, has the
 * other overload roll every row, and then rolls the monster's own drops. Boxes do not use the drop
 * table: they draw from _boxItems by tier or from _boxJewels, and Open makes and counts the
 * equipment.
 */
#include "items/drops/GameDropManager.h"
#include "entities/Monster.h"
#include "items/GameItemFactory.h"
#include "model/AncientSets.h"
#include "world/Rates.h"

// The tables are built on the first call, from the items that ScriptableItem::All() gives at that
// moment.
const GameDropManager& GameDropManager::Instance() {
    static const GameDropManager manager;
    return manager;
}

namespace {
// The values index _dropTable, so this list and the add calls in the constructor must keep the
// same order.
enum class Row {
    Coins,
    Equipment,
    ClassSigils,
    Consumables,
    Ammunition,
    RawMaterials,
    Materials,
    Maps,
    Pets,
    Feathers,
    Shards,
    Jewels
};
}

GameDropManager::GameDropManager() {
    // The parameter is auto so that decltype names the concrete class; a GameDropModel parameter
    // would cut off the overrides.
    const auto add = [this](auto row) { _dropTable.push_back(std::make_unique<decltype(row)>(row)); };
    add(GameCoinsDropModel(30));  // in the order of Row; percent
    add(GameEquipmentDropModel(13));
    add(GameClassSigilDropModel(8));
    add(GameConsumableDropModel(8));
    add(GameAmmunitionDropModel(5));
    add(GameDropModel(5));
    add(GameDropModel(1));
    add(GameDropModel(0.05f));
    add(PetDropModel());
    add(FeatherDropModel());
    add(GameJewelShardDropModel());
    add(GameJewelDropModel());
    for (const ScriptableItem* item : ScriptableItem::All())
        if (item->AsLoot()) {
            AddToTable(*item);
            AddItemToMysteryBox(*item);
        }
}

// An item belongs to the first row whose kind it is. Coins, boxes and the like are in none.
void GameDropManager::AddToTable(const ScriptableItem& item) {
    // Only raw materials, materials and consumables use the highest level. Equipment ends 20 above
    // its lowest, and the other rows have no upper end.
    const int16_t lowest = item.MinDropLootLevel(), highest = item.MaxDropLootLevel();
    const auto to = [&](Row row, CacheDropItem sort) {
        _dropTable[static_cast<std::size_t>(row)]->items.push_back(std::move(sort));
    };
    // The order of the tests matters for an item of two kinds: sigils, pets and ammunition are
    // tested before equipment, so that one which is an EquipmentItem too stays in its own row.
    if (item.Is<ClassSigilItem>()) to(Row::ClassSigils, {&item});
    else if (item.Is<FeatherItem>()) to(Row::Feathers, {&item});
    else if (item.Is<PetItem>()) to(Row::Pets, {&item, 255, 20});
    else if (item.Is<AmmunitionItem>()) to(Row::Ammunition, {&item, 0, lowest});
    else if (const auto* equipment = item.As<EquipmentItem>())
        to(Row::Equipment, {&item, item.MaxDurability(), lowest, static_cast<int16_t>(lowest + 20),
                               AncientSetProvider::GetPerks(*equipment)});
    else if (item.Is<RawMaterialItem>()) to(Row::RawMaterials, {&item, 0, lowest, highest});
    else if (item.Is<MaterialItem>()) to(Row::Materials, {&item, 0, lowest, highest});
    else if (item.Is<ConsumableItem>()) to(Row::Consumables, {&item, 0, lowest, highest});
    else if (item.Is<ShardMaterialItem>()) to(Row::Shards, {&item, 1, lowest});
    else if (item.Is<JewelItem>()) to(Row::Jewels, {&item, 0, lowest});
    else if (item.Is<DimensionMap>()) to(Row::Maps, {&item, 1, lowest});
}

void GameDropManager::AddItemToMysteryBox(const ScriptableItem& item) {
    if (item.Is<JewelItem>()) _boxJewels.push_back(&item);
    const auto* equipment = item.As<EquipmentItem>();
    if (!equipment || item.Is<PetItem>() || item.Is<ClassSigilItem>() || item.Is<AmmunitionItem>()) return;
    BoxItems& tier = _boxItems.at(static_cast<std::size_t>(equipment->ItemTierType()));
    auto& sort = item.Is<WeaponItem>() ? tier.weapons : item.Is<ArmorItem>() ? tier.armours : tier.others;
    // Each upgrade level is an entry of its own, and entries are equally likely. An item with a
    // maximum of 2 has three, one with 5 or more has six and comes twice as often.
    for (int level = 0; level <= std::min(5, equipment->ItemMaxLevel()); ++level)
        sort.push_back({equipment, static_cast<uint8_t>(level)});
}

std::vector<GameItem> GameDropManager::RollItems(const Monster& monster, int coins, float dropMultiplier,
    bool isPvpZone, std::span<const CustomDrop> additionalDropTable) const {
    // The bonuses are added, not multiplied: a dropMultiplier of 0.5, a Drop rate of 2 and a PvP
    // zone give 1.5 + 1 + 0.15 = 2.65.
    const float multiplier =
        (dropMultiplier + 1) + (monster.GetWorld().Of<Rates>().Drop() - 1) + (isPvpZone ? 0.15f : 0);
    auto items = RollItems(monster.CurrentLevel(), coins, multiplier, monster.IsBoss());
    // The multiplier and the size limit of the common table do not touch these rolls: a rate of
    // 0.25 stays one in four.
    for (const CustomDrop& each : additionalDropTable)
        if (Random::Value() < each.rate) items.push_back(GameItem::CreateNew(*each.item, each.level));
    return items;
}

// A full bag ends only the rolls of the current row. The rows below are still rolled, because the rarest ones come
// last.
std::vector<GameItem> GameDropManager::RollItems(int monsterLevel, int coins, float dropMultiplier, bool isBoss) const {
    std::vector<GameItem> items;
    // This is tested after an item is added, so a row that starts with a full bag can still give
    // one. A boss can get two items from each of the first four rows and one from each of the
    // other eight, 16 at most.
    const std::size_t full = isBoss ? 8 : 4;
    for (const auto& row : _dropTable)
        for (int roll = 0; roll < (isBoss ? 2 : 1); ++roll) {
            GameItem item = row->RollItem(monsterLevel, coins, dropMultiplier);
            if (item.IsEmpty()) continue;
            items.push_back(std::move(item));
            if (items.size() >= full) break;
        }
    return items;
}

GameItem GameDropManager::Open(const BoxItem& drawn, float rarityModifier, const DropStatistics::FiveKinds& counted) {
    const GameItem item = GameItem::CreateNew(*drawn.item, drawn.level).SetupEquipmentItem(rarityModifier, 1, true);
    DropStatistics::Count(counted, item.rarity);
    return item;
}

GameItem GameDropManager::RollMysteryBoxItem(TierType itemTier) const {
    constexpr int CoinsWeight = 60, EquipmentWeight = 30;
    // Tier 5 draws from 0 to 99: 60 numbers for coins, 30 for equipment, 10 for a jewel. Tier 0
    // leaves none for a jewel.
    const int tier = Number(itemTier), drawn = Random::Range(0, CoinsWeight + EquipmentWeight + 2 * tier);
    if (drawn < CoinsWeight) return GameItemFactory::CreateCoins(tier >= 2 && tier <= 8 ? 2000 * (tier - 1) : 1000);
    if (drawn < CoinsWeight + EquipmentWeight) {
        const BoxItems& all = _boxItems.at(static_cast<std::size_t>(tier));
        auto at = static_cast<std::size_t>(
            Random::Range(0, static_cast<int>(all.weapons.size() + all.armours.size() + all.others.size())));
        // One index runs through the three lists as if they were joined, so all entries are
        // equally likely. With 10 weapons, an index of 12 becomes armour 2. If all lists are
        // empty, the code goes on to the log.
        for (const auto* sort : {&all.weapons, &all.armours, &all.others}) {
            if (at < sort->size()) return Open((*sort)[at], 5, DropStatistics::MysteryBox);
            at -= sort->size();
        }
    } else if (const auto* jewel = Random::Element(_boxJewels)) return GameItem::CreateNew(**jewel);
    Log::Error("Mystery box empty for tier: [{}],  key: [{}]", NameOf(itemTier),
        drawn < CoinsWeight + EquipmentWeight ? "Equipment" : "Jewel");
    return GameItem::Empty();
}

GameItem GameDropManager::RollLegnedaryBoxItem(TierType tier) const {
    const float drawn = Random::Value();
    // One fifth of the boxes gives a jewel, two fifths a weapon and two fifths armour. If the
    // chosen list is empty, no other is tried.
    if (drawn < 0.2f) {
        if (const auto* jewel = Random::Element(_boxJewels)) return GameItem::CreateNew(**jewel);
    } else {
        const BoxItems& all = _boxItems.at(static_cast<std::size_t>(tier));
        if (const BoxItem* item = Random::Element(drawn < 0.6f ? all.weapons : all.armours))
            return Open(*item, 25, DropStatistics::LegendaryBox);
    }
    Log::Error("A legendary box of tier {} has nothing to give", NameOf(tier));
    return GameItem::Empty();
}
