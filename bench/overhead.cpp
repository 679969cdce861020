// The whole server, 1,000 strolling players over the real link, against bare ENet that sends datagrams of the same
// number and size to as many clients and gets as many back. CPU time of both processes in the same seconds: what else
// the machine does, or does not, hits both alike.
#include "Crowd.h"
#include <dlfcn.h>
#include <enet/enet.h>
#include <poll.h>

namespace {
// Crowds must divide Players evenly, here into 500 each. With a remainder some clients would never
// be started, and the wait for all players would not end well.
constexpr int Players = 1000, Crowds = 2;

Clock::time_point After(double seconds) {
    return Clock::now() + std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(seconds));
}

// Doubles, because ServeBare also uses this type for the fractions of datagrams that it still owes
// a player.
struct Traffic {
    double number = 0, bytes = 0;
};
// Travels from main to ServeBare as raw bytes through Tell and Told, so it may hold plain values
// only, no pointers or containers.
struct Count {
    Traffic reliable, unreliable, input;
    double ticks = 0;
};

// Passes everything on unchanged and adds up what goes by. The Count belongs to main and must
// outlive the link; main sets it to zero between phases while the link goes on writing to it.
class CountingLink : public ServerTransport {
public:
    CountingLink(std::unique_ptr<ServerTransport> inner, Count& count) : _inner(std::move(inner)), _count(count) {}
    void Receive(const Take& take) override {
        _inner->Receive([&](LinkEvent event, uint32_t link, Bytes bytes) {
            // Only data counts as input; the other events are passed on uncounted.
            if (event == LinkEvent::Reliable || event == LinkEvent::Unreliable) Add(_count.input, bytes);
            take(event, link, bytes);
        });
    }
    bool Send(uint32_t link, Delivery delivery, Bytes bytes) override {
        Add(delivery == Delivery::Reliable ? _count.reliable : _count.unreliable, bytes);
        return _inner->Send(link, delivery, bytes);
    }
    void Flush() override { _inner->Flush(); }
    void Close(uint32_t link) override { _inner->Close(link); }
    std::string AddressOf(uint32_t link) const override { return _inner->AddressOf(link); }

private:
    static void Add(Traffic& to, Bytes bytes) {
        ++to.number;
        to.bytes += bytes.size();
    }
    std::unique_ptr<ServerTransport> _inner;
    Count& _count;
};

// ENet as the library has it: loaded apart, so that our link's functions do not take the place of its own.
struct Bare {
    // Must stay the first member: members are initialised in order, and each function pointer
    // below is looked up in this library. It is null if loading failed, which ServeBare checks
    // before it calls anything.
    void* library = dlmopen(LM_ID_NEWLM, "libenet.so.7", RTLD_NOW);
    // The second parameter only serves to deduce the function's type from the ENet header; its
    // value is not used.
    template <class T> T* Get(const char* name, T*) { return reinterpret_cast<T*>(dlsym(library, name)); }
#define BARE(name) decltype(&::name) name = Get(#name, ::name)
    BARE(enet_host_create);
    BARE(enet_host_connect);
    BARE(enet_host_service);
    BARE(enet_host_check_events);
    BARE(enet_packet_create);
    BARE(enet_packet_destroy);
    BARE(enet_peer_send);
    BARE(enet_socket_set_option);
    BARE(enet_socket_get_address);
    BARE(enet_address_set_host_ip);

