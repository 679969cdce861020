#pragma once
#include <boost/describe.hpp>
#include <cmath>

// A place or a direction in the plane, in units; one unit is one cell of a map.
struct Vector2 {
    float x = 0, y = 0;

    friend constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vector2 operator*(Vector2 a, float by) { return {a.x * by, a.y * by}; }
    friend constexpr Vector2 operator/(Vector2 a, float by) { return {a.x / by, a.y / by}; }
    friend constexpr bool operator==(Vector2, Vector2) = default;
    constexpr Vector2& operator+=(Vector2 by) { return *this = *this + by; }
    constexpr Vector2& operator-=(Vector2 by) { return *this = *this - by; }

    constexpr float SquareLength() const { return x * x + y * y; }
    float Length() const { return std::sqrt(SquareLength()); }
    // A vector shorter than 0.00001 has no direction and gives the zero vector.
    Vector2 Normalized() const {
        const float length = Length();
        return length > 0.00001f ? *this / length : Vector2{};
    }
    bool Finite() const { return std::isfinite(x) && std::isfinite(y); }
};
BOOST_DESCRIBE_STRUCT(Vector2, (), (x, y))

inline float Distance(Vector2 a, Vector2 b) { return (a - b).Length(); }
constexpr float SquareDistance(Vector2 a, Vector2 b) { return (a - b).SquareLength(); }
