#pragma once
#include "engine/net/Messages.h"
#include "engine/net/NetworkTime.h"
#include "engine/net/Transport.h"
#include "engine/net/Views.h"

// The server's end: who is connected, what is spawned, what each client hears of it. One for each server world.
class NetworkServer {
public:
    explicit NetworkServer(World& world) : _world(world) {}
    static NetworkServer& Of(World& world) { return world.Of<NetworkServer>(); }

    void Start(std::unique_ptr<ServerTransport> transport);  // OnStarted follows in the next frame
    void Stop();                                             // sends what waits, closes all links
    void BeginLate(uint32_t tick, int lastId) {              // as after months: so do all tests
        _views.BeginAt(tick);
        _lastId = lastId;
    }

    // One frame of the whole server: receive, one tick, steps, delayed actions, send, clean.
    void Frame(float seconds = TickLength);

    // Life of objects. The object's template names its components to the clients; see Templates.
    void Spawn(Object& object, Connection* owner = nullptr);
    void Despawn(Object& object);          // the object stays; Destroy does this by itself
    void RemoveOwnership(Object& object);  // it outlives its client; in OnConnection, for one whose link dropped
    NetworkObject* Find(int id) const;
    const std::unordered_map<int, NetworkObject*>& Spawned() const { return _spawned; }

    // Typed messages. Until a connection is authenticated, only handlers that say so run; anything else ends the link.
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
    std::vector<Connection*> Connections() const;  // a copy: handlers may end some

    Event<> OnStarted;
    Event<Connection*, bool> OnConnection;  // came (true) or is gone; then its objects still live, and end after it
    Event<Connection*> OnAuthenticated;

    uint32_t mostCallsASecond = 200;  // of one client; what is over is dropped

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
    void Release(Connection& owner, NetworkObject& object);

    World& _world;
    std::unique_ptr<ServerTransport> _transport;
    bool _starting = false;
    MessageHandlers<Connection&> _handlers;
    std::unordered_map<uint32_t, std::unique_ptr<Connection>> _connections;
    std::vector<std::unique_ptr<Connection>> _gone;  // kept until the end of the frame
    std::unordered_map<int, NetworkObject*> _spawned;
    std::vector<Ref<NetworkObject>> _news;
    Views _views;
    std::vector<uint32_t> _closing;
    std::vector<uint8_t> _reliable, _state;  // the payloads of one client, kept for their room
    int _lastId = 0;                         // that was given to an object
    double _refusedAt = -10;
};
