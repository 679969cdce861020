#pragma once
#include "engine/base/Vector2.h"
#include "model/CharacterTypes.h"
#include "model/MapType.h"
#include "model/NeutralNpcType.h"

struct NeutralNpcPlacement;

// The service characters of the maps. The server asks for them too: whoever wants something must stand
// beside the right one.
struct NeutralNpc {
    // "Perla" of "Perla, market clerk".
    static std::string_view FirstName(std::string_view name) { return name.substr(0, name.find(',')); }
    // What players come for, in a word or two.
    static std::string_view Service(const NeutralNpcPlacement& person);
    // On a client, whose character stands near by.
    static void OnClick(const NeutralNpcPlacement& person);

    static bool IsInInteractionRange(NeutralNpcType pt, Vector2 player);
    static bool IsInInteractionRange(ProfessionType pt, Vector2 player);
    // Any of the five crafts that work on equipment.
    static bool IsCraftingInInteractionRange(Vector2 player);
    static bool IsWarpInInteractionRange(MapType from, MapType to, Vector2 player);  // a WarpNpc of that pair
};
