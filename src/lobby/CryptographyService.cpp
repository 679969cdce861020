/*
 * Makes salts, salted SHA-256 hashes and random codes with libsodium. Each function that needs the
 * library calls Ready first, and AreEqual gets there through GenerateHash.
 */
#include "lobby/CryptographyService.h"
#include "engine/base/Json.h"
#include <sodium.h>
#include <stdexcept>

namespace {
void Ready() {
    // The static runs sodium_init once; after a failure every later call throws too.
    static const bool ready = sodium_init() >= 0;
    if (!ready) throw std::runtime_error("the machine's random source does not work");
}
}

std::string CryptographyService::CreateSalt(std::size_t size) {
    Ready();
    std::vector<uint8_t> salt(size);
    randombytes_buf(salt.data(), salt.size());
    return Json::ToBase64(salt);
}

std::string CryptographyService::GenerateHash(std::string_view input, std::string_view salt) {
    Ready();
    const std::string joined = std::string(input).append(salt);
    std::array<uint8_t, crypto_hash_sha256_BYTES> hash;
    crypto_hash_sha256(hash.data(), reinterpret_cast<const uint8_t*>(joined.data()), joined.size());
    return Json::ToBase64(hash);
}

bool CryptographyService::AreEqual(
    std::string_view plainTextInput, std::string_view hashedInput, std::string_view salt) {
    const std::string hash = GenerateHash(plainTextInput, salt);
    // The sizes must match first, because sodium_memcmp reads the same number of bytes from both
    // texts.
    return hash.size() == hashedInput.size() && sodium_memcmp(hash.data(), hashedInput.data(), hash.size()) == 0;
}

int CryptographyService::CreateCode(int low, int high) {
    Ready();
    // Needs high above low, since the difference becomes unsigned.
    return low + static_cast<int>(randombytes_uniform(static_cast<uint32_t>(high - low)));
}
