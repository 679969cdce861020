#pragma once
#include "engine/net/Messages.h"
#include "engine/net/NetworkTime.h"
#include "engine/net/Transport.h"
#include "engine/net/Views.h"

// The server's side of the network: which clients are connected, which objects are spawned, and what each client hears
// of them. Each server world has one.
class NetworkServer {
public:
    explicit NetworkServer(World& world) : _world(world) {}
    static NetworkServer& Of(World& world) { return world.Of<NetworkServer>(); }

    void Start(std::unique_ptr<ServerTransport> transport);  // OnStarted is called in the next frame
    void Stop();                                             // sends what waits, closes all links
    void BeginLate(uint32_t tick, int lastId) {  // as if the server had run for months; all tests begin like that
        _views.BeginAt(tick);
        _lastId = lastId;
    }

    // Runs one frame of the whole server: receive, one tick, updates, delayed actions, send, clean up.
    void Frame(float seconds = TickLength);

    // Spawn shows an object to the clients. The template of the same name tells them its components; see Templates.
    void Spawn(Object& object, Connection* owner = nullptr);
    void Despawn(Object& object);  // clients no longer see the object, but it lives on; Destroy does this by itself
    // Lets an object live on without its client. To be called in OnConnection when a link has dropped.
    void RemoveOwnership(Object& object);
    NetworkObject* Find(int id) const;
    const std::unordered_map<int, NetworkObject*>& Spawned() const { return _spawned; }
    // Whether the object is within `range` of a place, or was in one of the last 8 ticks. A client sees others where
    // they were some ticks ago, and asks for what was in reach there. Nobody is remembered from before a warp.
    bool WasNear(const NetworkObject& object, Vector2 place, float range) const {
        return _views.WasNear(object._entry, place, range);
    }

    // Handlers of typed messages. Before a connection is authenticated it may only send those whose handler allows it;
    // any other message ends the link.
    template <class T>
    void RegisterHandler(std::function<void(Connection&, const T&)> handler, bool requireAuthentication = true) {
        _handlers.Register<T>(std::move(handler), requireAuthentication);
    }
    template <class T> void Send(Connection& to, const T& message, bool requireAuthenticated = true) {
        SendBytes(to, MessageBytes(message), requireAuthenticated);
    }
    template <class T> void SendToAll(const T& message) {
        const auto bytes = MessageBytes(message);
        for (const auto& [link, connection] : _connections)
            if (connection->_authenticated) SendBytes(*connection, bytes, true);
    }

    void Authenticate(Connection& connection) {
        connection._authenticated = true;
        OnAuthenticated(&connection);
    }
    void Disconnect(Connection& connection);  // what was sent before still arrives
    Connection* FindConnection(uint32_t clientId) const;
    double Silence(const Connection& connection) const { return _world.Now() - connection._heardAt; }  // seconds
    std::vector<Connection*> Connections() const;  // a copy, because handlers may end some of them

    Event<> OnStarted;
    // A client came (true), or its link is gone (false); its objects are destroyed after the latter, unless a listener
    // calls RemoveOwnership.
    Event<Connection*, bool> OnConnection;
    Event<Connection*> OnAuthenticated;

    // By one client, and twice as many at once; further calls are dropped. A client that has not logged in needs few.
    float mostCallsASecond = 200, mostOfStranger = 20;

private:
    friend Synced;
    friend NetworkObject;
    friend void SendCall(NetworkBehaviour&, Way, int, Connection*, Bytes);

    void Receive();
    void Open(uint32_t link);
    void Close(uint32_t link);
    void ReadReliable(Connection& from, Bytes bytes);
    void ReadInputs(Connection& from, Bytes bytes);
    bool TakeCall(Connection& from);
    void Refuse(Connection& from, std::string_view why);
    void SendBytes(Connection& to, const std::vector<uint8_t>& message, bool requireAuthenticated);
    void SendCall(Connection& to, NetworkBehaviour& component, int number, Bytes values);
    int NewId();
    void HasNews(NetworkObject& object);
    void HasMoved(const NetworkObject& object) { _views.Move(object._entry, object.Position()); }
    void SendViews();
    bool Keeps(Connection& to, const std::vector<uint8_t>& reliable);
    void Release(Connection& owner, NetworkObject& object);

    World& _world;
    std::unique_ptr<ServerTransport> _transport;
    bool _starting = false;
    MessageHandlers<Connection&> _handlers;
    std::unordered_map<uint32_t, std::unique_ptr<Connection>> _connections;
    std::vector<std::unique_ptr<Connection>> _gone;  // deleted at the end of the frame
    std::unordered_map<int, NetworkObject*> _spawned;
    std::vector<Ref<NetworkObject>> _news;
    Views _views;
    std::vector<uint32_t> _closing;
    std::vector<uint8_t> _reliable, _state;  // the payloads of one client; members so that their memory is used again
    int _lastId = 0;                         // the last id that an object got
    double _refusedAt = -10;
};
