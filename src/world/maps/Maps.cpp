/*
 * Fills a world from the map records: walls go into its Space, passages and safe zones become
 * objects with a collider, and people and signs become figures on a client, while a server gets
 * path finders. Open stores the shared list of maps first; until it has run, Find, At and Seen
 * have an empty list to search. Look-ups by place go through Shift, which tells how far a point
 * lies above the single layout that the map file holds for the dark dimension. Walls and Seen each
 * keep their last result, because building a stacked grid or a moved map anew for every call would
 * be costly.
 */
#include "world/maps/Maps.h"
#include "engine/base/Content.h"
#include "foundation/Layers.h"
#include "view/Figure.h"
#include "world/castle/CastleWalls.h"
#include "world/instances/PvpArea.h"
#include "world/maps/MapAreas.h"
#include "world/maps/NeutralNpc.h"
#include "world/maps/Signposts.h"
#include "world/paths/MapPathfindingSystem.h"
#include <algorithm>

namespace {
// `Area` is the component that gets the whole record in its constructor, so a new kind of passage
// needs only a record derived from Placement and a component that accepts it.
template <class Area> void Place(World& world, const std::string& scene, const auto& placement, uint8_t layer) {
    world.Create(placement.name, [&](Object& made) {
        made.scene = scene;
        made.SetPosition(placement.centre);
        // The region is relative to the object, which already stands at the centre, hence the
        // empty first argument. Sizes are full widths and are halved here: a circle of size 6 gets
        // radius 3. A circle reads only size.x.
        const Region region =
            placement.circle ? Region::Circle({}, placement.size.x / 2) : Region::Box({}, placement.size / 2);
        made.Add<Collider>(region, layer, true, Space::Mask(Layers::Player));
        made.Add<Area>(placement);
    });
}
}

// People and signs do nothing by themselves: on a client they are only a figure.
static const std::shared_ptr<Being>& Show(
    World& world, const std::string& scene, const Placement& thing, const std::string& look) {
    Object& made = world.Create(thing.name, [&](Object& object) {
        object.scene = scene;
        object.SetPosition(thing.centre);
        object.Add<Figure>(look);
    });
    return made.Get<Figure>()->Held();
}

// The text of a signpost begins with an arrow, and its arm points the same way.
static std::string ArmOf(std::string_view words) {
    // Only the start of the whole text counts: a sign whose first line begins with "→" and whose
    // second begins with "←" gets the right arm. Text without an arrow gets the top one.
    for (const auto& [arrow, way] : {std::pair{"←", "Left"}, {"→", "Right"}, {"↑", "Top"}, {"↓", "Bottom"}})
        if (words.starts_with(arrow)) return fmt::format("signposts:{}", way);
    return "signposts:Top";
}

// `map` has to be an entry of the list that Maps holds, not a temporary copy, since the tap
// handlers keep references to its people.
static void ShowPeopleAndSigns(World& world, const std::string& scene, const MapContent& map) {
    for (const NeutralNpcPlacement& person : map.characters) {
        Being& being = *Show(world, scene, person, "people/" + person.name);
        being.name = NeutralNpc::FirstName(person.name);
        being.color = {0.71f, 0.91f, 0.73f, 1};
        being.facing = person.facing;
        being.title = NeutralNpc::Service(person);
        being.serve = [&person] { NeutralNpc::OnClick(person); };  // `person` lives as long as the world
    }
    // Create runs its callback before it returns, so the pointer is set by the time the loop hands
    // over the signs.
    Signposts* posts = nullptr;
    world.Create("Signposts", [&](Object& object) {
        object.scene = scene;
        posts = &object.Add<Signposts>();
    });
    for (const Placement& sign : map.signs) {
        const std::shared_ptr<Being>& being = Show(world, scene, sign, ArmOf(sign.name));
        being->tapped = false;
        posts->Add(being, sign.name);
    }
}

// How far north of the map file's place the copy lies to which `place` belongs. Only the dark dimension has copies.
static int Shift(const MapContent& map, Vector2 place) {
    // With bottom 100 and offset 1000, a place at y 2350 gives floor(2.25) = 2 and so a shift of
    // 2000. The clamp comes before the cast, so that a far-off place cannot overflow the int, and
    // a place below the bottom counts as copy 0. NaN would pass through the clamp, which is why
    // places that are not finite leave early.
    if (map.dimensions.empty() || !place.Finite()) return 0;
    const DarkDimensionPlacement& layout = map.dimensions.front();
    const float copy = std::floor((place.y - static_cast<float>(map.bottom)) / static_cast<float>(layout.offset));
    return static_cast<int>(std::clamp(copy, 0.0f, static_cast<float>(Maps::MostCopies(layout)))) * layout.offset;
}

