#pragma once
#include "engine/net/link/Socket.h"
#include <atomic>
#include <mutex>
#include <optional>
#include <poll.h>
#include <random>
#include <thread>

// A bad way between one client and a server: it loses and damages datagrams, and changes its own address as a phone does.
class Relay {
public:
    explicit Relay(uint16_t server) : server_(*ParseAddress("127.0.0.1", server)), front_(*ParseAddress("127.0.0.1", 0)) {
        Roam("127.0.0.1");
        thread_ = std::jthread([this](std::stop_token stop) { Run(stop); });
    }
    uint16_t Port() const { return front_.Port(); }
    void Roam(const std::string& address) {
        const std::scoped_lock hold(lock_);
        back_.emplace_back(*ParseAddress(address, 0));
    }

    std::atomic<double> loss = 0;                       // each way, 0 to 1
    std::atomic<bool> hostile = false;                  // sends every datagram again: whole, cut short, and with a wrong bit

private:
    void Run(std::stop_token stop) {
        Inbox inbox(1);
        while (!stop.stop_requested()) {
            const std::scoped_lock hold(lock_);
            pollfd woken[]{{front_.Handle(), POLLIN, 0}, {back_.back().Handle(), POLLIN, 0}};
            poll(woken, 2, 1);
            while (Datagram* datagram = inbox.Next(front_)) {
                client_ = datagram->path.far;
                Pass(datagram->Text(), back_.back(), server_);
            }
            while (Datagram* datagram = inbox.Next(back_.back()))
                if (client_) Pass(datagram->Text(), front_, *client_);
        }
    }
    void Pass(std::span<uint8_t> text, const Socket& out, const Address& to) {
        if (std::uniform_real_distribution()(dice_) < loss) return;
        out.Send(text, {to, {}});
        if (!hostile || text.empty()) return;
        out.Send(text, {to, {}});
        out.Send(text.first(dice_() % text.size()), {to, {}});
        text[dice_() % text.size()] ^= 1 << dice_() % 8;
        out.Send(text, {to, {}});
    }

    const Address server_;
    Socket front_;
    std::vector<Socket> back_;                          // the last one is in use
    std::optional<Address> client_;
    std::mt19937 dice_{1};
    std::mutex lock_;
    std::jthread thread_;
};
