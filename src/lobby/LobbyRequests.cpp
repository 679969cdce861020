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
        Begin(line, std::move(request));
    } else if (line.running.Running() && line.message == request.message) {
        // The player did not want to wait and asked again. A second run would report an error for what has worked.
    } else if (line.waiting.size() < MostWaiting) {
        line.waiting.push_back(std::move(request));
        WantUpdates();
    }
}

void LobbyRequests::Begin(Line& line, Request request) {
    line.message = std::move(request.message);
    line.running = GetWorld().GetRoutines().Start(request.run(), nullptr);
}

void LobbyRequests::Update(float) {
    bool waits = false;
    for (auto& [client, line] : _lines) {
        if (!line.waiting.empty() && !line.running.Running()) {
            Request next = std::move(line.waiting.front());
            line.waiting.pop_front();
            Begin(line, std::move(next));
        }
        waits |= !line.waiting.empty();
    }
    WantUpdates(waits);
}
