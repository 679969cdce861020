#pragma once
#include "engine/net/Synced.h"
#include "model/GameItem.h"
#include "model/StoredItem.h"
#include <unordered_set>

// Functions for the lists of items in inventories and storages. Stackable items with the same definition, level and
// rarity lie in one stack. Searches return the first entry that fits, and an amount is always taken from a single
// stack.
namespace ItemList {
template <class Which> const GameItem* Find(const std::vector<GameItem>& items, Which&& which) {
    const auto found = std::ranges::find_if(items, which);
    return found == items.end() ? nullptr : &*found;
}
template <class Which> GameItem First(const std::vector<GameItem>& items, Which&& which) {
    const GameItem* found = Find(items, which);
    return found ? *found : GameItem::Empty();
}

template <class Which> std::vector<GameItem> Each(const std::vector<GameItem>& items, Which&& which) {
    std::vector<GameItem> found;
    std::ranges::copy_if(items, std::back_inserter(found), which);
    return found;
}

inline auto HasId(std::string_view id) {
    return [id](const GameItem& item) { return !id.empty() && item.id == id; };
}
inline auto HasHash(int hash) {
    return [hash](const GameItem& item) { return item.hashId == hash; };
}
inline auto HasHash(int hash, RarityType rarity) {
    return [=](const GameItem& item) { return item.hashId == hash && item.rarity == rarity; };
}

inline const GameItem* StackFor(const std::vector<GameItem>& items, const GameItem& item) {
    if (!item.IsStackable()) return nullptr;
    return Find(items, [&](const GameItem& other) {
        return other.hashId == item.hashId && other.level == item.level && other.rarity == item.rarity;
    });
}

// The most entries of an inventory. With more, the character's row would become too large for one write to the
// database.
constexpr std::size_t MostEntries = 1000;

// The item ids that a client sent, as a set, so that one walk through `items` finds them all. A hostile client could
// send any number of them: no more are looked at than there are items.
inline std::unordered_set<std::string_view> Named(
    const std::vector<std::string>& ids, const std::vector<GameItem>& items) {
    return {ids.begin(), ids.begin() + static_cast<std::ptrdiff_t>(std::min(ids.size(), items.size()))};
}

// False: the stack that the item joins would overflow.
inline bool CanAdd(const std::vector<GameItem>& items, const GameItem& item, int amount) {
    const GameItem* stack = StackFor(items, item);
    return amount >= 0 && (!stack || int64_t{stack->amountOrDurability} + amount <= INT32_MAX);
}

// `amount` matters only for stackable items.
template <auto Hook> bool Add(SyncList<GameItem, Hook>& to, const GameItem& item, int amount) {
    if (!CanAdd(to.All(), item, amount)) return false;
    const GameItem* stack = StackFor(to.All(), item);
    GameItem now = stack ? *stack : item;
    if (stack) now.amountOrDurability += amount;
    else if (item.IsStackable()) now.amountOrDurability = amount;
    if (stack) to.Set(static_cast<int>(stack - to.All().data()), now);
    else to.Add(now);
    return true;
}

// Adds the item with its whole amount to a copy of a list that is about to be stored.
inline void AddTo(std::vector<GameItem>& copy, const GameItem& item) {
    const GameItem* stack = CanAdd(copy, item, item.amountOrDurability) ? StackFor(copy, item) : nullptr;
    if (stack) copy[static_cast<std::size_t>(stack - copy.data())].amountOrDurability += item.amountOrDurability;
    else copy.push_back(item);
}

template <auto Hook, class Which> bool Take(SyncList<GameItem, Hook>& from, int amount, Which&& which) {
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

// Items whose definition no longer exists go to `unknown`: players don't see them, and they are stored again unchanged.
template <auto Hook>
void Load(SyncList<GameItem, Hook>& to, std::vector<GameItem>& unknown, std::vector<GameItem> stored,
    std::string_view whose) {
    const auto lost = std::stable_partition(
        stored.begin(), stored.end(), [](const GameItem& each) { return each.Data() != nullptr; });
    unknown.insert(unknown.end(), lost, stored.end());
    stored.erase(lost, stored.end());
    to.Add(std::move(stored));
    if (!unknown.empty())
        Log::Warning("{} has {} items that no longer exist. They are kept unseen.", whose, unknown.size());
}
inline std::vector<GameItem> ForSaving(std::vector<GameItem> items, const std::vector<GameItem>& unknown) {
    items.insert(items.end(), unknown.begin(), unknown.end());
    return items;
}
}
