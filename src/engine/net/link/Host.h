#pragma once
#include "engine/net/link/Gate.h"
#include "engine/net/link/Handshake.h"
#include "engine/net/link/Limits.h"
#include "engine/net/link/Ring.h"
#include <deque>
#include <thread>

// The number of a link is made of its place (14 bits), its host (3 bits) and how often the place was used before (15
// bits). After 32,768 uses of a place its numbers begin anew: even a flood of strangers needs a week for that, and by
// then the link that had the number is long forgotten.
constexpr uint32_t PlaceBits = 14, HostBits = 3, MostHosts = 1 << HostBits, Use = 1 << (PlaceBits + HostBits);
inline uint32_t PlaceOf(uint32_t link) { return link % (1 << PlaceBits); }
inline uint32_t HostOf(uint32_t link) { return link >> PlaceBits & (MostHosts - 1); }

// One ENet host with its socket, keys and network thread. The main loop exchanges notes with it through the two queues
// and touches nothing else.
class Host : LinkGate {
public:
    Host(Socket socket, const Identity& identity, uint32_t number);
    ~Host();  // takes up to half a second to say goodbye to all clients

    Ring toLinks{32 << 20}, fromLinks{16 << 20};
    void Send();                    // hands what was written to toLinks over to the network thread
    std::atomic<uint32_t> load{0};  // open links; any thread may read it

private:
    static constexpr std::size_t Peers = 4095;
    static constexpr uint64_t Never = ~uint64_t{0};
    struct Link {
        uint32_t number = 0;
        Sealer out;
        Opener in;
        Path path;
        uint64_t name = 0;
        Guests::Group group = 0;
        ENetPeer* peer = nullptr;
        // freeAt: when the place may be given to another link. cutAt: when a closing link is cut, whatever still waits
        // for it. Both in milliseconds.
        uint64_t freeAt = 0, cutAt = Never;
        std::size_t waiting = 0;  // reliable bytes that the client has not confirmed yet
        int unconfirmed = 0;      // payloads with these bytes
        Allowance input, commands;
        const char* fault = nullptr;  // why the link will be cut; until then nothing more is read of it
        bool over = false;
    };

    std::span<uint8_t> Pack(uint32_t link, std::span<uint8_t> plain, Path& path) override;
    std::span<uint8_t> Unpack(Datagram& datagram, uint32_t& link) override;
    std::span<uint8_t> Accept(Datagram& datagram, uint32_t& link);
    std::span<uint8_t> OpenWith(Link& link, std::span<uint8_t> sealed, const Path& path, bool proven);

    void Run(std::stop_token stop);
    void Wait();
    void TendAll();
    void SendQueued();
    void SendTo(Link& link, Delivery delivery, Bytes bytes);
    void Receive();
    void Take(const ENetEvent& event);
    void TakePayload(Link& link, Delivery delivery, Bytes bytes);
    void Cut(Link& link, const char* why);
    void Ended(Link& link);
    void Deliver(const Link& link, Note::Kind kind, Bytes bytes = {});
    void Sweep();
    void Farewell();

    const Identity& _identity;
    HostPointer _host;
    int _wake;
    uint64_t _now = 0, _served = 0, _quietUntil = 0;
    bool _ending = false;
    std::stop_token _stop;
    std::vector<Link> _links{4 * Peers};  // index: the place
    std::deque<uint32_t> _free;           // free places; the one that was unused for longest comes next
    // the place of each client's link, by the first bytes of the client's key
    std::unordered_map<uint64_t, uint32_t> _names;
    Guests _guests;
    std::jthread _thread;
};
