/*
 * Decides which source a thread draws from and makes points, ids and seeds; nested Use objects
 * must end in reverse order, since each restores the source before it.
 */
#include "engine/base/Random.h"
#include <array>
#include <fmt/format.h>
#include <sodium.h>

namespace {
thread_local Random* current = nullptr;
}

Random& Random::Current() {
    if (current) return *current;
    thread_local Random fallback(FreshSeed());
    return fallback;
}

Random::Use::Use(Random& source) : _before(std::exchange(current, &source)) {}
Random::Use::~Use() { current = _before; }

Vector2 Random::InsideCircle() {
    // The root spreads points evenly: a value of 0.25 gives distance 0.5, and that inner circle
    // has a quarter of the area.
    const float angle = Range(0.0f, 6.2831853f), far = std::sqrt(Value());
    return {std::cos(angle) * far, std::sin(angle) * far};
}

std::string Random::Guid() {
    std::array<uint64_t, 2> random;
    randombytes_buf(random.data(), sizeof random);
    // Fixes the version digit to 4 and the top two bits of `low` to binary 10.
    const uint64_t high = (random[0] & ~0xf000ull) | 0x4000, low = (random[1] & ~(3ull << 62)) | 2ull << 62;
    return fmt::format("{:08x}-{:04x}-{:04x}-{:04x}-{:012x}", high >> 32, high >> 16 & 0xffff, high & 0xffff, low >> 48,
        low & 0xffffffffffff);
}

uint64_t Random::FreshSeed() {
    uint64_t seed;
    randombytes_buf(&seed, sizeof seed);
    return seed;
}
