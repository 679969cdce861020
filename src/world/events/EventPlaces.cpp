/*
 * Draws random ore and tree places from the tier's ResourceSpotMapManager, and draws again while
 * the place is too close to a safe zone or to low-level monsters.
 */
#include "world/events/EventPlaces.h"
#include "world/gathering/ResourceSpotMapManager.h"
#include "world/maps/Maps.h"

namespace {
constexpr float FromBeginners = 22, FromSafety = 14;
constexpr int BeginnersLevel = 5;

// Measures from the edge of the rectangle; inside it the distance is 0. With centre (0, 0) and
// size 10 by 4, the place (8, 6) is off by 3 and 4, so 5 away.
bool IsNear(const Placement& area, Vector2 place, float far) {
    const Vector2 off{std::max(std::abs(place.x - area.centre.x) - area.size.x / 2, 0.0f),
        std::max(std::abs(place.y - area.centre.y) - area.size.y / 2, 0.0f)};
    return off.Length() < far;
}
bool IsCalm(const MapContent& map, Vector2 place) {
    return std::ranges::any_of(map.safeZones, [&](const Placement& zone) {
        return IsNear(zone, place, FromSafety);
    }) || std::ranges::any_of(map.monsters, [&](const MonsterGroupPlacement& group) {
        return group.minLevel <= BeginnersLevel && std::ranges::any_of(group.grounds, [&](const Placement& ground) {
            return IsNear(ground, place, FromBeginners);
        });
    });
}
}

std::optional<Vector2> PlaceForEvent(World& world, TierType tier) {
    const auto& all = world.Of<ResourceSpotMapManager::Instances>();
    const auto manager = all.find(tier);
    if (manager == all.end() || !manager->second) return {};
    Vector2 place = manager->second->GetRandomSpawnOreLogsSpawnPoint();
    const MapContent* map = world.Of<Maps>().At(place);
    // After 100 new draws the last one stands, so the search ends even on a map that is calm
    // everywhere.
    for (int i = 0; i < 100 && map && IsCalm(*map, place); ++i)
        place = manager->second->GetRandomSpawnOreLogsSpawnPoint();
    // The manager answers with this value when it has no places.
    if (place == Vector2{}) return {};
    return place;
}
