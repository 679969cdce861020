/*
 * Lists the droppable jewels and asks the server to make the chosen one from shards. A tap stores
 * the choice, Draw compares the player's shards with the number needed and sets the flag for the
 * button, and the craft action sends the request only while that flag is set.
 */
#include "client/screens/crafting/CraftingJewelPanel.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/crafting/UpgradeItemNormalController.h"
#include "client/screens/items/ItemInformationWindowUIController.h"
#include "player/Player.h"

void CraftingJewelPanel::OnClickAction(int hash) {
    const ScriptableItem* found = ScriptableItem::Find(hash);
    // An unknown hash, or one of another kind of item, clears the choice.
    _jewelForCraft = found ? found->As<JewelItem>() : nullptr;
    Changed();
}

void CraftingJewelPanel::Draw(const Player& player) {
    std::vector<Row> rows;
    for (const ScriptableItem* each : ScriptableItem::All()) {
        if (!each->Is<JewelItem>() || !each->Droppable()) continue;
        rows.push_back({.id = each->Hash(), .text = Text(each->Name()), .checked = each == _jewelForCraft});
        rows.back().item.Setup(*each);
    }
    _rows.Show(std::move(rows));
    if (!_jewelForCraft) return;
    // The icon starts from an empty one, so nothing of the jewel shown before remains.
    item = {};
    item.Setup(*_jewelForCraft);
    name = Text(_jewelForCraft->Name());
    Row shards = NeededMaterial(player, *_jewelForCraft->ShardMaterial(), JewelItem::ShardsRequiredToCraft, "%1 / %2");
    shards.text += "s";
    ready = MayAsk() && shards.enabled;
    _ingredients.Show({shards});
    // A player who has no level in this profession yet is shown as level 1.
    professionLevel = QString::number(player.ProfessionLevel(ProfessionType::Jewelery).value_or(1));
}

void CraftingJewelPanel::ShowItemInfoAction() {
    if (_jewelForCraft)
        All().Get<ItemInformationWindowUIController>().ShowSimpleInfo(
            ItemInformationType::Crafting, Own(), GameItem::CreateNew(*_jewelForCraft));
}

void CraftingJewelPanel::CraftAction() {
    if (ready && Own()) {
        Own()->ServerRpcCraftingJewel(_jewelForCraft->Hash());
        Asked();
    }
}
