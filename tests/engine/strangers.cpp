#include "engine/linkRelay.h"
#include "support/Stranger.h"
#include <gmock/gmock.h>
#include <map>

using namespace testing;
using namespace std::chrono_literals;

namespace {
// A server that answers what it is asked, one honest client, and somebody who writes the library's commands by hand.
class Strangers : public Test {
protected:
    void SetUp() override {
        honest = ConnectLink({"127.0.0.1", server->Port()});
        ASSERT_TRUE(IsAnswered(8s));  // opening the link takes long on a busy machine
        ASSERT_TRUE(Until([&] { return stranger.IsOpen(); }, 8s, [&] { stranger.Serve(); }));
    }

    bool Until(
        const std::function<bool()>& done, std::chrono::milliseconds patience = 8s,
        const std::function<void()>& step = [] {}) {
        for (const auto end = std::chrono::steady_clock::now() + patience; std::chrono::steady_clock::now() < end;
             std::this_thread::sleep_for(1ms)) {
            step();
            Serve();
            if (done()) return true;
        }
        return false;
    }
    void Serve() {
        server->Receive([&](LinkEvent event, uint32_t link, Bytes bytes) {
            heard[link].push_back(event);
            if (event == LinkEvent::Reliable && answers) server->Send(link, Delivery::Reliable, bytes);
        });
        server->Flush();
    }
    // Whether the honest client gets an answer in time.
    bool IsAnswered(std::chrono::milliseconds patience = 500ms) {
        const uint8_t question = 1;
        bool asked = false, answered = false;
        return Until([&] { return answered; }, patience,
            [&] {
                honest->Receive([&](LinkEvent event, Bytes) { answered |= event == LinkEvent::Reliable; });
                if (!asked) asked = honest->Send(Delivery::Reliable, BytesOf(question));
                honest->Flush();
            });
    }
    bool IsCut() {
        return std::ranges::any_of(heard, [](const auto& each) { return each.second.back() == LinkEvent::Closed; });
    }

    std::unique_ptr<LinkServer> server = ListenLink({.address = "127.0.0.1", .threads = 1});
    std::unique_ptr<ClientTransport> honest;
    Stranger stranger{server->Port()};
    std::map<uint32_t, std::vector<LinkEvent>> heard;
    bool answers = true;
};
}

// ENet would keep each of these in a list that it searches for each further one.
TEST_F(Strangers, NobodyWaitsForPayloadsThatCanNeverBeHandedOver) {
    const std::array<uint8_t, 1> byte{};
    const std::array<std::function<void(uint16_t)>, 4> floods{
        [&](uint16_t i) { stranger.Write(Stranger::Unreliable(1, 60'000 - i, 0)); },
        [&](uint16_t i) { stranger.Write(Stranger::Unreliable(1, 60'000 - i, 1), byte); },
        [&](uint16_t i) { stranger.Write(Stranger::Reliable(20'000 - i, 1), byte); },
        [&](uint16_t i) { stranger.Write(Stranger::Reliable(2 + i, 0)); },
    };
    for (const auto& flood : floods) {
        for (uint16_t i = 0; i < 1000; ++i) flood(i);
        stranger.Leave();
        EXPECT_TRUE(IsAnswered());
    }
    stranger.Write(Stranger::Reliable(1, 1), byte);  // what is in order still arrives, and alone
    stranger.Leave();
    EXPECT_TRUE(Until([&] {
        return std::ranges::any_of(heard, [](const auto& each) {
            return each.second == std::vector{LinkEvent::Opened, LinkEvent::Reliable};
        });
    }));
    EXPECT_FALSE(IsCut());
}

TEST_F(Strangers, ALinkThatSendsThousandsOfCommandsIsCut) {
    for (int i = 0; i < 4000; ++i) stranger.Write(Stranger::Ping());
    stranger.Leave();
    EXPECT_FALSE(Until([&] { return IsCut(); }, 1500ms));
    for (int i = 0; i < 10'000; ++i) stranger.Write(Stranger::Ping());
    stranger.Leave();
    EXPECT_TRUE(Until([&] { return IsCut(); }));
    EXPECT_TRUE(IsAnswered());
}

TEST_F(Strangers, ALinkThatConfirmsNothingIsCut) {
    const std::array<uint8_t, 1> byte{};
    stranger.Write(Stranger::Reliable(1, 1), byte);
    stranger.Leave();
    uint32_t link = 0;
    ASSERT_TRUE(Until([&] {
        for (const auto& [number, events] : heard)
            if (events.size() == 2 && events.back() == LinkEvent::Reliable) link = number;
        return link != 0;
    }));
    for (int i = 0; i < 1900; ++i) server->Send(link, Delivery::Reliable, byte);
    EXPECT_FALSE(Until([&] { return IsCut(); }, 300ms));
    for (int i = 0; i < 200; ++i) server->Send(link, Delivery::Reliable, byte);
    EXPECT_TRUE(Until([&] { return IsCut(); }));
    EXPECT_TRUE(IsAnswered());
}

// ENet never takes the bytes of incomplete payloads off its count, and ends a link whose count is too high.
TEST_F(Strangers, PayloadsThatLostAPartAreForgotten) {
    Relay relay(server->Port());
    relay.loss = 0.1;
    struct Player : Client {
        using Client::Client;
        std::size_t Waiting() const { return _peer->totalWaitingData; }
    } player({"127.0.0.1", relay.Port()});
    int whole = 0;
    const auto receive = [&] {
        player.Receive([&](LinkEvent event, Bytes) { whole += event == LinkEvent::Unreliable; });
        player.Flush();
    };
    ASSERT_TRUE(Until([&] { return heard.size() == 3; }, 8s, receive));
    const std::vector<uint8_t> crowd(5000);
    int sent = 0;
    EXPECT_TRUE(Until(
        [&] {
            server->Send(heard.rbegin()->first, Delivery::Unreliable, crowd);
            return ++sent >= 500;
        },
        8s, receive));
    EXPECT_LT(whole, 450);
    // They are taken off the count while no other payload is on its way. On a busy machine that needs a pause between
    // two, as there is between the ticks of a server.
    relay.loss = 0;
    EXPECT_TRUE(Until(
        [&] {
            if (++sent % 50 == 0) server->Send(heard.rbegin()->first, Delivery::Unreliable, crowd);
            return player.Waiting() == 0;
        },
        8s, receive))
        << player.Waiting();
}

// The library has 65,535 numbers for unreliable payloads: enough for an hour. Then it sends one payload reliably and
// begins anew, and the payloads behind that must not count as those of a liar.
TEST_F(Strangers, APlayerIsStillHeardAfterAnHour) {
    struct Player : Client {
        using Client::Client;
        void Age() { _peer->channels[1].outgoingUnreliableSequenceNumber = 65'500; }
    } player({"127.0.0.1", server->Port()});
    const auto receive = [&] {
        player.Receive([](LinkEvent, Bytes) {});
        player.Flush();
    };
    ASSERT_TRUE(Until([&] { return heard.size() == 3; }, 8s, receive));
    receive();
    player.Age();
    const std::array<uint8_t, 1> byte{};
    for (int i = 0; i < 100; ++i) {
        player.Send(Delivery::Unreliable, byte);
        receive();
        std::this_thread::sleep_for(1ms);
    }
    EXPECT_TRUE(
        Until([&] { return std::ranges::count(heard.rbegin()->second, LinkEvent::Unreliable) >= 95; }, 2s, receive))
        << std::ranges::count(heard.rbegin()->second, LinkEvent::Unreliable);
}
