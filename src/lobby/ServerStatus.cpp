#include "lobby/ServerStatus.h"
#include "engine/base/Log.h"
#include <httplib.h>

namespace {
// A silent or slow asker holds one of these threads for at most this long at a time.
constexpr std::size_t Threads = 4;
constexpr std::chrono::seconds Patience{2};

bool IsStatus(const std::string& path) { return path == "/status" || path.starts_with("/status/"); }
}

ServerStatus::ServerStatus(uint16_t port) : _listener(std::make_unique<httplib::Server>()) {
    _listener->new_task_queue = [] { return new httplib::ThreadPool(Threads); };
    _listener->set_read_timeout(Patience).set_write_timeout(Patience).set_keep_alive_max_count(1);
    // The library's own choice would let a second server share the port in silence.
    _listener->set_socket_options([](socket_t socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    // Before the routing, so that every method gets the answer and no body is read.
    _listener->set_pre_routing_handler([this](const httplib::Request& request, httplib::Response& response) {
        if (!IsStatus(request.path)) return httplib::Server::HandlerResponse::Unhandled;
        const ServerStatusResponse status{_isLoading ? ServerStatusType::Loading : ServerStatusType::Started, _onlinePlayers, VAELMOOR_VERSION};
        response.set_content(Json::Write(status), "application/json");
        return httplib::Server::HandlerResponse::Handled;
    });
    if (!_listener->bind_to_port("0.0.0.0", port)) {
        Log::Error("[ServerStatus] Port {} cannot be used for the HTTP status endpoint: players will see this server offline.", port);
        return;
    }
    _thread = std::thread([this] { _listener->listen_after_bind(); });
    Log::Info("[ServerStatus] HTTP status endpoint listening on :{}/status/", port);
}

ServerStatus::~ServerStatus() {
    if (!_thread.joinable()) return;
    while (!_listener->is_running()) std::this_thread::yield();     // stop() does nothing before the thread has begun to listen
    _listener->stop();
    _thread.join();
}
