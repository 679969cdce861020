#pragma once
#include "engine/objects/SingletonBehaviour.h"
#include "foundation/Tiers.h"
#include <map>

class RedDragonMonster;

// Every day at 18:30 UTC a countdown begins, and at 19:00 a red dragon lands in each tier's map where none lives from
// before. Each invasion is stored with its day, so that a restart neither repeats nor loses one.
class RedDragonInvasionController : public SingletonBehaviour<RedDragonInvasionController> {
public:
    void AwakeSingleton() override;
    void StartInvasionCounting();  // now, unless it runs already
    void SpawnDragons();
    bool IsCountingStarted() const { return _isCountingStarted; }
    RedDragonMonster* Dragon(TierType tier) const;  // none: it does not live

    // Which countdown a time asks for, in UtcTicks: the day of the last stored invasion, or 0, and the first day
    // on which one may start.
    struct Plan {
        int64_t nextInvasion;
        bool now;
    };
    static Plan PlanAfterStart(int64_t lastDay, int64_t now);
    static bool IsTime(int64_t nextInvasion, int64_t now);

private:
    Routine ServerSetup();
    Routine Count();
    std::map<TierType, Ref<RedDragonMonster>> _dragons;
    int64_t _nextInvasion = 0;  // midnight of its day
    bool _isCountingStarted = false;
};
