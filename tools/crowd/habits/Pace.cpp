#include "crowd/habits/Mind.h"

// Up and down where it came.
class Pace : public Mind {
    using Mind::Mind;
    void Think(Player&) override {
        if (_feet.Rests()) _feet.GoTo(_home + Random::InsideCircle() * 3);
    }
};
HABIT(Pace)
