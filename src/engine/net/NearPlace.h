#pragma once
#include "engine/base/Bytes.h"
#include "engine/base/Vector2.h"

// Where something is shown: to a twentieth of a unit, in three bytes. Clients complete it from their own character's
// place, so it must lie within 100 units of all who hear of it.
struct NearPlace : Vector2 {
    constexpr NearPlace(Vector2 place) : Vector2(place) {}
    void Encode(Writer& to) const;
    static NearPlace Decode(Reader& from);
};
