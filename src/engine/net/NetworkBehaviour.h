#pragma once
#include "engine/net/Calls.h"
#include "engine/objects/World.h"

class Synced;
class NetworkObject;

// A component that exists on the server and on all clients that see its object. Its life: it is made from the object's
// template, filled by the server, spawned, and started (OnStartNetwork, then OnStartServer or OnStartClient). It stops
// in the reverse order.
class NetworkBehaviour : public Component {
public:
    struct CallNumber {
        enum : int { End = 0 };
    };
    static constexpr std::array<RemoteCall, 0> CallTable() { return {}; }
    virtual std::span<const RemoteCall> Calls() const { return {}; }

    NetworkBehaviour();

    virtual void OnStartNetwork() {}
    virtual void OnStartServer() {}
    virtual void OnStartClient() {}  // the object's values have arrived
    virtual void OnStopServer() {}
    virtual void OnStopClient() {}
    virtual void OnObserversChanged() {}  // on the server

    NetworkObject& Network() const { return _network; }
    uint8_t Index() const { return _index; }  // its place among the object's networked components
    int ObjectId() const;                     // 65535 while it is not spawned
    bool IsSpawned() const;
    bool IsServerStarted() const { return GetWorld().IsServer() && IsSpawned(); }
    bool IsClientStarted() const { return GetWorld().IsClient() && IsSpawned(); }
    bool IsOwner() const;                 // whether this client owns the object
    Connection* OwnerConnection() const;  // on the server; nullptr: nobody owns it, or the owner's link is gone

    // For functions that must run on the server alone: `if (!ServerOnly("ServerTakeOff")) return;` On a client it logs
    // a warning and returns false.
    bool ServerOnly(std::string_view operation) const;
    bool ClientOnly(std::string_view operation) const;

private:
    friend Synced;
    friend NetworkObject;
    NetworkObject& _network;
    uint8_t _index;
};
