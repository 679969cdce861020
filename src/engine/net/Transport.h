#pragma once
#include "engine/base/Bytes.h"
#include <functional>
#include <string>

// How bytes get from a server to its clients and back. A world knows only these two interfaces; behind them is the real
// link (engine/net/link) or, in tests, MemoryLink. Only the main loop uses them, and they never block.
enum class Delivery : uint8_t { Reliable, Unreliable };  // reliable payloads also arrive in their order

enum class LinkEvent : uint8_t { Opened, Closed, Reliable, Unreliable };

class ServerTransport {
public:
    using Take = std::function<void(LinkEvent event, uint32_t link, Bytes bytes)>;
    virtual ~ServerTransport() = default;

    // Hands over what has arrived since the last call. The number of a link is not given to another one while the
    // process runs.
    virtual void Receive(const Take& take) = 0;
    // The payload is kept until Flush. False: the link is gone or too far behind.
    virtual bool Send(uint32_t link, Delivery delivery, Bytes bytes) = 0;
    virtual void Flush() = 0;
    // What was sent before still arrives. A later Receive reports "Closed".
    virtual void Close(uint32_t link) = 0;
    virtual std::string AddressOf(uint32_t link) const = 0;  // "203.0.113.7", without the port
};

class ClientTransport {
public:
    using Take = std::function<void(LinkEvent event, Bytes bytes)>;
    virtual ~ClientTransport() = default;  // says goodbye if the link is open

    virtual void Receive(const Take& take) = 0;  // reports "Closed" also when the server never answered
    virtual bool Send(Delivery delivery, Bytes bytes) = 0;
    virtual void Flush() = 0;
    virtual int RoundTrip() const = 0;  // milliseconds
};
