/*
 * Gathers the places worth a walk from the map contents, then works out for a place one byte per
 * cell of its map that names the next step towards it. Hunting, Somewhere, Serving and AllServing
 * pick among the places on the asker's map. Leads and Direction read a place's table and have Find
 * fill it first if it is still empty; FindAll fills those that are empty ahead of time. Places
 * hold pointers into the map contents, which must outlive them and stay where they are.
 */
#include "crowd/Ways.h"
#include "crowd/StepsTo.h"
#include "engine/base/Random.h"
#include "entities/MonsterKinds.h"
#include "world/castle/CastleController.h"
#include "world/maps/Maps.h"
#include <algorithm>
#include <atomic>
#include <cmath>
#include <ranges>
#include <thread>

namespace {
// In place of a neighbour; aside: no way leads through this cell, but one gets out of it.
constexpr uint8_t Here = 8, Nowhere = 9, Aside = 16;
constexpr int SpotsOfMap = 60;
constexpr auto& Around = StepsTo::Around;

// One dummy among the prefabs is enough to rule out the whole group.
bool IsPrey(const MonsterGroupPlacement& group) {  // not straw to practise on
    return std::ranges::none_of(MonsterKinds::All(),
        [&](const MonsterKind& kind) { return kind._isDummy && std::ranges::count(group.monsterPrefabs, kind.asset); });
}

// Cells lie row by row from the bottom left: with Left -10, Bottom 5 and Width 100, cell (-8, 7)
// has index 2 * 100 + 2 = 202. The cell must be on the map, since a negative difference would wrap
// to a huge index.
std::size_t CellOf(const BlockedCells& walls, int x, int y) {
    return static_cast<std::size_t>(y - walls.Bottom()) * static_cast<std::size_t>(walls.Width()) +
           static_cast<std::size_t>(x - walls.Left());
}
}

Ways::Ways(const std::vector<MapContent>& maps) : _maps(maps) {
    for (const MapContent& map : maps) {
        // Moves each place to a free cell near its given point, as a way must end where one can
        // stand. The service is set afterwards through _places.back(), so add has to come first.
        const auto add = [&](Kind kind, Vector2 at, int level) {
            _places.push_back({kind, &map, map.blocked->NearestFree(at), level});
        };
        for (const MonsterGroupPlacement& group : map.monsters | std::views::filter(IsPrey))
            for (const Placement& ground : group.grounds) add(Kind::Ground, ground.centre, group.minLevel);
        for (const WarpPlacement& warp : map.warps) add(Kind::Gate, warp.centre, warp.minLevelRequired);
        for (const NeutralNpcPlacement& person : map.characters) {
            add(Kind::Person, person.centre, 1);
            _places.back().service = person.professionType == ProfessionType::None ? std::string_view(person.component)
                                                                                   : NameOf(person.professionType);
        }
        // Named places are of Kind::Spot too, so Somewhere can choose them as well as the random
        // ones.
        const auto name = [&](Vector2 at, std::string_view service) {
            add(Kind::Spot, at, 1);
            _places.back().service = service;
        };
        if (map.map == MapType::Loren) name(CastleController::waypointPosition, "Siege");
        for (const CastlePlacement& castle : map.castles) {
            name(castle.claimPoint.centre, "Throne");
            // Takes the door above the throne whose far side is nearest to it: a door that sets
            // one down 4 away beats one at 9, and any door not above the throne counts as 1000.
            // The list of doors must not be empty.
            const auto fromCourt = [&](const CastleDoorWarpPlacement& each) {
                return each.centre.y > castle.claimPoint.centre.y
                           ? Distance(each.destiny, castle.claimPoint.centre)
                           : 1000;
            };
            name(std::ranges::min(castle.doorWarps, {}, fromCourt).centre, "DoorToTheThrone");
        }
        for (const DarkDimensionPlacement& depths : map.dimensions) {
            for (const Vector2 group : depths.spawnPoints) name(group, "Group");
            name(depths.bossRoomWarp.centre, "Mirror");
        }
        for (const CavePlacement& cave : map.caves) name(cave.exit.centre, "CaveExit");
        // The random points keep 5 from each edge: on a map with left 0 and width 100, x falls
        // between 5 and 95.
        for (int i = 0; i < SpotsOfMap; ++i)
            add(Kind::Spot,
                {static_cast<float>(map.left) + Random::Range(5.0f, static_cast<float>(map.width - 5)),
                    static_cast<float>(map.bottom) + Random::Range(5.0f, static_cast<float>(map.height - 5))},
                1);
    }
}