// The walls of the dark dimension cover all its copies at once. That takes 1.6 MB, and makes a look-up as fast as on
// any other map.
static std::shared_ptr<const BlockedCells> Walls(const MapContent& map) {
    if (map.dimensions.empty()) return map.blocked;
    // `layout` owns the grid it is compared with, so no later grid can turn up at the same address
    // and be mistaken for it. Only one layout is remembered; another one replaces it.
    static std::shared_ptr<const BlockedCells> layout, all;  // the last result: all worlds of a process share it
    if (layout == map.blocked) return all;
    const DarkDimensionPlacement& first = map.dimensions.front();
    // MostCopies is the highest number that Shift yields, and copy 0 counts too, hence one more:
    // offset 1000 gives numbers 0 to 99, which are 100 copies.
    all = std::make_shared<BlockedCells>(*map.blocked, first.offset, Maps::MostCopies(first) + 1);
    layout = map.blocked;
    return all;
}

const std::shared_ptr<const std::vector<MapContent>>& Maps::Content() {
    // Should reading fail with an exception, the static stays unset and the next call tries again.
    static const auto maps = std::make_shared<const std::vector<MapContent>>(ReadMaps(ContentFolder() / "maps"));
    return maps;
}

void Maps::Open(World& world, std::shared_ptr<const std::vector<MapContent>> maps) {
    _maps = std::move(maps);
    const World::Use use(world);
    // All walls must be there before the first component of a map starts.
    for (const MapContent& map : *_maps)
        world.Of<Space>().AddWalls(map.castles.empty() ? Walls(map) : world.Of<CastleWalls>().Copy(*map.blocked));
    // Passages, safe zones and cave exits are made on both sides. The PvP zones and the search for
    // paths exist only on a server, figures only on a client.
    for (const MapContent& map : *_maps) {
        const std::string scene(NameOf(map.map));
        for (const auto& warp : map.warps) Place<WarpController>(world, scene, warp, Layers::Area);
        for (const auto& warp : map.pvpWarps) Place<PvpWarpController>(world, scene, warp, Layers::Area);
        for (const auto& zone : map.safeZones) Place<SafeZoneCircle>(world, scene, zone, Layers::SafeZone);
        for (const auto& cave : map.caves) Place<CaveExit>(world, scene, cave.exit, Layers::Area);
        if (world.IsServer())
            for (const auto& zone : map.pvpZones)
                Place<RedDragonInvasionPvpZoneController>(world, scene, zone, Layers::Area);
        if (world.IsClient()) ShowPeopleAndSigns(world, scene, map);
        if (world.IsServer()) OpenPaths(world, map);
    }
}

// Takes the plain walls of the file, not the stacked ones: the path finder moves each request down
// into the one layout itself. A distance of 0 tells it that there are no copies.
void Maps::OpenPaths(World& world, const MapContent& map) {
    world.Create("Paths", [&](Object& made) {
        made.scene = NameOf(map.map);
        made.Add<MapPathfindingSystem>(map.blocked, map.dimensions.empty() ? 0 : map.dimensions.front().offset);
    });
}

// The pointer leads into the shared list and is good only as long as that list is. If two entries
// had the same map type, the first would win.
const MapContent* Maps::Find(MapType map) const {
    const auto found =
        std::find_if(_maps->begin(), _maps->end(), [&](const MapContent& each) { return each.map == map; });
    return found == _maps->end() ? nullptr : &*found;
}

// The shift depends on the map, so it is worked out anew for each candidate: in the example at
// Shift, y 2350 is looked up as 350. Null if no map holds the place.
const MapContent* Maps::At(Vector2 place) const {
    const auto found = std::find_if(_maps->begin(), _maps->end(), [&](const MapContent& each) {
        return each.blocked->Holds(place - Vector2{0, static_cast<float>(Shift(each, place))});
    });
    return found == _maps->end() ? nullptr : &*found;
}

std::shared_ptr<const MapContent> Maps::Seen(Vector2 place) const {
    const MapContent* map = At(place);
    const int up = map ? Shift(*map, place) : 0;
    // This shared pointer owns the whole list but points at one map, so a caller who keeps it
    // keeps all maps alive. Outside every map it points at null and tests as false.
    if (!up) return {_maps, map};
    // The bottom tells which copy is cached. Moving on to another copy builds a new object instead
    // of changing the old one, since callers may still hold that.
    if (!_copy || _copy->bottom != map->bottom + up) {
        auto copy = std::make_shared<MapContent>(*map);
        copy->bottom += up;
        // Only the bottom and the scenery move. All other places in the result, such as those of
        // warps and people, are still the ones of the map file. The walls need no move, as they
        // cover every copy.
        for (SceneryPlacement& thing : copy->scenery) thing.foot.y += static_cast<float>(up);
        copy->blocked = Walls(*map);
        _copy = std::move(copy);
    }
    return _copy;
}
