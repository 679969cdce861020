/*
 * Lets a player enchant worn or carried items, lists the items that could be sacrificed and tells
 * the owner the outcome. Both commands end in Enchant; the item comes wrapped as Held, so the same
 * steps serve either place and putBack stores the result. MaySacrifice is the one test of a pair,
 * used for the list as well as for the real try. It also guarantees what TakePerks relies on: a
 * first perk to keep and two perks to take.
 */
#include "items/crafting/Enchanting.h"
#include "items/Held.h"
#include "items/ItemList.h"
#include "items/PlayerStorage.h"
#include "model/PerksProvider.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/GameMessageUIController.h"
#include "view/WorkOutcome.h"

// Enchanting gives an Ancient item two perks of an Epic one of its kind. The Epic item and the coins are lost, also
// when it fails.

namespace {
// The test is not symmetric: a staff accepts only another staff, while any other weapon accepts
// every weapon. Which perks are then of use is left to PerksFor.
bool IsSameFamily(const GameItem& item, const GameItem& other) {
    if (item.IsWeaponItem()) return item.IsStaff() ? other.IsStaff() : other.IsWeaponItem();
    for (const auto kind : {&GameItem::IsNecklace, &GameItem::IsRing, &GameItem::IsShield, &GameItem::IsArmorItem})
        if ((item.*kind)()) return (other.*kind)();
    return false;
}

// Where the perks stand that the item can take over. "Magic damage" of a staff, say, is worth nothing on a sword.
std::vector<int32_t> PerksFor(const GameItem& item, const GameItem& sacrifice) {
    // These are positions in the sacrifice's perk list, not the perks themselves. Each perk is
    // judged at roll 100, so a low roll does not rule it out.
    auto places = sacrifice.GetRarityPerksIndexes();
    std::erase_if(places, [&](int32_t at) {
        return PerksProvider::GetRealValue(item, sacrifice.perks[static_cast<std::size_t>(at)], 100) <= 0;
    });
    return places;
}

bool MaySacrifice(const GameItem& item, const GameItem& sacrifice) {
    // The two rarities differ, so an item can never be its own sacrifice.
    return item.rarity == RarityType::Ancient && !item.perks.empty() && sacrifice.rarity == RarityType::Epic &&
           IsSameFamily(item, sacrifice) && PerksFor(item, sacrifice).size() >= 2;
}

// The item keeps its first perk, which says to which set it belongs.
void TakePerks(GameItem& item, const GameItem& sacrifice) {
    auto from = PerksFor(item, sacrifice);
    // Taking the first two after a shuffle gives two different places at random: {1, 2, 4}
    // shuffled to {4, 1, 2} yields 4 and 1.
    Random::Shuffle(from);
    // The list of rolls may be shorter than the list of perks; a missing roll counts as 0.
    const auto roll = [](const GameItem& of, std::size_t at) {
        return at < of.perksValues.size() ? of.perksValues[at] : uint8_t{0};
    };
    const auto first = static_cast<std::size_t>(from[0]), second = static_cast<std::size_t>(from[1]);
    item.perksValues = {roll(item, 0), roll(sacrifice, first), roll(sacrifice, second)};
    item.perks = {item.perks[0], sacrifice.perks[first], sacrifice.perks[second]};
}

void Enchant(Player& player, Held held, const std::string& sacrificeId, bool isFromInventory) {
    auto& [item, putBack] = held;
    if (!player.MayWorkOnEquipment()) return;
    // This is a value of its own, so its perks can still be read after the item is removed below.
    const auto sacrifice = player.TryGetSacrificeItem(item, sacrificeId, isFromInventory);
    const float chance = sacrifice ? item.GetEnchantChance(*sacrifice) : 0;
    if (!sacrifice || !player.ServerPay(GameItem::GetEnchantPrice(chance))) return;
    if (isFromInventory) player.ServerTryRemoveInventoryItem(sacrificeId, 1);
    else player.Storage().ServerRemoveItem(sacrificeId, 1);
    // Price and sacrifice are gone by now. A failed try leaves the item itself as it was, since
    // putBack is not reached.
    if (!Random::Happens(chance)) return player.TargetRpcFailEnchant();
    TakePerks(item, *sacrifice);
    putBack(item);
    player.Equipment().ServerValidateEquipment();  // a perk that is gone may have been needed to wear another item
    player.TargetRpcSuccessEnchant();
}
}

std::optional<GameItem> Player::TryGetSacrificeItem(
    const GameItem& item, const std::string& sacrificeId, bool isFromInventory) const {
    const GameItem sacrifice = isFromInventory ? GetInventoryItem(sacrificeId) : _storage->GetItem(sacrificeId);
    return MaySacrifice(item, sacrifice) ? std::optional(sacrifice) : std::nullopt;
}

std::vector<GameItem> SacrificesFor(const GameItem& item, const Player& player) {
    const auto fits = [&](const GameItem& other) { return MaySacrifice(item, other); };
    std::vector<GameItem> all = ItemList::Each(player.InventoryItems(), fits);
    std::ranges::copy_if(player.Storage().Slots(), std::back_inserter(all), fits);
    return all;
}

void PlayerEquipment::CmdEnchantItem(
    FromOwner, EquipmentSlotType slot, const std::string& itemToSacrificeId, bool isFromInventory) {
    Enchant(*_player, Worn(*_player, slot), itemToSacrificeId, isFromInventory);
}
void Player::CmdEnchantItem(
    FromOwner, const std::string& itemToEnchantId, const std::string& itemToSacrificeId, bool isFromInventory) {
    Enchant(*this, Carried(*this, itemToEnchantId), itemToSacrificeId, isFromInventory);
}

void Player::TargetRpcSuccessEnchant(ToOwner) {
    GameMessageUIController::ShowMessage("You successfully enchanted an item");
    WorkOutcome::TellUpgrade(true);
}
void Player::TargetRpcFailEnchant(ToOwner) {
    GameMessageUIController::ShowMessage("Failed to enchant an item");
    WorkOutcome::TellUpgrade(false);
}
