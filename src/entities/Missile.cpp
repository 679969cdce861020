/*
 * Flies an object from its start towards a fixed point, handing creatures it sweeps over to
 * `flight_.hit` until it arrives or, when aimed, strikes its one target.
 */
#include "entities/Missile.h"
#include "engine/objects/Collider.h"

void Missile::Launch(Vector2 from, Flight flight) {
    World::Current().Create("Missile", [&](Object& made) {
        made.SetPosition(from);
        made.Add<Missile>(std::move(flight));
    });
}

void Missile::Update(float seconds) {
    GameEntity* caster = flight_.caster.Get();
    if (!caster) return Owner().Destroy();
    const Vector2 from = Position(), way = flight_.target - from;
    const float left = way.Length();
    if (left < 0.1f) return End();
    // The cap prevents overshooting: at speed 10, with 0.05 seconds and 0.3 units left, 0.5 / 0.3
    // becomes 1.
    const Vector2 by = way * std::min(flight_.speed * seconds / left, 1.0f);
    Owner().SetPosition(from + by);
    for (const Space::Hit& hit : GetWorld().Of<Space>().Overlap(Region::Circle(from, flight_.radius).Swept(by), caster->GetTargetsLayerMask())) {
        auto* entity = static_cast<Collider*>(hit.owner)->Get<GameEntity>();
        // Sweeps of later updates can find the same creature again; `met_` lets it be hit only
        // once.
        if (!entity || entity == caster || (aimed_ && entity != flight_.only.Get()) || !met_.insert(entity->ObjectId()).second) continue;
        flight_.hit(*entity);
        if (aimed_) return End();
    }
}

void Missile::End() {
    Owner().Destroy();
    if (flight_.end) flight_.end(Position());
}
