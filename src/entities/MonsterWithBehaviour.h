#pragma once
#include "entities/Monster.h"

// A boss: it announces its special attacks, and grows angrier and calls for help as its health falls.
class MonsterWithBehaviour : public Monster {
public:
    using Monster::Monster;
    void ServerOnDamage(GameEntity* attacker, FloatingValueType type, int damage) override;
    void UpdateClient(float seconds) override;

    SyncValue<double> castingEnd{this};  // network time; the bar above its head runs until then

protected:
    void ServerCastingUntil(double end) override { castingEnd = end; }

private:
    void UpdateStage();
    uint8_t _stage = 0;  // of 4, at 80, 60, 40 and 20 percent of its health
};
