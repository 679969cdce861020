#pragma once
#include "engine/net/Synced.h"
#include "model/GameItem.h"
#include "model/StoredItem.h"
#include <unordered_set>

// What the inventory and the storages share: ordered lists in which stackable items that agree in definition, level and
// rarity lie together. The first entry that fits is meant; an amount is never gathered from two.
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

// An inventory takes no new entry beyond this: its row would grow over what the database takes at once.
constexpr std::size_t MostEntries = 1000;

// What a client names at once: no more than there is, and looked for in one walk through the items.
// Anybody may invent names.
inline std::unordered_set<std::string_view> Named(
    const std::vector<std::string>& ids, const std::vector<GameItem>& items) {
    return {ids.begin(), ids.begin() + static_cast<std::ptrdiff_t>(std::min(ids.size(), items.size()))};
}

// False: a stack would overflow.
inline bool CanAdd(const std::vector<GameItem>& items, const GameItem& item, int amount) {
    const GameItem* stack = StackFor(items, item);
    return amount >= 0 && (!stack || int64_t{stack->amountOrDurability} + amount <= INT32_MAX);
}

// The amount counts for stackable items alone.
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

// All of it, to a copy that is to be stored.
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

// Items of no known definition are kept aside, unseen, and stored again as they came.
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
