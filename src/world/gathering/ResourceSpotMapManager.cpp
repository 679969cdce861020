/*
 * Keeps a map stocked with ore, trees, fish and animals. Each trade has a queue of times at which
 * spots are due and a list of free places; Update uses up one of each, and an emptied spot gives
 * its place back with a new time. Animals have a queue of their own, which holds the index of the
 * spawn point beside the time.
 */
#include "world/gathering/ResourceSpotMapManager.h"
#include "engine/net/NetworkTime.h"
#include "entities/MonsterKinds.h"

void ResourceSpotMapManager::Awake() {
    // Ore and wood share this list, so a place taken by one trade is no longer free for the other.
    _oreLogs = _place.oreLogsPossibleSpawns;
    _fish = _place.fishPossibleSpawns;
    _trades.reserve(3);  // the spots' callbacks keep references into this list
    Prepare(_place.mapOreResources, _place.oreMaxCount, _oreLogs);
    Prepare(_place.mapLogResources, _place.logMaxCount, _oreLogs);
    Prepare(_place.mapFishResources, _place.fishesMaxCount, _fish);

    const auto animal = std::ranges::find(MonsterKinds::All(), _place.animalsPrefab, &MonsterKind::asset);
    _hide = animal == MonsterKinds::All().end() ? nullptr : ResourceSpotKind::Find(animal->_resourceSpot);
    // Without a hide nothing is queued, so the callback in SpawnAnimal can use _hide without
    // asking.
    if (!_hide || _animalSpawnPoints.empty()) Log::Error("{}: no animals can live here", Owner().scene);
    else
        for (int i = 0; i < _place.animalsMaxCount; ++i)
            _animalsToSpawn.emplace_back(
                NetworkTime::Time() + 0.25f * _hide->GetRespawnTime(), i % static_cast<int>(_animalSpawnPoints.size()));
    // PlaceForEvent finds the map of a tier through this entry.
    if (_place.mapTier != TierType::Rookie) GetWorld().Of<Instances>()[_place.mapTier] = this;
    WantUpdates();
}

void ResourceSpotMapManager::Prepare(const std::vector<std::string>& resources, int most, std::vector<Vector2>& free) {
    Trade& trade = _trades.emplace_back(Trade{{}, &free});
    for (const std::string& name : resources) {
        if (const ResourceSpotKind* kind = ResourceSpotKind::Find(name)) trade.kinds.push_back(kind);
        else Log::Error("{}: there is no gathering spot \"{}\"", Owner().scene, name);
    }
    // The first spots come after a quarter of the usual time: 60 to 120 seconds become 15 to 30.
    // Without kinds no time is queued, so SpawnResource has a kind to draw whenever it runs.
    for (int i = 0; i < most && !trade.kinds.empty(); ++i)
        trade.timesToSpawn.push_back(NetworkTime::Time() + 0.25f * (*Random::Element(trade.kinds))->GetRespawnTime());
}

// At most one spot of each trade appears in a frame.
void ResourceSpotMapManager::Update(float) {
    const double now = NetworkTime::Time();
    // Only the front of each queue is looked at. If no place is free, the time stays there until
    // one comes back.
    for (Trade& trade : _trades)
        if (!trade.timesToSpawn.empty() && trade.timesToSpawn.front() < now && !trade.free->empty())
            SpawnResource(trade);
    if (_animalsToSpawn.empty() || _animalsToSpawn.front().first >= now) return;
    const int index = _animalsToSpawn.front().second;
    _animalsToSpawn.pop_front();
    SpawnAnimal(index);
}

void ResourceSpotMapManager::SpawnResource(Trade& trade) {
    trade.timesToSpawn.pop_front();
    // The last place moves into the gap, which saves shifting the rest: drawing A from A, B, C
    // leaves C, B.
    Vector2& drawn = *Random::Element(*trade.free);
    const Vector2 place = std::exchange(drawn, trade.free->back());
    trade.free->pop_back();
    ResourceSpot& spot = ResourceSpot::Spawn(GetWorld(), **Random::Element(trade.kinds), Owner().scene, place);
    spot.DeplyedCallBack.Listen(this, [&trade, place](ResourceSpot* used) {
        trade.free->push_back(place);
        trade.timesToSpawn.push_back(NetworkTime::Time() + used->Kind().GetRespawnTime());
    });
}

void ResourceSpotMapManager::SpawnAnimal(int index) {
    _animalSpawnPoints[static_cast<std::size_t>(index)]->SpawnAnimal(
        _place.animalsPrefab, this, [this, index](GameEntity*) {
            _animalsToSpawn.emplace_back(NetworkTime::Time() + _hide->GetRespawnTime(), index);
        });
}

// Draws from the full list of the map, not from the free places, so one that is occupied can come
// up too.
Vector2 ResourceSpotMapManager::GetRandomSpawnOreLogsSpawnPoint() const {
    const Vector2* drawn = Random::Element(_place.oreLogsPossibleSpawns);
    return drawn ? *drawn : Vector2{};
}
