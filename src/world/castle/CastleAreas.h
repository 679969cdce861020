#pragma once
#include "engine/net/Synced.h"
#include "world/maps/Placements.h"

class Player;

// The place before the throne that a guild must hold to win the siege. It appears when the middle door has fallen. An
// officer who stands there for two minutes wins the castle for his guild; officers who come later have to wait until he
// leaves or dies.
class CastleClaimPoint : public NetworkBehaviour {
public:
    static constexpr const char* Template = "CastleClaimPoint";
    static Object& Spawn(World& world, const Placement& place);

    void OnStartServer() override;
    void OnStartClient() override;
    void Update(float seconds) override;  // on clients: shows which guild holds it, and the time left
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

    SyncValue<std::string> _holder{this};  // the guild whose officer stands there; empty: nobody does
    SyncValue<double> _timer{this};        // since when he stands there, in NetworkTime

private:
    Routine Watch();
    void Check();
    std::vector<Ref<Player>> _inside;  // everybody on the place, in order of arrival
    Ref<Player> _claimer;
};

// A small door through the castle's walls. Only the owners can go in; everybody can go out.
class CastleDoorWarp : public Component {
public:
    explicit CastleDoorWarp(const CastleDoorWarpPlacement& place) : _place(place) {}
    void OnTriggerEnter(Collider& other) override;

private:
    const CastleDoorWarpPlacement _place;
};