    // The average sizes are fractions, so they are rounded, 37.6 to 38 bytes, and capped at the
    // 4,096 zeros at hand. ENet copies the content into the packet. Reliable packets use channel 0
    // and unreliable ones channel 1.
    void Send(ENetPeer* peer, double size, bool reliable) {
        static const uint8_t content[4096] = {};
        enet_peer_send(peer, reliable ? 0 : 1,
            enet_packet_create(content, std::min<std::size_t>(std::lround(size), sizeof content),
                reliable ? ENET_PACKET_FLAG_RELIABLE : 0));
    }
    // Sends what is queued, takes in all that waits and returns how many connections were opened.
    int Receive(ENetHost* host) {
        int opened = 0;
        for (bool more = true; more;) {
            const uint32_t before = host->totalReceivedPackets;
            ENetEvent event;
            int some = enet_host_service(host, &event, 0);
            // ENet reads at most 256 datagrams in one service call, so a full batch means that
            // more may wait: 300 take two passes, 256 and 44. An event such as a new connection
            // can end the reading early, which also calls for another pass. The unsigned
            // difference stays right when the counter wraps.
            more = host->totalReceivedPackets - before >= 256 || (some > 0 && event.type != ENET_EVENT_TYPE_RECEIVE);
            for (; some > 0; some = enet_host_check_events(host, &event)) {
                if (event.type == ENET_EVENT_TYPE_CONNECT) {
                    ++opened;
                    // ENet lowers a peer's throttle when round trips get slower and then drops
                    // unreliable packets before sending them. Without deceleration it does not, so
                    // the intended number really goes out.
                    event.peer->packetThrottleDeceleration = 0;
                    event.peer->pingInterval = 1000;
                }
                if (event.type == ENET_EVENT_TYPE_RECEIVE) enet_packet_destroy(event.packet);
            }
        }
        return opened;
    }
};

// Blocks until the value is there. If the other end is closed, read returns 0 and this throws
// instead of waiting forever.
template <class T> T Told(int by) {
    T value;
    if (read(by, &value, sizeof value) != sizeof value) throw std::runtime_error("the other process ended");
    return value;
}
template <class T> void Tell(int to, const T& value) {
    if (write(to, &value, sizeof value) != sizeof value) throw std::runtime_error("the other process ended");
}
// Both ends of a line between two processes.
std::array<int, 2> Line() {
    std::array<int, 2> ends;
    if (socketpair(AF_UNIX, SOCK_STREAM, 0, ends.data())) throw std::runtime_error("no line between processes");
    return ends;
}

// Is told what to send, says when all its clients are there, and after the word to go says what it took.
void ServeBare(int line, double seconds) {
    // The talk on the line has a fixed order that main must match: the traffic comes in, a bool
    // goes out when all clients are connected, a bool comes in as the start, and the share of a
    // core goes out.
    const auto count = Told<Count>(line);
    Bare bare;
    if (!bare.library) throw std::runtime_error("libenet.so.7 cannot be loaded");
    ENetAddress address{0, 0};
    bare.enet_address_set_host_ip(&address, "127.0.0.1");
    ENetHost* host = bare.enet_host_create(&address, Players, 2, 0, 0);
    for (const auto option : {ENET_SOCKOPT_RCVBUF, ENET_SOCKOPT_SNDBUF})
        bare.enet_socket_set_option(host->socket, option, 8 << 20);
    // Port 0 above lets the system choose one; the real port is read back here, before the clients
    // are forked with a copy of the address.
    bare.enet_socket_get_address(host->socket, &address);
    const double inputs = count.input.number / count.ticks / Players,
                 input = count.input.bytes / std::max(1.0, count.input.number);
    std::vector<pid_t> crowds;
    for (int i = 0; i < Crowds; ++i)
        crowds.push_back(Child([&] {
            std::vector<ENetHost*> clients;
            for (int k = 0; k < Players / Crowds; ++k)
                bare.enet_host_connect(
                    clients.emplace_back(bare.enet_host_create(nullptr, 1, 2, 0, 0)), &address, 2, 0);
            double due = 0;
            TickUntil(Clock::time_point::max(), [&] {
                // Carries the fraction from tick to tick. With 0.75 inputs a tick the sum goes
                // 0.75, 1.5, 1.25, 1, so the first tick sends nothing and each of the next three
                // sends one.
                for (due += inputs; due >= 1; --due)
                    for (ENetHost* client : clients)
                        if (client->peers[0].state == ENET_PEER_STATE_CONNECTED) bare.Send(client->peers, input, false);
                for (ENetHost* client : clients) bare.Receive(client);
            });
        }));
    for (int open = 0; open < Players; std::this_thread::sleep_for(1ms)) open += bare.Receive(host);

    const double states = count.unreliable.number / count.ticks / Players,
                 news = count.reliable.number / count.ticks / Players;
    // Here number is the credit for states and bytes the credit for news, both counted in
    // datagrams. They start at different fractions below 1, so the players' sends spread over the
    // ticks.
    std::vector<Traffic> due(Players);
    for (int i = 0; i < Players; ++i) due[i] = {i % 97 / 97.0, i % 89 / 89.0};  // not all in the same tick
    Tell(line, true);
    Told<bool>(line);
    const double before = CpuSeconds();
    TickUntil(After(seconds), [&] {
        for (int i = 0; i < Players; ++i) {
            // A kind of traffic that did not occur adds nothing to a credit that starts below 1,
            // so the loop is not entered and its division by zero never happens.
            for (due[i].number += states; due[i].number >= 1; --due[i].number)
                bare.Send(&host->peers[i], count.unreliable.bytes / count.unreliable.number, false);
            for (due[i].bytes += news; due[i].bytes >= 1; --due[i].bytes)
                bare.Send(&host->peers[i], count.reliable.bytes / count.reliable.number, true);
        }
        // Comes after the sends, because this call also puts the queued packets on the wire.
        bare.Receive(host);
    });
    Tell(line, (CpuSeconds() - before) / seconds);
    for (const pid_t crowd : crowds) EndChild(crowd);
}
}

