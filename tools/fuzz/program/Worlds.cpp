#include "Decoders.h"
#include "engine/net/NetworkClient.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/PredictedMove.h"
#include "engine/net/Templates.h"
#include "engine/base/Log.h"

namespace {
class Body : public NetworkBehaviour {
public:
    void CmdAdd(FromOwner, int by) { number += by % 100; }
    void CmdSay(FromAnyone, const std::string& text, const std::vector<uint16_t>& to) { said += text.size() + to.size(); }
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
    void Simulate(const MoveData& input, float seconds) override { Owner().SetPosition(Position() + input.Direction().Normalized() * seconds); }
};

void RegisterFigure() {
    static const bool once = (Templates::Register("Figure", [](Object& object) { object.Add<Body>(), object.Add<Walker>(); }), true);
    (void)once;
}

struct Payload { bool reliable; std::vector<uint8_t> bytes; };

class ToServer : public ServerTransport {
public:
    explicit ToServer(std::vector<Payload>& waiting) : waiting_(waiting) {}
    void Receive(const Take& take) override {
        if (!open_) take(LinkEvent::Opened, ++link_, {});
        open_ = true;
        for (const Payload& each : std::exchange(waiting_, {}))
            if (open_) take(each.reliable ? LinkEvent::Reliable : LinkEvent::Unreliable, link_, each.bytes);
        if (!open_) take(LinkEvent::Closed, link_, {});
    }
    bool Send(uint32_t, Delivery, Bytes) override { return open_; }
    void Flush() override {}
    void Close(uint32_t) override { open_ = false; }
    std::string AddressOf(uint32_t) const override { return "203.0.113.7"; }

private:
    std::vector<Payload>& waiting_;
    uint32_t link_ = 0;
    bool open_ = false;
};

class ToClient : public ClientTransport {
public:
    explicit ToClient(std::vector<Payload>& waiting) : waiting_(waiting) {}
    void Receive(const Take& take) override {
        if (!std::exchange(open_, true)) take(LinkEvent::Opened, {});
        for (const Payload& each : std::exchange(waiting_, {})) take(each.reliable ? LinkEvent::Reliable : LinkEvent::Unreliable, each.bytes);
    }
    bool Send(Delivery, Bytes) override { return true; }
    void Flush() override {}
    int RoundTrip() const override { return 50; }

private:
    std::vector<Payload>& waiting_;
    bool open_ = false;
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
    if (fed++ % 256 == 0) {                             // or thousands of objects would gather
        RegisterFigure();
        waiting.clear();
        world = std::make_unique<World>(World::Role::Client, 1);
        NetworkClient::Of(*world).Connect(std::make_unique<ToClient>(waiting));
        NetworkClient::Of(*world).Frame(0.05f);
    }
    waiting.push_back(PayloadOf(bytes));
    NetworkClient::Of(*world).Frame(0.05f);
}
