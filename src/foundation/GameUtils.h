#pragma once
#include "engine/base/Vector2.h"
#include "foundation/GameConstants.h"

// Distances and angles. The tests of distance take places, or anything with a Position().
namespace GameUtils {
inline Vector2 Place(Vector2 place) { return place; }
template <class T> Vector2 Place(const T& thing) { return thing.Position(); }

bool IsInRange(const auto& one, const auto& other, float range) { return Distance(Place(one), Place(other)) <= range; }
bool IsInShareXpRange(const auto& one, const auto& other) {
    return IsInRange(one, other, GameConstants::PartyShareRange);
}
// The client's own test is a little stricter, so that the server accepts whatever the client offers.
bool IsInInteractionRange(const auto& one, const auto& other) {
    return IsInRange(one, other, GameConstants::InteractionRange);
}
bool ClientIsInInteractionRange(const auto& one, const auto& other) {
    return Distance(Place(one), Place(other)) < GameConstants::InteractionRange;
}

bool IsLineClear(Vector2 start, Vector2 target);  // no wall of the running world in between

// The way from one place to another, in degrees from the x axis, -180 to 180; negative is downwards,
// and no way at all is 0.
inline float AngleTo(Vector2 from, Vector2 target) {
    const Vector2 way = target - from;
    const float angle = std::atan2(std::abs(way.y), way.x) * 57.29578f;
    return way.y < 0 ? -angle : angle;
}

// Whether an angle lies within an arc around another one; degrees, -180 to 180.
constexpr bool CheckIfIsInAngle(float enemyAngle, float targetAngle, float arc) {
    const float low = targetAngle - arc / 2, high = targetAngle + arc / 2;
    return (enemyAngle >= low && enemyAngle <= high) || (high > 180 && enemyAngle <= high - 360) ||
           (low < -180 && enemyAngle >= low + 360);
}

// Seconds between two attacks, from the attack speed in percent.
constexpr float CalculateAttackSpeed(float attackSpeed) { return 90.0f / ((attackSpeed / 100.0f + 1.0f) * 40.0f); }

inline Vector2 PositionInCircumference(Vector2 center, float radius, float degrees) {
    const float angle = degrees * 0.017453292f;
    return {center.x + radius * std::cos(angle), center.y + radius * std::sin(angle)};
}
}
