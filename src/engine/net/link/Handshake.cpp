/*
 * Answers greetings without storing anything per client: the ticket carries a keyed hash of the
 * client's address, and checking it means computing that hash again.
 */
#include "engine/net/link/Handshake.h"
#include "engine/net/link/Gate.h"

namespace {
uint16_t Second() { return static_cast<uint16_t>(Milliseconds() / 1000); }

uint64_t Proof(const Identity& identity, uint8_t socket, uint16_t second, const Address& address) {
#pragma pack(push, 1)
    // Packed, because a padding byte would have no defined value and could make equal inputs hash
    // differently.
    const struct {
        in6_addr machine;
        in_port_t port;
        uint8_t socket;
        uint16_t second;
    } text{address.sin6_addr, address.sin6_port, socket, second};
#pragma pack(pop)
    uint64_t proof;
    crypto_shorthash(reinterpret_cast<uint8_t*>(&proof), BytesOf(text).data(), sizeof text, identity.ticketKey.data());
    return proof;
}
}

Ticket Identity::Issue(uint8_t socket, const Address& to) const {
    const uint16_t second = Second();
    return {socket, second, Proof(*this, socket, second, to)};
}

bool Identity::Proven(const Ticket& ticket, const Address& from) const {
    // The cast keeps the age right when the 16-bit count wraps: issued at 65530 and checked at 3,
    // it is 9.
    const bool fresh = static_cast<uint16_t>(Second() - ticket.second) < 10;
    // An opening carries OpeningBit in its socket number, which the hash must not include.
    return fresh && ticket.proof == Proof(*this, ticket.socket & ~OpeningBit, ticket.second, from);
}

std::optional<Welcome> AnswerTo(
    Bytes greeting, const Address& from, const Identity& identity, uint8_t next, uint8_t hosts) {
    const auto hello = FrontOf<Hello>(greeting);
    if (!hello || greeting.size() != sizeof(Hello) || hello->version != Hello{}.version || hello->host > hosts)
        return {};
    return Welcome{hello->echo, identity.Issue(hello->host ? hello->host : next, from), identity.lasting.open,
        identity.passing.open};
}
