#pragma once
#include "engine/base/Bytes.h"
#include "engine/base/Vector2.h"

// The place of an effect, rounded to a twentieth of a unit, in three bytes. These are only the low bits: clients add
// the rest from the place of their own character, so the effect must lie within 100 units of everybody who hears of it.
struct NearPlace : Vector2 {
    constexpr NearPlace(Vector2 place) : Vector2(place) {}
    void Encode(Writer& to) const;
    static NearPlace Decode(Reader& from);
};
