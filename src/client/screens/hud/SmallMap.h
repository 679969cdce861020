#pragma once
#include "client/controls/Chart.h"
#include "client/screens/Screen.h"
#include <optional>

// The round map of the player's surroundings, with marks for players, monsters, gathering spots and gates. A tap opens
// WholeMap.
class SmallMap : public BaseUIController, public ChartView {
    Q_OBJECT
    Q_PROPERTY(QString key READ Key NOTIFY changed)
public:
    explicit SmallMap(Screens& all) : BaseUIController(all) {}
    void Update(float seconds) override;
    Q_INVOKABLE void OpenMap();
    QString Key() const;            // of the large map
    std::optional<Vector2> sought;  // the place chosen on WholeMap, to which a pointer leads

    // Marks of all players in sight; the last one is the player's own.
    static std::vector<ChartMark> PeopleInSight(const Player& own);
    static ChartSign SignOf(const NeutralNpcPlacement& person);

private:
    void Look(const Player& own);
    float _wait = 0, _known = 0;  // seconds: until the next look; since the player came to this map
};
