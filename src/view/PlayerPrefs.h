#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/World.h"
#include <map>
#include <string>
#include <variant>

// Values that this device keeps between two games, by key. They are read from memory. The window fills them from the
// device when it starts, and writes every change back.
struct PlayerPrefs {
    using Value = std::variant<int, float, std::string>;

    template <class T> static T Get(const std::string& key, T otherwise) {
        const auto& values = World::Current().Of<PlayerPrefs>().values;
        const auto found = values.find(key);
        const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : otherwise;
    }
    static void Set(const std::string& key, Value value) {
        auto& prefs = World::Current().Of<PlayerPrefs>();
        prefs.values[key] = value;
        prefs.OnChange(key, value);
    }

    std::map<std::string, Value, std::less<>> values;
    Event<std::string, Value> OnChange;
};
