#pragma once
#include "engine/net/Synced.h"
#include "world/maps/Placements.h"

class Player;

// Before the throne, once the way there is open. An officer who holds it for two minutes wins the castle; who comes
// later waits for the place of who stands there.
class CastleClaimPoint : public NetworkBehaviour {
public:
    static constexpr const char* Template = "CastleClaimPoint";
    static Object& Spawn(World& world, const Placement& place);

    void OnStartServer() override;
    void OnStartClient() override;
    void Update(float seconds) override;  // on clients: who holds it, and how long he still has to
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

    SyncValue<std::string> _holder{this};  // the claimer's guild; none: nobody holds it
    SyncValue<double> _timer{this};        // since then, in network time

private:
    Routine Watch();
    void Check();
    std::vector<Ref<Player>> _inside;  // in the order in which they came
    Ref<Player> _claimer;
};

// A small door through the castle's walls: in for the owners, out for everybody.
class CastleDoorWarp : public Component {
public:
    explicit CastleDoorWarp(const CastleDoorWarpPlacement& place) : _place(place) {}
    void OnTriggerEnter(Collider& other) override;

private:
    const CastleDoorWarpPlacement _place;
};
