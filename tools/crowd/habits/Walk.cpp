#include "crowd/habits/Mind.h"

class Walk : public Mind {
    using Mind::Mind;
    void Think(Player& player) override { WalkAbout(player); }
};
HABIT(Walk)
