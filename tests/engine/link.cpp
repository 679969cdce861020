#include "engine/net/link/Link.h"
#include <chrono>
#include <fstream>
#include <gmock/gmock.h>
#include <map>
#include <thread>

using namespace testing;
using namespace std::chrono_literals;

namespace {
std::vector<uint8_t> Pattern(std::size_t size, uint8_t start = 0) {
    std::vector<uint8_t> bytes(size);
    for (std::size_t i = 0; i < size; ++i) bytes[i] = static_cast<uint8_t>(start + i * 7 + i / 256);
    return bytes;
}

// What one end was told, in order.
struct Heard {
    std::vector<LinkEvent> events;
    std::vector<std::vector<uint8_t>> reliable, unreliable;
    LinkEnd end{};
    void Take(LinkEvent event, Bytes bytes) {
        events.push_back(event);
        if (event == LinkEvent::Reliable) reliable.emplace_back(bytes.begin(), bytes.end());
        if (event == LinkEvent::Unreliable) unreliable.emplace_back(bytes.begin(), bytes.end());
        if (event == LinkEvent::Closed) end = EndOf(bytes);
    }
    bool Has(LinkEvent event) const { return std::ranges::count(events, event) > 0; }
};

struct TestClient {
    std::unique_ptr<ClientTransport> link;
    Heard heard;
};

class RealLink : public Test {
protected:
    std::unique_ptr<LinkServer> server = ListenLink({"127.0.0.1"});
    std::map<uint32_t, Heard> links;
    std::vector<std::unique_ptr<TestClient>> clients;

    TestClient& Connect(const LinkAddress& address) {
        return *clients.emplace_back(new TestClient{ConnectLink(address), {}});
    }
    TestClient& Connect() { return Connect({"127.0.0.1", server->Port()}); }

    void Step() {
        if (server) server->Receive([&](LinkEvent event, uint32_t link, Bytes bytes) { links[link].Take(event, bytes); });
        for (const auto& client : clients)
            if (client->link) client->link->Receive([&](LinkEvent event, Bytes bytes) { client->heard.Take(event, bytes); });
        if (server) server->Flush();
        for (const auto& client : clients)
            if (client->link) client->link->Flush();
    }
    template <class Done> bool Until(Done&& done, std::chrono::milliseconds patience = 8s) {
        for (const auto end = std::chrono::steady_clock::now() + patience; std::chrono::steady_clock::now() < end; std::this_thread::sleep_for(1ms)) {
            Step();
            if (done()) return true;
        }
        return false;
    }
    uint32_t Newest() const { return links.rbegin()->first; }
};
}

TEST_F(RealLink, CarriesPayloadsOfEverySizeBothWays) {
    TestClient& client = Connect();
    ASSERT_TRUE(Until([&] { return client.heard.Has(LinkEvent::Opened) && !links.empty(); }));
    const uint32_t link = Newest();
    EXPECT_EQ(server->AddressOf(link), "127.0.0.1");
    EXPECT_THAT(client.heard.events, ElementsAre(LinkEvent::Opened));

    std::vector<std::vector<uint8_t>> sent;
    for (const std::size_t size : {1u, 100u, 1150u, 1200u, 20'000u, 200'000u, 3u, 3'000'000u, 5u}) sent.push_back(Pattern(size, static_cast<uint8_t>(size)));
    for (const auto& each : sent) ASSERT_TRUE(server->Send(link, Delivery::Reliable, each));
    for (std::size_t i = 0; i < 6; ++i) ASSERT_TRUE(client.link->Send(Delivery::Reliable, sent[i]));
    const auto state = Pattern(3000);
    ASSERT_TRUE(server->Send(link, Delivery::Unreliable, state));
    ASSERT_TRUE(Until([&] { return client.heard.reliable.size() == sent.size() && links[link].reliable.size() == 6; }));
    EXPECT_EQ(client.heard.reliable, sent);
    EXPECT_THAT(links[link].reliable, ElementsAreArray(sent.begin(), sent.begin() + 6));
    EXPECT_THAT(client.heard.unreliable, ElementsAre(state));
}
