#pragma once
#include "engine/base/Bytes.h"
#include <functional>
#include <string>

// The bytes between a server and its clients. A world speaks to these two interfaces only; behind them is the real link
// or, in tests, memory. Both are used by the main loop alone and never block.
enum class Delivery : uint8_t { Reliable, Unreliable };  // reliable payloads also keep their order

enum class LinkEvent : uint8_t { Opened, Closed, Reliable, Unreliable };

class ServerTransport {
public:
    using Take = std::function<void(LinkEvent event, uint32_t link, Bytes bytes)>;
    virtual ~ServerTransport() = default;

    // Hands over what has come since the last call. A link's number is never used again while the process runs.
    virtual void Receive(const Take& take) = 0;
    // Keeps the payload until Flush. False: the link is gone or too far behind.
    virtual bool Send(uint32_t link, Delivery delivery, Bytes bytes) = 0;
    virtual void Flush() = 0;
    // What was sent before still arrives; "Closed" is reported by a later Receive.
    virtual void Close(uint32_t link) = 0;
    virtual std::string AddressOf(uint32_t link) const = 0;  // "203.0.113.7", without the port
};

class ClientTransport {
public:
    using Take = std::function<void(LinkEvent event, Bytes bytes)>;
    virtual ~ClientTransport() = default;  // says goodbye if the link is open

    virtual void Receive(const Take& take) = 0;  // "Closed" also when the server never answered
    virtual bool Send(Delivery delivery, Bytes bytes) = 0;
    virtual void Flush() = 0;
    virtual int RoundTrip() const = 0;  // milliseconds
};
