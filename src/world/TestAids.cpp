/*
 * Turns the entries of a JSON file into monsters, resource spots, path searches and drawn shapes.
 * Act reads the whole file and does the part that suits a server or a client; Watch calls it again
 * after each saving. What a saving replaces hangs below one parent object, which Act destroys and
 * makes anew, while the server's spawned things stand outside it and are made only the first time.
 */
#include "world/TestAids.h"
#include "engine/base/Json.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "entities/Monster.h"
#include "entities/MonsterKinds.h"
#include "view/Figure.h"
#include "world/DrawnAids.h"
#include "world/gathering/ResourceSpot.h"
#include "world/maps/Maps.h"
#include "world/paths/MapPathfindingSystem.h"

namespace {
// The member names of these structs are the keys in the file, odd spellings included, so renaming
// one changes the file's format.
struct SpawnCustomMonster {
    std::string scene = "Loren", _monster, _monsterStats;
    float dropMultipier = 2;
    Vector2 place;
};
BOOST_DESCRIBE_STRUCT(SpawnCustomMonster, (), (scene, _monster, _monsterStats, dropMultipier, place))
struct SpawnDummy {
    std::string scene = "Loren", _dummy;
    std::vector<Vector2> _spawnPoints;
};
BOOST_DESCRIBE_STRUCT(SpawnDummy, (), (scene, _dummy, _spawnPoints))
struct SpawnStartingFishpPoint {
    std::string scene = "Loren", _spot;
    Vector2 place;
};
BOOST_DESCRIBE_STRUCT(SpawnStartingFishpPoint, (), (scene, _spot, place))
struct TestResources {
    bool gather = false;
};
BOOST_DESCRIBE_STRUCT(TestResources, (), (gather))
struct PathfindingTest {
    std::string scene = "Loren", marker = "marks:WalkTo";
    bool calculate = false;
    Vector2 place, destination;
};
BOOST_DESCRIBE_STRUCT(PathfindingTest, (), (scene, marker, calculate, place, destination))
struct MovementEntry {
    std::string name = "SimpleMovement";
    float speed = 5;
    Vector2 place;
};
BOOST_DESCRIBE_STRUCT(MovementEntry, (), (name, speed, place))
struct RadiusEntry {
    float x = 1;
    Vector2 place;
};
BOOST_DESCRIBE_STRUCT(RadiusEntry, (), (x, place))
struct AngleEntry {
    bool keyTest = false;
    std::vector<Orbit::TestAngle::Course> orbits;
};
BOOST_DESCRIBE_STRUCT(AngleEntry, (), (keyTest, orbits))

struct AllAids {
    // The leading colons are needed because each of these members has the same name as its type
    // and hides it inside the struct.
    std::vector<::SpawnCustomMonster> SpawnCustomMonster;
    std::vector<::SpawnDummy> SpawnDummy;
    std::vector<::SpawnStartingFishpPoint> SpawnStartingFishpPoint;
    ::TestResources TestResources;
    ::PathfindingTest PathfindingTest;
    std::vector<MovementEntry> SimpleMovement;
    std::vector<RadiusEntry> TestRadius;
    AngleEntry TestAngle;
};
BOOST_DESCRIBE_STRUCT(AllAids, (),
    (SpawnCustomMonster, SpawnDummy, SpawnStartingFishpPoint, TestResources, PathfindingTest, SimpleMovement,
        TestRadius, TestAngle))

MapPathfindingSystem& PathsOf(const std::string& scene) {
    if (MapPathfindingSystem* paths = MapPathfindingSystem::Of(scene)) return *paths;
    throw Json::Error(fmt::format("there is no map \"{}\"", scene));
}

// The object is not yet spawned on the network here. Callers set the monster up first and then
// spawn it.
Monster& MakeMonster(World& world, const std::string& kind, const std::string& scene) {
    Object& made = Templates::Create(world, "Monster/" + kind);
    made.scene = scene;
    return *made.Get<Monster>();
}

// When the monster dies, a new one appears at once.
void Spawn(TestAids& owner, const SpawnCustomMonster& aid) {
    // Looked up before anything is made, so that a wrong name leaves no half-prepared monster in
    // the world.
    const ScriptableMonsterStats* stats = MonsterKinds::FindStats(aid._monsterStats);
    if (!stats) throw Json::Error(fmt::format("there are no monster stats \"{}\"", aid._monsterStats));
    Monster& monster = MakeMonster(owner.GetWorld(), aid._monster, aid.scene);
    monster.ServerSetupBoss(aid.place, *stats, aid.dropMultipier);
    // The entry is captured by value, because the list that was read from the file is long gone
    // when the monster dies.
    monster.DeadCallbackAction.Listen(&owner, [&owner, aid](GameEntity*) { Spawn(owner, aid); });
    NetworkServer::Of(owner.GetWorld()).Spawn(monster.Owner());
}
void Spawn(TestAids& owner, const SpawnDummy& aid) {
    for (const Vector2 place : aid._spawnPoints) {
        Monster& dummy = MakeMonster(owner.GetWorld(), aid._dummy, aid.scene);
        dummy.ServerSetup(place, {.Level = 1, .Hp = 100}, false);
        NetworkServer::Of(owner.GetWorld()).Spawn(dummy.Owner());
    }
}
void Spawn(TestAids& owner, const SpawnStartingFishpPoint& aid) {
    const ResourceSpotKind* kind = ResourceSpotKind::Find(aid._spot);
    if (!kind) throw Json::Error(fmt::format("there is no spot \"{}\"", aid._spot));
    ResourceSpot::Spawn(owner.GetWorld(), *kind, aid.scene, aid.place);
}

// Gathering a spot makes its manager create new ones, so the spots are collected first.
void Gather(const World& world) {
    std::vector<ResourceSpot*> spots;
    for (const auto& each : world.Objects())
        if (auto* spot = each && !each->IsDestroyed() ? each->Get<ResourceSpot>() : nullptr)
            if (spot->ProfessionType() == ProfessionType::Mining ||
                spot->ProfessionType() == ProfessionType::Woodcutting) {
                spots.push_back(spot);
            }
    for (ResourceSpot* spot : spots) spot->ServerGather();
}

// The position is set before the component is added, so the component finds its object in place
// from the beginning.
template <class T> T& Make(Object& parent, const std::string& name, Vector2 place, const auto&... arguments) {
    const auto fill = [&](Object& object) {
        object.SetPosition(place);
        object.Add<T>(arguments...);
    };
    return *parent.GetWorld().Create(name, fill, &parent).template Get<T>();
}

// The markers are children of `parent`, and end with it.
void Calculate(Object& parent, const PathfindingTest& aid) {
    World& world = parent.GetWorld();
    if (world.IsClient() && !MapPathfindingSystem::Of(aid.scene))  // a client searches no paths otherwise
        if (const auto type = ValueOf<MapType>(aid.scene))
            if (const MapContent* map = world.Of<Maps>().Find(*type)) Maps::OpenPaths(world, *map);
    // A scene that is no map name falls through the conditions above and ends in the exception
    // here.
    MapPathfindingSystem& paths = PathsOf(aid.scene);
    const auto start = std::chrono::steady_clock::now();
    // The answer may come after another saving has destroyed the parent. It therefore holds a Ref
    // and checks it before making markers, though it still logs the time.
    const auto answered = [start, marker = aid.marker, parent = Ref<Object>(&parent)](const PathfindingResult& found) {
        const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - start;
        Log::Info("END {:.3f}: {} steps after {:.1f} ms", World::Current().Now(), found.result.size(), took.count());
        if (!parent || parent->IsDestroyed()) return;
        for (const Vector2 waypoint : found.result)
            Make<Figure>(*parent, "Marker", waypoint, marker).Look().tapped = false;
    };
    Log::Info("START {:.3f}", world.Now());
    // Asks for the same path twenty times. All answers measure from the one start, so the last
    // time logged covers the whole batch, and every answer sets its own markers on the same
    // waypoints.
    for (int i = 0; i < 20; ++i) paths.StartPath(aid.place, aid.destination, answered);
}

void Draw(Object& parent, const AllAids& aids) {
    // The order of this list is the order of the steps. The walking aids come first, so that an
    // orbit around one of them follows the place it has reached in the same frame.
    auto& drawn = Make<DrawnAids>(parent, "Drawn aids", {}).all;
    for (const MovementEntry& each : aids.SimpleMovement)
        drawn.push_back(&Make<SimpleMovement>(parent, each.name, each.place, each.speed));
    for (const RadiusEntry& each : aids.TestRadius)
        drawn.push_back(&Make<TestRadius>(parent, "TestRadius", each.place, each.x));
    for (const auto& course : aids.TestAngle.orbits)
        drawn.push_back(&Make<Orbit::TestAngle>(parent, "TestAngle", {}, course));
    // This one is a plain Component and has no Step, so it does not go into the list.
    if (aids.TestAngle.keyTest) Make<TestAngle>(parent, "TestAngle", {});
}
}

