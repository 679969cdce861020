#include "lobby/LobbyRequests.h"

static constexpr std::size_t MostWaiting = 8;  // a client's screens never send more

void LobbyRequests::Awake() {
    NetworkServer::Of(GetWorld()).OnConnection.Listen(this, [this](Connection* connection, bool came) {
        if (!came) _lines.erase(connection->ClientId());
    });
}

void LobbyRequests::Add(uint32_t client, Request request) {
    Line& line = _lines[client];
    if (line.waiting.empty() && !line.running.Running()) {
        line.running = GetWorld().GetRoutines().Start(request(), nullptr);
    } else if (line.waiting.size() < MostWaiting) {
        line.waiting.push_back(std::move(request));
        WantUpdates();
    }
}

void LobbyRequests::Update(float) {
    bool waits = false;
    for (auto& [client, line] : _lines) {
        if (!line.waiting.empty() && !line.running.Running()) {
            const Request next = std::move(line.waiting.front());
            line.waiting.pop_front();
            line.running = GetWorld().GetRoutines().Start(next(), nullptr);
        }
        waits |= !line.waiting.empty();
    }
    WantUpdates(waits);
}
