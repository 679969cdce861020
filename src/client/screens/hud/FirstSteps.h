#pragma once
#include "client/screens/hud/FirstHour.h"
#include "client/screens/hud/SmallMap.h"
#include <map>

// Tells a newcomer what comes next, one thing after another. What lies somewhere else has the golden arrow for itself
// until it is reached, has lost its reason or gives way to something weightier; then it waits and is told again.
class FirstSteps {
public:
    explicit FirstSteps(Screens& all) : _all(all) {}
    void Begin();                       // with another character
    void Advise(const Player& player);  // once a second

private:
    struct Told {
        int stage = 0;
        Advice advice;
        bool isOpen = true;         // there is still a reason for it
        bool waitsForTown = false;  // the player did not go there, but may when he is in town again
    };
    double Silence() const;  // seconds since the last word
    void FollowUp(const Player& player);
    bool MayLead(const Step& step) const;
    void Postpone(const Step& step);
    void Lead(const Step& step, const Advice& advice);

    Screens& _all;
    std::map<const Step*, Told> _told;     // since the character came into the world
    const Step* _aim = nullptr;            // to which the arrow leads
    float _left = 0;                       // units to there, when the player last came much nearer or turned away
    std::optional<SmallMap::Aim> _chosen;  // where the player wants to go after that
    double _lastWord = 0;                  // when something was told
};
