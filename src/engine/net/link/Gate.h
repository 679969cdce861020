#pragma once
#include "engine/net/Transport.h"
#include "engine/net/link/Socket.h"
#include <enet/enet.h>

constexpr std::size_t LargestPlain = 1160;  // what ENet may fill of a datagram
constexpr std::size_t LargestPayload = 4 << 20;

uint64_t Milliseconds();  // of a clock that nobody sets

// ENet calls three functions of its platform layer: send, receive, and the time. Here they are ours (Gate.cpp), so ENet
// never sees a socket or an address: it knows a link by a number that stands in the place of the address, and the gate
// knows the rest. Phones need that: IPv6, and a link that outlives a change of network.
class LinkGate {
public:
    explicit LinkGate(Socket socket, std::size_t datagramsAtOnce)
        : _socket(std::move(socket)), _inbox(datagramsAtOnce) {}
    LinkGate(const LinkGate&) = delete;
    virtual ~LinkGate() = default;

    // Seals what ENet sends in the room around it; empty drops it.
    virtual std::span<uint8_t> Pack(uint32_t link, std::span<uint8_t> plain, Path& path) = 0;
    // Opens a datagram in place and names its link; empty keeps it from ENet.
    virtual std::span<uint8_t> Unpack(Datagram& datagram, uint32_t& link) = 0;

protected:
    struct EndHost {
        void operator()(ENetHost* host) const;
    };
    using HostPointer = std::unique_ptr<ENetHost, EndHost>;
    static HostPointer CreateHost(std::size_t peers);
    static bool Queue(ENetPeer& peer, Delivery delivery, ENetPacket* packet);  // takes the packet in any case
    static ENetPacket* PacketOf(Delivery delivery, Bytes bytes);
    static Delivery DeliveryOf(const ENetEvent& received) {
        return received.channelID == 0 ? Delivery::Reliable : Delivery::Unreliable;
    }
    // Settings, and repetitions without ENet's long pauses. To be called often.
    static void Tend(ENetPeer& peer);

    // While it lives, ENet's datagrams on this thread pass this gate; at its end they leave together.
    class Open {
    public:
        explicit Open(LinkGate& gate);
        ~Open();
        Open(const Open&) = delete;

    private:
        LinkGate* _before;  // a payload's reader may use another link
    };

    bool Holds() const { return !_goodbye.empty(); }  // one more service is needed

    Socket _socket;
    Inbox _inbox;

private:
    friend struct Platform;
    std::vector<uint8_t> _goodbye;
    uint32_t _leaving = 0;
};
