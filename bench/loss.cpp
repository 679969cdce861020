// 1,000 bots hunt on all maps over ways that lose 20 % of all datagrams and take 100 ms each way; --full for 15
// minutes. Then each bot's copy of the world is stopped at one tick of the server, and all that it sees must be
// what the server had at the end of that tick: the same objects, with the same values, and those that stood
// still on the same spot.
#include "LiveServer.h"
#include "crowd/habits/Mind.h"
#include "engine/net/LinkAround.h"
#include "engine/net/link/Socket.h"
#include <deque>
#include <poll.h>
#include <random>

namespace {
constexpr int Players = 1000;
constexpr double Loss = 0.2;
constexpr auto Lag = 100ms;
constexpr double Latest = 20;   // seconds until the last bytes of that tick have come through
constexpr uint32_t Still = 20;  // ticks: who stood still so long has been shown at rest
constexpr uint32_t Soon = 7;    // ticks that values which may wait (SeenBy::AllSoon) take at most; all others take none

// All the bad ways at once: a socket for each client towards the server, one for the clients.
void Lose(const Socket& front, const Address& server) {
    struct Late {
        Clock::time_point due;
        const Socket* out;
        Address to;
        std::vector<uint8_t> bytes;
    };
    std::deque<Late> late;
    std::deque<std::pair<Address, Socket>> clients;
    std::unordered_map<uint16_t, const Socket*> byPort;
    std::vector<pollfd> woken{{front.Handle(), POLLIN, 0}};
    std::mt19937 dice(1);
    Inbox inbox(64);
    const auto pass = [&](std::span<uint8_t> text, const Socket& out, const Address& to) {
        if (std::uniform_real_distribution()(dice) >= Loss)
            late.push_back({Clock::now() + Lag, &out, to, {text.begin(), text.end()}});
    };
    for (;;) {
        poll(woken.data(), woken.size(), 1);
        for (std::size_t i = 0; i < clients.size(); ++i)
            if (woken[i + 1].revents)
                while (Datagram* datagram = inbox.Next(clients[i].second))
                    pass(datagram->Text(), front, clients[i].first);
        while (Datagram* datagram = inbox.Next(front)) {
            const Address from = datagram->path.far;
            const Socket*& back = byPort[from.sin6_port];
            if (!back) {
                back = &clients.emplace_back(from, Socket(*ParseAddress("127.0.0.1", 0))).second;
                woken.push_back({back->Handle(), POLLIN, 0});
            }
            pass(datagram->Text(), *back, server);
        }
        for (; !late.empty() && late.front().due <= Clock::now(); late.pop_front())
            late.front().out->Send(late.front().bytes, {late.front().to, {}});
    }
}

uint64_t Mixed(uint64_t value) {
    value = (value ^ value >> 31) * 0x9e3779b97f4a7c15;
    return value ^ value >> 29;
}
uint64_t Written(const NetworkObject& object, std::initializer_list<SeenBy> which) {
    std::vector<uint8_t> bytes;
    Writer to(bytes);
    for (const Synced* value : object.Values())
        if (std::ranges::count(which, value->Viewers())) value->WriteAll(to);
    uint64_t sum = bytes.size();
    for (const uint8_t byte : bytes) sum = Mixed(sum + byte);
    return sum;
}

constexpr auto Everything = {SeenBy::All, SeenBy::AllSoon, SeenBy::Owner};

// What the server had at the end of the tick at which all copies stop.
struct Truth {
    struct Thing {
        std::atomic<uint32_t> id{0};
        uint32_t stillSince = 0, changed = 0;  // ticks; the latter: of what may wait, among the last few
        Spot spot{};
        uint64_t atOnce = 0, soon = 0, own = 0;  // its values: those that others see at once, or later; its owner's
        uint64_t seen = 0;                       // by its owner: the sum of the ids
    };
    std::atomic<uint32_t> now{0}, stopAt{0};
    std::atomic<bool> written{false};
    std::atomic<int> compared{0}, sets{0};  // copies; those that lack objects or have too many
    // Seen in all; of these with wrong values, on a wrong spot; and those whose last change may still be on its way.
    std::atomic<uint64_t> things{0}, values{0}, places{0}, changing{0};
    std::array<Thing, 1 << 19> table;

    Thing& Of(int id) { return table[static_cast<std::size_t>(id) % table.size()]; }

