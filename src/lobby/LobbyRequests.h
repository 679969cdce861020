#pragma once
#include "engine/net/NetworkServer.h"
#include <deque>
#include <map>

// Runs the lobby requests of each connection one after another: while one waits for the database, the next ones wait in
// line. An account has one connection at most, so a handler may check something, wait, and still rely on it: no other
// request of the same account has run in between.
class LobbyRequests : public Component {
public:
    void Awake() override;
    void Update(float seconds) override;

    // `body` gets copies of its arguments, since it may still run when the connection is gone.
    template <class Self, class Message>
    void Handle(Self& self, Routine (Self::*body)(Ref<Connection>, Message), bool requireAuthentication) {
        NetworkServer::Of(GetWorld())
            .RegisterHandler<Message>(
                [this, &self, body](Connection& from, const Message& message) {
                    Add(from.ClientId(), {MessageBytes(message), [&self, body, from = Ref<Connection>(&from), message] {
                                              return (self.*body)(from, message);
                                          }});
                },
                requireAuthentication);
    }

private:
    struct Request {
        std::vector<uint8_t> message;
        std::function<Routine()> run;
    };
    struct Line {
        RoutineHandle running;
        std::vector<uint8_t> message;  // of the request that runs
        std::deque<Request> waiting;
    };
    void Add(uint32_t client, Request request);
    void Begin(Line& line, Request request);

    std::map<uint32_t, Line> _lines;
};
