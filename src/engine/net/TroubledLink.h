#pragma once
#include "engine/net/LinkAround.h"
#include <deque>
#include <random>
#include <vector>

class World;

// What a client's link suffers from. World::Of holds it, and it may change at any time.
struct LinkTroubles {
    double roundTrip = 0;  // seconds
    double jitter = 0;     // seconds that a datagram may take longer than others, on each way
    double loss = 0;       // of all datagrams, 0 to 1
    bool operator==(const LinkTroubles&) const = default;
};

// A client's link on a bad way, for tests and tries on one machine. It counts in its client's frame time, and in the
// same run the same datagrams are late or lost.
class TroubledLink : public LinkAround {
public:
    TroubledLink(std::unique_ptr<ClientTransport> link, World& world);
    // The link itself if the world's client has no troubles.
    static std::unique_ptr<ClientTransport> Around(std::unique_ptr<ClientTransport> link, World& world);
    void Receive(const Take& take) override;
    bool Send(Delivery delivery, Bytes bytes) override;
    void Flush() override;
    int RoundTrip() const override;

private:
    struct Payload {
        double due;
        LinkEvent event;
        std::vector<uint8_t> bytes;
    };
    struct Way {
        std::deque<Payload> payloads;  // in the order in which they will arrive
        double left = -1, due = 0;     // when the newest datagram left, and when it arrives
        double inOrder = 0;            // when the newest reliable payload arrives
        bool lost = false;
    };
    void Put(Way& way, LinkEvent event, Bytes bytes);
    void TakeDue(Way& way, const Take& take);
    double Chance(double most) { return std::uniform_real_distribution<>(0, most)(_dice); }

    const World& _world;
    const LinkTroubles& _troubles;
    std::mt19937 _dice{1};
    Way _up, _down;
    bool _open = true;
};
