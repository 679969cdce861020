/*
 * Answers who serves players, where they stand and what a tap on them does. People are plain
 * records in the map content, reached through the Maps of the current world, so client and server
 * judge by the same data. All range checks go through AnyNear with a different condition each.
 * InLoren and OnClick name a service in the same way: by craft for people with a profession,
 * otherwise by component.
 */
#include "world/maps/NeutralNpc.h"
#include "foundation/GameUtils.h"
#include "foundation/Texts.h"
#include "player/Player.h"
#include "social/guild/PlayerGuild.h"
#include "view/GameMessageUIController.h"
#include "view/Services.h"
#include "world/castle/CastleWarps.h"
#include "world/maps/MapHelper.h"
#include "world/maps/Maps.h"
#include <map>

namespace {
// These people never move, so their places are read from the maps.
bool AnyNear(Vector2 player, auto fits) {
    // Searches every map without asking which one the player is on; that works because all maps
    // share one plane and lie far apart. The condition is tested first, so the distance is
    // measured only for people who fit.
    for (const MapContent& map : World::Current().Of<Maps>().All())
        for (const NeutralNpcPlacement& each : map.characters)
            if (fits(each) && GameUtils::IsInInteractionRange(each.centre, player)) return true;
    return false;
}

// The window that the guild master opens: one to found a guild, or one to manage it; empty: neither, and the player has
// been told why.
std::string_view ServiceOfGuildMaster(const Player& player) {
    // The right to manage is asked first, because whoever has it needs no window for founding.
    // Somebody who may do neither gets one of two messages: that he is in a guild already, or both
    // demands beside his own level and coins, even if he falls short in only one.
    const PlayerGuild& guild = player.Guild();
    if (guild.CanUseManager()) return "GuildManager";
    if (guild.CanCreateGuild()) return "GuildMasterNpc";
    GameMessageUIController::ShowMessage(
        guild.IsInGuild()
            ? "You are already in a guild"
            : Fill("To create a guild you need {0}[{1}] level and {2}[{3}] coins", GuildHelper::LevelToCreate,
                  player.CurrentLevel(), GuildHelper::CoinsToCreate, player.Coins()));
    return "";
}
}

const NeutralNpcPlacement* NeutralNpc::InLoren(std::string_view service) {
    const MapContent* loren = World::Current().Of<Maps>().Find(MapType::Loren);
    if (!loren) return nullptr;
    // A craftsman is found by the name of his craft and not by his component: "Cooking" finds the
    // cook. If several people offer the same, the first in the map's list is returned.
    const auto found = std::ranges::find_if(loren->characters, [&](const NeutralNpcPlacement& each) {
        return service == (each.professionType == ProfessionType::None ? each.component : NameOf(each.professionType));
    });
    return found == loren->characters.end() ? nullptr : &*found;
}

std::string NeutralNpc::Whereabouts(const NeutralNpcPlacement& person) {
    constexpr float Square = 12;  // units around the fountain
    constexpr std::array Ways{"east", "north-east", "north", "north-west", "west", "south-west", "south", "south-east"};
    const Vector2 way = person.centre - MapHelper::SpawnPoint;
    // Rounds the angle to the nearest eighth of a turn, counted from east. atan2 gives -4 to 4
    // eighths, and adding 8 before the remainder keeps the index from being negative: due south is
    // -2, so 6, "south". Due west may come out as 4 or -4, and both end at 4.
    const auto eighth = static_cast<std::size_t>(std::lround(std::atan2(way.y, way.x) / (M_PI / 4)) + 8) % 8;
    return fmt::format("{}, {} the square in Loren", FirstName(person.name),
        way.Length() < Square ? "on" : fmt::format("{} of", Ways[eighth]));
}

