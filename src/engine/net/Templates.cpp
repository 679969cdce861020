/*
 * Keeps one table for the process, from the hash of a template's name to the function that fills
 * an object with components; creation by name goes through the same hash as creation by key.
 */
#include "engine/net/Templates.h"
#include "engine/base/Log.h"
#include <unordered_map>

namespace {
struct Entry {
    std::string name;
    Templates::Fill fill;
};
std::unordered_map<uint32_t, Entry>& All() {
    static std::unordered_map<uint32_t, Entry> all;
    return all;
}
}

// 32-bit FNV-1a. Both ends must compute the same key, so the cast keeps bytes above 127 from
// depending on whether char is signed.
uint32_t Templates::KeyOf(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (const char c : name) hash = (hash ^ static_cast<uint8_t>(c)) * 16777619u;
    return hash;
}

void Templates::Register(const std::string& name, Fill fill) {
    // A known key keeps its entry here: the same name then gets the new fill, another name throws
    // before anything changes.
    const auto [entry, fresh] = All().try_emplace(KeyOf(name), Entry{name, fill});
    if (!fresh && entry->second.name != name)
        throw std::logic_error("templates " + name + " and " + entry->second.name + " share a key");
    entry->second.fill = std::move(fill);
}

bool Templates::Exists(std::string_view name) { return All().contains(KeyOf(name)); }

Object* Templates::Create(World& world, uint32_t key, Vector2 place) {
    const auto found = All().find(key);
    if (found == All().end()) return nullptr;
    return &world.Create(found->second.name, [&](Object& object) {
        object.SetPosition(place);  // before the components wake, so that they find it there
        found->second.fill(object);
    });
}

Object& Templates::Create(World& world, const std::string& name, Vector2 place) {
    if (Object* made = Create(world, KeyOf(name), place)) return *made;
    throw std::invalid_argument("there is no template " + name);
}