    // In the server's process, after each tick.
    void Watch() {
        World& world = World::Current();
        const NetworkServer& server = NetworkServer::Of(world);
        now = static_cast<uint32_t>(std::lround(world.Of<NetworkTime>().time / TickLength));
        if (!stopAt || now + Still + 1 < stopAt || written) return;
        for (const auto& [id, object] : server.Spawned()) {
            Thing& thing = Of(id);
            const Spot spot = SpotOf(object->Position());
            if (thing.id != static_cast<uint32_t>(id) || !(thing.spot == spot) || object->placeless)
                thing.stillSince = now;
            thing.id = static_cast<uint32_t>(id);
            thing.spot = spot;
            if (now + Soon + 1 < stopAt) continue;
            const uint64_t soon = Written(*object, {SeenBy::AllSoon});
            if (std::exchange(thing.soon, soon) != soon) thing.changed = now;
        }
        // What is destroyed at the end of a tick leaves the clients with the next one: the copies stop at a
        // tick without such an end.
        static std::vector<int> before;
        const bool lostSome = std::ranges::any_of(before, [&](int id) { return !server.Spawned().contains(id); });
        before.clear();
        for (const auto& [id, object] : server.Spawned()) before.push_back(id);
        if (now != stopAt) return;
        if (lostSome) return void(++stopAt);  // nothing of the next tick is on its way yet
        for (const auto& [id, object] : server.Spawned()) {
            Of(id).own = Written(*object, Everything);
            Of(id).atOnce = Written(*object, {SeenBy::All});
            for (const Connection* viewer : object->Observers())
                if (viewer->FirstObject()) Of(viewer->FirstObject()->Id()).seen += Mixed(static_cast<uint64_t>(id));
        }
        written = true;
    }
};
Truth* truth = nullptr;

// A link on which nothing comes any more that the server said after that tick.
struct UntilThen : LinkAround {
    using LinkAround::LinkAround;
    void Receive(const Take& take) override {
        _link->Receive([&](LinkEvent event, Bytes bytes) {
            const uint32_t stop = truth->stopAt;
            if (stop && event == LinkEvent::Reliable && bytes.size() >= 4) {
                uint32_t tick = 0;
                std::memcpy(&tick, bytes.data(), 4);
                if (tick > stop) return;
            }
            if (stop && event == LinkEvent::Unreliable && bytes.size() >= 2) {
                uint16_t tick = 0;
                std::memcpy(&tick, bytes.data(), 2);
                if (static_cast<int16_t>(tick - static_cast<uint16_t>(stop)) > 0) return;
            }
            take(event, bytes);
        });
    }
};

// Hunts, and says in the end what it sees.
class Witness : public Mind {
    using Mind::Mind;
    void Think(Player& player) override {
        if (!Stopped(player)) HuntMonsters(player);
    }
    void Rise(Player& player) override {
        if (!Stopped(player)) Mind::Rise(player);
    }

    bool Stopped(Player& player) {
        if (!truth->stopAt || truth->now < truth->stopAt) return false;
        if (!std::exchange(_told, truth->now > truth->stopAt + static_cast<uint32_t>(Latest / TickLength)) && _told)
            Compare(player);
        return true;
    }
    static void Compare(const Player& player) {
        uint64_t seen = 0;
        for (const auto& [id, object] : NetworkClient::Of(player.GetWorld()).Spawned()) {
            const Truth::Thing& thing = truth->Of(id);
            const bool own = id == player.ObjectId();
            seen += Mixed(static_cast<uint64_t>(id));
            ++truth->things;
            const bool waits = !own && Written(*object, {SeenBy::AllSoon}) != thing.soon;
            const bool isChanging = waits && thing.changed + Soon > truth->stopAt;
            truth->changing += isChanging;
            const bool differs = own ? Written(*object, Everything) != thing.own
                                     : Written(*object, {SeenBy::All}) != thing.atOnce || (waits && !isChanging);
            if (differs && truth->values++ < 20)
                std::fprintf(stderr, "%s sees %s %d with wrong values%s%s\n", player.Nickname().c_str(),
                    object->Owner().name.c_str(), id, own ? ", its own" : "",
                    thing.id == static_cast<uint32_t>(id) ? "" : "; the server has none such");
            const Spot spot = SpotOf(object->Position());
            if (!own && thing.stillSince + Still <= truth->stopAt &&
                std::abs(spot.x - thing.spot.x) + std::abs(spot.y - thing.spot.y) > 0) {
                ++truth->places;
            }
        }
        truth->sets += seen != truth->Of(player.ObjectId()).seen;
        ++truth->compared;
    }
    bool _told = false;
};
const Habit Hunting{
    "Witness", [](const MindSetting& setting) -> std::unique_ptr<Mind> { return std::make_unique<Witness>(setting); }};
}

int main(int count, char** words) {
    const double seconds = count > 1 && std::string(words[1]) == "--full" ? 900 : 45;
    const Shared<Truth> shared;
    truth = shared.all;
    LiveServer server;
    Recruits{.count = Players, .where = Recruits::Where::AllMaps, .level = 300, .skilled = true}.Enlist(
        server.database.settings);
    server.everyFrame = [] { truth->Watch(); };
    server.Start();
    const Socket front(*ParseAddress("127.0.0.1", 0));
    const pid_t way = Child([&] { Lose(front, *ParseAddress("127.0.0.1", server.port)); });
    server.door = front.Port();
    server.Send(
        {
            .count = Players,
            .comeInOneFrame = 5,
            .each =
                {
                    .habit = &Hunting,
                    .way = [](auto link) -> std::unique_ptr<ClientTransport> {
                        return std::make_unique<UntilThen>(std::move(link));
                    },
                },
        },
        2);
    if (!server.Wait(120, [&] { return server.deeds->playing >= Players; })) {
        std::printf("only %d of %d players came\n", server.deeds->playing.load(), Players);
        return 1;
    }
    const uint64_t lost = server.deeds->lost;
    server.Play(seconds);
    server.Wait(60, [&] { return server.deeds->playing >= Players; });  // whose link was lost is back
    truth->stopAt = truth->now + 2 * Still;
    server.Wait(Latest + 15, [&] { return truth->compared >= Players; });
    EndChild(way);
    std::printf(
        "%lu blows, %lu skills, %lu deaths, %lu links lost; %lu objects were compared, %lu changed just then; %s\n",
        server.deeds->attacks.load(), server.deeds->casts.load(), server.deeds->deaths.load(),
        server.deeds->lost - lost, truth->things.load(), truth->changing.load(), LiveServer::Load().c_str());
    std::printf(
        "loss: %d of %d copies compared; %d do not show what is there, %lu objects have wrong values, %lu stand on a "
        "wrong spot; target 0\n",
        truth->compared.load(), Players, truth->sets.load(), truth->values.load(), truth->places.load());
    return truth->compared < Players || truth->sets || truth->values || truth->places;
}