Ways& Ways::OfProcess() {
    static Ways ways(*Maps::Content());
    return ways;
}

// The shared counter hands out each index once, so no two threads fill the same table. The threads
// are declared last and join when the function ends, before the counter and the lambda that they
// use are gone.
void Ways::FindAll() {
    std::atomic<std::size_t> next{0};
    const auto find = [&] {
        for (std::size_t i; (i = next++) < _places.size();)
            if (_places[i].next.empty()) Find(_places[i]);
    };
    std::vector<std::jthread> threads;
    for (unsigned i = 0; i < std::thread::hardware_concurrency(); ++i) threads.emplace_back(find);
}

// Gives each fitting place the same chance in a single pass: the first is taken for sure, the
// second replaces it with a chance of 1/2, the third with 1/3, so of three each ends with 1/3.
// Null if none fits.
template <class Fits> Ways::Place* Ways::Choose(Vector2 from, Fits&& fits) {
    Place* chosen = nullptr;
    int seen = 0;
    for (Place& each : _places)
        if (each.map->blocked->Holds(from) && fits(each) && Random::Range(0, ++seen) == 0) chosen = &each;
    return chosen;
}

// At level 30, with grounds of 5, 20 and 40, only those of 20 are drawn from.
Ways::Place* Ways::Hunting(Vector2 from, int level) {
    int best = 0;  // of the grounds that are not too dangerous, the highest
    for (const Place& each : _places)
        if (each.kind == Kind::Ground && each.map->blocked->Holds(from) && each.level <= level)
            best = std::max(best, each.level);
    return Choose(from, [&](const Place& each) { return each.kind == Kind::Ground && each.level == best; });
}

Ways::Place* Ways::Somewhere(Vector2 from, int level) {
    // Nine times in ten a spot, else a gate. If no gate is open to that level, any spot on the map
    // will do.
    const Kind kind = Random::Range(0, 10) ? Kind::Spot : Kind::Gate;
    Place* place = Choose(from, [&](const Place& each) { return each.kind == kind && each.level <= level; });
    return place ? place : Choose(from, [&](const Place& each) { return each.kind == Kind::Spot; });
}

Ways::Place* Ways::Serving(Vector2 from, std::string_view service) {
    return Choose(from, [&](const Place& each) { return each.service == service; });
}

// No way leads over the small doors in the castle's walls, which set one down elsewhere, nor through the
// one that never falls.
static BlockedCells ToWalk(const MapContent& map, Vector2 aim) {
    // A copy, because the map's own cells are shared and must not change with the aim.
    BlockedCells walls = *map.blocked;
    const auto close = [&](Vector2 centre, Vector2 size) {
        // A door that holds the aim stays open, or no way could end at it.
        if (std::abs(aim.x - centre.x) < size.x / 2 && std::abs(aim.y - centre.y) < size.y / 2) return;
        // Closes each cell that the rectangle touches: centre 10 and size 1.6 reach from 9.2 to
        // 10.8, which closes 9 and 10.
        for (int x = static_cast<int>(std::floor(centre.x - size.x / 2)); static_cast<float>(x) < centre.x + size.x / 2;
             ++x) {
            for (int y = static_cast<int>(std::floor(centre.y - size.y / 2));
                 static_cast<float>(y) < centre.y + size.y / 2; ++y) {
                walls.Set(x, y);
            }
        }
    };
    // Widens a door by 0.3 on each side, so that a walker keeps clear of it with its whole body.
    constexpr Vector2 Body{0.6f, 0.6f};
    for (const CastlePlacement& castle : map.castles) {
        for (const CastleDoorWarpPlacement& each : castle.doorWarps) close(each.centre, each.size + Body);
        for (const CastleObjectPlacement& each : castle.objects)
            if (each.kind == CastleObjectType::Door && each.castlePart == CastlePart::ThroneRoom)
                close(each.centre, {3, 0.5f});
    }
    return walls;
}

