#pragma once
#include "client/controls/Chart.h"
#include "client/screens/Screen.h"

// The round map of the player's surroundings, with marks for players, monsters, gathering spots, gates and those who
// serve.
class SmallMap : public BaseUIController, public ChartView {
    Q_OBJECT
public:
    explicit SmallMap(Screens& all) : BaseUIController(all) {}
    void Update(float seconds) override;

private:
    void Look(const Player& own);
    float _wait = 0, _known = 0;  // seconds: until the next look; since the player came to this map
};
