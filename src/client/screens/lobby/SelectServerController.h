#pragma once
#include "client/controls/Rows.h"
#include "client/screens/Screen.h"
#include "lobby/ServerStatus.h"
#include <future>

// A server that players can choose: content/servers.json.
struct GameServer {
    std::string name, address;
    uint16_t port = 7770, statusPort = 8080;
};
BOOST_DESCRIBE_STRUCT(GameServer, (), (name, address, port, statusPort))

// The list of servers. Each is asked every 3 seconds how it is; only one that is ready and of our version can be chosen.
class SelectServerController : public Screen {
    Q_OBJECT
    Q_PROPERTY(Rows* rows READ AllRows CONSTANT)
public:
    explicit SelectServerController(Screens& all);
    Rows* AllRows() { return &rows; }
    Q_INVOKABLE void ClickAction(int server);
    void Update(float seconds) override;
    Rows rows;

private:
    struct Entry {
        GameServer server;
        std::optional<ServerStatusResponse> status;     // none: offline
        std::future<std::optional<ServerStatusResponse>> asked;
    };
    void Draw() override;
    std::vector<Entry> entries_;
    float lastServerCheck_ = 3;
};
