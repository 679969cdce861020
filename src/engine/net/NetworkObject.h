#pragma once
#include "engine/net/Synced.h"

class NetworkClient;
class NetworkServer;
class PredictedMove;

constexpr int NoObjectId = 65535;

// Makes an object known on the network: its id, its owner, and who sees it. Every object with a networked component has
// one.
class NetworkObject : public Component {
public:
    int Id() const { return _id; }
    bool IsSpawned() const { return _spawned; }
    bool IsOwnedHere() const { return _ownedHere; }  // on a client: whether this client owns the object
    Connection* OwnerLink() const;                   // on the server: the client that owns it
    // On the server: the clients that see the object, in the order in which they began to.
    const std::vector<Connection*>& Observers() const { return _observers; }
    std::span<NetworkBehaviour* const> Behaviours() const { return _behaviours; }
    std::span<Synced* const> Values() const { return _values; }
    // Writes all values, as the owner or another client gets them when the object appears there.
    void WriteState(Writer& to, bool owner) const;

    // An object without a place is seen by everybody, wherever they are. To be set before spawning.
    bool placeless = false;
    PredictedMove* mover = nullptr;
    // The value that changes most often (a single byte, 0 to 63), if the object has one. News of it alone take one
    // byte: in a crowd they are most of what is sent.
    Synced* pulse = nullptr;
    // On a client: the tick, and where the object was in that tick. The screen draws the object between two such
    // places.
    Event<uint32_t, Vector2> OnPlace;

private:
    friend Object;
    friend NetworkBehaviour;
    friend NetworkClient;
    friend NetworkServer;
    friend class Views;
    friend Synced;
    friend void SendCall(NetworkBehaviour&, Way, int, Connection*, Bytes);

    // _news holds what happened since the last payload, written once for all clients: changed values and calls, in
    // their order. A Part is one of them.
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
    uint32_t _template = 0, _entry = 0;  // _entry: its place in Views' table
    bool _spawned = false, _ownedHere = false, _listed = false;
    Ref<Connection> _owner;
    std::vector<NetworkBehaviour*> _behaviours;
    std::vector<Synced*> _values;  // the values of all its components, by number
    std::vector<Connection*> _observers;
    std::vector<Synced*> _changed;
    std::vector<Synced*> _soon;  // the values that distant clients may get later (SeenBy::AllSoon)
    std::vector<uint8_t> _news;
    std::vector<Part> _parts;
};