// The pointers stay good, as places are added only in the constructor and a deque does not move
// them.
std::vector<Ways::Place*> Ways::AllServing(Vector2 from, std::string_view service) {
    std::vector<Place*> all;
    for (Place& each : _places)
        if (each.service == service && each.map->blocked->Holds(from)) all.push_back(&each);
    return all;
}

std::optional<Ways::Place> Ways::At(Vector2 point) const {
    const auto map = std::ranges::find_if(_maps, [&](const MapContent& each) { return each.blocked->Holds(point); });
    if (map == _maps.end()) return {};
    return Place{Kind::Spot, &*map, map->blocked->NearestFree(point), 1};
}

void Ways::Find(Place& place) {
    // Steps are counted with the doors closed, but the moves below are tested against the map's
    // own walls. So a cell that only ToWalk has closed still gets a way out.
    const BlockedCells walls = ToWalk(*place.map, place.at);
    const StepsTo steps(walls, place.at);
    // Thousands of ways lie in the memory of each crowd, and bots ask them in every frame: a byte of each
    // cell answers at once.
    place.next.resize(static_cast<std::size_t>(walls.Width()) * static_cast<std::size_t>(walls.Height()));
    for (int y = walls.Bottom(); y < walls.Bottom() + walls.Height(); ++y)
        for (int x = walls.Left(); x < walls.Left() + walls.Width(); ++x) {
            const std::size_t cell = CellOf(walls, x, y);
            // Only a neighbour with fewer steps than the best so far is taken, so the count falls
            // with each move and no way runs in a circle. Among equals the first in Around wins,
            // which prefers straight steps to diagonal ones.
            uint16_t best = steps.From(x, y);
            uint8_t way = best ? Nowhere : Here;
            for (uint8_t i = 0; i < Around.size(); ++i) {
                const auto [dx, dy] = Around[i];
                if (best == 0 || place.map->blocked->Blocked(x + dx, y + dy)) continue;
                const uint16_t there = steps.From(x + dx, y + dy);
                if (there >= best || !StepsTo::Open(*place.map->blocked, x, y, dx, dy)) continue;
                best = there;
                way = i;
            }
            // The ways 0 to 9 fit below the bit of Aside: an unreached cell that one leaves by
            // neighbour 3 holds 19, one without any way out 25.
            place.next[cell] = way | (steps.From(x, y) == StepsTo::Unreached ? Aside : 0);
        }
}

// False also off the map. A cell marked Aside gives false although Direction may still lead out of
// it.
bool Ways::Leads(Place& to, Vector2 from) const {
    if (to.next.empty()) Find(to);
    const BlockedCells& walls = *to.map->blocked;
    return walls.Holds(from) &&
           !(to.next[CellOf(walls, static_cast<int>(std::floor(from.x)), static_cast<int>(std::floor(from.y)))] &
               Aside);
}

Vector2 Ways::Direction(Place& to, Vector2 from) const {
    if (to.next.empty()) Find(to);
    const BlockedCells& walls = *to.map->blocked;
    if (!walls.Holds(from)) return {};
    // Rounds down instead of towards zero: -0.5 lies in cell -1.
    const int x = static_cast<int>(std::floor(from.x)), y = static_cast<int>(std::floor(from.y));
    const uint8_t way = to.next[CellOf(walls, x, y)] & ~Aside;
    // In the last cell it heads for the exact point, and counts as there within 0.3 of it.
    if (way == Here) return Distance(from, to.at) < 0.3f ? Vector2{} : (to.at - from).Normalized();
    if (way == Nowhere) return {};
    // Here and Nowhere must be dealt with before this, as they lie past the end of Around. From
    // (3.2, 4.7), way 4 aims at the middle of the next cell, (4.5, 5.5).
    const auto [dx, dy] = Around[way];
    return (Vector2{static_cast<float>(x + dx) + 0.5f, static_cast<float>(y + dy) + 0.5f} - from).Normalized();
}
