#include "engine/base/Random.h"
#include <fmt/format.h>

namespace {
thread_local Random* current = nullptr;
}

Random& Random::Current() {
    if (current) return *current;
    thread_local Random fallback(std::random_device{}());
    return fallback;
}

Random::Use::Use(Random& source) : _before(std::exchange(current, &source)) {}
Random::Use::~Use() { current = _before; }

Vector2 Random::InsideCircle() {
    const float angle = Range(0.0f, 6.2831853f), far = std::sqrt(Value());
    return {std::cos(angle) * far, std::sin(angle) * far};
}

std::string Random::Guid() {
    const uint64_t high = (Current()._engine() & ~0xf000ull) | 0x4000;
    const uint64_t low = (Current()._engine() & ~(3ull << 62)) | 2ull << 62;
    return fmt::format("{:08x}-{:04x}-{:04x}-{:04x}-{:012x}", high >> 32, high >> 16 & 0xffff, high & 0xffff, low >> 48,
        low & 0xffffffffffff);
}
