/*
 * Moves projectiles frame by frame, each on its own world object, and reports the creatures they
 * pass to the flight's `hit` callback. A launch creates the object and adds the component. Each
 * update then sweeps a circle along that frame's path, so that a fast missile cannot skip somebody
 * between two positions. Touched creatures are remembered by object id: for the whole flight on a
 * straight path, for one frame on a circling one.
 */
#include "fight/Missile.h"
#include "engine/objects/Collider.h"
#include "foundation/GameUtils.h"
#include "foundation/Layers.h"

// Players and their summons are always searched, because a peaceful player may attack a murderer, and the other way
// round. Whether a creature may be hit is decided by `hit`.
static uint32_t Creatures(const GameEntity& caster) {
    return caster.GetTargetsLayerMask() | Space::Mask(Layers::Player, Layers::Summon);
}

void Missile::Launch(Vector2 from, Flight flight) {
    World::Current().Create("Missile", [&](Object& made) {
        made.SetPosition(from);
        made.Add<Missile>(std::move(flight));
    });
}

void Missile::Update(float seconds) {
    GameEntity* caster = _flight.caster.Get();
    if (!caster || !caster->IsSpawned()) return Owner().Destroy();
    const Vector2 from = Position(), way = _flight.target - from;
    const float left = way.Length(), step = _flight.speed * seconds;
    // Also true when the missile is already at its target: `left` is 0 then, and the division
    // below is not reached. At speed 12, a frame of 0.05 seconds gives a step of 0.6.
    const bool arrives = left <= step;
    const Vector2 by = arrives ? way : way * (step / left);
    Owner().SetPosition(from + by);
    for (const Space::Hit& hit :
        GetWorld().Of<Space>().Overlap(Region::Circle(from, _flight.radius).Swept(by), Creatures(*caster))) {
        auto* entity = static_cast<Collider*>(hit.owner)->Get<GameEntity>();
        if (!entity || entity == caster || (_aimed && entity != _flight.only.Get()) ||
            !_met.insert(entity->ObjectId()).second) {
            continue;
        }
        _flight.hit(*entity);
        if (_aimed) return End();
    }
    if (arrives) End();
}

void Missile::End() {
    Owner().Destroy();
    if (_flight.end) _flight.end(Position());
}

// In radians: a little more than once around the caster, so that the flames burn as long as clients draw them.
static constexpr float OneRound = 6.5f;

void CirclingMissile::Launch(Flight flight) {
    World::Current().Create("CirclingMissile", [&](Object& made) { made.Add<CirclingMissile>(std::move(flight)); });
}

void CirclingMissile::Update(float seconds) {
    GameEntity* caster = _flight.caster.Get();
    if (!caster || !caster->IsSpawned() || _flown > _flight.rounds * OneRound) return Owner().Destroy();
    // Reads `_flown` at the time of the call, so calls before and after it grows give both ends of
    // the path.
    const auto place = [&] {
        return GameUtils::PositionInCircumference(
            caster->Position(), _flight.distance, (_flight.angle - _flown) * 57.29578f);
    };
    const Vector2 from = place();
    _flown += seconds * _flight.speed;
    std::set<int> touched;
    for (const Space::Hit& hit : GetWorld().Of<Space>().Overlap(
             Region::Circle(from, _flight.radius).Swept(place() - from), Creatures(*caster))) {
        auto* entity = static_cast<Collider*>(hit.owner)->Get<GameEntity>();
        // The id is noted before last frame's set is asked. A creature that stays in contact is
        // thus not hit again until it has been out for a frame.
        if (!entity || entity == caster || !touched.insert(entity->ObjectId()).second ||
            _touched.contains(entity->ObjectId())) {
            continue;
        }
        _flight.hit(*entity);
    }
    _touched = std::move(touched);
}
