#pragma once
#include "engine/net/Synced.h"

class NetworkClient;
class NetworkServer;
class PredictedMove;

constexpr int NoObjectId = 65535;

// What makes an object known on the network: its id, its owner, who sees it. Comes with the first networked component.
class NetworkObject : public Component {
public:
    int Id() const { return _id; }
    bool IsSpawned() const { return _spawned; }
    bool IsOwnedHere() const { return _ownedHere; }  // on a client
    Connection* OwnerLink() const;                   // on the server
    // On the server: who sees the object, in the order in which they came to see it.
    const std::vector<Connection*>& Observers() const { return _observers; }
    std::span<NetworkBehaviour* const> Behaviours() const { return _behaviours; }
    // All values, as the owner or the others get them when they first see it.
    void WriteState(Writer& to, bool owner) const;

    // Everybody sees an object without a place, wherever they are. Set before spawning.
    bool placeless = false;
    PredictedMove* mover = nullptr;
    // The value of one byte, 0 to 63, that changes most. Its news take one byte: in a crowd they are
    // most of what is sent.
    Synced* pulse = nullptr;
    // On a client: where the server saw the object at which tick, as it arrives; the picture is
    // drawn between two of them.
    Event<uint32_t, Vector2> OnPlace;

private:
    friend Object;
    friend NetworkBehaviour;
    friend NetworkClient;
    friend NetworkServer;
    friend class Views;
    friend Synced;
    friend void SendCall(NetworkBehaviour&, Way, int, Connection*, Bytes);

    // What happened since the last payload, encoded once: changes of values and calls, in their order.
    struct Part {
        uint32_t end;
        bool call;
        SeenBy seenBy;
    };
    void AddCall(NetworkBehaviour& component, Way way, int number, Bytes values);
    static void WriteCall(std::vector<uint8_t>& to, NetworkBehaviour& component, int number, Bytes values);
    void WriteChanges();
    void DropNews();
    bool MarkSoon(uint32_t tick);
    void ShowNews(std::vector<uint8_t>& to, uint32_t tick, uint32_t ticks) const;
    template <class Take> void EachPart(bool owner, bool newcomer, Take&& take) const;
    std::size_t NewsSize(bool owner, bool newcomer) const;
    void CopyNews(std::vector<uint8_t>& to, bool owner, bool newcomer) const;
    void ReadState(Reader& from, bool owner);
    bool ReadNews(Reader& from);
    std::array<uint8_t, 2> PulseNews(uint64_t value) const;
    void StartOnNetwork();
    void StopOnNetwork();
    void ObserversChanged();
    void Awake() override { WantMoves(); }
    void OnMoved() override;
    void FetchParts() const override;
    void OnDestroy() override;

    int _id = NoObjectId;
    uint32_t _template = 0, _entry = 0;  // entry: in the server's table of views
    bool _spawned = false, _ownedHere = false, _listed = false;
    Ref<Connection> _owner;
    std::vector<NetworkBehaviour*> _behaviours;
    std::vector<Synced*> _values;  // of all of them, by number
    std::vector<Connection*> _observers;
    std::vector<Synced*> _changed;
    std::vector<Synced*> _soon;  // the values that those farther away may hear of later
    std::vector<uint8_t> _news;
    std::vector<Part> _parts;
};
