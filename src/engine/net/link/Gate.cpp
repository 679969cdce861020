#include "engine/net/link/Gate.h"
#include <algorithm>
#include <chrono>
#include <enet/time.h>
#include <new>
#include <utility>

namespace {
thread_local LinkGate* gate;
}

struct Platform {
    // A flood of forged datagrams must not keep ENet from its other work: after some it is told that nothing waits.
    static int Receive(uint32_t& link, std::span<uint8_t> to) {
        if (gate && gate->Holds()) {
            link = gate->_leaving;
            return Copy(std::exchange(gate->_goodbye, {}), to);
        }
        for (int tries = 0; gate && tries < 1000; ++tries) {
            Datagram* datagram = gate->_inbox.Next(gate->_socket);
            if (!datagram) return 0;
            const auto plain = gate->Unpack(*datagram, link);
            if (plain.empty()) continue;
            if (IsGoodbye(plain)) {
                gate->_goodbye.assign(plain.begin(), plain.end());
                gate->_leaving = link;
                return 0;
            }
            return Copy(plain, to);
        }
        return 0;
    }

    static int Copy(Bytes plain, std::span<uint8_t> to) {
        std::ranges::copy(plain, to.begin());
        return static_cast<int>(plain.size());
    }
    // ENet forgets what it has not yet handed over when the other end says goodbye: the last words would be lost. So
    // that datagram waits until the rest was taken.
    static bool IsGoodbye(Bytes plain) {
        const std::size_t front =
            plain[0] & ENET_PROTOCOL_HEADER_FLAG_SENT_TIME >> 8 ? sizeof(ENetProtocolHeader) : sizeof(enet_uint16);
        return plain.size() > front && (plain[front] & ENET_PROTOCOL_COMMAND_MASK) == ENET_PROTOCOL_COMMAND_DISCONNECT;
    }

    static int Send(uint32_t link, std::span<const ENetBuffer> parts) {
        if (!gate) return 0;
        Outbox& outbox = Outbox::OfThread();
        const std::span<uint8_t> room = outbox.Room(gate->_socket);
        std::size_t size = 0;
        for (const ENetBuffer& part : parts) {
            if (size + part.dataLength > LargestPlain) return -1;
            std::memcpy(room.data() + size, part.data, part.dataLength);
            size += part.dataLength;
        }
        Path path;
        if (const auto datagram = gate->Pack(link, room.first(size), path); !datagram.empty())
            outbox.Add(datagram, path);
        return static_cast<int>(size);
    }
};

// These take the place of the library's own only where it is linked dynamically. Without them nothing
// leaves: ENet has no socket.
extern "C" int enet_socket_send(ENetSocket, const ENetAddress* to, const ENetBuffer* buffers, size_t count) {
    return Platform::Send(to->host, {buffers, count});
}
extern "C" int enet_socket_receive(ENetSocket, ENetAddress* from, ENetBuffer* buffer, size_t) {
    from->port = 1;
    return Platform::Receive(from->host, {static_cast<uint8_t*>(buffer->data), buffer->dataLength});
}
// The library's clock is the wall's: when somebody sets that, all links would time out.
extern "C" enet_uint32 enet_time_get() { return static_cast<enet_uint32>(Milliseconds()); }

uint64_t Milliseconds() { return std::chrono::steady_clock::now().time_since_epoch() / std::chrono::milliseconds(1); }

void LinkGate::EndHost::operator()(ENetHost* host) const { enet_host_destroy(host); }

LinkGate::HostPointer LinkGate::CreateHost(std::size_t peers) {
    HostPointer host(enet_host_create(nullptr, peers, 2, 0, 0));
    if (!host) throw std::bad_alloc();
    enet_socket_destroy(host->socket);
    host->socket = ENET_SOCKET_NULL;
    host->mtu = LargestPlain;
    host->maximumPacketSize = LargestPayload;
    for (std::size_t i = 0; i < peers; ++i) host->peers[i].mtu = LargestPlain;
    return host;
}

ENetPacket* LinkGate::PacketOf(Delivery delivery, Bytes bytes) {
    // Without the second flag an unreliable payload that needs two datagrams would go reliably. (Every 65,535th still
    // does, whatever its size: ENet renews its numbers with it.)
    const auto flag = delivery == Delivery::Reliable ? ENET_PACKET_FLAG_RELIABLE : ENET_PACKET_FLAG_UNRELIABLE_FRAGMENT;
    ENetPacket* packet = enet_packet_create(bytes.data(), bytes.size(), flag);
    if (!packet) throw std::bad_alloc();
    return packet;
}

// One channel for all that is reliable, however large: payloads keep their order, so a second one could not overtake.
bool LinkGate::Queue(ENetPeer& peer, Delivery delivery, ENetPacket* packet) {
    if (enet_peer_send(&peer, delivery == Delivery::Reliable ? 0 : 1, packet) == 0) return true;
    enet_packet_destroy(packet);
    return false;
}

// ENet doubles the pause before each repetition without end, and looks at none before the oldest is due:
// with much loss a link would stand still for seconds and then close.
void LinkGate::Tend(ENetPeer& peer) {
    peer.pingInterval = 1000;
    peer.timeoutMinimum = peer.timeoutMaximum = 10'000;  // so long without any answer
    // Or a growing round trip would drop positions. Not before both ends are connected: ENet compares their settings.
    if (peer.state == ENET_PEER_STATE_CONNECTED) peer.packetThrottleDeceleration = 0;
    // Who answers evenly may still stop to draw or load for a moment: no reason to send everything twice.
    peer.roundTripTimeVariance = std::max<enet_uint32>(peer.roundTripTimeVariance, 12);
    const enet_uint32 longest = peer.lastReceiveTime ? peer.roundTripTime + 4 * peer.roundTripTimeVariance + 20 : 150;
    for (auto at = enet_list_begin(&peer.sentReliableCommands); at != enet_list_end(&peer.sentReliableCommands);
         at = enet_list_next(at)) {
        auto* command = reinterpret_cast<ENetOutgoingCommand*>(at);
        command->roundTripTimeout = std::min(command->roundTripTimeout, longest);
        const enet_uint32 due = command->sentTime + command->roundTripTimeout;
        if (ENET_TIME_LESS(due, peer.nextTimeout)) peer.nextTimeout = due;
    }
}

LinkGate::Open::Open(LinkGate& opened) : _before(std::exchange(gate, &opened)) {}
LinkGate::Open::~Open() {
    Outbox::OfThread().Flush();
    gate = _before;
}
