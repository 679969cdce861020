#pragma once
#include "engine/net/NetworkServer.h"
#include <deque>
#include <map>

// Runs the lobby's requests of a connection one after another: while one waits for the database, the next ones wait in
// line. All tests followed by a change rest on it, since an account has one connection at most.
class LobbyRequests : public Component {
public:
    void Awake() override;
    void Update(float seconds) override;

    // The body gets copies, since it may go on when the connection is gone.
    template <class Self, class Message>
    void Handle(Self& self, Routine (Self::*body)(Ref<Connection>, Message), bool requireAuthentication) {
        NetworkServer::Of(GetWorld())
            .RegisterHandler<Message>(
                [this, &self, body](Connection& from, const Message& message) {
                    Add(from.ClientId(),
                        [&self, body, from = Ref<Connection>(&from), message] { return (self.*body)(from, message); });
                },
                requireAuthentication);
    }

private:
    using Request = std::function<Routine()>;
    struct Line {
        RoutineHandle running;
        std::deque<Request> waiting;
    };
    void Add(uint32_t client, Request request);

    std::map<uint32_t, Line> _lines;
};
