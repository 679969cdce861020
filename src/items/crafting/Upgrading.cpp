/*
 * Handles upgrades of level, quality and rarity, new rolls of perk values, and exchanges of
 * potions and maps for a higher tier. ItemUpgrade::Of, PerkReroll::Of and TierExchange::Of only
 * work out whether something is possible and what it costs. Upgrade, Reroll and ExchangeTier ask
 * them anew for each command, take the payment and then change the item. The commands at the end
 * merely choose between a worn and a carried item, and the TargetRpc methods tell the owner how an
 * upgrade went.
 */
#include "items/crafting/Upgrading.h"
#include "foundation/Rounding.h"
#include "items/Held.h"
#include "items/Room.h"
#include "items/crafting/Materials.h"
#include "model/AncientSets.h"
#include "model/ItemPriceProvider.h"
#include "model/PerksProvider.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "view/GameMessageUIController.h"
#include "view/WorkOutcome.h"

// Upgrades, near any craftsman who works on equipment. Each try costs its price, also when it fails.

using enum UpgradeItemType;

namespace {
constexpr int SafeLevel = 5;  // up to this level a failed upgrade does not lower the item's level

// For items that were upgraded in level, a higher rarity also costs coins from Rare on.
int64_t RarityPrice(GameItem item) {
    // An item at level 0 pays only materials for a higher rarity, and so does one below Rare.
    if (item.level == 0 || item.rarity < RarityType::Rare) return 0;
    // `item` is a copy, so raising its rarity here is only a preview. If the raised item's level
    // price is 1000, the result is 1500.
    item.ClientUpgradeRarityForUpgradePanel();
    return RoundFloorToLong(1.5f * static_cast<float>(item.UpgradeLevelPrice()));
}

bool Pay(Player& player, int64_t price, const std::vector<GameItem>& materials) {
    // The coins are checked first but taken last. Without this check, a player short of coins
    // would lose the materials before ServerPay refused.
    return player.Coins() >= price &&
           ServerRemoveRequiredItemsFromInventoryAndStorage(player, RequiredMaterials(materials)) &&
           player.ServerPay(price);
}

// True: the upgrade worked, false: it failed. Without a value: it was refused, and nothing was taken.
std::optional<bool> Upgrade(Player& player, Held held, UpgradeItemType way) {
    auto& [item, putBack] = held;
    const ItemUpgrade upgrade = ItemUpgrade::Of(way, item, player);
    // Pay must stay the last condition, since it is the one that takes something. Past this line
    // the try is paid for, whatever the roll brings.
    if (!upgrade.allowed || !player.MayWorkOnEquipment() || !Pay(player, upgrade.price, upgrade.materials)) return {};
    const bool works = Random::Happens(upgrade.chance);
    if (!works && upgrade.falls) item.DegradeLevel();
    if (works && way == Level) item.UpgradeLevel();
    if (works && way == Quality) item.UpgradeQuality();
    if (works && way == Rarity) item.TryUpgradeRarity();
    // Needed after a failure too, because the level may have dropped.
    putBack(item);
    player.Equipment().ServerValidateEquipment();  // an upgraded item requires more: it may come off
    return works;
}

// A higher rarity that the craftsman refuses is answered like one that failed. Other refusals get no answer.
void UpgradeCarried(Player& player, const std::string& itemId, UpgradeItemType way) {
    const Held held = Carried(player, itemId);
    // Upgrade gets its own copy of `held`, so `held.item` below still shows the item as it was
    // before the try.
    const auto works = Upgrade(player, held, way);
    // `works` is true here as soon as it holds a value, so a paid try that failed is reported too.
    // For a refusal value_or turns the missing value into false.
    if (works || (way == Rarity && player.MayWorkOnEquipment() && held.item.IsRarityUpgradable()))
        player.TargetRpcUpgradeResult(works.value_or(false), itemId);
}
void UpgradeWorn(Player& player, EquipmentSlotType slot, UpgradeItemType way) {
    const Held held = Worn(player, slot);
    const auto works = Upgrade(player, held, way);
    // A success is reported by item id and a failure by slot. An empty slot also gets here with
    // Rarity, but TellOutcome stays silent for an empty item.
    if (works.value_or(false)) player.TargetRpcUpgradeResult(true, std::string(held.item.id));
    else if (works || (way == Rarity && player.MayWorkOnEquipment())) player.TargetRpcUpgradeEqupmentFail(slot);
}

void Reroll(Player& player, Held held, PerkType perk) {
    auto& [item, putBack] = held;
    const PerkReroll roll = PerkReroll::Of(item, perk);
    // There is no chance of failure here: once the coins and one jewel of the roll's rarity are
    // paid, the value is rolled again.
    if (!roll.allowed || !player.MayWorkOnEquipment() ||
        !Pay(player, roll.price, {GameItem::CreateNew(ScriptableItem::GetJewel(roll.jewel), 0, 1)})) {
        return;
    }
    item.RerollPerkValue(perk);
    putBack(item);
    // Worn items are checked again, since the perk now has a different value.
    player.Equipment().ServerValidateEquipment();
}

void ExchangeTier(Player& player, int hash, auto fits) {
    const ScriptableItem* wanted = ScriptableItem::Find(hash);
    const TierExchange exchange = TierExchange::Of(wanted);
    // `lower` must be tested first: it is null when `wanted` is null, and only then is it clear
    // that `*wanted` may be read. `fits` keeps each command to its own kind of item.
    if (!exchange.lower || !fits(*wanted) || !player.MayUse(NeutralNpcType::MiscUpgrader) ||
        player.Coins() < exchange.price) {
        return;
    }
    const GameItem made = GameItem::CreateNew(*wanted);
    // Room is checked before the lower items are taken, so a full inventory does not swallow them.
    // They come from the inventory alone; unlike upgrade materials, the storage is not used.
    if (!ServerHasRoomFor(player, made) ||
        !player.TryRemoveInventoryItem(exchange.lower->Hash(), GameConstants::MiscUpgradeRequiredAmount)) {
        return;
    }
    // The coins were checked above, before the lower items were removed.
    player.ServerPay(exchange.price);
    player.ServerAddItemToInventory(made, 1);
}
auto IsPotion(PotionType type) {
    // `Is` has to come before `As`, whose result is dereferenced without a test.
    return
        [type](const ScriptableItem& item) { return item.Is<PotionItem>() && item.As<PotionItem>()->Type() == type; };
}

void TellOutcome(const GameItem& item, bool worked) {
    if (item.IsEmpty()) return;
    if (worked) GameMessageUIController::ShowMessage(fmt::format("You successfully upgraded {}.", item.Name()));
    else GameMessageUIController::ShowRedMessage(fmt::format("You failed to upgrade {}.", item.Name()));
    WorkOutcome::TellUpgrade(worked);
}
}

