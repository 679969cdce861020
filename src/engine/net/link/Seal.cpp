/*
 * Makes the keys of a link and uses them to seal and open datagrams. Given matching exchanges,
 * both ends get the same two keys from Agree, and a Sealer and an Opener that share one count from
 * zero. Only two bytes of the count travel; the Opener restores the rest from the highest number
 * it has accepted.
 */
#include "engine/net/link/Seal.h"

KeyPair KeyPair::Random() {
    KeyPair pair;
    crypto_box_keypair(pair.open.data(), pair.secret.data());
    return pair;
}

KeyPair KeyPair::Of(const Key& secret) {
    KeyPair pair{{}, secret};
    crypto_scalarmult_base(pair.open.data(), secret.data());
    return pair;
}

Cipher::Cipher(const Key& key) {
    const std::array<uint8_t, crypto_core_hchacha20_INPUTBYTES> zeros{};
    crypto_core_hchacha20(_key.data(), zeros.data(), key.data(), nullptr);
}

Cipher::Nonce Cipher::NonceOf(uint64_t count) {
    Nonce nonce{};
    std::memcpy(nonce.data() + 4, &count, sizeof count);
    return nonce;
}

std::span<uint8_t> Sealer::Seal(std::span<uint8_t> plain) {
    std::memcpy(plain.data() - Front, &_count, Front);
    crypto_aead_chacha20poly1305_ietf_encrypt(
        plain.data(), nullptr, plain.data(), plain.size(), nullptr, 0, nullptr, NonceOf(_count++).data(), _key.data());
    return {plain.data() - Front, Front + plain.size() + Back};
}

std::optional<std::span<uint8_t>> Opener::Open(std::span<uint8_t> datagram) {
    if (datagram.size() < Sealer::Front + Sealer::Back) return {};
    uint16_t low;
    std::memcpy(&low, datagram.data(), sizeof low);
    // The signed difference finds the number nearest to _next: with _next 65540 and low 65534 it
    // is -6, so count is 65534 and age 5.
    const auto ahead = static_cast<int16_t>(low - static_cast<uint16_t>(_next));
    const uint64_t count = _next + ahead, age = _next - 1 - count;
    // Near the start count can wrap below zero: _next 3 and ahead -5 give age 4, which only count
    // >= _next refuses.
    if (ahead < 0 && (age >= 64 || count >= _next || (_seen >> age & 1))) return {};

    const auto text = datagram.subspan(Sealer::Front);
    // Nothing is remembered until the tag fits, or a damaged number could move the window past
    // good datagrams.
    if (crypto_aead_chacha20poly1305_ietf_decrypt(
            text.data(), nullptr, nullptr, text.data(), text.size(), nullptr, 0, NonceOf(count).data(), _key.data())) {
        return {};
    }
    _newest = ahead >= 0;
    if (_newest) {
        // With ahead 2 the bits move up by 3, and bits 1 and 2 stay clear for the skipped numbers.
        // Shifting by 64 would be undefined.
        _seen = ahead >= 63 ? 1 : _seen << (ahead + 1) | 1;
        _next = count + 1;
    } else {
        _seen |= uint64_t{1} << age;
    }
    return text.first(text.size() - Sealer::Back);
}

std::optional<LinkKeys> Agree(Exchange lasting, Exchange passing, const std::array<Key, 3>& allOpen) {
    std::array<Key, 5> all{{{}, {}, allOpen[0], allOpen[1], allOpen[2]}};
    if (crypto_scalarmult(all[0].data(), lasting.secret.data(), lasting.open.data())) return {};
    if (crypto_scalarmult(all[1].data(), passing.secret.data(), passing.open.data())) return {};
    LinkKeys keys;
    static_assert(sizeof keys == 64 && sizeof all == 160);
    // One hash fills both keys, so both ends must pass allOpen in the same order.
    crypto_generichash(keys.toServer.data(), sizeof keys, all[0].data(), sizeof all, nullptr, 0);
    return keys;
}
