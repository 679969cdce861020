#pragma once
#include "entities/Monster.h"

// A monster with special attacks. At 80, 60, 40 and 20 percent of its health it starts a new stage: it attacks faster
// and calls other monsters for help.
class MonsterWithBehaviour : public Monster {
public:
    using Monster::Monster;
    void ServerOnDamage(GameEntity* attacker, FloatingValueType type, int damage) override;
    void UpdateClient(float seconds) override;

    // The network time at which the special attack strikes. Clients show a bar until then.
    SyncValue<double> castingEnd{this};

protected:
    void ServerCastingUntil(double end) override { castingEnd = end; }

private:
    void UpdateStage();
    uint8_t _stage = 0;  // 0 to 4
};
