#include "Decoders.h"
#include "engine/base/Log.h"
#include "engine/net/NetworkClient.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/PredictedMove.h"
#include "engine/net/Templates.h"

namespace {
class Body : public NetworkBehaviour {
public:
    void CmdAdd(FromOwner, int by) { number += by % 100; }
    void CmdSay(FromAnyone, const std::string& text, const std::vector<uint16_t>& to) {
        said += text.size() + to.size();
    }
    void RpcShout(ToAll, const std::string& text) { said += text.size(); }
    void TargetList(ToOwner, const std::vector<std::string>& all) { said += all.size(); }
    CALLS(Body, NetworkBehaviour, CmdAdd, CmdSay, RpcShout, TargetList)

    SyncValue<int> number{this};
    SyncValue<std::string> name{this, SeenBy::Owner};
    SyncDictionary<int, std::string> items{this, SeenBy::Owner};
    SyncList<int> marks{this};
    uint64_t said = 0;
};

class Walker : public PredictedMove {
public:
    MoveData BuildMoveData() override { return {}; }
    void Simulate(const MoveData& input, float seconds) override {
        Owner().SetPosition(Position() + input.Direction().Normalized() * seconds);
    }
};

void RegisterFigure() {
    static const bool once = (Templates::Register("Figure",
                                  [](Object& object) {
                                      object.Add<Body>();
                                      object.Add<Walker>();
                                  }),
        true);
    (void)once;
}

struct Payload {
    bool reliable;
    std::vector<uint8_t> bytes;
};

class ToServer : public ServerTransport {
public:
    explicit ToServer(std::vector<Payload>& waiting) : _waiting(waiting) {}
    void Receive(const Take& take) override {
        if (!_open) take(LinkEvent::Opened, ++_link, {});
        _open = true;
        for (const Payload& each : std::exchange(_waiting, {}))
            if (_open) take(each.reliable ? LinkEvent::Reliable : LinkEvent::Unreliable, _link, each.bytes);
        if (!_open) take(LinkEvent::Closed, _link, {});
    }
    bool Send(uint32_t, Delivery, Bytes) override { return _open; }
    void Flush() override {}
    void Close(uint32_t) override { _open = false; }
    std::string AddressOf(uint32_t) const override { return "203.0.113.7"; }

private:
    std::vector<Payload>& _waiting;
    uint32_t _link = 0;
    bool _open = false;
};

class ToClient : public ClientTransport {
public:
    explicit ToClient(std::vector<Payload>& waiting) : _waiting(waiting) {}
    void Receive(const Take& take) override {
        if (!std::exchange(_open, true)) take(LinkEvent::Opened, {});
        for (const Payload& each : std::exchange(_waiting, {}))
            take(each.reliable ? LinkEvent::Reliable : LinkEvent::Unreliable, each.bytes);
    }
    bool Send(Delivery, Bytes) override { return true; }
    void Flush() override {}
    int RoundTrip() const override { return 50; }

private:
    std::vector<Payload>& _waiting;
    bool _open = false;
};

Payload PayloadOf(Bytes bytes) {
    if (bytes.empty()) return {};
    return {bytes[0] % 4 != 0, {bytes.begin() + 1, bytes.end()}};
}
}

void FeedServer(Bytes bytes) {
    static std::vector<Payload> waiting;
    static Tracked ears;
    static World* const world = [] {
        RegisterFigure();
        auto* made = new World(World::Role::Server, 1);
        NetworkServer& server = NetworkServer::Of(*made);
        server.Start(std::make_unique<ToServer>(waiting));
        server.OnConnection.Listen(&ears, [made, &server](Connection* connection, bool came) {
            if (!came) return;
            server.Authenticate(*connection);
            const World::Use use(*made);
            server.Spawn(Templates::Create(*made, "Figure"), connection);
        });
        server.Frame();
        return made;
    }();
    waiting.push_back(PayloadOf(bytes));
    NetworkServer::Of(*world).Frame();
}

void FeedClient(Bytes bytes) {
    static std::vector<Payload> waiting;
    static std::unique_ptr<World> world;
    static int fed = 0;
    if (fed++ % 256 == 0) {  // or thousands of objects would gather
        RegisterFigure();
        waiting.clear();
        world = std::make_unique<World>(World::Role::Client, 1);
        NetworkClient::Of(*world).Connect(std::make_unique<ToClient>(waiting));
        NetworkClient::Of(*world).Frame(0.05f);
    }
    waiting.push_back(PayloadOf(bytes));
    NetworkClient::Of(*world).Frame(0.05f);
}
