#include "engine/base/Log.h"
#include "engine/net/link/Host.h"
#include "engine/net/link/Keys.h"
#include "engine/net/link/Link.h"
#include <algorithm>
#include <poll.h>
#include <sys/eventfd.h>
#include <system_error>
#include <unistd.h>
#include <utility>

namespace {
using Hosts = std::vector<std::unique_ptr<Host>>;

// Decides which host (network thread) a new client gets. A few large batches of datagrams cost less than many small
// ones, so one host is filled up to `Comfortable` links before the next one gets any; beyond that all hosts fill
// evenly. A client that was sent to a host and has not opened its link yet counts there for up to a second.
class Usher {
public:
    explicit Usher(const Hosts& hosts) : _hosts(hosts), _links(hosts.size()) {}
    uint8_t Next() {  // the number of the host's socket; the first host has 1
        if (const uint64_t now = Milliseconds(); now >= _recount) {
            _recount = now + 1000;
            std::ranges::transform(
                _hosts, _links.begin(), [](const auto& host) { return host->load.load(std::memory_order_relaxed); });
        }
        const auto roomy = std::ranges::find_if(_links, [](uint32_t links) { return links < Comfortable; });
        return static_cast<uint8_t>(
            (roomy != _links.end() ? roomy : std::ranges::min_element(_links)) - _links.begin() + 1);
    }
    void Sent(uint8_t socket) { ++_links[socket - 1]; }

private:
    static constexpr uint32_t Comfortable = 1500;
    const Hosts& _hosts;
    std::vector<uint32_t> _links;
    uint64_t _recount = 0;
};

// Answers greetings and remembers nothing about their senders. It reads socket 0 of the port on a thread of its own, so
// that a flood of greetings costs the players' threads nothing.
class Door {
public:
    Door(Socket socket, const Identity& identity, const Hosts& hosts)
        : _socket(std::move(socket)),
          _wake(eventfd(0, EFD_CLOEXEC)),
          _thread([this, &identity, &hosts](std::stop_token stop) { Run(stop, identity, hosts); }) {}
    ~Door() {
        _thread.request_stop();
        eventfd_write(_wake, 1);
        _thread.join();
        close(_wake);
    }

private:
    void Run(std::stop_token stop, const Identity& identity, const Hosts& hosts) {
        Usher usher(hosts);
        Inbox inbox(64);
        Outbox& outbox = Outbox::OfThread();
        pollfd woken[]{{_socket.Handle(), POLLIN, 0}, {_wake, POLLIN, 0}};
        while (!stop.stop_requested()) {
            const Datagram* greeting = inbox.Next(_socket);
            if (!greeting) {
                outbox.Flush();
                poll(woken, 2, -1);
                continue;
            }
            const uint8_t next = usher.Next();
            const auto welcome =
                AnswerTo({greeting->data.data(), greeting->size}, greeting->path.far, identity, next, hosts.size());
            if (!welcome) continue;
            if (welcome->ticket.socket == next) usher.Sent(next);
            const auto room = outbox.Room(_socket).first(sizeof *welcome);
            std::ranges::copy(BytesOf(*welcome), room.begin());
            outbox.Add(room, greeting->path);
        }
    }

    Socket _socket;
    int _wake;
    std::jthread _thread;
};

class Server : public LinkServer {
public:
    Server(std::vector<Socket> sockets, const KeyPair& key) : _port(sockets[0].Port()), _identity(key) {
        for (std::size_t i = 1; i < sockets.size(); ++i)
            _hosts.push_back(std::make_unique<Host>(std::move(sockets[i]), _identity, i - 1));
        _door.emplace(std::move(sockets[0]), _identity, _hosts);
    }

    void Receive(const Take& take) override {
        for (const auto& host : _hosts)
            host->fromLinks.Read([&](Note note, Bytes bytes) { TakeNote(take, note, bytes); });
        for (const uint32_t link : std::exchange(_closed, {})) {
            take(LinkEvent::Closed, link, {});
            _links.erase(link);
        }
    }

