#include "crowd/habits/Mind.h"

// Casts whatever it may, as often as it may, at whoever stands next.
class Storm : public Mind {
    using Mind::Mind;
    void Think(Player& player) override { Cast(player); }
};
HABIT(Storm)
