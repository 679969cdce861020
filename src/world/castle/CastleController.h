#pragma once
#include "engine/objects/SingletonBehaviour.h"
#include "foundation/UtcTicks.h"
#include "world/castle/CastleObjects.h"
#include "world/maps/Placements.h"

class CastleControllerEvent;

// Runs the sieges of the castle. On its days one is announced an hour before it begins, at 22:00 UTC. At first a
// guardian stands before each of the two outer gates. When a guardian falls, its door can be attacked and its statues
// start to shoot. The first outer door that falls brings the guardian of the middle door, and behind that door is the
// throne. The siege ends when an officer has held the throne long enough, after three hours without a winner, or when a
// game master ends it.
class CastleController : public SingletonBehaviour<CastleController> {
public:
    static constexpr Vector2 waypointPosition{124.5f, 118.5f};  // where the siege's portal stands in Loren

    explicit CastleController(const CastlePlacement& place) : _place(place) {}
    static void Open(World& world);  // makes the controller and the small doors, if the world has a castle
    void AwakeSingleton() override;

    bool IsStarted() const { return _isStarted; }
    Vector2 AttackersSpawnPoint() const { return Stage() < 2 ? _place.gateSpawn : _place.middleRoomSpawn; }
    // The owners arrive here in peace as well.
    Vector2 DefendersSpawnPoint() const { return Stage() == 0 ? _place.middleRoomSpawn : _place.throneRoomSpawn; }

    void StartCastleFight();  // or stops the siege that is running
    void StopCastleFight() {
        if (_isStarted) FinishCastleFight(nullptr);
    }
    void FinishCastleFight(Player* winner);  // null: the castle keeps its owner

    // Opens a portal to a dark dimension in the owners' court. False: all places there are taken.
    bool ServerSpawnDimensionMap(TierType type, uint8_t level);
    static std::optional<int> CastleDimensionMapCost(TierType tier);  // null: such a dimension cannot be opened here

    std::function<int64_t()> UtcNow = UtcTicks::Now;

private:
    Routine KeepSchedule();
    Routine KeepCourt();
    bool IsSiegeDue() const;
    Routine CountDown();
    void Begin(int64_t start);  // in UtcTicks
    void GoOn(int fallen);      // continues a siege that a restart has interrupted
    void Fell(CastleObjectType kind, CastlePart part);
    void Remember() const;
    int Stage() const;  // 0; 1: an outer door has fallen; 2: so has the guardian of the middle door
    void MarkArrivals();
    void SpawnDoors();
    CastleObjectEntity& Spawn(const CastleObjectPlacement& at);
    void SpawnAll(CastleObjectType kind, CastlePart part);

    const CastlePlacement _place;
    std::vector<Ref<CastleObjectEntity>> _objects;
    std::vector<Ref<Object>> _marks;  // the banners where the fallen come back
    Ref<Object> _castleFightPortal, _claimPoint;
    CastleControllerEvent* _event = nullptr;
    std::vector<Vector2> _usedDimensionPortalSpawnPoints;
    int _fallen = 0;     // the guardians and doors that fell in the last siege, one bit each (BitOf)
    int64_t _since = 0;  // in UtcTicks: when the siege began that runs, or else when the last one ended
    bool _isStarted = false;
};
