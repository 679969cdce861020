/*
 * Sends a place as the low bits of its rounded coordinates, and completes them on the client
 * around its own character.
 */
#include "engine/net/NearPlace.h"
#include "engine/net/NetworkClient.h"
#include "engine/net/Views.h"

namespace {
// For example, 12.34 becomes 247 steps and arrives as 12.35.
constexpr float Steps = 20;  // steps in one unit
Spot Coarse(Vector2 place) {
    return {static_cast<int32_t>(std::lround(place.x * Steps)), static_cast<int32_t>(std::lround(place.y * Steps))};
}
}

void NearPlace::Encode(Writer& to) const {
    const uint32_t place = PackPlace(Coarse(*this));
    to.Raw(Bytes(reinterpret_cast<const uint8_t*>(&place), PlaceSize));
}

NearPlace NearPlace::Decode(Reader& from) {
    const Bytes raw = from.Take(PlaceSize);
    if (!from.Good()) return Vector2{};
    uint32_t place = 0;
    std::memcpy(&place, raw.data(), PlaceSize);
    const NetworkObject* character = NetworkClient::Of(World::Current()).Character();
    // The character's place has to be in the same steps as the packed one; without a character,
    // the origin takes its part.
    const Spot spot = UnpackPlace(place, character ? Coarse(character->Position()) : Spot{});
    return Vector2{static_cast<float>(spot.x), static_cast<float>(spot.y)} / Steps;
}
