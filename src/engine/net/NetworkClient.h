#pragma once
#include "engine/net/Grid.h"
#include "engine/net/Messages.h"
#include "engine/net/NetworkObject.h"
#include "engine/net/NetworkTime.h"
#include "engine/net/Transport.h"

enum class ClientState : uint8_t { Stopped, Starting, Started };

// The client's side of the network: its link, its copies of the objects that it sees, and what it asks of the server.
// Each client world has one.
class NetworkClient {
public:
    explicit NetworkClient(World& world) : _world(world) {}
    static NetworkClient& Of(World& world) { return world.Of<NetworkClient>(); }

    void Connect(std::unique_ptr<ClientTransport> transport);
    void Stop();  // says goodbye and deletes the copies of all objects
    ClientState State() const { return _state; }
    // Why the last link ended (see LinkEnd); empty if it was closed by Stop.
    Bytes End() const { return _end; }

    // Runs one frame of the whole client, as long as a frame of the display: receive, run the ticks that are due,
    // update, send, clean up.
    void Frame(float seconds);
    // 0 to 1: how much of the present tick has passed; one's own character is drawn that far on its way
    float PartOfTick() const { return _sinceTick / TickLength; }

    template <class T> void RegisterHandler(std::function<void(const T&)> handler) {
        _handlers.Register<T>(std::move(handler), false);
    }
    template <class T> void Send(const T& message) {
        const auto bytes = MessageBytes(message);
        Writer to(_calls);
        to.Raw(Record::Message);
        to.Raw(Bytes(bytes));
    }

    NetworkObject* Find(int id) const;
    const std::unordered_map<int, NetworkObject*>& Spawned() const { return _spawned; }
    NetworkObject* Character() const { return _character.Get(); }
    // The round trip of the link in milliseconds; -1: the server does not answer.
    int Latency() const { return _transport && Silence() < 2 ? _transport->RoundTrip() : -1; }
    // Milliseconds from a step of one's own character to the server's answer, without the tick that a step may wait.
    int RoundTrip() const { return std::max(0, static_cast<int>((_roundTrip - TickLength) * 1000)); }

    // To be set while nobody looks at the game, so that a phone's radio can sleep: unless the character walks or the
    // player asks for something, both sides speak only once a second then.
    bool rests = false;

    // Seconds without a word from the server.
    double Silence() const { return _state == ClientState::Started ? _now - _heardAt : 0; }

    Event<ClientState> OnState;  // once for each change; a failed attempt to connect ends in Stopped
    Event<NetworkObject*> OnSpawned, OnDespawning;

private:
    friend void SendCall(NetworkBehaviour&, Way, int, Connection*, Bytes);
    struct Seen {
        Ref<NetworkObject> object;
        Spot spot{};
        uint32_t since = 0;  // the server's tick in which the object was at `spot`
    };
    void SendCall(NetworkBehaviour& component, int number, Bytes values);
    void SendCalls();
    void Receive();
    void SetState(ClientState state);
    void Clear();
    void ReadReliable(Bytes bytes);
    void ReadState(Bytes bytes);
    void ReadNews(NetworkObject* object, Bytes bytes);
    void ReadSeen(Reader& from);
    void Complain(std::string_view about);
    void Appear(int id, Reader& from);
    void Gone(int id);
    void Place(Seen& seen, Spot spot, uint32_t tick);
    void HearTick(uint32_t tick);
    void FollowServer(float seconds);

    World& _world;
    std::shared_ptr<ClientTransport> _transport;  // shared with Receive, whose handlers may call Stop
    ClientState _state = ClientState::Stopped;
    MessageHandlers<> _handlers;
    std::unordered_map<int, NetworkObject*> _spawned;
    std::vector<Seen> _slots;
    std::vector<uint32_t> _read;  // slots just read; a member so that its memory is used again
    Ref<NetworkObject> _character;
    std::vector<uint8_t> _calls, _end;
    uint32_t _heard = 0, _latest = 0;
    double _now = 0, _heardAt = 0;  // _heardAt: when the server last said something
    double _ahead = 0;              // the server's time minus _now
    // The largest difference between the server's time and ours since _judged.
    double _lately = 0, _judged = 0;
    double _complainAt = 0;  // not before this time
    double _spokeAt = 0;     // when the last inputs were sent
    float _sinceTick = 0, _roundTrip = 0;
};