// The returned text is a literal and outlives the person's record. Empty if neither table knows
// the person.
std::string_view NeutralNpc::Service(const NeutralNpcPlacement& person) {
    using enum ProfessionType;
    static const std::map<std::string_view, std::string_view> services{
        {"AshlandProtectorNpc", "Road to Ashland"},
        {"CastleManagerNpc", "Castle"},
        {"CastleWarpController", "To Loren"},
        {"ClassTrainerNpc", "Skills"},
        {"ContractManagerNpc", "Contracts"},
        {"GuildMasterNpc", "Guilds"},
        {"Marketer", "Market"},
        {"PotionShopNpc", "Potions"},
        {"ResetManagerNpc", "Resets points"},
        {"StorageNpc", "Storage"},
        {"TopBoardNpc", "Best players"},
        {"TrialsShardMerchantNpc", "Trials shop"},
        {"WarpNpc", "To the castle"},
    };
    static const std::map<ProfessionType, std::string_view> crafts{
        {Arcana, "Arcana, upgrades, repairs, buys"},
        {Armoring, "Armoring, upgrades, repairs, buys"},
        {Carpentry, "Carpentry"},
        {Cooking, "Cooking"},
        {Engineering, "Engineering, upgrades, repairs, buys"},
        {Jewelery, "Jewelry, upgrades, repairs, buys"},
        {Leatherworking, "Leatherworking"},
        {Misc, "Three for one: potions, maps"},
        {Smelting, "Smelting"},
        {Weaponsmithing, "Weaponsmithing, upgrades, repairs, buys"},
    };
    // The component goes first; people whose component has no row here are described by their
    // craft.
    const auto found = services.find(person.component);
    if (found != services.end()) return found->second;
    const auto craft = crafts.find(person.professionType);
    return craft == crafts.end() ? "" : craft->second;
}

void NeutralNpc::OnClick(const NeutralNpcPlacement& person) {
    // Without a character of this client there is nobody to serve, and the tap does nothing.
    Player* player = ClientLocalPlayer::Get();
    if (!player) return;
    // The two kinds of travel act at once and have no window, so they must be dealt with before
    // the look-up below, which would log them as missing unless a window were registered under
    // their names.
    if (person.component == "WarpNpc") return player->ClientUseNpcWarp(person.from, person.to);
    if (person.component == "CastleWarpController") return CastleWarps::ClientLeaveCastle(*player);
    const std::string_view service =
        person.component == "GuildMasterNpc" ? ServiceOfGuildMaster(*player)
        : person.professionType == ProfessionType::None
            ? person.component
            : NameOf(person.professionType);
    // The guild master's refusal has already been shown, so this is no error to log.
    if (service.empty()) return;
    const auto& services = World::Current().Of<Services>();
    if (const auto window = services.find(service); window != services.end()) return window->second(person);
    Log::Error("{} of the maps has no window", service);
}

bool NeutralNpc::IsInInteractionRange(NeutralNpcType pt, Vector2 player) {
    return pt != NeutralNpcType::None && AnyNear(player, [=](const auto& each) { return each.npcType == pt; });
}

bool NeutralNpc::IsInInteractionRange(ProfessionType pt, Vector2 player) {
    // None is the default of everybody without a craft. Without this test, asking for it would
    // succeed beside any such person.
    return pt != ProfessionType::None && AnyNear(player, [=](const auto& each) { return each.professionType == pt; });
}

bool NeutralNpc::IsCraftingInInteractionRange(Vector2 player) {
    using enum ProfessionType;
    // The same five crafts whose text in Service names upgrades and repairs; keep both in step.
    for (const ProfessionType craft : {Jewelery, Weaponsmithing, Armoring, Arcana, Engineering})
        if (IsInInteractionRange(craft, player)) return true;
    return false;
}

bool NeutralNpc::IsWarpInInteractionRange(MapType from, MapType to, Vector2 player) {
    // The direction counts: a person who sends players from one map to another does not serve the
    // way back.
    return AnyNear(
        player, [=](const auto& each) { return each.component == "WarpNpc" && each.from == from && each.to == to; });
}
