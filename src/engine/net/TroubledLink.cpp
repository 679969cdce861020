/*
 * Holds back, loses and reorders what passes between a client and its real link. Put gives each
 * payload an arrival time when it enters a direction's queue, and TakeDue hands over what is due
 * by the world's clock. Nothing moves between calls: arrivals wait for Receive, departures for
 * Flush.
 */
#include "engine/net/TroubledLink.h"
#include "engine/objects/World.h"

TroubledLink::TroubledLink(std::unique_ptr<ClientTransport> link, World& world)
    : LinkAround(std::move(link)), _world(world), _troubles(world.Of<LinkTroubles>()) {}

std::unique_ptr<ClientTransport> TroubledLink::Around(std::unique_ptr<ClientTransport> link, World& world) {
    if (world.Of<LinkTroubles>() == LinkTroubles{}) return link;
    return std::make_unique<TroubledLink>(std::move(link), world);
}

// What leaves at one moment travels in one datagram. A reliable payload that is lost is sent again, and those after it
// wait for it. An unreliable one that has been overtaken is dropped.
void TroubledLink::Put(Way& way, LinkEvent event, Bytes bytes) {
    const double now = _world.Now();
    // The first payload of a frame draws delay and loss for all that follow in it. With roundTrip
    // 0.1 and jitter 0.02 it arrives 0.05 to 0.07 seconds later.
    if (std::exchange(way.left, now) != now) {
        way.due = now + _troubles.roundTrip / 2 + Chance(_troubles.jitter);
        way.lost = Chance(1) < _troubles.loss;
    }
    double due = way.due;
    if (event == LinkEvent::Unreliable) {
        if (way.lost) return;
        std::erase_if(
            way.payloads, [&](const Payload& each) { return each.event == LinkEvent::Unreliable && each.due > due; });
    } else {
        // With those numbers each loss costs another 0.15 seconds.
        for (bool lost = way.lost; lost; lost = Chance(1) < _troubles.loss)
            due += _troubles.roundTrip + _troubles.jitter + 0.03;
        way.inOrder = due = std::max(due, way.inOrder);
    }
    // Behind payloads with an equal time, so one datagram keeps its order.
    const auto after = std::ranges::upper_bound(way.payloads, due, {}, &Payload::due);
    way.payloads.insert(after, {due, event, {bytes.begin(), bytes.end()}});
}

void TroubledLink::TakeDue(Way& way, const Take& take) {
    while (!way.payloads.empty() && way.payloads.front().due <= _world.Now()) {
        const Payload payload = std::move(way.payloads.front());
        way.payloads.pop_front();
        take(payload.event, payload.bytes);
    }
}

void TroubledLink::Receive(const Take& take) {
    _link->Receive([this](LinkEvent event, Bytes bytes) {
        // Sending stops at once, but the client hears of the end only after the reliable payloads
        // before it.
        _open &= event != LinkEvent::Closed;
        Put(_down, event, bytes);
    });
    TakeDue(_down, take);
}

bool TroubledLink::Send(Delivery delivery, Bytes bytes) {
    if (_open) Put(_up, delivery == Delivery::Reliable ? LinkEvent::Reliable : LinkEvent::Unreliable, bytes);
    return _open;
}

void TroubledLink::Flush() {
    TakeDue(_up, [this](LinkEvent event, Bytes bytes) {
        _link->Send(event == LinkEvent::Reliable ? Delivery::Reliable : Delivery::Unreliable, bytes);
    });
    _link->Flush();
}

// Jitter averages half its maximum on each way, so both ways together add it once.
int TroubledLink::RoundTrip() const {
    return _link->RoundTrip() + static_cast<int>((_troubles.roundTrip + _troubles.jitter) * 1000);
}
