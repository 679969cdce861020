#pragma once
#include "engine/net/Grid.h"
#include "engine/net/Messages.h"
#include "engine/net/NetworkObject.h"
#include "engine/net/NetworkTime.h"
#include "engine/net/Transport.h"

enum class ClientState : uint8_t { Stopped, Starting, Started };

// A client's end: its link, its copies of what it sees, and what it asks of the server. One for each client world.
class NetworkClient {
public:
    explicit NetworkClient(World& world) : world_(world) {}
    static NetworkClient& Of(World& world) { return world.Of<NetworkClient>(); }

    void Connect(std::unique_ptr<ClientTransport> transport);
    void Stop();                                        // says goodbye; all copies end
    ClientState State() const { return state_; }
    Bytes End() const { return end_; }                  // what the last link said when it closed; nothing if it was closed here

    // One frame of the whole client, as long as the display's: receive, the ticks that are due, steps, send, clean.
    void Frame(float seconds);
    float PartOfTick() const { return sinceTick_ / TickLength; }    // how far the own figure is on its way, 0 to 1

    template <class T> void RegisterHandler(std::function<void(const T&)> handler) { handlers_.Register<T>(std::move(handler), false); }
    template <class T> void Send(const T& message) {
        const auto bytes = MessageBytes(message);
        Writer to(calls_);
        to.Raw(Record::Message);
        to.Raw(Bytes(bytes));
    }

    NetworkObject* Find(int id) const;
    const std::unordered_map<int, NetworkObject*>& Spawned() const { return spawned_; }
    NetworkObject* Character() const { return character_.Get(); }
    int Latency() const { return transport_ && Silence() < 2 ? transport_->RoundTrip() : -1; }     // milliseconds on the way; -1: no answer
    // From a wish to the server's answer in milliseconds, without the tick that a wish may wait.
    int RoundTrip() const { return std::max(0, static_cast<int>((roundTrip_ - TickLength) * 1000)); }

    double Silence() const { return state_ == ClientState::Started ? now_ - heardAt_ : 0; }      // seconds without a word from the server

    Event<ClientState> OnState;                         // one for each change; a failed attempt ends in Stopped
    Event<NetworkObject*> OnSpawned, OnDespawning;

private:
    friend void SendCall(NetworkBehaviour&, Way, int, Connection*, Bytes);
    struct Seen {
        Ref<NetworkObject> object;
        Spot spot{};
        uint32_t since = 0;                             // the tick of the spot
    };
    void SendCall(NetworkBehaviour& component, int number, Bytes values);
    void Receive();
    void SetState(ClientState state);
    void Clear();
    void ReadReliable(Bytes bytes);
    void ReadState(Bytes bytes);
    void Appear(int id, Reader& from);
    void Gone(int id);
    void Place(Seen& seen, Spot spot, uint32_t tick);
    void HearTick(uint32_t tick);

    World& world_;
    std::unique_ptr<ClientTransport> transport_;
    ClientState state_ = ClientState::Stopped;
    MessageHandlers<> handlers_;
    std::unordered_map<int, NetworkObject*> spawned_;
    std::vector<Seen> slots_;
    Ref<NetworkObject> character_;
    std::vector<uint8_t> calls_, end_;
    uint32_t heard_ = 0, latest_ = 0;
    double now_ = 0, heardAt_ = 0;                      // the latter: when the server last said something
    double ahead_ = 0;                                  // the server's time less ours
    float sinceTick_ = 0, roundTrip_ = 0;
};
