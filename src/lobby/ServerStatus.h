#pragma once
#include "engine/base/Json.h"
#include <atomic>
#include <future>
#include <memory>
#include <optional>
#include <thread>

enum class ServerStatusType : int32_t { Unknown, Loading, Started };

struct ServerStatusResponse {
    ServerStatusType Status = ServerStatusType::Unknown;
    int32_t OnlinePlayers = 0;
    std::string Version;
};
BOOST_DESCRIBE_STRUCT(ServerStatusResponse, (), (Status, OnlinePlayers, Version))

// Answers over plain HTTP, on a thread of its own, whether the server is up: players' server lists ask every few
// seconds, and so does whoever starts a server.
class ServerStatus {
public:
    explicit ServerStatus(uint16_t port);  // a port in use is logged, and the game goes on without
    ~ServerStatus();

    void Show(bool isLoading, std::size_t onlinePlayers) {
        _isLoading = isLoading;
        _onlinePlayers = static_cast<int32_t>(onlinePlayers);
    }
    bool IsListening() const { return _thread.joinable(); }

private:
    struct Listener;
    std::unique_ptr<Listener> _listener;
    std::thread _thread;
    std::atomic<bool> _isLoading = true;
    std::atomic<int32_t> _onlinePlayers = 0;
};

// A client's question for it. Empty: no answer, or not that of a server of this game. It runs on a thread of its own,
// for which nobody waits: a server that answers a byte a second keeps no closed client alive.
std::future<std::optional<ServerStatusResponse>> AskForStatus(std::string address, uint16_t port);
