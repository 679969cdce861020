#include "lobby/ServerStatus.h"
#include "engine/base/Log.h"
#include <httplib.h>

namespace {
// A silent or slow asker holds one of these threads for at most this long at a time.
constexpr std::size_t Threads = 4;
constexpr std::chrono::seconds Patience{2};

bool IsStatus(const std::string& path) { return path == "/status" || path.starts_with("/status/"); }
}

ServerStatus::ServerStatus(uint16_t port) : listener_(std::make_unique<httplib::Server>()) {
    listener_->new_task_queue = [] { return new httplib::ThreadPool(Threads); };
    listener_->set_read_timeout(Patience).set_write_timeout(Patience).set_keep_alive_max_count(1);
    // The library's own choice would let a second server share the port in silence.
    listener_->set_socket_options([](socket_t socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    // Before the routing, so that every method gets the answer and no body is read.
    listener_->set_pre_routing_handler([this](const httplib::Request& request, httplib::Response& response) {
        if (!IsStatus(request.path)) return httplib::Server::HandlerResponse::Unhandled;
        const ServerStatusResponse status{isLoading_ ? ServerStatusType::Loading : ServerStatusType::Started, onlinePlayers_, VAELMOOR_VERSION};
        response.set_content(Json::Write(status), "application/json");
        return httplib::Server::HandlerResponse::Handled;
    });
    if (!listener_->bind_to_port("0.0.0.0", port)) {
        Log::Error("[ServerStatus] Port {} cannot be used for the HTTP status endpoint: players will see this server offline.", port);
        return;
    }
    thread_ = std::thread([this] { listener_->listen_after_bind(); });
    Log::Info("[ServerStatus] HTTP status endpoint listening on :{}/status/", port);
}

ServerStatus::~ServerStatus() {
    if (!thread_.joinable()) return;
    while (!listener_->is_running()) std::this_thread::yield();     // stop() does nothing before the thread has begun to listen
    listener_->stop();
    thread_.join();
}
