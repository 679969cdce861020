#pragma once
#include "client/controls/Chart.h"
#include "client/screens/Screen.h"
#include "world/paths/StepsTo.h"
#include <optional>
#include <span>

struct Being;

// The round map of the player's surroundings, with marks for players, monsters, gathering spots and gates. A tap opens
// WholeMap.
class SmallMap : public BaseUIController, public ChartView {
    Q_OBJECT
    Q_PROPERTY(QString key READ Key NOTIFY changed)
    Q_PROPERTY(double turn MEMBER turn NOTIFY changed)
    Q_PROPERTY(QString aim READ AimName NOTIFY changed)
public:
    explicit SmallMap(Screens& all) : BaseUIController(all) {}
    void Update(float seconds) override;
    Q_INVOKABLE void OpenMap();
    QString Key() const;  // of the large map
    struct Aim {
        Vector2 place;
        float near = 3;         // units: so close one has arrived
        std::string name = {};  // stands at the map as long as the arrow leads there
        std::string why = {};   // can be read on the large map
    };
    void LeadTo(const Aim& to);  // a golden arrow beside the player's figure, and one on the map, lead around walls
    const Aim& LastAim() const { return _aim; }
    QString AimName() const;
    bool IsMeant(const Being& person) const;  // the arrow leads there, or has just done so
    std::optional<Vector2> sought;            // where the arrows lead now
    bool isChosen = false;                    // the player chose that place on the large map
    double turn = -1;                         // the arrow's, in degrees from up to the right; -1: there is none

    std::vector<ChartMark> Way() const;  // dots along the whole way to it

    // Marks of all players in sight; the last one is the player's own.
    static std::vector<ChartMark> PeopleInSight(const Player& own);
    static ChartSign SignOf(const NeutralNpcPlacement& person);
    // Those who serve on the map now. The castle's people hide while it is besieged.
    static std::span<const NeutralNpcPlacement> Servants(const MapContent& map);

private:
    void Look(const Player& own);
    void PointOut(const Player& own);
    Vector2 Ahead(Vector2 from) const;    // the next part of the way to the sought place
    std::optional<StepsTo> _way;          // to the sought place
    std::optional<BlockedCells> _ground;  // where that way may lead
    std::optional<Vector2> _meant;        // whoever stands there has a golden mark over the head
    Aim _aim;
    float _wait = 0, _known = 0;  // seconds: until the next look; since the player came to this map
};
