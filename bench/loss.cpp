// 200 clients over ways that lose 20 % of all datagrams and take 100 ms each way. Each end sends the other numbered payloads, now
// and then one of 20 KB: all must come, whole and in their order, and no link may end.
#include "Crowd.h"
#include "engine/net/link/Socket.h"
#include <deque>
#include <poll.h>
#include <random>

namespace {
constexpr int Links = 200;
constexpr double Loss = 0.2;
constexpr auto Lag = 100ms;

// All the bad ways at once: a socket for each client towards the server, one for the clients.
void Lose(const Socket& front, const Address& server) {
    struct Late { Clock::time_point due; const Socket* out; Address to; std::vector<uint8_t> bytes; };
    std::deque<Late> late;
    std::vector<std::pair<Address, Socket>> clients;
    std::mt19937 dice(1);
    Inbox inbox(64);
    const auto pass = [&](std::span<uint8_t> text, const Socket& out, const Address& to) {
        if (std::uniform_real_distribution()(dice) >= Loss) late.push_back({Clock::now() + Lag, &out, to, {text.begin(), text.end()}});
    };
    clients.reserve(10 * Links);
    for (;; std::this_thread::sleep_for(1ms)) {
        while (Datagram* datagram = inbox.Next(front)) {
            const Address& from = datagram->path.far;
            auto known = std::ranges::find_if(clients, [&](const auto& each) { return each.first.sin6_port == from.sin6_port; });
            if (known == clients.end()) {
                clients.emplace_back(from, Socket(*ParseAddress("127.0.0.1", 0)));
                known = clients.end() - 1;
            }
            pass(datagram->Text(), known->second, server);
        }
        for (const auto& [client, back] : clients)
            while (Datagram* datagram = inbox.Next(back)) pass(datagram->Text(), front, client);
        for (; !late.empty() && late.front().due <= Clock::now(); late.pop_front()) late.front().out->Send(late.front().bytes, {late.front().to, {}});
    }
}

// One end of a link: what it sends next, what it must hear next.
struct End {
    uint32_t next = 0, heard = 0, wrong = 0;
    std::vector<uint8_t> Payload() {
        const uint32_t number = next++;
        std::vector<uint8_t> bytes(number % 100 == 50 ? 20'000 : 24, static_cast<uint8_t>(number));
        std::memcpy(bytes.data(), &number, sizeof number);
        return bytes;
    }
    void Take(Bytes bytes) {
        End expected{heard++};
        wrong += !std::ranges::equal(bytes, expected.Payload());
    }
};
}

int main(int count, char** words) {
    const int ticks = 20 * (count > 1 && std::string(words[1]) == "--full" ? 900 : 30);
    const auto link = ListenLink({.address = "127.0.0.1"});
    const Socket front(*ParseAddress("127.0.0.1", 0));
    const Address server = *ParseAddress("127.0.0.1", link->Port());
    const pid_t way = Child([&] { Lose(front, server); });

    std::unordered_map<uint32_t, End> here;
    struct Client { std::unique_ptr<ClientTransport> link; End end; bool open = false; };
    std::vector<Client> there(Links);
    int closed = 0, tick = 0;
    for (Client& each : there) each.link = ConnectLink({"127.0.0.1", front.Port()});
    const auto done = [&] {
        return here.size() == Links && std::ranges::all_of(here, [&](const auto& each) { return each.second.heard >= uint32_t(ticks); }) &&
               std::ranges::all_of(there, [&](const Client& each) { return each.end.heard >= uint32_t(ticks); });
    };
    const auto latest = Clock::now() + (ticks / 20 + 60) * 1s;
    for (auto due = Clock::now(); !done() && Clock::now() < latest; std::this_thread::sleep_until(due += 10ms), ++tick) {
        link->Receive([&](LinkEvent event, uint32_t from, Bytes bytes) {
            if (event == LinkEvent::Opened) here[from];
            if (event == LinkEvent::Closed) ++closed;
            if (event == LinkEvent::Reliable) here[from].Take(bytes);
        });
        for (Client& each : there)
            each.link->Receive([&](LinkEvent event, Bytes bytes) {
                if (event == LinkEvent::Opened) each.open = true;
                if (event == LinkEvent::Closed) each.open = false, ++closed;
                if (event == LinkEvent::Reliable) each.end.Take(bytes);
            });
        if (tick % 5 == 0) {
            for (auto& [to, end] : here) if (end.next < uint32_t(ticks)) link->Send(to, Delivery::Reliable, end.Payload());
            for (Client& each : there) if (each.open && each.end.next < uint32_t(ticks)) each.link->Send(Delivery::Reliable, each.end.Payload());
        }
        link->Flush();
        for (Client& each : there) each.link->Flush();
    }
    EndChild(way);
    uint64_t heard = 0, wrong = 0;
    const auto add = [&](const End& end) { heard += end.heard, wrong += end.wrong; };
    for (const auto& [number, end] : here) add(end);
    for (const Client& each : there) add(each.end);
    std::printf("%zu links of %d, %lu of %d payloads, %lu wrong, %d ends closed (target: all, all, 0, 0)\n", here.size(), Links, heard, 2 * Links * ticks, wrong, closed);
    return done() && !wrong && !closed ? 0 : 1;
}
