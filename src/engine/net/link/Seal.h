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

// XChaCha20-Poly1305. The nonce ends with the 8 bytes of the datagram's number; the 16 before them are always zero, so
// the key that XChaCha20 derives from those is computed once for the whole link.
class Cipher {
public:
    explicit Cipher(const Key& key = {});

protected:
    using Nonce = std::array<uint8_t, crypto_aead_chacha20poly1305_ietf_NPUBBYTES>;
    static Nonce NonceOf(uint64_t count);
    Key _key;
};

// Encrypts datagrams in place. On the wire a datagram is: the low 2 bytes of its number, the encrypted text, a tag of
// 16 bytes.
class Sealer : Cipher {
public:
    static constexpr std::size_t Front = 2, Back = 16;
    using Cipher::Cipher;
    // The result is longer by Front bytes before and Back bytes behind the text; the caller leaves that room.
    std::span<uint8_t> Seal(std::span<uint8_t> plain);

private:
    uint64_t _count = 0;
};

// Decrypts datagrams in any order. One that was opened before, or is older than the last 64, is refused.
class Opener : Cipher {
public:
    using Cipher::Cipher;
    std::optional<std::span<uint8_t>> Open(std::span<uint8_t> datagram);
    bool Newest() const { return _newest; }  // whether the datagram opened last has the highest number so far
private:
    // _next: one more than the highest number opened so far. _seen: bit n is set when datagram _next - 1 - n was
    // opened.
    uint64_t _next = 0, _seen = 0;
    bool _newest = false;
};

struct LinkKeys {
    Key toServer, toClient;
};
struct Exchange {  // our secret key and the other side's public key
    const Key &secret, &open;
};
// Computes the keys of a link from two key exchanges. The server's lasting key proves who it is; its passing key, new
// at each start, keeps recorded traffic secret even if the lasting key is stolen later.
std::optional<LinkKeys> Agree(Exchange lasting, Exchange passing, const std::array<Key, 3>& allOpen);
