#pragma once
#include "engine/net/Transport.h"
#include <filesystem>
#include <memory>

// The real link: encrypted datagrams over UDP, with network threads of its own on the server.
struct LinkSettings {
    std::string address{};        // "" listens on all interfaces, IPv4 and IPv6; else one address
    uint16_t port = 0;            // 0: a free one, see LinkServer::Port
    std::filesystem::path key{};  // the server's secret key, made at the first start; "": one for this run
    int threads = 2;              // one carries about 2,000 players
};

class LinkServer : public ServerTransport {
public:
    virtual uint16_t Port() const = 0;
};

// Throws std::runtime_error with a text for the operator: the port is taken, the key file cannot be read.
std::unique_ptr<LinkServer> ListenLink(const LinkSettings& settings);

struct LinkAddress {
    std::string host{};  // a name, an IPv4 or an IPv6 address
    uint16_t port = 0;
    // Keys of known servers: the first one that a name shows is kept, another one is refused from then
    // on. "": any key will do.
    std::filesystem::path known{};
};

// From now on the address may show another key, which is then kept. Only for who knows that the server was set up anew.
void ForgetServer(const LinkAddress& address);

// Why a client's link ended; it travels as the one byte of the client's "Closed".
enum class LinkEnd : uint8_t { Left, Lost, NoAnswer, UnknownName, OtherKey };
inline LinkEnd EndOf(Bytes closed) { return closed.empty() ? LinkEnd::Left : static_cast<LinkEnd>(closed[0]); }

// Returns at once; "Opened" or "Closed" follows within 5 seconds of Receive.
std::unique_ptr<ClientTransport> ConnectLink(const LinkAddress& address);
