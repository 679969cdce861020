#pragma once
#include "engine/base/Enums.h"
#include "engine/base/Vector2.h"
#include <array>
#include <cstdint>

// An entity faces Top, Left, Right or Bottom; the diagonals serve moves on the grid.
DESCRIBED_ENUM(DirectionType, uint8_t, None, Top, Left, Right, Bottom, TopLeft, TopRight, BottomLeft, BottomRight)

namespace DirectionHelper {
using enum DirectionType;
inline constexpr std::array Directions{Top, Left, Right, Bottom, TopLeft, TopRight, BottomLeft, BottomRight};

// One cell into the direction; a diagonal is longer than 1. No direction gives (0, 0).
Vector2 GetDirectionVector(DirectionType type);
// The same direction, but each axis gets a random length between 0.5 and 1.
Vector2 GetDirectionRandomVector(DirectionType type);
// The facing for a unit vector. Diagonals look up or down, never sideways.
DirectionType GetLookDirection(Vector2 direction);
}
