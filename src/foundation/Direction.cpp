/*
 * Translates between directions and vectors: a direction becomes a step of fixed or random length,
 * and a vector becomes one of four facings.
 */
#include "foundation/Direction.h"
#include "engine/base/Random.h"

namespace DirectionHelper {
Vector2 GetDirectionVector(DirectionType type) {
    // In the order of DirectionType, with y growing upwards.
    static constexpr Vector2 Vectors[]{{0, 0}, {0, 1}, {-1, 0}, {1, 0}, {0, -1}, {-1, 1}, {1, 1}, {-1, -1}, {1, -1}};
    const auto index = static_cast<std::size_t>(type);
    return index < std::size(Vectors) ? Vectors[index] : Vector2{};
}

Vector2 GetDirectionRandomVector(DirectionType type) {
    const Vector2 way = GetDirectionVector(type);
    const auto draw = [](float sign) {
        // An axis that is 0 stays 0, so Top never drifts sideways.
        return sign == 0 ? 0 : sign > 0 ? Random::Range(0.5f, 1.0f) : Random::Range(-1.0f, -0.5f);
    };
    const float x = draw(way.x);
    return {x, draw(way.y)};
}

DirectionType GetLookDirection(Vector2 direction) {
    constexpr float Diagonal = 0.707106f;  // slightly below the root of one half
    if (direction == Vector2{}) return Bottom;
    if (direction.y >= Diagonal) return Top;
    if (direction.y <= -Diagonal) return Bottom;
    // By now y is short, so a unit vector lies mostly along x: (0.8, 0.6) gives Right.
    return direction.x >= Diagonal ? Right : Left;
}
}
