#include "world/maps/NeutralNpc.h"
#include "foundation/GameUtils.h"
#include "world/maps/Maps.h"

namespace {
// They never move, so their places are read from the maps.
bool AnyNear(Vector2 player, auto fits) {
    for (const MapContent& map : World::Current().Of<Maps>().All())
        for (const NeutralNpcPlacement& each : map.characters)
            if (fits(each) && GameUtils::IsInInteractionRange(each.centre, player)) return true;
    return false;
}
}

bool NeutralNpc::IsInInteractionRange(NeutralNpcType pt, Vector2 player) {
    return pt != NeutralNpcType::None && AnyNear(player, [=](const auto& each) { return each.npcType == pt; });
}

bool NeutralNpc::IsInInteractionRange(ProfessionType pt, Vector2 player) {
    return pt != ProfessionType::None && AnyNear(player, [=](const auto& each) { return each.professionType == pt; });
}

bool NeutralNpc::IsCraftingInInteractionRange(Vector2 player) {
    using enum ProfessionType;
    for (const ProfessionType craft : {Jewelery, Weaponsmithing, Armoring, Arcana, Engineering})
        if (IsInInteractionRange(craft, player)) return true;
    return false;
}

bool NeutralNpc::IsWarpInInteractionRange(MapType from, MapType to, Vector2 player) {
    return AnyNear(player, [=](const auto& each) { return each.component == "WarpNpc" && each.from == from && each.to == to; });
}
