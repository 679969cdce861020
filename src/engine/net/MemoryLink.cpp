#include "engine/net/MemoryLink.h"
#include <algorithm>

struct MemoryLink::Wire {
    struct Payload {
        double due;
        LinkEvent event;
        std::vector<uint8_t> bytes;
    };
    struct Link {
        std::deque<Payload> toServer, toClient;
        bool open = true;
    };
    void Put(std::deque<Payload>& queue, LinkEvent event, Bytes bytes = {}) {
        if (event == LinkEvent::Unreliable && std::uniform_real_distribution<>()(chance) < loss) return;
        queue.push_back({now + lag, event, {bytes.begin(), bytes.end()}});
    }
    template <class Take> void Read(std::deque<Payload>& queue, Take&& take) {
        while (!queue.empty() && queue.front().due <= now) {
            const Payload payload = std::move(queue.front());
            queue.pop_front();
            take(payload.event, payload.bytes);
        }
    }
    double now = 0, lag = 0, loss = 0;
    std::mt19937 chance{1};
    std::map<uint32_t, Link> links;
    uint32_t next = 1;
};

namespace {
using Wire = MemoryLink::Wire;
LinkEvent EventOf(Delivery delivery) { return delivery == Delivery::Reliable ? LinkEvent::Reliable : LinkEvent::Unreliable; }

class MemoryServer : public ServerTransport {
public:
    explicit MemoryServer(std::shared_ptr<Wire> wire) : wire_(std::move(wire)) {}
    void Receive(const Take& take) override {
        for (auto& [link, ends] : wire_->links) wire_->Read(ends.toServer, [&, link = link](LinkEvent event, Bytes bytes) { take(event, link, bytes); });
    }
    bool Send(uint32_t link, Delivery delivery, Bytes bytes) override {
        Wire::Link& ends = wire_->links.at(link);
        if (ends.open) wire_->Put(ends.toClient, EventOf(delivery), bytes);
        return ends.open;
    }
    void Flush() override {}
    void Close(uint32_t link) override {
        Wire::Link& ends = wire_->links.at(link);
        if (!std::exchange(ends.open, false)) return;
        wire_->Put(ends.toClient, LinkEvent::Closed);
        wire_->Put(ends.toServer, LinkEvent::Closed);
    }
    std::string AddressOf(uint32_t) const override { return "127.0.0.1"; }
private:
    std::shared_ptr<Wire> wire_;
};

class MemoryClient : public ClientTransport {
public:
    explicit MemoryClient(std::shared_ptr<Wire> wire) : wire_(std::move(wire)), link_(wire_->next++) {
        Wire::Link& ends = wire_->links[link_];
        wire_->Put(ends.toServer, LinkEvent::Opened);
        wire_->Put(ends.toClient, LinkEvent::Opened);
    }
    ~MemoryClient() override {
        if (std::exchange(End().open, false)) wire_->Put(End().toServer, LinkEvent::Closed);
    }
    void Receive(const Take& take) override { wire_->Read(End().toClient, take); }
    bool Send(Delivery delivery, Bytes bytes) override {
        if (End().open) wire_->Put(End().toServer, EventOf(delivery), bytes);
        return End().open;
    }
    void Flush() override {}
    int RoundTrip() const override { return static_cast<int>(wire_->lag * 2000); }
private:
    Wire::Link& End() const { return wire_->links.at(link_); }
    std::shared_ptr<Wire> wire_;
    const uint32_t link_;
};
}

MemoryLink::MemoryLink(std::shared_ptr<Wire> wire) : lag(wire->lag), loss(wire->loss), wire_(std::move(wire)) {}
MemoryLink::MemoryLink() : MemoryLink(std::make_shared<Wire>()) {}
std::unique_ptr<ServerTransport> MemoryLink::Server() { return std::make_unique<MemoryServer>(wire_); }
std::unique_ptr<ClientTransport> MemoryLink::Client() { return std::make_unique<MemoryClient>(wire_); }
void MemoryLink::Advance(double seconds) { wire_->now += seconds; }

void MemoryLink::Cut(uint32_t link) {
    Wire::Link& ends = wire_->links.at(link);
    ends.open = false;
    ends.toClient.clear();
    ends.toServer.clear();
    wire_->Put(ends.toServer, LinkEvent::Closed);
}
