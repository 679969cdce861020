#pragma once
#include "engine/objects/SingletonBehaviour.h"
#include "foundation/Tiers.h"
#include <map>

class RedDragonMonster;

// Every day at 18:30 UTC a countdown begins. At 19:00 a red dragon appears in the map of each tier, unless the last one
// there is still alive. The day of each invasion is stored, so that a restart neither repeats nor skips one.
class RedDragonInvasionController : public SingletonBehaviour<RedDragonInvasionController> {
public:
    void AwakeSingleton() override;
    void StartInvasionCounting();  // starts the countdown now, unless it is running
    void SpawnDragons();
    bool IsCountingStarted() const { return _isCountingStarted; }
    RedDragonMonster* Dragon(TierType tier) const;  // null: there is none, or it is dead

    // What a server that starts at `now` has to do, if the last stored invasion was on `lastDay` (0: there was none).
    // Both in UtcTicks. `nextInvasion` is the first day on which an invasion may start. `atOnce`: start one now,
    // because today's was missed.
    struct Plan {
        int64_t nextInvasion;
        bool atOnce;
    };
    static Plan PlanAfterStart(int64_t lastDay, int64_t now);
    static bool IsTime(int64_t nextInvasion, int64_t now);

private:
    Routine ServerSetup();
    Routine Count();
    std::map<TierType, Ref<RedDragonMonster>> _dragons;
    int64_t _nextInvasion = 0;  // midnight of that day, in UtcTicks
    bool _isCountingStarted = false;
};
