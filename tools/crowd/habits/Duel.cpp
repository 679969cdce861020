/*
 * Keeps its target from thought to thought while it can be attacked and reached, else takes the
 * nearest player within 6.
 */
#include "crowd/habits/Mind.h"

// Paces, and strikes whoever stands next.
class Duel : public Mind {
    using Mind::Mind;
    void Think(Player& player) override {
        GameEntity* target = _target.Get();
        if (!target || !player.IsTargetInAttackRange(target) || !player.CanAttackEntity(target))
            target = Nearest<Player>(player, 6, [&](Player& each) { return player.CanAttackEntity(&each); });
        _target = target;
        if (target) Fight(player, *target);
        // Moves even while it fights, about every eighth thought.
        if (!target || Random::Range(0, 8) == 0) _feet.GoTo(_home + Random::InsideCircle() * 3);
    }
};
HABIT(Duel)
