#pragma once
#include "engine/base/Bytes.h"
#include <array>
#include <optional>
#include <sodium.h>

using Key = std::array<uint8_t, 32>;

struct KeyPair {
    Key open, secret;
    static KeyPair Random();
    static KeyPair Of(const Key& secret);
};

// XChaCha20-Poly1305 with the datagram's number as the last 8 bytes of the nonce. The first 16 are always zero,
// so their part of the work is done once for the link.
class Cipher {
public:
    explicit Cipher(const Key& key = {});

protected:
    using Nonce = std::array<uint8_t, crypto_aead_chacha20poly1305_ietf_NPUBBYTES>;
    static Nonce NonceOf(uint64_t count);
    Key _key;
};

// Encrypts datagrams in place. On the wire: low bytes of the number (2), cipher text, tag (16).
class Sealer : Cipher {
public:
    static constexpr std::size_t Front = 2, Back = 16;
    using Cipher::Cipher;
    std::span<uint8_t> Seal(std::span<uint8_t> plain);  // grows by Front and Back, whose room the caller left
private:
    uint64_t _count = 0;
};

// Opens each datagram at most once, in any order within the last 64.
class Opener : Cipher {
public:
    using Cipher::Cipher;
    std::optional<std::span<uint8_t>> Open(std::span<uint8_t> datagram);
    bool Newest() const { return _newest; }  // whether the last one opened was ahead of all others
private:
    uint64_t _next = 0, _seen = 0;  // bit n: _next - 1 - n was opened
    bool _newest = false;
};

struct LinkKeys {
    Key toServer, toClient;
};
struct Exchange {  // own and foreign
    const Key &secret, &open;
};
// Two exchanges: the server's lasting key proves who it is, its passing key keeps old traffic secret.
std::optional<LinkKeys> Agree(Exchange lasting, Exchange passing, const std::array<Key, 3>& allOpen);
