#pragma once
#include "engine/net/Transport.h"
#include <deque>
#include <map>
#include <memory>
#include <random>
#include <utility>

// A link for tests: server and clients run in one process, the test sets delay and loss, and moves the time.
class MemoryLink {
public:
    MemoryLink();
    std::unique_ptr<ServerTransport> Server();
    std::unique_ptr<ClientTransport> Client();
    void Advance(double seconds);
    void Cut(uint32_t link);  // as if the client's phone had lost its battery: neither side says goodbye

    struct Wire;
    double& lag;   // seconds each way
    double& loss;  // of unreliable payloads, 0 to 1

private:
    std::shared_ptr<Wire> _wire;
    MemoryLink(std::shared_ptr<Wire> wire);
};
