/*
 * Tells over HTTP whether this server is up, and asks other servers the same. On the answering
 * side one thread runs the loop: Accept passes each connection to Take, which drops it or gives it
 * to an Asker, and that reads one header, writes one answer and drains what is left. The game's
 * side reaches this thread only through two atomics, so the counts of askers need no lock. The
 * asking side runs one coroutine on a detached thread and delivers through a future.
 */
#include "lobby/ServerStatus.h"
#include "engine/base/Log.h"
#include "foundation/Version.h"
#include "lobby/Allowances.h"
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ip/v6_only.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/use_future.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>

namespace asio = boost::asio;
namespace http = boost::beast::http;
using asio::ip::tcp;
using boost::system::error_code;

namespace {
// So much and so long for each connection, whatever its other end sends or holds back.
constexpr std::size_t LongestRequest = 4 << 10, LongestAnswer = 4 << 10, MostAtOnce = 500;
constexpr int MostOfHousehold = 20;
constexpr std::chrono::seconds Patience{2};

// A bare prefix test would also take "/statuses"; here the name must end, or go on with a slash or
// a question mark.
bool IsStatus(std::string_view path) {
    return path == "/status" || path.starts_with("/status/") || path.starts_with("/status?");
}
}

struct ServerStatus::Listener {
    // Nobody keeps a list of these: the handler of the pending operation holds the only lasting
    // reference. When a handler starts nothing further, the Asker goes, its socket closes and its
    // place is free again.
    struct Asker : std::enable_shared_from_this<Asker> {
        Asker(Listener& at, tcp::socket socket, std::string household)
            : at(at), household(std::move(household)), link(std::move(socket)) {
            ++at.askers;
            // The parameter of the same name has been moved from by now, so this must read the
            // member.
            ++at.askersOf[this->household];
        }
        ~Asker() {
            --at.askers;
            // Erased at zero, so that the map holds only households with an open connection.
            if (--at.askersOf[household] == 0) at.askersOf.erase(household);
        }

        void Answer() {
            link.expires_after(Patience);  // for all that follows
            // A header above 4096 bytes ends in an error, and the connection closes without an
            // answer.
            request.header_limit(LongestRequest);
            http::async_read_header(
                link, received, request, [self = shared_from_this()](error_code error, std::size_t) {
                    if (error) return;
                    const auto path = self->request.get().target();
                    const bool known = IsStatus({path.data(), path.size()});
                    self->answer.result(known ? http::status::ok : http::status::not_found);
                    self->answer.set(http::field::content_type, "application/json");
                    self->answer.keep_alive(false);
                    if (known) self->answer.body() = self->at.text();
                    // Must follow the body, because it derives Content-Length from it.
                    self->answer.prepare_payload();
                    http::async_write(self->link, self->answer, [self](error_code, std::size_t) {
                        error_code ignored;
                        // Ends only the sending half: the other end sees that the answer is
                        // complete, while Drain can still read.
                        self->link.socket().shutdown(tcp::socket::shutdown_send, ignored);
                        self->Drain();
                    });
                });
        }
        // Closed with something unread, the link would take the answer back.
        void Drain() {
            // The bytes are overwritten unread. The chain ends with an error, when the other end
            // closes or the two seconds of Answer run out.
            link.async_read_some(asio::buffer(trash), [self = shared_from_this()](error_code error, std::size_t) {
                if (!error) self->Drain();
            });
        }

        Listener& at;
        const std::string household;
        boost::beast::tcp_stream link;
        boost::beast::flat_buffer received{LongestRequest};
        http::request_parser<http::empty_body> request;
        http::response<http::string_body> answer;
        std::array<char, 1024> trash;
    };

