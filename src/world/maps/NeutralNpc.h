#pragma once
#include "engine/base/Vector2.h"
#include "model/CharacterTypes.h"
#include "model/MapType.h"
#include "model/NeutralNpcType.h"

struct NeutralNpcPlacement;

// The people who serve players. The server asks here whether a player stands near the right person before it serves
// him.
struct NeutralNpc {
    // "Perla" of "Perla, market clerk".
    static std::string_view FirstName(std::string_view name) { return name.substr(0, name.find(',')); }
    // The one in Loren who offers a service: the class that the map gives the person ("ClassTrainerNpc"), or a craft
    // ("Cooking"). Null: nobody does.
    static const NeutralNpcPlacement* InLoren(std::string_view service);
    // Where players find a person of Loren: "Brannoch, on the square in Loren".
    static std::string Whereabouts(const NeutralNpcPlacement& person);
    // What the person offers, in a word or two, as it stands under the name.
    static std::string_view Service(const NeutralNpcPlacement& person);
    // What a tap on the person does, on the client.
    static void OnClick(const NeutralNpcPlacement& person);

    static bool IsInInteractionRange(NeutralNpcType pt, Vector2 player);
    static bool IsInInteractionRange(ProfessionType pt, Vector2 player);
    // Near any craftsman who works on equipment.
    static bool IsCraftingInInteractionRange(Vector2 player);
    static bool IsWarpInInteractionRange(MapType from, MapType to, Vector2 player);  // a WarpNpc of this way
};
