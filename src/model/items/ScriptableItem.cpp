#include "model/items/ScriptableItem.h"
#include <unordered_map>

namespace {
std::unordered_map<int32_t, const ScriptableItem*> byHash;
}

const ScriptableItem* ScriptableItem::Find(int32_t hash) {
    const auto found = byHash.find(hash);
    return found == byHash.end() ? nullptr : found->second;
}