int main(int count, char** words) {
    const double seconds = count > 1 && std::string(words[1]) == "--full" ? 60 : 15;
    RegisterStroller();
    const auto ports = Line(), bare = Line();
    // The children are forked before the link and the server exist, so they inherit neither. They
    // wait on their lines until main has something to tell them.
    std::vector<pid_t> children{Child([&] { ServeBare(bare[1], seconds); })};
    for (int i = 0; i < Crowds; ++i)
        children.push_back(Child([&] { Stroll(Told<uint16_t>(ports[1]), Players / Crowds); }));

    Count traffic;
    auto link = ListenLink({.address = "127.0.0.1"});
    // Read now, since the link is moved into the server on the next line.
    const uint16_t port = link->Port();
    StrollingServer server(std::make_unique<CountingLink>(std::move(link), traffic));
    const auto serve = [&](Clock::time_point end) {
        TickUntil(end, [&] {
            server.network.Frame();
            ++traffic.ticks;
        });
    };
    // Both crowds read from the same end of this line and each takes one value, so the port is
    // written once for each crowd.
    for (int i = 0; i < Crowds; ++i) Tell(ports[0], port);
    for (const auto end = Clock::now() + 60s; server.players < Players && Clock::now() < end;
         std::this_thread::sleep_for(50ms)) {
        server.network.Frame();
    }
    if (server.players < Players) {
        std::printf("only %d of %d players came\n", server.players, Players);
        return 1;
    }
    serve(After(3));
    // The first three seconds let the server settle; the next three are the sample whose numbers
    // and sizes bare ENet has to imitate.
    traffic = {};
    serve(After(3));
    Tell(bare[0], traffic);
    // Serves on in steps of 0.1 seconds until the other process is ready. Waiting in Told at once
    // would stop the server, and its players would go unanswered meanwhile.
    for (pollfd ready{bare[0], POLLIN, 0}; !poll(&ready, 1, 0);) serve(After(0.1));
    Told<bool>(bare[0]);

    // Reset right before the start signal, so the printed traffic and both CPU times belong to the
    // same stretch of time.
    traffic = {};
    Tell(bare[0], true);
    const double before = CpuSeconds();
    serve(After(seconds));
    const double whole = (CpuSeconds() - before) / seconds, least = Told<double>(bare[0]);
    for (const pid_t child : children) EndChild(child);
    const auto told = [&](const char* what, const Traffic& some) {
        std::printf(
            "%.1f %s of %.0f bytes, ", some.number / seconds / Players, what, some.bytes / std::max(1.0, some.number));
    };
    std::printf("%d players, a second each: ", server.players);
    told("states", traffic.unreliable);
    told("news", traffic.reliable);
    told("inputs", traffic.input);
    std::printf("\nthe server takes %.1f %% of a core, bare ENet %.1f %%: %.2f times as much (target: at most 1.4)\n",
        whole * 100, least * 100, whole / least);
    // Passes up to the ratio of 1.4: if bare ENet takes 10 % of a core, the server may take 14 %.
    return whole <= 1.4 * least ? 0 : 1;
}
