#pragma once
#include "engine/base/Random.h"
#include "foundation/Direction.h"
#include <optional>

// Where an idle creature walks next: about a unit away, into a random one of the directions that `allows` accepts.
template <class Allows> std::optional<Vector2> PlaceToStroll(Vector2 here, Allows allows) {
    auto directions = DirectionHelper::Directions;
    Random::Shuffle(directions);
    for (const DirectionType direction : directions)
        if (const Vector2 to = here + DirectionHelper::GetDirectionRandomVector(direction); allows(to)) return to;
    return std::nullopt;
}
