#pragma once
#include "engine/base/Enums.h"
#include "model/CharacterTypes.h"

// The sheet of a character's look below content/sprites/people, and its frame among the portraits: "male_1", "fire_beast".
inline std::string SheetOf(CharacterSkinType skin) {
    std::string name = SnakeCase(NameOf(skin));
    if (name.back() >= '0' && name.back() <= '9') name.insert(name.size() - 1, "_");
    return name;
}
