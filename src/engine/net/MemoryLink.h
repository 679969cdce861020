#pragma once
#include "engine/net/Transport.h"
#include <deque>
#include <map>
#include <memory>
#include <utility>

// A link for tests: server and clients run in one process. What one end sends, the other finds when it next looks.
class MemoryLink {
public:
    MemoryLink();
    std::unique_ptr<ServerTransport> Server();
    std::unique_ptr<ClientTransport> Client();
    void Cut(uint32_t link);  // as if the client's phone had lost its battery: neither side says goodbye

    struct Wire;

private:
    std::shared_ptr<Wire> _wire;
};
