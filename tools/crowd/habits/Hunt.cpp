#include "crowd/habits/Mind.h"

class Hunt : public Mind {
    using Mind::Mind;
    void Think(Player& player) override { HuntMonsters(player); }
};
HABIT(Hunt)
