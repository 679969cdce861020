#include "foundation/Rounding.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"

using namespace GameConstants;

namespace {
template <class Which> GameItem First(const std::vector<GameItem>& items, Which&& which) {
    const auto found = std::ranges::find_if(items, which);
    return found == items.end() ? GameItem::Empty() : *found;
}

template <class Which> std::vector<GameItem> Each(const std::vector<GameItem>& items, Which&& which) {
    std::vector<GameItem> found;
    std::ranges::copy_if(items, std::back_inserter(found), which);
    return found;
}

auto SameStack(const GameItem& item) {
    return [&item](const GameItem& other) { return other.hashId == item.hashId && other.level == item.level && other.rarity == item.rarity; };
}

bool Fits(const GameItem& stack, int amount) { return int64_t{stack.amountOrDurability} + amount <= INT32_MAX; }

// From the first entry that holds enough; nothing is gathered from two.
template <class Which> bool Take(SyncList<GameItem, &Player::Inventory_OnChange>& from, int amount, Which&& which) {
    if (amount < 0) return false;
    for (int i = 0; i < static_cast<int>(from.size()); ++i) {
        GameItem item = from[static_cast<std::size_t>(i)];
        if (!which(item) || (item.IsStackable() && item.amountOrDurability < amount)) continue;
        item.amountOrDurability -= amount;
        if (!item.IsStackable() || item.amountOrDurability == 0) from.RemoveAt(i);
        else from.Set(i, item);
        return true;
    }
    return false;
}
}

bool Player::CanAddItemToInventory(const GameItem& item, int amount) const {
    return amount >= 0 && (!item.IsStackable() || Fits(First(InventoryItems(), SameStack(item)), amount));
}

bool Player::ServerAddItemToInventory(const GameItem& item, int amount) {
    if (!ServerOnly("ServerAddItemToInventory") || amount < 0) return false;
    if (!item.IsStackable()) return _inventory.Add(item), true;
    const auto stack = std::ranges::find_if(InventoryItems(), SameStack(item));
    GameItem now = stack == InventoryItems().end() ? item : *stack;
    if (stack == InventoryItems().end()) now.amountOrDurability = 0;
    if (!Fits(now, amount)) return false;
    now.amountOrDurability += amount;
    if (stack == InventoryItems().end()) _inventory.Add(now);
    else _inventory.Set(static_cast<int>(stack - InventoryItems().begin()), now);
    return true;
}

bool Player::ServerTryRemoveInventoryItem(std::string_view itemId, int amount) {
    return ServerOnly("ServerTryRemoveInventoryItem") && !itemId.empty()
        && Take(_inventory, amount, [&](const GameItem& item) { return item.id == itemId; });
}
bool Player::TryRemoveInventoryItem(int hash, int amount) {
    return ServerOnly("TryRemoveInventoryItem") && Take(_inventory, amount, [&](const GameItem& item) { return item.hashId == hash; });
}

void Player::ServerInventorySetItem(const GameItem& item, int index) {
    if (!ServerOnly("ServerInventorySetItem")) return;
    const bool there = index >= 0 && index < static_cast<int>(_inventory.size()) && _inventory[static_cast<std::size_t>(index)].id == item.id;
    _inventory.Set(there ? index : FindInventoryIndex(item.id), item);
}

bool Player::ServerTakeBackToInventory(const GameItem& item, bool forced) {
    if (ServerAddItemToInventory(item, item.IsStackable() ? item.amountOrDurability : 1)) return true;
    if (forced) _inventory.Add(item);                   // a stack of its own
    return forced;
}

GameItem Player::ServerTakeAmmunition(AmmunitionType type) {
    for (std::size_t i = 0; type != AmmunitionType::None && i < _inventory.size(); ++i) {
        const GameItem stack = _inventory[i];
        if (stack.AmmunitionType() != type) continue;
        _inventory.RemoveAt(static_cast<int>(i));
        return stack;
    }
    return GameItem::Empty();
}

