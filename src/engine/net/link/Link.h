#pragma once
#include "engine/net/Transport.h"
#include <filesystem>
#include <memory>

// The real link: encrypted datagrams over UDP, with network threads of its own on the server.
struct LinkSettings {
    std::string address{};  // "" listens on all interfaces, IPv4 and IPv6; else one address
    uint16_t port = 0;      // 0: the system chooses a free port, see LinkServer::Port
    // file of the server's secret key, made at the first start; "": a new key for this run alone
    std::filesystem::path key{};
    int threads = 2;  // network threads; one serves about 2,000 players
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
    // File with the keys of known servers. The first key that a server shows is kept, and the server is refused if it
    // shows another one later. "": any key is accepted.
    std::filesystem::path known{};
};

// Forgets the server's key, so that the next one it shows is accepted and kept. Only for players who know that the
// server was set up anew.
void ForgetServer(const LinkAddress& address);

// Why a client's link ended. It is the one byte that comes with LinkEvent::Closed.
enum class LinkEnd : uint8_t { Left, Lost, NoAnswer, UnknownName, OtherKey };
inline LinkEnd EndOf(Bytes closed) { return closed.empty() ? LinkEnd::Left : static_cast<LinkEnd>(closed[0]); }

// Returns at once. Calls of Receive report "Opened" or "Closed" within 5 seconds.
std::unique_ptr<ClientTransport> ConnectLink(const LinkAddress& address);
