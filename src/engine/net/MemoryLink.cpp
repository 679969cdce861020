/*
 * Carries payloads between a server and its clients inside one process, through two queues for
 * each link in a Wire that all ends share. Send copies the bytes into the other end's queue, and
 * Receive drains one's own. Reliable and unreliable payloads use the same queue, so neither kind
 * overtakes the other. A link's entry stays in the map after it closes, so later calls with its
 * number still find it.
 */
#include "engine/net/MemoryLink.h"

struct MemoryLink::Wire {
    struct Payload {
        LinkEvent event;
        std::vector<uint8_t> bytes;
    };
    struct Link {
        std::deque<Payload> toServer, toClient;
        bool open = true;
    };
    void Put(std::deque<Payload>& queue, LinkEvent event, Bytes bytes = {}) {
        queue.push_back({event, {bytes.begin(), bytes.end()}});
    }
    // Each payload leaves the queue before `take` sees it, so a handler may send, close or cut
    // meanwhile. What it adds to this same queue is still read in this call.
    template <class Take> void Read(std::deque<Payload>& queue, Take&& take) {
        while (!queue.empty()) {
            const Payload payload = std::move(queue.front());
            queue.pop_front();
            take(payload.event, payload.bytes);
        }
    }
    std::map<uint32_t, Link> links;
    uint32_t next = 1;
};

namespace {
using Wire = MemoryLink::Wire;
LinkEvent EventOf(Delivery delivery) {
    return delivery == Delivery::Reliable ? LinkEvent::Reliable : LinkEvent::Unreliable;
}

class MemoryServer : public ServerTransport {
public:
    explicit MemoryServer(std::shared_ptr<Wire> wire) : _wire(std::move(wire)) {}
    void Receive(const Take& take) override {
        for (auto& [link, ends] : _wire->links)
            _wire->Read(ends.toServer, [&, link = link](LinkEvent event, Bytes bytes) { take(event, link, bytes); });
    }
    bool Send(uint32_t link, Delivery delivery, Bytes bytes) override {
        Wire::Link& ends = _wire->links.at(link);
        if (ends.open) _wire->Put(ends.toClient, EventOf(delivery), bytes);
        return ends.open;
    }
    void Flush() override {}
    void Close(uint32_t link) override {
        Wire::Link& ends = _wire->links.at(link);
        // A second call adds no second Closed. Payloads sent earlier stay queued ahead of it, so
        // both ends still read them.
        if (!std::exchange(ends.open, false)) return;
        _wire->Put(ends.toClient, LinkEvent::Closed);
        _wire->Put(ends.toServer, LinkEvent::Closed);
    }
    std::string AddressOf(uint32_t) const override { return "127.0.0.1"; }

private:
    std::shared_ptr<Wire> _wire;
};

class MemoryClient : public ClientTransport {
public:
    explicit MemoryClient(std::shared_ptr<Wire> wire) : _wire(std::move(wire)), _link(_wire->next++) {
        Wire::Link& ends = _wire->links[_link];
        _wire->Put(ends.toServer, LinkEvent::Opened);
        _wire->Put(ends.toClient, LinkEvent::Opened);
    }
    ~MemoryClient() override {
        // Only the server is told, and only if neither Close nor Cut has already queued its
        // Closed.
        if (std::exchange(End().open, false)) _wire->Put(End().toServer, LinkEvent::Closed);
    }
    void Receive(const Take& take) override { _wire->Read(End().toClient, take); }
    bool Send(Delivery delivery, Bytes bytes) override {
        if (End().open) _wire->Put(End().toServer, EventOf(delivery), bytes);
        return End().open;
    }
    void Flush() override {}
    int RoundTrip() const override { return 0; }

private:
    Wire::Link& End() const { return _wire->links.at(_link); }
    // Declared before `_link`, whose initializer reads it.
    std::shared_ptr<Wire> _wire;
    const uint32_t _link;
};
}

MemoryLink::MemoryLink() : _wire(std::make_shared<Wire>()) {}
std::unique_ptr<ServerTransport> MemoryLink::Server() { return std::make_unique<MemoryServer>(_wire); }
std::unique_ptr<ClientTransport> MemoryLink::Client() { return std::make_unique<MemoryClient>(_wire); }

void MemoryLink::Cut(uint32_t link) {
    Wire::Link& ends = _wire->links.at(link);
    ends.open = false;
    // Unlike Close, this drops what was under way, and the client gets no Closed: its Send just
    // returns false.
    ends.toClient.clear();
    ends.toServer.clear();
    _wire->Put(ends.toServer, LinkEvent::Closed);
}