    void Open(uint16_t number) {
        error_code none;
        // An error here is no failure: a machine without IPv6 goes on with IPv4 alone. The later
        // calls throw, which the constructor catches.
        port.open(tcp::v6(), none);  // which takes IPv4 as well
        const bool six = !none;
        // Has to be set before bind.
        if (six) port.set_option(asio::ip::v6_only(false));
        else port.open(tcp::v4());
        port.set_option(tcp::acceptor::reuse_address(true));
        port.bind({six ? tcp::v6() : tcp::v4(), number});
        port.listen();
    }
    // One that is not taken is closed at once.
    void Take(tcp::socket socket) {
        // Set if the client has already left; the address then means nothing, and the check below
        // drops the socket.
        error_code gone;
        asio::ip::address from = socket.remote_endpoint(gone).address();
        // The IPv6 port reports IPv4 clients in mapped form; Household and IsThisMachine get the
        // plain IPv4 address instead.
        if (from.is_v6() && from.to_v6().is_v4_mapped())
            from = asio::ip::make_address_v4(asio::ip::v4_mapped, from.to_v6());
        const std::string address = from.to_string(), household = Household(address);
        const auto known = askersOf.find(household);
        // With 20 connections open, a household's 21st is refused. This machine is exempt, but not
        // from the 500 for everybody.
        const bool tooMany = known != askersOf.end() && known->second >= MostOfHousehold && !IsThisMachine(address);
        if (!gone && !tooMany && askers < MostAtOnce)
            std::make_shared<Asker>(*this, std::move(socket), household)->Answer();
    }
    void Accept() {
        port.async_accept([this](error_code error, tcp::socket socket) {
            if (!error) Take(std::move(socket));
            // Not a recursion: the handler runs later, from the loop. There is always an accept or
            // a pause pending, which keeps run() from returning.
            if (!error) return Accept();
            pause.expires_after(std::chrono::milliseconds(100));  // the process may have too many files open
            pause.async_wait([this](error_code) { Accept(); });
        });
    }

    // These stand before the loop on purpose: destroying the loop destroys the handlers left in
    // it, and with them Askers, whose destructor still counts down here.
    std::size_t askers = 0;
    std::unordered_map<std::string, int> askersOf;  // by household
    std::function<std::string()> text;
    asio::io_context loop{1};
    tcp::acceptor port{loop};
    asio::steady_timer pause{loop};
};

ServerStatus::ServerStatus(uint16_t port) : _listener(std::make_unique<Listener>()) {
    // Called on the listener's thread, for each known request. Before the first Show it reports
    // Loading.
    _listener->text = [this] {
        return Json::Write(ServerStatusResponse{
            _isLoading ? ServerStatusType::Loading : ServerStatusType::Started, _onlinePlayers, GameVersion});
    };
    try {
        _listener->Open(port);
    } catch (const std::exception&) {
        Log::Error(
            "[ServerStatus] Port {} cannot be used for the HTTP status endpoint: players will see this server offline.",
            port);
        return;
    }
    // Must come before run(), which returns at once if there is nothing to wait for.
    _listener->Accept();
    _thread = std::thread([this] { _listener->loop.run(); });
    Log::Info("[ServerStatus] HTTP status endpoint listening on :{}/status/", port);
}

ServerStatus::~ServerStatus() {
    // Drops open connections instead of waiting for them. The join must come before the members
    // go, since the thread uses them; there is no thread if the port could not be opened.
    _listener->loop.stop();
    if (_thread.joinable()) _thread.join();
}

namespace {
asio::awaitable<std::string> FetchStatus(std::string address, uint16_t port) {
    boost::beast::tcp_stream link(co_await asio::this_coro::executor);
    // Blocks, which holds up nobody: this coroutine is alone on its loop. The two seconds start
    // only after it.
    const auto found = tcp::resolver(link.get_executor()).resolve(address, std::to_string(port));
    link.expires_after(Patience);  // for all that follows
    co_await link.async_connect(found, asio::use_awaitable);
    http::request<http::empty_body> question(http::verb::get, "/status", 11);
    question.set(http::field::host, address);
    co_await http::async_write(link, question, asio::use_awaitable);
    boost::beast::flat_buffer received(LongestAnswer);
    http::response_parser<http::string_body> answer;
    answer.body_limit(LongestAnswer);
    co_await http::async_read(link, received, answer, asio::use_awaitable);
    co_return answer.get().result() == http::status::ok ? answer.get().body() : "";
}
}

std::future<std::optional<ServerStatusResponse>> AskForStatus(std::string address, uint16_t port) {
    // With std::async the future's destructor would wait for the thread; that of a packaged_task
    // does not.
    std::packaged_task<std::optional<ServerStatusResponse>()> ask([=]() -> std::optional<ServerStatusResponse> {
        try {
            asio::io_context loop;
            auto text = asio::co_spawn(loop, FetchStatus(address, port), asio::use_future);
            // The coroutine advances only in here, so get() before it would wait forever. Whatever
            // FetchStatus threw comes out of get() and becomes an empty result.
            loop.run();
            return Json::Read<ServerStatusResponse>(Json::Parse(text.get()));
        } catch (const std::exception&) { return {}; }
    });
    auto answer = ask.get_future();
    std::thread(std::move(ask)).detach();
    return answer;
}
