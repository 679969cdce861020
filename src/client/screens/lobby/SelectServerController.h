#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include "lobby/ServerStatus.h"
#include <future>

struct GameServer {
    std::string name, address;
    uint16_t port = 7770, statusPort = 8080;
};
BOOST_DESCRIBE_STRUCT(GameServer, (), (name, address, port, statusPort))

// The servers that players can choose: those of content/servers.json, unless the command line (--server) names others.
struct GameServers {
    GameServers();
    std::vector<GameServer> all;
};

// The first panel: the list of servers. Each is asked for its status every 3 seconds. Only a server that is ready and
// has the client's version can be chosen.
class SelectServerController : public Screen {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
public:
    explicit SelectServerController(Screens& all);
    Rows* AllRows() { return &rows; }
    Q_INVOKABLE void ClickAction(int server);
    bool IsReady(std::string_view name) const;  // by the server's own last answer
    void Update(float seconds) override;
    Rows rows;

private:
    struct Entry {
        GameServer server;
        std::optional<ServerStatusResponse> status;  // empty: no answer, so the server counts as offline
        std::future<std::optional<ServerStatusResponse>> asked;
        bool heard = false;  // false until the first answer or failure
    };
    void Draw() override;
    std::vector<Entry> _entries;
    static constexpr float CheckEvery = 3;  // seconds
    float _lastServerCheck = CheckEvery;
};
