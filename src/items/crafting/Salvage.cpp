/*
 * Breaks carried items down into materials, with possible jewels and profession experience. Both
 * commands check that the player may work on equipment and then call Salvage, which removes the
 * item before it gives anything. Class sigils take a path of their own and yield shards and Arcana
 * experience.
 */
#include "foundation/Rounding.h"
#include "items/ItemList.h"
#include "player/Player.h"
#include <map>

namespace {
constexpr int MostUnits = 10'000;  // the most units of a stack in one call, since each one is rolled

void Give(Player& player, const ScriptableItem& definition, int count) {
    GameItem made = GameItem::CreateNew(definition);
    if (made.IsStackable()) made.amountOrDurability = count;
    // Goes even into a full inventory, because the salvaged item is gone already.
    if (count > 0) player.ServerTakeBackToInventory(made, false);
}

// Each rarity up to the item's own has its own chance of a jewel.
void GiveJewels(Player& player, RarityType rarity) {
    // The rolls are independent: with three jewels at or below the item's rarity, a piece yields
    // 0.75 jewels on average and can yield all three.
    for (const auto& [step, jewel] : ScriptableItem::RarityJewels())
        if (step <= rarity && Random::Value() < 0.25f) Give(player, *jewel, 1);
}

void Salvage(Player& player, const std::string& itemId, int amount) {
    // Kept as a value, because it is still read after the removal.
    const GameItem item = player.GetInventoryItem(itemId);
    // An amount of 0 stands for the whole stack, up to MostUnits; a negative one is refused.
    if (amount < 0 || !item.IsSalvageable()) return;
    if (!item.IsStackable()) amount = 1;
    else if (amount == 0) amount = std::min(item.amountOrDurability, MostUnits);
    // A request for 10,001 units is refused, whereas 0 on a stack of 25,000 salvages 10,000.
    if (amount > MostUnits || !player.ServerTryRemoveInventoryItem(itemId, amount)) return;

    if (item.IsClassSigilItem()) {
        const int shards = item.SalvageSigilShards();
        Give(player, *item.ClassSigilItem()->MaterialItem(), shards);
        return player.ServerAddProfessionExperience(ProfessionType::Arcana, shards * 5);
    }
    // Every unit is rolled by itself, but the results are summed so that each material is handed
    // over once.
    std::map<int, int> materials;
    for (int i = 0; i < amount; ++i)
        for (const auto& [hash, count] : item.GetMaterialsForSalvage()) materials[hash] += count;
    for (const auto& [hash, count] : materials)
        if (const ScriptableItem* material = ScriptableItem::Find(hash)) Give(player, *material, count);
    const CraftableItem* made = item.CraftableItem();
    if (!made) return;
    if (!item.IsStackable() && item.GetTierType()) GiveJewels(player, item.rarity);
    const ProfessionType craft = made->RequiredProfessionType();
    if (craft == ProfessionType::None || craft == ProfessionType::Misc) return;  // nobody practises these
    // Salvaging gives a quarter of the crafting experience: 3 units of a recipe worth 40 give 30.
    const float experience = static_cast<float>(made->Experience()) * 0.25f * static_cast<float>(amount);
    player.ServerAddProfessionExperience(craft, RoundFloorToLong(experience));
}
}

void Player::CmdSalvage(FromOwner, const std::string& itemId, int amount) {
    if (MayWorkOnEquipment()) Salvage(*this, itemId, amount);
}
void Player::CmdSalvageItems(FromOwner, const std::vector<std::string>& itemIds) {
    if (!MayWorkOnEquipment()) return;
    const auto ids = ItemList::Named(itemIds, InventoryItems());
    // Salvage changes the inventory, so the loop runs over the items picked beforehand. The 0
    // takes the whole stack of each.
    for (const GameItem& item :
        ItemList::Each(InventoryItems(), [&](const GameItem& each) { return ids.contains(each.id); })) {
        Salvage(*this, std::string(item.id), 0);
    }
}
