#pragma once
#include "client/controls/Chart.h"
#include "client/screens/Screen.h"
#include <optional>

// The surroundings, in a corner of the display: the ground, and who and what this client sees there. A
// tap opens the whole map.
class SmallMap : public BaseUIController, public ChartView {
    Q_OBJECT
public:
    explicit SmallMap(Screens& all) : BaseUIController(all) {}
    void Update(float seconds) override;
    Q_INVOKABLE void OpenMap();
    std::optional<Vector2> sought;  // chosen on the whole map: a pointer leads there

    // The own figure comes last.
    static std::vector<ChartMark> PeopleInSight(const Player& own);
    static ChartSign SignOf(const NeutralNpcPlacement& person);

private:
    void Look(const Player& own);
    float _wait = 0, _known = 0;  // until it looks again; how long the map is the same
};
