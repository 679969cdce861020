#pragma once
#include <cstdint>

namespace GameFormula {
// The total experience at which a character of the level reaches the next one.
constexpr int64_t ExperienceToLevel(int64_t level) {
    const int64_t road = 10 * level * level * (level + 9), over = level - 200;
    return over < 0 ? road : road + over * over * (1000 * level - 197000);
}
}
