#pragma once
#include "engine/net/NetworkTime.h"
#include "engine/net/Synced.h"

// A temporary bonus for everybody on the server: while it runs, all experience counts double. There is one object of
// this class, and every client sees it.
class GlobalEventController : public NetworkBehaviour {
public:
    static constexpr const char* Template = "GlobalEventController";
    static GlobalEventController* Instance();  // of the current world; null before it exists

    void Awake() override;
    // Seconds that are left; 0 or less: the bonus does not run.
    double XpBonusEnd() const { return _xpBonusLength - NetworkTime::Time(); }
    void ServerSetXpBonusLength(double end);  // `end` in NetworkTime
    void ServerAddXpBonusLength(int seconds);

    SyncValue<double> _xpBonusLength{this};  // when the bonus ends, in NetworkTime
};
