#include "world/maps/NeutralNpc.h"
#include "foundation/GameUtils.h"
#include "foundation/Texts.h"
#include "player/Player.h"
#include "view/GameMessageUIController.h"
#include "view/Services.h"
#include "world/maps/Maps.h"

namespace {
constexpr int GuildLevel = 30, GuildCoins = 10000;      // that found one
// They never move, so their places are read from the maps.
bool AnyNear(Vector2 player, auto fits) {
    for (const MapContent& map : World::Current().Of<Maps>().All())
        for (const NeutralNpcPlacement& each : map.characters)
            if (fits(each) && GameUtils::IsInInteractionRange(each.centre, player)) return true;
    return false;
}
}

void NeutralNpc::OnClick(const NeutralNpcPlacement& person) {
    Player* player = ClientLocalPlayer::Get();
    if (!player) return;
    if (person.component == "WarpNpc") return player->ClientUseNpcWarp(person.from, person.to);
    if (person.component == "GuildMasterNpc" && (player->CurrentLevel() < GuildLevel || player->Coins() < GuildCoins))
        return GameMessageUIController::ShowMessage(Fill("To create guild you need {0}[{1}] level and {2}[{3}] coins", GuildLevel, player->CurrentLevel(), GuildCoins, player->Coins()));
    const auto& services = World::Current().Of<Services>();
    const std::string_view service = person.professionType == ProfessionType::None ? person.component : NameOf(person.professionType);
    if (const auto window = services.find(service); window != services.end()) return window->second(person);
    GameMessageUIController::ShowMessage(Fill("{0} has nothing to offer yet", FirstName(person.name)));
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