GameItem Player::GetInventoryItem(std::string_view itemId) const {
    const int index = FindInventoryIndex(itemId);
    return index < 0 ? GameItem::Empty() : _inventory[static_cast<std::size_t>(index)];
}
GameItem Player::GetInventoryItem(int hash) const {
    return First(InventoryItems(), [&](const GameItem& item) { return item.hashId == hash; });
}
GameItem Player::GetInventoryItemByRarity(int hash, RarityType rarity) const {
    return First(InventoryItems(), [&](const GameItem& item) { return item.hashId == hash && item.rarity == rarity; });
}
GameItem Player::GetItemByLevel(int hash, uint8_t itemLevel) const {
    return First(InventoryItems(), [&](const GameItem& item) { return item.hashId == hash && item.level == itemLevel; });
}

std::vector<GameItem> Player::GetItems(RarityType rarity, int hash, int amount) const {
    return Each(InventoryItems(), [&](const GameItem& item) { return item.hashId == hash && item.rarity == rarity && amount-- > 0; });
}
std::vector<GameItem> Player::GetAllUsableItems() const {
    return Each(InventoryItems(), [&](const GameItem& item) { return item.IsConsumableItem() && item.CanBeUsableItemBeEquipped(*this); });
}
std::vector<GameItem> Player::GetTradableItems() const {
    return Each(InventoryItems(), [&](const GameItem& item) {
        return item.IsTradable() && (item.IsStackable() || item.amountOrDurability == item.MaxDurability());
    });
}

// Summed afresh each time, so that no rounding gathers; the screens read it too.
float Player::InventoryWeight() const {
    double weight = 0;
    for (const GameItem& item : _inventory)
        if (item.Data()) weight += double{item.Data()->Weight()} * (item.IsStackable() ? item.amountOrDurability : 1);
    return static_cast<float>(weight);
}

int Player::GetInventorySlots() const { return InventorySlots + RoundFloorToInt(Perk(PerkType::InventoryWeight)); }

void Player::Inventory_OnChange(const SyncChange<int, GameItem>& change) {
    if (change.asServer) ServerRefreshOverweight();
}

// Each 10 over what it bears slow it by a quarter.
void Player::ServerRefreshOverweight() {
    const float over = InventoryWeight() - static_cast<float>(GetInventorySlots());
    _overweight = static_cast<uint8_t>(over <= 0 ? 0 : over <= 10 ? 1 : over <= 20 ? 2 : over <= 30 ? 3 : 4);
}
float Player::Overweight() const { return _inSafeZone ? 1 : 1 - 0.25f * static_cast<float>(std::min<int>(_overweight, 4)); }

void Player::ServerTempTrialsTransfer() {
    ServerAddTrials(_tempTrials);
    _tempTrials = 0;
}

void Player::ServerPetPickedCoins(int64_t amount) {
    if (_equipment->Pet().PetType() == PetType::Skeleton) TargetRpcPetPickCoins(amount);
}

void Player::ServerLoadInventory(int64_t coins, int64_t trials, int64_t tempTrials, const std::vector<ICharacterItem>& stored) {
    if (!ServerOnly("ServerLoadInventory")) return;
    _coins = coins, _trials = trials, _tempTrials = tempTrials;
    for (const ICharacterItem& each : stored) {
        const GameItem item = GameItem::CreateNew(each);
        if (item.Data()) _inventory.Add(item);
        else _unknownItems.push_back(item);
    }
    if (!_unknownItems.empty()) Log::Warning("{} has {} items that no longer exist. They are kept unseen.", Nickname(), _unknownItems.size());
}

std::vector<GameItem> Player::ServerPrepareInventoryForSave() const {
    std::vector<GameItem> items = InventoryItems();
    items.insert(items.end(), _unknownItems.begin(), _unknownItems.end());
    return items;
}