void TestAids::Start() {
    Act(true);
    StartRoutine(Watch());
}

void TestAids::Act(bool first) {
    // Reading comes before destroying, so that a file with a mistake in it leaves the earlier aids
    // standing.
    const auto aids = Json::Read<AllAids>(Json::ReadFile(_file));
    // Each entry runs in a Guarded call of its own, so that a wrong name in one does not keep the
    // others from being made.
    const auto each = [](const auto& all, auto&& run) {
        for (const auto& aid : all) Guarded("test aid", [&] { run(aid); });
    };
    // PathsOf throws if there is no such map. Without it, a misspelt name would go unnoticed.
    const auto spawn = [this](const auto& aid) {
        PathsOf(aid.scene);
        Spawn(*this, aid);
    };
    if (_made) _made->Destroy();
    _made = &GetWorld().Create("Made by test aids");
    if (GetWorld().IsClient()) Draw(*_made, aids);
    // What these entries spawn is not a child of _made and would pile up if it were made again at
    // every saving.
    if (GetWorld().IsServer() && first) {
        each(aids.SpawnCustomMonster, spawn);
        each(aids.SpawnDummy, spawn);
        each(aids.SpawnStartingFishpPoint, spawn);
    }
    if (GetWorld().IsServer() && aids.TestResources.gather) Gather(GetWorld());
    if (aids.PathfindingTest.calculate) Guarded("test aid", [&] { Calculate(*_made, aids.PathfindingTest); });
}

Routine TestAids::Watch() {
    std::error_code gone;  // some editors take the file away for a moment
    for (auto saved = std::filesystem::last_write_time(_file, gone);;) {
        co_await Seconds{1};
        const auto now = std::filesystem::last_write_time(_file, gone);
        // While the file is away the exchange is skipped, and the old time stays for the next
        // comparison. Otherwise the new time is stored before Act runs, so a faulty file is tried
        // once per saving and not every second.
        if (!gone && std::exchange(saved, now) != now) Guarded("test aids", [&] { Act(false); });
    }
}
