#pragma once
#include "engine/net/Transport.h"
#include "engine/net/link/Socket.h"
#include <enet/enet.h>

constexpr std::size_t LargestPlain = 1160;  // bytes that ENet may put into one datagram
constexpr std::size_t LargestPayload = 4 << 20;

uint64_t Milliseconds();  // from a steady clock, which does not follow changes of the time of day

// ENet calls three functions of its platform layer: send, receive, and the time. Here they are ours (Gate.cpp), so ENet
// never sees a socket or an address. Where it expects an address it gets the number of a link, and the gate knows the
// address that belongs to the number. Phones need that: it allows IPv6, and a link lives on when the phone changes its
// network.
class LinkGate {
public:
    explicit LinkGate(Socket socket, std::size_t datagramsAtOnce)
        : _socket(std::move(socket)), _inbox(datagramsAtOnce) {}
    LinkGate(const LinkGate&) = delete;
    virtual ~LinkGate() = default;

    // Encrypts a datagram of ENet's, using the room around `plain`, and says where it goes. An empty result: nothing is
    // sent.
    virtual std::span<uint8_t> Pack(uint32_t link, std::span<uint8_t> plain, Path& path) = 0;
    // Decrypts a datagram in place and says which link it belongs to. An empty result: ENet does not get it.
    virtual std::span<uint8_t> Unpack(Datagram& datagram, uint32_t& link) = 0;

protected:
    struct EndHost {
        void operator()(ENetHost* host) const;
    };
    using HostPointer = std::unique_ptr<ENetHost, EndHost>;
    static HostPointer CreateHost(std::size_t peers);
    // frees the packet if it cannot be queued
    static bool Queue(ENetPeer& peer, Delivery delivery, ENetPacket* packet);
    static ENetPacket* PacketOf(Delivery delivery, Bytes bytes);
    static Delivery DeliveryOf(const ENetEvent& received) {
        return received.channelID == 0 ? Delivery::Reliable : Delivery::Unreliable;
    }
    // Keeps ENet's settings as we need them, and limits its pauses before repetitions. To be called every few
    // milliseconds.
    // Returns how often the command was sent that had to be repeated most.
    static int Tend(ENetPeer& peer);

    // While an Open exists, ENet's datagrams on this thread go through its gate. When it ends, all that were queued are
    // sent together.
    class Open {
    public:
        explicit Open(LinkGate& gate);
        ~Open();
        Open(const Open&) = delete;

    private:
        LinkGate* _before;  // the gate that was open before: a handler of a payload may use another link
    };

    bool Holds() const { return !_goodbye.empty(); }  // a goodbye is held back, and ENet must run once more to read it

    Socket _socket;
    Inbox _inbox;

private:
    friend struct Platform;
    std::vector<uint8_t> _goodbye;
    uint32_t _leaving = 0;
};
