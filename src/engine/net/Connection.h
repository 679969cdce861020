#pragma once
#include "engine/net/Grid.h"
#include "engine/net/NetworkObject.h"

// A client, as the server knows it. Its number is never used again while the server runs.
class Connection : public Tracked {
public:
    uint32_t ClientId() const { return _link; }
    bool IsAuthenticated() const { return _authenticated; }
    bool IsActive() const { return _active; }  // false once it is being closed
    const std::string& Address() const { return _address; }
    // What it owns; the first is its character.
    const std::vector<NetworkObject*>& Objects() const { return _objects; }
    NetworkObject* FirstObject() const { return _objects.empty() ? nullptr : _objects.front(); }

private:
    friend class NetworkServer;
    friend class Views;
    struct Slot {  // numbers what one client sees
        uint32_t entry = 0, sent = 0;
        uint8_t pause = 0, ring = 0;  // places are sent when the low bits of the tick allow
        bool fresh = false;           // appeared in this frame
        bool behind = false;          // its pause is new: it may have missed news that could wait
    };
    struct Left {
        uint32_t slot, tick;
    };

    explicit Connection(uint32_t link, std::string address) : _link(link), _address(std::move(address)) {}

    uint32_t _link;
    std::string _address;
    bool _authenticated = false, _active = true;
    std::vector<NetworkObject*> _objects;
    float _calls = 0;  // what it may still call; fills up with time
    // The reliable payload of a frame: messages and last news of what ended, then the views, then calls on other
    // clients' objects and what is gone.
    std::vector<uint8_t> _before, _after;

    uint32_t _heard = 0;          // the last tick whose reliable payload the client has read
    bool _look = false;           // its own place is new: do not wait for its turn
    std::vector<uint32_t> _near;  // what has just come near it, by its entry
    std::vector<Slot> _slots;
    std::vector<Left> _left;  // used again once the client knows that they are empty
    std::vector<uint32_t> _free;
};
