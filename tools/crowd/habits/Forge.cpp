#include "crowd/habits/Mind.h"

// Stands. Its link forges wishes to walk all the time; here it speaks for others.
class Forge : public Mind {
    using Mind::Mind;
    void Think(Player& player) override {
        ++_deeds.forged;
        if (_stood && Distance(player.Position(), *_stood) > 0.02f) ++_deeds.moved;  // it appears at a rounded place
        _stood = player.Position();
        if (Player* other = Nearest<Player>(player, 30, [&](Player& each) { return &each != &player; })) {
            other->CmdRespawnMainTown();
            other->CmdUseWarp(WarpMapType::Frigidia);
        }
    }
    void Died() override { _stood.reset(); }

    std::optional<Vector2> _stood;  // where it was a moment ago, since its last death
};
HABIT(Forge)
