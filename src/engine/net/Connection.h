#pragma once
#include "engine/net/Grid.h"
#include "engine/net/NetworkObject.h"

// A client, as the server knows it. Its number is never used again while the server runs.
class Connection : public Tracked {
public:
    uint32_t ClientId() const { return link_; }
    bool IsAuthenticated() const { return authenticated_; }
    bool IsActive() const { return active_; }           // false once it is being closed
    const std::string& Address() const { return address_; }
    // What it owns; the first is its character.
    const std::vector<NetworkObject*>& Objects() const { return objects_; }
    NetworkObject* FirstObject() const { return objects_.empty() ? nullptr : objects_.front(); }

private:
    friend class NetworkServer;
    friend class Views;
    struct Slot {                                       // numbers what one client sees
        uint32_t entry = 0, sent = 0;
        uint8_t pause = 0, ring = 0;                    // places are sent when the low bits of the tick allow
        bool fresh = false;                             // appeared in this frame
    };
    struct Left { uint32_t slot, tick; };

    explicit Connection(uint32_t link, std::string address) : link_(link), address_(std::move(address)) {}

    uint32_t link_;
    std::string address_;
    bool authenticated_ = false, active_ = true;
    std::vector<NetworkObject*> objects_;
    float calls_ = 0;                                   // what it may still call; fills up with time
    // The reliable payload of a frame: messages and last news of what ended, then the views, then calls on other clients'
    // objects and what is gone.
    std::vector<uint8_t> before_, after_;

    uint32_t heard_ = 0;                                // the last tick whose reliable payload the client has read
    bool look_ = false;                                 // something near it is new: do not wait for its turn
    std::vector<Slot> slots_;
    std::vector<Left> left_;                            // used again once the client knows that they are empty
    std::vector<uint32_t> free_;
};
