#pragma once
#include "engine/net/link/Seal.h"
#include "engine/net/link/Socket.h"

// These structures are sent exactly as they lie in memory, little-endian.
#pragma pack(push, 1)
struct Hello {  // client to server: the first datagram
    uint8_t socket = 0, version = 1;
    uint8_t host = 0;  // the host that has this client's link already; 0: none
    uint64_t echo = 0;
    uint8_t padding[85] = {};  // so that the answer is never longer than the question
};
struct Ticket {  // proves that a client receives what is sent to its address
    uint8_t socket = 0;
    uint16_t second = 0;
    uint64_t proof = 0;
};
struct Welcome {  // server to client: the answer to Hello
    uint64_t echo;
    Ticket ticket;
    Key lasting, passing;
};
struct Opening {    // stands before each datagram of a client until the server has answered the first
    Ticket ticket;  // its socket number has OpeningBit set
    Key client;
};
struct Front {  // stands before each later datagram of a client
    uint8_t socket;
    uint64_t name;  // the first bytes of the client's public key
};
#pragma pack(pop)
static_assert(sizeof(Welcome) <= sizeof(Hello) && sizeof(Opening) + Sealer::Front <= Outbox::Front);
static_assert(LargestDatagram >= sizeof(Opening) + Sealer::Front + 1160 + Sealer::Back);
constexpr uint8_t OpeningBit = 0x80;

template <class T> std::optional<T> FrontOf(Bytes bytes) {
    if (bytes.size() < sizeof(T)) return {};
    T value;
    std::memcpy(static_cast<void*>(&value), bytes.data(), sizeof value);
    return value;
}
template <class T> Bytes BytesOf(const T& value) { return {reinterpret_cast<const uint8_t*>(&value), sizeof value}; }
inline uint64_t NameOf(const Key& client) { return *FrontOf<uint64_t>(client); }

// The server's keys. All its threads read them, and nobody writes them after the start.
struct Identity {
    KeyPair lasting, passing = KeyPair::Random();
    std::array<uint8_t, crypto_shorthash_KEYBYTES> ticketKey;

    explicit Identity(const KeyPair& known) : lasting(known) { randombytes_buf(ticketKey.data(), ticketKey.size()); }
    Ticket Issue(uint8_t socket, const Address& to) const;
    bool Proven(const Ticket& ticket, const Address& from) const;  // a ticket is good for 10 seconds
};

// The answer to a greeting. A client that has no host yet gets the host `next`.
std::optional<Welcome> AnswerTo(
    Bytes greeting, const Address& from, const Identity& identity, uint8_t next, uint8_t hosts);
