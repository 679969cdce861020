#pragma once
#include "engine/net/link/Socket.h"
#include <atomic>
#include <mutex>
#include <optional>
#include <poll.h>
#include <random>
#include <thread>

// A bad way between one client and a server: it loses and damages datagrams, and changes its own
// address as a phone does.
class Relay {
public:
    explicit Relay(uint16_t server)
        : _server(*ParseAddress("127.0.0.1", server)), _front(*ParseAddress("127.0.0.1", 0)) {
        Roam("127.0.0.1");
        _thread = std::jthread([this](std::stop_token stop) { Run(stop); });
    }
    uint16_t Port() const { return _front.Port(); }
    void Roam(const std::string& address) {
        const std::scoped_lock hold(_lock);
        _back.emplace_back(*ParseAddress(address, 0));
    }

    std::atomic<double> loss = 0;       // each way, 0 to 1
    std::atomic<bool> hostile = false;  // sends every datagram again: whole, cut short, and with a wrong bit

private:
    void Run(std::stop_token stop) {
        Inbox inbox(1);
        while (!stop.stop_requested()) {
            const std::scoped_lock hold(_lock);
            pollfd woken[]{{_front.Handle(), POLLIN, 0}, {_back.back().Handle(), POLLIN, 0}};
            poll(woken, 2, 1);
            while (Datagram* datagram = inbox.Next(_front)) {
                _client = datagram->path.far;
                Pass(datagram->Text(), _back.back(), _server);
            }
            while (Datagram* datagram = inbox.Next(_back.back()))
                if (_client) Pass(datagram->Text(), _front, *_client);
        }
    }
    void Pass(std::span<uint8_t> text, const Socket& out, const Address& to) {
        if (std::uniform_real_distribution()(_dice) < loss) return;
        out.Send(text, {to, {}});
        if (!hostile || text.empty()) return;
        out.Send(text, {to, {}});
        out.Send(text.first(_dice() % text.size()), {to, {}});
        text[_dice() % text.size()] ^= 1 << _dice() % 8;
        out.Send(text, {to, {}});
    }

    const Address _server;
    Socket _front;
    std::vector<Socket> _back;  // the last one is in use
    std::optional<Address> _client;
    std::mt19937 _dice{1};
    std::mutex _lock;
    std::jthread _thread;
};