    bool Send(uint32_t link, Delivery delivery, Bytes bytes) override {
        const auto known = _links.find(link);
        if (known == _links.end() || known->second.closed) return false;
        if (known->second.flush != _flush) known->second.queued = 0;
        known->second.flush = _flush;
        known->second.queued += bytes.size();
        if (bytes.size() > LargestPayload) {
            Log::Error("A payload of {} bytes is too large for a link.", bytes.size());
        } else if (known->second.queued > MostAtOnce) {
            Log::Warning("The link {} from {} was to get too much at once.", link, known->second.address);
        } else if (_hosts[HostOf(link)]->toLinks.Write(
                       link, delivery == Delivery::Reliable ? Note::Reliable : Note::Unreliable, bytes)) {
            return true;
        }
        // a client that misses a reliable payload would show a wrong world
        if (delivery == Delivery::Reliable) Close(link);
        return false;
    }

    void Flush() override {
        ++_flush;
        // Tell the hosts about closed links. Where a host's queue is full, the link stays in the list until the next
        // Flush.
        std::erase_if(
            _unsaid, [this](uint32_t link) { return _hosts[HostOf(link)]->toLinks.Write(link, Note::Closed, {}); });
        for (const auto& host : _hosts) host->Send();
    }

    void Close(uint32_t link) override {
        const auto known = _links.find(link);
        if (known == _links.end() || std::exchange(known->second.closed, true)) return;
        _closed.push_back(link);
        _unsaid.push_back(link);
    }

    std::string AddressOf(uint32_t link) const override {
        const auto known = _links.find(link);
        return known == _links.end() ? std::string() : known->second.address;
    }
    uint16_t Port() const override { return _port; }

private:
    // bytes in one frame for one link, so that it cannot fill the queue of all
    static constexpr std::size_t MostAtOnce = 8 << 20;
    struct Known {
        std::string address;
        bool closed = false;
        std::size_t queued = 0;  // bytes given to Send since the flush with the number below
        uint64_t flush = 0;
    };

    void TakeNote(const Take& take, Note note, Bytes bytes) {
        const auto text = [&] { return std::string(bytes.begin(), bytes.end()); };
        if (note.kind == Note::Opened) {
            _links[note.link] = {text()};
            return take(LinkEvent::Opened, note.link, {});
        }
        const auto known = _links.find(note.link);
        if (known == _links.end() || known->second.closed) return;
        if (note.kind == Note::Moved) known->second.address = text();
        if (note.kind == Note::Reliable) take(LinkEvent::Reliable, note.link, bytes);
        if (note.kind == Note::Unreliable) take(LinkEvent::Unreliable, note.link, bytes);
        if (note.kind == Note::Closed) {
            known->second.closed = true;
            _closed.push_back(note.link);  // reported at the end of this Receive
        }
    }

    const uint16_t _port;
    const Identity _identity;
    Hosts _hosts;
    std::optional<Door> _door;
    std::unordered_map<uint32_t, Known> _links;
    uint64_t _flush = 0;
    std::vector<uint32_t> _closed, _unsaid;  // closed links: not yet reported by Receive; not yet told to the host
};
}

std::unique_ptr<LinkServer> ListenLink(const LinkSettings& settings) {
    if (sodium_init() < 0) throw std::runtime_error("No encryption: the system gives no random bytes.");
    // "0.0.0.0" would be all IPv4 addresses alone, and answers would leave from one of them.
    const bool everywhere = settings.address.empty() || settings.address == "0.0.0.0";
    const auto at = everywhere ? AnyAddress(settings.port) : ParseAddress(settings.address, settings.port);
    if (!at)
        throw std::runtime_error(
            fmt::format("\"{}\" is no address of this machine; leave it empty to listen on all.", settings.address));
    std::vector<Socket> sockets;
    try {
        sockets = OpenPort(*at, std::clamp<int>(settings.threads, 1, MostHosts) + 1);
    } catch (const std::system_error& error) {
        throw std::runtime_error(fmt::format("The server cannot listen on port {}{}{}: {}.", settings.port,
            settings.address.empty() ? "" : " of ", settings.address, error.code().message()));
    }
    return std::make_unique<Server>(
        std::move(sockets), settings.key.empty() ? KeyPair::Random() : KeepKey(settings.key));
}