// A way that is not possible yields the default: not allowed, with price and chance 0. Quality
// never costs coins, and only Level can set `falls`: a failure at level 5 keeps the level, one at
// level 6 lowers it.
ItemUpgrade ItemUpgrade::Of(UpgradeItemType way, const GameItem& item, const ItemUser& player) {
    switch (way) {
    case Quality:
        if (item.IsQualityUpgradable())
            return {true, 0, item.GetRequiredItemsForUpgradeQuality(), item.UpgradeQualityChance()};
        break;
    case Rarity:
        if (item.IsRarityUpgradable())
            return {true, RarityPrice(item), item.GetRequiredItemsForUpgradeRarity(), item.UpgradeRarityChance()};
        break;
    case Level:
        if (item.CanLevelBeUpgraded(player))
            return {true, item.UpgradeLevelPrice(), item.GetRequiredItemsForUpgradeLevel(), item.UpgradeLevelChance(),
                item.level > SafeLevel};
    }
    return {};
}

bool PerkReroll::IsRollable(PerkType perk) {
    return !PerksProvider::IsSigilPerk(perk) && !PerksProvider::IsJeweleryPerk(perk) &&
           !BaseAncientSet::IsSetPerk(perk);
}

PerkReroll PerkReroll::Of(const GameItem& item, PerkType perk) {
    // The perk must already be on the item; a roll changes a value and never adds a perk.
    if (!IsRollable(perk) || !item.CanRollPerks() || std::ranges::find(item.perks, perk) == item.perks.end()) return {};
    const RarityType rarity = item.GetRollRarity(perk);
    // Real values are compared, not rolls. If a roll below 100 already gives the same real value
    // as 100, the perk counts as finished. Price and jewel are filled in even then.
    const bool best =
        PerksProvider::GetRealValue(item, perk, item.GetPerk(perk)) >= PerksProvider::GetRealValue(item, perk, 100);
    return {!best, ItemPriceProvider::CalculatePerkRollPrice(item, rarity), rarity};
}

