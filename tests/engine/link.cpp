/*
 * Tests the link between a LinkServer and its ClientTransports over real sockets of this machine.
 * The RealLink fixture polls both ends on one thread: Step receives and then flushes, Until
 * repeats it, and what each end is told piles up in a Heard to be checked afterwards. A Relay put
 * between the two loses, repeats and damages datagrams or changes its address. The last tests need
 * processes of their own, since they kill a server or take IPv6 away for good.
 */
#include "engine/net/link/Link.h"
#include "engine/linkRelay.h"
#include <chrono>
#include <csignal>
#include <cstddef>
#include <fmt/format.h>
#include <fstream>
#include <gmock/gmock.h>
#include <linux/filter.h>
#include <linux/seccomp.h>
#include <map>
#include <sys/prctl.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace testing;
using namespace std::chrono_literals;

namespace {
// i * 7 alone repeats every 256 bytes; adding i / 256 makes each such block differ from the one
// before, so that pieces put together in the wrong order are noticed. The first byte is start.
std::vector<uint8_t> Pattern(std::size_t size, uint8_t start = 0) {
    std::vector<uint8_t> bytes(size);
    for (std::size_t i = 0; i < size; ++i) bytes[i] = static_cast<uint8_t>(start + i * 7 + i / 256);
    return bytes;
}

// What one end was told, in order.
struct Heard {
    std::vector<LinkEvent> events;
    std::vector<std::vector<uint8_t>> reliable, unreliable;
    // Means something only once events holds Closed.
    LinkEnd end{};
    // Payloads are copied into vectors of their own, so tests can compare them long after the
    // callback has returned.
    void Take(LinkEvent event, Bytes bytes) {
        events.push_back(event);
        if (event == LinkEvent::Reliable) reliable.emplace_back(bytes.begin(), bytes.end());
        if (event == LinkEvent::Unreliable) unreliable.emplace_back(bytes.begin(), bytes.end());
        if (event == LinkEvent::Closed) end = EndOf(bytes);
    }
    bool Has(LinkEvent event) const { return std::ranges::count(events, event) > 0; }
};

// Resetting link is how a client leaves. What it heard stays readable, and Step passes over it
// from then on.
struct TestClient {
    std::unique_ptr<ClientTransport> link;
    Heard heard;
};

class RealLink : public Test {
protected:
    std::unique_ptr<LinkServer> server = ListenLink({"127.0.0.1"});
    // Keyed by the server's number of the link. Entries stay after Closed, so the size tells how
    // many different numbers have turned up.
    std::map<uint32_t, Heard> links;
    uint32_t newest = 0;
    std::vector<std::unique_ptr<TestClient>> clients;

    // Clients are held by pointer, so the reference returned stays good when later calls make the
    // vector grow.
    TestClient& Connect(const LinkAddress& address) {
        return *clients.emplace_back(new TestClient{ConnectLink(address), {}});
    }
    TestClient& Connect() { return Connect({"127.0.0.1", server->Port()}); }

