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
    // During a flood of forged datagrams ENet must get on with its other work: after 1,000 of them it is told that
    // nothing waits.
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
    // When the other end says goodbye, ENet drops the payloads that it has received and not yet handed over. So the
    // datagram with the goodbye is held back until those payloads were taken.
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

// These functions replace the library's own, which works only where ENet is linked dynamically. If they were not used,
// nothing would be sent: ENet has no socket.
extern "C" int enet_socket_send(ENetSocket, const ENetAddress* to, const ENetBuffer* buffers, size_t count) {
    return Platform::Send(to->host, {buffers, count});
}
extern "C" int enet_socket_receive(ENetSocket, ENetAddress* from, ENetBuffer* buffer, size_t) {
    from->port = 1;
    return Platform::Receive(from->host, {static_cast<uint8_t*>(buffer->data), buffer->dataLength});
}
// ENet's own clock is the machine's time of day: when somebody sets it, all links would time out.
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
    // Without UNRELIABLE_FRAGMENT an unreliable payload that needs two datagrams would be sent reliably. (Every
    // 65,535th unreliable payload is sent reliably all the same, because ENet then starts its numbers anew.)
    const auto flag = delivery == Delivery::Reliable ? ENET_PACKET_FLAG_RELIABLE : ENET_PACKET_FLAG_UNRELIABLE_FRAGMENT;
    ENetPacket* packet = enet_packet_create(bytes.data(), bytes.size(), flag);
    if (!packet) throw std::bad_alloc();
    return packet;
}

// All reliable payloads share one channel, however large they are. They have to arrive in order, so a second channel
// would gain nothing.
bool LinkGate::Queue(ENetPeer& peer, Delivery delivery, ENetPacket* packet) {
    if (enet_peer_send(&peer, delivery == Delivery::Reliable ? 0 : 1, packet) == 0) return true;
    enet_packet_destroy(packet);
    return false;
}

// ENet doubles the pause before each repetition without a limit, and repeats nothing before the oldest command is due:
// on a link with much loss it would stand still for seconds and then time out. Here the pause doubles after each ten
// repetitions: a client that confirms nothing must not get its 64 KB many times a second.
int LinkGate::Tend(ENetPeer& peer) {
    peer.pingInterval = 1000;
    peer.timeoutMinimum = peer.timeoutMaximum = 10'000;  // milliseconds without any answer until the link ends
    // Otherwise ENet drops unreliable payloads, the players' places, whenever the round trip grows. Only once both ends
    // are connected, because ENet compares their settings before.
    if (peer.state == ENET_PEER_STATE_CONNECTED) peer.packetThrottleDeceleration = 0;
    // A client with a very even round trip may still pause for a moment to draw or load. Without this least variance
    // everything would then be sent twice.
    peer.roundTripTimeVariance = std::max<enet_uint32>(peer.roundTripTimeVariance, 12);
    // ENet counts the bytes that wait to be handed over, and ends the link when they are too many. It never takes off
    // those of an unreliable payload of which a part was lost.
    const std::span channels(peer.channels, peer.channelCount);
    if (enet_list_empty(&peer.dispatchedCommands) && std::ranges::all_of(channels, [](ENetChannel& each) {
            return enet_list_empty(&each.incomingReliableCommands) && enet_list_empty(&each.incomingUnreliableCommands);
        })) {
        peer.totalWaitingData = 0;
    }
    const enet_uint32 longest = peer.lastReceiveTime ? peer.roundTripTime + 4 * peer.roundTripTimeVariance + 20 : 150;
    int most = 0;
    for (auto at = enet_list_begin(&peer.sentReliableCommands); at != enet_list_end(&peer.sentReliableCommands);
         at = enet_list_next(at)) {
        auto* command = reinterpret_cast<ENetOutgoingCommand*>(at);
        most = std::max<int>(most, command->sendAttempts);
        command->roundTripTimeout =
            std::min(command->roundTripTimeout, longest << std::min(command->sendAttempts / 10, 6));
        const enet_uint32 due = command->sentTime + command->roundTripTimeout;
        if (ENET_TIME_LESS(due, peer.nextTimeout)) peer.nextTimeout = due;
    }
    return most;
}

LinkGate::Open::Open(LinkGate& opened) : _before(std::exchange(gate, &opened)) {}
LinkGate::Open::~Open() {
    Outbox::OfThread().Flush();
    gate = _before;
}