TierExchange TierExchange::Of(const ScriptableItem* wanted) {
    // The lowest tier has nothing below it to give. For a wanted tier numbered 3, the lower item
    // is the one of tier 2.
    if (!wanted || wanted->Tier() <= Number(TierType::I)) return {};
    const auto below = static_cast<TierType>(wanted->Tier() - 1);
    // The price follows the wanted potion's tier, not that of the potions given. Maps cost no
    // coins, only the lower maps.
    if (const auto* potion = wanted->As<PotionItem>())
        return {ScriptableItem::GetPotion(below, potion->Type()),
            ItemPriceProvider::GetPotionUpgradePrice(potion->TierType())};
    if (wanted->Is<DimensionMap>()) return {&ScriptableItem::GetMap(below), 0};
    return {};
}

// Carried items are named by id and worn ones by slot.
void Player::ServerUpgradeItemLevel(FromOwner, const std::string& itemId) { UpgradeCarried(*this, itemId, Level); }
void Player::ServerUpgradeInventoryItemQuality(FromOwner, const std::string& itemId) {
    UpgradeCarried(*this, itemId, Quality);
}
void Player::CmdUpgradenventoryItemRarity(FromOwner, const std::string& itemId) {
    UpgradeCarried(*this, itemId, Rarity);
}
void Player::ServerUpgradeEquipedItemLevel(FromOwner, EquipmentSlotType slot) { UpgradeWorn(*this, slot, Level); }
void Player::ServerUpgradeEquipedItemQuality(FromOwner, EquipmentSlotType slot) { UpgradeWorn(*this, slot, Quality); }
void Player::CmdUpgadeEquipedItemRarity(FromOwner, EquipmentSlotType slot) { UpgradeWorn(*this, slot, Rarity); }

void Player::CmdInventoryRollPerkValue(FromOwner, const std::string& itemId, PerkType perk) {
    Reroll(*this, Carried(*this, itemId), perk);
}
void Player::CmdEquipmentRollPerkValue(FromOwner, EquipmentSlotType slot, PerkType perk) {
    Reroll(*this, Worn(*this, slot), perk);
}

// In the three exchange commands `hash` names the item the player wants, not the one given for it.
void Player::CmdUpgradeHealthPotionItem(FromOwner, int hash) {
    ExchangeTier(*this, hash, IsPotion(PotionType::Health));
}
void Player::CmdUpgradeManaPotionItem(FromOwner, int hash) { ExchangeTier(*this, hash, IsPotion(PotionType::Mana)); }
void Player::CmdUpgradeMapItem(FromOwner, int hash) {
    ExchangeTier(*this, hash, [](const ScriptableItem& item) { return item.Is<DimensionMap>(); });
}

void Player::TargetRpcUpgradeResult(ToOwner, bool success, const std::string& itemId) {
    // The id may belong to a worn or a carried item, so the equipment is searched first and then
    // the inventory.
    const auto worn = _equipment->TryGetItem(itemId);
    TellOutcome(worn ? worn->second : GetInventoryItem(itemId), success);
}
void Player::TargetRpcUpgradeEqupmentFail(ToOwner, EquipmentSlotType slot) {
    TellOutcome(_equipment->Slot(slot), false);
}
