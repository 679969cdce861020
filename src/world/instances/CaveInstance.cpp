/*
 * Opens and closes the caves of one server world on a timer. CavesController builds a CaveInstance
 * for each cave placement that has monsters, then calls CheckTime on them about once a second.
 * ToRespawn means that the cave is closed, and NextSpawnTime then says when to try to open it.
 * While it is open, _last decides: it points at the guardian, then at the resource from its death,
 * and once that object is gone the cave closes and draws a new waiting time.
 */
#include "world/instances/CaveInstance.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "engine/objects/Collider.h"
#include "entities/Monster.h"
#include "entities/MonsterKinds.h"
#include "foundation/Layers.h"
#include "player/Everybody.h"
#include "world/events/EventPlaces.h"
#include "world/gathering/ResourceSpot.h"
#include "world/instances/Portals.h"
#include "world/maps/Maps.h"

void CaveInstance::Awake() { NextSpawnTime = NetworkTime::Time() + Random::Range(1800.0f, 5390.0f); }

// Closing sets the next opening at least 1800 seconds ahead, so the second test can't reopen the
// cave in the same call.
void CaveInstance::CheckTime() {
    if (!ToRespawn && !_last) Close();
    if (ToRespawn && NextSpawnTime <= NetworkTime::Time()) StartIsntance();
}

void CaveInstance::StartIsntance() {
    NextSpawnTime = NetworkTime::Time() + Random::Range(1800, 7200);  // if it can't open now
    const auto entrance = PlaceForEvent(GetWorld(), _place.tier);
    // The guardian is drawn first, because its key in the monsters also selects the resource that
    // the cave holds.
    const auto guardian =
        std::next(_place.monsters.begin(), Random::Range(0, static_cast<int>(_place.monsters.size())));
    const auto riches = _place.resources.find(guardian->first);
    const ResourceSpotKind* spot = riches == _place.resources.end() ? nullptr : ResourceSpotKind::Find(riches->second);
    const ScriptableMonsterStats* stats = MonsterKinds::FindStats(_place.monsterStats);
    const std::string kind = "Monster/" + guardian->second;
    // The checks that can fail stand before ToRespawn is cleared. A cave that can't open stays
    // closed, creates nothing and tries again at the time set above.
    if (!entrance) return Log::Warning("Can't find {} resources for CaveInstance", NameOf(_place.tier));
    if (!spot || !stats || !Templates::Exists(kind))
        return Log::Error("{}: {} has nothing to guard", _place.name, guardian->second);

    ToRespawn = false;
    for (const Vector2 point : _place.resourceSpawnPoints)
        _spawnedRespources.push_back(&ResourceSpot::Spawn(GetWorld(), *spot, Owner().scene, point));
    Object& made = Templates::Create(GetWorld(), kind);
    made.scene = Owner().scene;
    auto& monster = *made.Get<Monster>();
    monster.ServerSetup(_place.monsterSpawnPoint, stats->Model(), false);
    // If the guardian leaves nothing, _last stays on it and the cave closes when its object
    // disappears.
    monster.DeadCallbackAction.Listen(this, [this](GameEntity* dead) {
        if (ResourceSpot* left = ResourceSpot::SpawnLeftBy(static_cast<Monster&>(*dead))) _last = left;
    });
    NetworkServer::Of(GetWorld()).Spawn(made);
    _last = &monster;
    _caveEntrance = &CaveEntrance::Spawn(*this, *entrance);
    ToEverybody(GetWorld(), [this](Player& each) { each.TargetRpcCaveAppeared(_place.mapType); });
}

void CaveInstance::Close() {
    for (const Ref<ResourceSpot>& each : std::exchange(_spawnedRespources, {}))
        if (each) each->Owner().Destroy();
    if (_caveEntrance) _caveEntrance->Owner().Destroy();
    ToRespawn = true;
    NextSpawnTime = NetworkTime::Time() + Random::Range(1800, 7200);
}

void CavesController::AwakeSingleton() {
    for (const MapContent& map : GetWorld().Of<Maps>().All())
        for (const CavePlacement& place : map.caves) {
            // StartIsntance picks a random entry of the monsters and needs at least one.
            if (place.monsters.empty()) continue;
            Object& made = GetWorld().Create(place.name, [&](Object& object) {
                object.scene = NameOf(map.map);
                object.SetPosition(place.centre);
                object.Add<Collider>(Region::Box({}, place.size / 2), Layers::Area, true, Space::Mask(Layers::Player));
                object.Add<CaveInstance>(place);
            });
            _caves.push_back(made.Get<CaveInstance>());
        }
    StartRoutine(CheckTime());
}

Routine CavesController::CheckTime() {
    co_await Seconds{10};
    while (true) {
        for (const Ref<CaveInstance>& each : _caves)
            if (each) Guarded("a cave", [&] { each->CheckTime(); });
        co_await Seconds{1};
    }
}
