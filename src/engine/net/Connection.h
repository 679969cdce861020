#pragma once
#include "engine/net/Grid.h"
#include "engine/net/NetworkObject.h"

// A client, as the server knows it. Its number is not given to another client while the server runs.
class Connection : public Tracked {
public:
    uint32_t ClientId() const { return _link; }
    bool IsAuthenticated() const { return _authenticated; }
    bool IsActive() const { return _active; }  // false once it is being closed
    const std::string& Address() const { return _address; }
    // The objects that belong to this client; the first is its character.
    const std::vector<NetworkObject*>& Objects() const { return _objects; }
    NetworkObject* FirstObject() const { return _objects.empty() ? nullptr : _objects.front(); }

private:
    friend class NetworkServer;
    friend class Views;
    struct Slot {  // one object that this client sees; both sides name it by its place in `_slots`
        uint32_t entry = 0, sent = 0;
        // pause: the place is sent in ticks whose number has none of these bits. ring: how far away it is, see
        // Views::Look.
        uint8_t pause = 0, ring = 0;
        bool fresh : 1 = false;   // the object appeared in this frame
        bool behind : 1 = false;  // `pause` has changed, so the client may have missed news that could wait
        bool owned : 1 = false;   // by this client
    };
    struct Left {
        uint32_t slot, tick;
    };

    explicit Connection(uint32_t link, std::string address) : _link(link), _address(std::move(address)) {}

    uint32_t _link;
    std::string _address;
    bool _authenticated = false, _active = true;
    std::vector<NetworkObject*> _objects;
    double _heardAt = 0;  // when its last datagram was read, in the world's time
    // Nobody looks at this client, which it says with one more byte behind its inputs. What it has to hear waits until
    // it speaks.
    bool _rests = false, _spoke = false;
    std::vector<std::vector<uint8_t>> _kept;  // reliable payloads that wait for that
    float _calls = 0;                         // calls that this client may still make now; refills with time
    // Two parts of this frame's reliable payload. _before: messages, and the last news of objects that ended; then
    // comes what Views writes. _after: calls on objects of other clients, and which objects are gone.
    std::vector<uint8_t> _before, _after;

    uint32_t _heard = 0;          // the last tick whose reliable payload the client has read
    bool _look = false;           // the character has jumped to another place: look around in this tick
    std::vector<uint32_t> _near;  // entries of objects that have just appeared near the character
    std::vector<Slot> _slots;
    std::vector<Left> _left;  // free slots that the client does not know to be free yet
    std::vector<uint32_t> _free;
};