    // One round for both ends. Flushing comes last, after both have received, and a server or
    // client that a test has reset is skipped.
    void Step() {
        if (server)
            server->Receive([&](LinkEvent event, uint32_t link, Bytes bytes) {
                if (event == LinkEvent::Opened) newest = link;
                links[link].Take(event, bytes);
            });
        for (const auto& client : clients)
            if (client->link)
                client->link->Receive([&](LinkEvent event, Bytes bytes) { client->heard.Take(event, bytes); });
        if (server) server->Flush();
        for (const auto& client : clients)
            if (client->link) client->link->Flush();
    }
    // Steps about once a millisecond and asks done after each step; false means that patience ran
    // out. With a done that is false each time it simply keeps both ends running for that long.
    template <class Done> bool Until(Done&& done, std::chrono::milliseconds patience = 8s) {
        for (const auto end = std::chrono::steady_clock::now() + patience; std::chrono::steady_clock::now() < end;
             std::this_thread::sleep_for(1ms)) {
            Step();
            if (done()) return true;
        }
        return false;
    }
    // The server's number of a client that has just come.
    uint32_t Open(TestClient& client) {
        // Cleared first, or the number of an earlier client would satisfy the wait at once. Only
        // one client may be opening at a time, since newest holds just the last number.
        newest = 0;
        EXPECT_TRUE(Until([&] { return client.heard.Has(LinkEvent::Opened) && newest; }));
        return newest;
    }
    // Reliable payloads both ways until all have come, in order and whole.
    void ExpectExact(uint32_t link, TestClient& client, int count) {
        std::vector<std::vector<uint8_t>> sent;
        // Payloads 7, 57, 107 and so on have 20'000 bytes, the others 10 + i, so small ones follow
        // right behind a big one and must not overtake it.
        for (int i = 0; i < count; ++i) sent.push_back(Pattern(i % 50 == 7 ? 20'000 : 10 + i, static_cast<uint8_t>(i)));
        // These references survive Step adding other links, because a std::map never moves its
        // entries.
        Heard &up = links[link], &down = client.heard;
        up.reliable.clear();
        down.reliable.clear();
        std::size_t next = 0;
        EXPECT_TRUE(Until(
            [&] {
                // At most one payload is offered each way per round; next moves on when both ends
                // have taken it, and a refusal is tried again after the next step.
                if (next < sent.size() && server->Send(link, Delivery::Reliable, sent[next]) &&
                    client.link->Send(Delivery::Reliable, sent[next])) {
                    ++next;
                }
                return up.reliable.size() >= sent.size() && down.reliable.size() >= sent.size();
            },
            30s))
            << up.reliable.size() << " and " << down.reliable.size() << " of " << count;
        EXPECT_TRUE(up.reliable == sent && down.reliable == sent);
    }
};

// The process number keeps test runs going on at the same time apart. The file does not exist on
// return, which is what a first start needs.
std::filesystem::path Fresh(const std::string& name) {
    const auto path = std::filesystem::temp_directory_path() / fmt::format("link-{}-{}", getpid(), name);
    std::filesystem::remove(path);
    return path;
}
}

TEST_F(RealLink, CarriesPayloadsOfEverySizeBothWays) {
    TestClient& client = Connect();
    const uint32_t link = Open(client);
    EXPECT_EQ(server->AddressOf(link), "127.0.0.1");
    std::vector<std::vector<uint8_t>> sent;
    // Small ones stand behind large ones on purpose: the 3 bytes may not arrive before the
    // 200'000. The client sends only the first six, up to 200'000 bytes.
    for (const std::size_t size : {1u, 100u, 1150u, 1200u, 20'000u, 200'000u, 3u, 3'000'000u, 5u})
        sent.push_back(Pattern(size, static_cast<uint8_t>(size)));
    for (const auto& each : sent) ASSERT_TRUE(server->Send(link, Delivery::Reliable, each));
    for (std::size_t i = 0; i < 6; ++i) ASSERT_TRUE(client.link->Send(Delivery::Reliable, sent[i]));
    // More than an Ethernet frame of 1500 bytes holds, yet it has to arrive as one payload.
    const auto state = Pattern(3000);
    ASSERT_TRUE(server->Send(link, Delivery::Unreliable, state));
    ASSERT_TRUE(Until([&] { return client.heard.reliable.size() == sent.size() && links[link].reliable.size() == 6; }));
    EXPECT_TRUE(client.heard.reliable == sent);
    EXPECT_THAT(links[link].reliable, ElementsAreArray(sent.begin(), sent.begin() + 6));
    EXPECT_THAT(client.heard.unreliable, ElementsAre(state));
}

TEST_F(RealLink, HoldsWithAFifthOfAllDatagramsLostAndTheRestRepeatedAndForged) {
    Relay relay(server->Port());
    // Applies to each way separately. What gets through is followed by a whole copy, a shortened
    // one and one with a flipped bit.
    relay.loss = 0.2;
    relay.hostile = true;
    TestClient& client = Connect({"127.0.0.1", relay.Port()});
    const uint32_t link = Open(client);
    ExpectExact(link, client, 200);
    for (int i = 0; i < 100; ++i) {
        server->Send(link, Delivery::Unreliable, Pattern(60, static_cast<uint8_t>(i)));
        Until([] { return false; }, 4ms);  // a datagram for each
    }
    Until([] { return false; }, 200ms);
    // A fifth lost leaves about 80 of 100. More than 100 would mean that a repeated datagram was
    // delivered twice.
    EXPECT_THAT(client.heard.unreliable, SizeIs(AllOf(Gt(50u), Le(100u))));  // none twice
}

TEST_F(RealLink, FollowsAPhoneToAnotherPortAndAnotherAddress) {
    Relay relay(server->Port());
    TestClient& client = Connect({"127.0.0.1", relay.Port()});
    const uint32_t link = Open(client);
    // The same address, but a new socket and so a new port; the second Roam changes the address
    // too. The server must keep the number of the link, hence one entry in links at the end.
    relay.Roam("127.0.0.1");
    ExpectExact(link, client, 5);
    relay.Roam("127.0.0.2");
    EXPECT_TRUE(Until([&] { return server->AddressOf(link) == "127.0.0.2"; }));
    ExpectExact(link, client, 5);
    EXPECT_THAT(links, SizeIs(1));
}

// Whoever opens one of the machine's addresses is answered from it.
TEST(Listening, EverywhereIsEachAddressOfTheMachine) {
    for (const char* everywhere : {"", "::", "0.0.0.0"}) {
        const auto server = ListenLink({.address = everywhere});
        for (const char* address : {"127.0.0.1", "127.0.0.2", "::1"}) {
            const auto client = ConnectLink({address, server->Port()});
            bool open = false;
            // The server is never polled here: the link has to open without any call of its
            // Receive or Flush. A client gets 2000 rounds, at least two seconds.
            for (int i = 0; i < 2000 && !open; ++i) {
                client->Receive([&](LinkEvent event, Bytes) { open |= event == LinkEvent::Opened; });
                std::this_thread::sleep_for(1ms);
            }
            EXPECT_TRUE(open) << everywhere << " " << address;
        }
    }
}

TEST_F(RealLink, ClosesAfterTheLastWordsAndNeverUsesANumberAgain) {
    TestClient& kicked = Connect();
    const uint32_t first = Open(kicked);
    TestClient& leaves = Connect();
    const uint32_t second = Open(leaves);
    // Sent and closed without a step between: the 50'000 bytes must still arrive before the client
    // hears Closed, while further sends are refused at once.
    server->Send(first, Delivery::Reliable, Pattern(50'000));
    server->Close(first);
    EXPECT_FALSE(server->Send(first, Delivery::Reliable, Pattern(1)));
    EXPECT_TRUE(Until([&] { return kicked.heard.Has(LinkEvent::Closed) && links[first].Has(LinkEvent::Closed); }));
    EXPECT_THAT(kicked.heard.reliable, ElementsAre(Pattern(50'000)));
    EXPECT_EQ(kicked.heard.end, LinkEnd::Left);
    // The other direction: the client sends and is destroyed with no Flush by the test, and the
    // server must still get the payload.
    leaves.link->Send(Delivery::Reliable, Pattern(5));
    leaves.link.reset();
    EXPECT_TRUE(Until([&] {
        return std::ranges::all_of(links, [](const auto& each) { return each.second.Has(LinkEvent::Closed); });
    }));
    EXPECT_THAT(links[second].reliable, SizeIs(1));

    // Two links before and twenty here make 22 entries. A number given out again would fall on an
    // old entry and leave fewer.
    for (int i = 0; i < 20; ++i) {
        Open(Connect());
        clients.back()->link.reset();
    }
    EXPECT_THAT(links, SizeIs(22));
    TestClient& last = Connect();
    server->Send(Open(last), Delivery::Reliable, Pattern(5));
    server.reset();  // an end in order: nobody has to wait for a time-out
    EXPECT_TRUE(Until([&] { return last.heard.Has(LinkEvent::Closed); }, 1s));
    EXPECT_THAT(last.heard.reliable, SizeIs(1));
}

TEST_F(RealLink, ReportsALinkThatFellSilentAtBothEnds) {
    Relay relay(server->Port());
    TestClient& client = Connect({"127.0.0.1", relay.Port()});
    const uint32_t link = Open(client);
    // The relay draws from 0 up to but not including 1 and drops what lies below loss, so nothing
    // passes either way any more.
    relay.loss = 1;
    EXPECT_TRUE(Until([&] { return client.heard.Has(LinkEvent::Closed) && links[link].Has(LinkEvent::Closed); }, 20s));
    EXPECT_EQ(client.heard.end, LinkEnd::Lost);
}

TEST_F(RealLink, ReportsAServerThatNeverAnswers) {
    // Bound but never read: the port exists, so the system reports no closed port and the client
    // has to give up by itself. Names under .invalid are reserved never to resolve.
    const Socket deaf(*ParseAddress("127.0.0.1", 0));
    TestClient &silent = Connect({"127.0.0.1", deaf.Port()}), &unknown = Connect({"no-such-server.invalid", 1});
    EXPECT_TRUE(Until([&] { return silent.heard.Has(LinkEvent::Closed) && unknown.heard.Has(LinkEvent::Closed); }));
    EXPECT_EQ(silent.heard.end, LinkEnd::NoAnswer);
    EXPECT_EQ(unknown.heard.end, LinkEnd::UnknownName);
}

TEST_F(RealLink, OneWhoFloodsOrDoesNotReadIsClosedAndNobodyElseDisturbed) {
    TestClient& floods = Connect();
    const uint32_t flood = Open(floods);
    TestClient& honest = Connect();
    const uint32_t link = Open(honest);
    // Three megabytes without a step between. Whether Send takes them all does not matter; the
    // server must close this link while the honest one goes on working.
    for (int i = 0; i < 3000; ++i) floods.link->Send(Delivery::Reliable, Pattern(1000));
    ExpectExact(link, honest, 50);
    EXPECT_TRUE(Until([&] { return links[flood].Has(LinkEvent::Closed) && floods.heard.Has(LinkEvent::Closed); }));

    TestClient& slow = Connect();
    const uint32_t full = Open(slow);
    // No step runs in this loop, so the client reads nothing and the server has to store it all.
    // Send must refuse before the hundredth megabyte.
    int taken = 0;
    while (server->Send(full, Delivery::Reliable, Pattern(1'000'000))) ASSERT_LT(++taken, 100);
    EXPECT_TRUE(Until([&] { return links[full].Has(LinkEvent::Closed) && slow.heard.Has(LinkEvent::Closed); }, 15s));
    ExpectExact(link, honest, 50);
}

TEST_F(RealLink, LetsPlayersInDuringAFloodOfForgedGreetings) {
    // Declared inside the test, so it is stopped and joined before the fixture takes the server
    // down. The fixed seed gives the same datagrams in each run.
    std::jthread flood([port = server->Port()](std::stop_token stop) {
        const Socket socket(*ParseAddress("127.0.0.1", 0));
        std::mt19937 dice(7);
        std::array<uint8_t, 96> forged;
        while (!stop.stop_requested()) {
            for (uint8_t& each : forged) each = static_cast<uint8_t>(dice());
            forged[0] = std::array<uint8_t, 6>{0, 0, 1, 2, 0x81, 0x82}[dice() % 6];
            // Three of four get bytes 1 and 2 from a narrow range instead of pure chance, and one
            // of eight in all is cut to between 0 and 95 bytes.
            if (dice() % 4) {
                forged[1] = 1;
                forged[2] = dice() % 3;
            }
            socket.Send({forged.data(), dice() % 8 ? forged.size() : dice() % forged.size()},
                {*ParseAddress("127.0.0.1", port), {}});
        }
    });
    for (int i = 0; i < 5; ++i) {
        TestClient& client = Connect();
        ExpectExact(Open(client), client, 5);
    }
    // Five clients, five links: no forged datagram may have opened one.
    EXPECT_THAT(links, SizeIs(5));
}

TEST(LinkKeys, AClientRemembersAServerAndRefusesAnother) {
    const auto key = Fresh("key"), other = Fresh("other"), known = Fresh("known");
    uint16_t port = 0;
    // Starts a server with the given key file and connects once, giving nothing if the link opened
    // and the reason if it closed. The first call lets the system choose the port and later ones
    // reuse it, so that the client meets the same address each time; known is kept between calls.
    const auto _try = [&](const std::filesystem::path& with) {
        const auto server = ListenLink({.address = "127.0.0.1", .port = port, .key = with});
        port = server->Port();
        const auto client = ConnectLink({"127.0.0.1", port, known});
        std::optional<LinkEnd> end;
        for (bool open = false; !open && !end; std::this_thread::sleep_for(1ms))
            client->Receive([&](LinkEvent event, Bytes bytes) {
                if (event == LinkEvent::Opened) open = true;
                if (event == LinkEvent::Closed) end = EndOf(bytes);
            });
        return end;
    };
    // The first start makes the key file and the second reads it again. After the refusal the old
    // key still works, so the refused one has not replaced it in known.
    EXPECT_EQ(_try(key), std::nullopt);
    EXPECT_EQ(_try(key), std::nullopt);
    EXPECT_EQ(_try(other), LinkEnd::OtherKey);
    EXPECT_EQ(_try(key), std::nullopt);
    EXPECT_EQ(std::filesystem::status(key).permissions(), std::filesystem::perms(0600));

    // A damaged key file must stop the start with an error that names it.
    std::ofstream(key) << "not a key";
    EXPECT_THAT([&] { ListenLink({.key = key}); }, ThrowsMessage<std::runtime_error>(HasSubstr(key.string())));
    const auto first = ListenLink({});
    EXPECT_THAT([&] { ListenLink({.port = first->Port()}); },
        ThrowsMessage<std::runtime_error>(HasSubstr(std::to_string(first->Port()))));
    for (const auto& file : {key, other, known}) std::filesystem::remove(file);
}

// Servers in processes of their own: one is killed, and the next one on its port knows nothing of the old links.
TEST(LinkProcesses, AClientNoticesThatItsServerWasStartedAgain) {
    const auto key = Fresh("key");
    // port goes in and comes out: 0 lets the system choose, and the child reports the real one
    // through the pipe. The read blocks until the child listens, so the caller can connect at
    // once. The child never leaves its loop and so never runs on into the rest of the tests; it
    // dies by stop or with its parent.
    const auto start = [&](uint16_t& port) {
        int wire[2];
        EXPECT_EQ(pipe(wire), 0);
        const pid_t child = fork();
        if (child == 0) {
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            const auto server = ListenLink({.address = "127.0.0.1", .port = port, .key = key});
            const uint16_t at = server->Port();
            if (write(wire[1], &at, sizeof at) != sizeof at) _exit(1);
            for (;; std::this_thread::sleep_for(1ms)) {
                server->Receive([&](LinkEvent event, uint32_t link, Bytes bytes) {
                    if (event == LinkEvent::Reliable) server->Send(link, Delivery::Reliable, bytes);
                });
                server->Flush();
            }
        }
        EXPECT_EQ(read(wire[0], &port, sizeof port), static_cast<ssize_t>(sizeof port));
        close(wire[0]);
        close(wire[1]);
        return child;
    };
    const auto stop = [](pid_t child) {
        // SIGKILL leaves the server no chance to say goodbye. Waiting for the process to end makes
        // sure that its port is free for the next one.
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
    };
    uint16_t port = 0;
    const pid_t first = start(port);
    const auto client = ConnectLink({"localhost", port});
    Heard heard;
    const auto until = [&](auto&& done) {
        for (int i = 0; i < 8000 && !done(); ++i, std::this_thread::sleep_for(1ms)) {
            client->Receive([&](LinkEvent event, Bytes bytes) { heard.Take(event, bytes); });
            client->Flush();
        }
        return done();
    };
    EXPECT_TRUE(until([&] { return heard.Has(LinkEvent::Opened); }));
    client->Send(Delivery::Reliable, Pattern(30'000));
    EXPECT_TRUE(until([&] { return heard.Has(LinkEvent::Reliable); }));
    EXPECT_THAT(heard.reliable, ElementsAre(Pattern(30'000)));
    stop(first);
    const pid_t second = start(port);
    // The second server has the same port and key but not the link, and the client must report
    // that as Lost.
    EXPECT_TRUE(until([&] { return heard.Has(LinkEvent::Closed); }));
    EXPECT_EQ(heard.end, LinkEnd::Lost);
    stop(second);
    std::filesystem::remove(key);
}

// A kernel without IPv6 refuses such sockets; a process can be made to believe that it has one.
TEST(LinkProcesses, WorksWithoutIPv6) {
    const auto play = [] {
        // Jump counts are relative to the next instruction. Anything but socket skips three to
        // ALLOW; socket has its first argument loaded, and a family other than AF_INET6 skips one
        // to ALLOW. Only socket(AF_INET6, ...) reaches the line that fails with EAFNOSUPPORT.
        sock_filter code[] = {
            BPF_STMT(BPF_LD | BPF_W | BPF_ABS, offsetof(seccomp_data, nr)),
            BPF_JUMP(BPF_JMP | BPF_JEQ | BPF_K, __NR_socket, 0, 3),
            BPF_STMT(BPF_LD | BPF_W | BPF_ABS, offsetof(seccomp_data, args)),
            BPF_JUMP(BPF_JMP | BPF_JEQ | BPF_K, AF_INET6, 0, 1),
            BPF_STMT(BPF_RET | BPF_K, SECCOMP_RET_ERRNO | EAFNOSUPPORT),
            BPF_STMT(BPF_RET | BPF_K, SECCOMP_RET_ALLOW),
        };
        const sock_fprog program{std::size(code), code};
        // Without PR_SET_NO_NEW_PRIVS an ordinary user may not install a filter. A filter cannot
        // be taken off again, which is why this runs in a child.
        if (prctl(PR_SET_NO_NEW_PRIVS, 1, 0, 0, 0) || prctl(PR_SET_SECCOMP, SECCOMP_MODE_FILTER, &program)) _exit(2);
        const auto server = ListenLink({});
        const auto client = ConnectLink({"localhost", server->Port()});
        for (int i = 0; i < 5000; ++i, std::this_thread::sleep_for(1ms)) {
            // _exit ends the child without the parent's clean-up. 0 means the link opened, 1 that
            // it never did, 2 that the filter was refused.
            client->Receive([](LinkEvent event, Bytes) {
                if (event == LinkEvent::Opened) _exit(0);
            });
            server->Receive([](LinkEvent, uint32_t, Bytes) {});
        }
        _exit(1);
    };
    const pid_t child = fork();
    if (child == 0) play();
    int result = -1;
    waitpid(child, &result, 0);
    // This is the raw wait status: 0 only for a normal exit with code 0, 256 for code 1, and not 0
    // for death by a signal.
    EXPECT_EQ(result, 0);
}
