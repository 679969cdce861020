#pragma once
#include "engine/net/NetworkTime.h"
#include "engine/net/Synced.h"

// The experience bonus of the whole server: while it runs, experience counts double. Every client sees
// the one object of it.
class GlobalEventController : public NetworkBehaviour {
public:
    static constexpr const char* Template = "GlobalEventController";
    static GlobalEventController* Instance();  // of the current world; none before it exists

    void Awake() override;
    // Seconds left; 0 or less: it does not run.
    double XpBonusEnd() const { return _xpBonusLength - NetworkTime::Time(); }
    void ServerSetXpBonusLength(double end);  // a reading of NetworkTime
    void ServerAddXpBonusLength(int seconds);

    SyncValue<double> _xpBonusLength{this};  // its end, as NetworkTime tells it
};
