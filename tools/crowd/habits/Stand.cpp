#include "crowd/habits/Mind.h"

class Stand : public Mind {
    using Mind::Mind;
    void Think(Player&) override {}
};
HABIT(Stand)
