#pragma once
#include "engine/net/Calls.h"
#include "engine/objects/World.h"

class Synced;
class NetworkObject;

// A component that exists on the server and on the clients that see its object. Life: made from its template, filled by
// the server, spawned, started on the network, then as server or as client; back in the other order.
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
    virtual void OnStartClient() {}  // all first values are there
    virtual void OnStopServer() {}
    virtual void OnStopClient() {}
    virtual void OnObserversChanged() {}  // on the server

    NetworkObject& Network() const { return _network; }
    uint8_t Index() const { return _index; }  // among the object's networked components
    int ObjectId() const;                     // 65535 while it is not spawned
    bool IsSpawned() const;
    bool IsServerStarted() const { return GetWorld().IsServer() && IsSpawned(); }
    bool IsClientStarted() const { return GetWorld().IsClient() && IsSpawned(); }
    bool IsOwner() const;                 // this client's
    Connection* OwnerConnection() const;  // on the server; none: nobody's, or the link is gone

    // For what must run on the server alone: `if (!ServerOnly("ServerTakeOff")) return;` warns and is false elsewhere.
    bool ServerOnly(std::string_view operation) const;
    bool ClientOnly(std::string_view operation) const;

private:
    friend Synced;
    friend NetworkObject;
    NetworkObject& _network;
    uint8_t _index;
};
