#pragma once
#include "engine/objects/SingletonBehaviour.h"
#include "foundation/UtcTicks.h"
#include "world/castle/CastleObjects.h"
#include "world/maps/Placements.h"

class CastleControllerEvent;

// The siege. It is called an hour before, and begins at 22:00 UTC with a guardian before each gate. A guardian's fall
// opens its door to blows and wakes its statues; the first gate that falls wakes the guardian of the great door; behind
// that lies the throne. It ends when an officer has held the throne long enough, or a game master ends it.
class CastleController : public SingletonBehaviour<CastleController> {
public:
    static constexpr Vector2 waypointPosition{124.5f, 118.5f};  // of the portal in Loren

    explicit CastleController(const CastlePlacement& place) : _place(place) {}
    static void Open(World& world);  // with all that belongs to the castle, if there is one
    void AwakeSingleton() override;

    bool IsStarted() const { return _isStarted; }
    Vector2 AttackersSpawnPoint() const { return _stage < 2 ? _place.gateSpawn : _place.middleRoomSpawn; }
    // In peace, too.
    Vector2 DefendersSpawnPoint() const { return _stage == 0 ? _place.middleRoomSpawn : _place.throneRoomSpawn; }

    void StartCastleFight();  // or stops the one that runs
    void StopCastleFight() {
        if (_isStarted) FinishCastleFight(nullptr);
    }
    void FinishCastleFight(Player* winner);  // none: the castle keeps its owner

    // A dark dimension's portal in the owners' court. False: there is no room for another one.
    bool ServerSpawnDimensionMap(TierType type, uint8_t level);
    static std::optional<int> CastleDimensionMapCost(TierType tier);  // none: it cannot be opened here

    std::function<int64_t()> UtcNow = UtcTicks::Now;

private:
    Routine KeepSchedule();
    Routine CountDown();
    void Begin();
    void GoOn(int fallen);  // with a siege that a restart has cut off
    void Fell(CastleObjectType kind, CastlePart part);
    void SetStage(int stage);
    void SpawnDoors();
    CastleObjectEntity& Spawn(const CastleObjectPlacement& at);
    void SpawnAll(CastleObjectType kind, CastlePart part);
    void GargoyleFell(CastlePart part);
    void DoorFell(CastlePart part);

    const CastlePlacement _place;
    std::vector<Ref<CastleObjectEntity>> _objects;
    std::vector<Ref<Object>> _marks;  // the banners of the fallen
    Ref<Object> _castleFightPortal, _claimPoint;
    CastleControllerEvent* _event = nullptr;
    std::vector<Vector2> _usedDimensionPortalSpawnPoints;
    int _fallen = 0;  // a bit for each guardian and door
    int _stage = 0;   // 1: a gate has fallen; 2: the guardian of the great door
    bool _isStarted = false;
};
