#include "world/maps/SafeGround.h"

#include "entities/MonsterKinds.h"
#include "foundation/Rounding.h"
#include "world/maps/MapContent.h"
#include <cmath>
#include <set>
#include <string_view>

BlockedCells SafeGround(const MapContent& map, Vector2 aim, int level) {
    constexpr float Alert = 4, Aside = 3;  // units: as near as that hunters notice somebody; others are passed by
    BlockedCells walls = *map.blocked;
    const auto halfOf = [](const MonsterGroupPlacement& group, const Placement& ground) {
        const float far = group.aggressive ? Alert : Aside;
        return Vector2{ground.size.x / 2 + far, ground.size.y / 2 + far};
    };
    const auto holds = [&](const MonsterGroupPlacement& group, const Placement& ground, Vector2 at) {
        const Vector2 half = halfOf(group, ground), off = at - ground.centre;
        return ground.circle ? off.SquareLength() < half.x * half.x
                             : std::abs(off.x) < half.x && std::abs(off.y) < half.y;
    };
    // Of the whole cell: one that were left out by a hair would be a wall to which no way leads.
    const Vector2 middle{std::floor(aim.x) + 0.5f, std::floor(aim.y) + 0.5f};
    std::set<std::string_view> sought;
    for (const MonsterGroupPlacement& group : map.monsters)
        for (const Placement& ground : group.grounds)
            if (holds(group, ground, middle)) sought.insert(group.Hunt());
    for (const MonsterGroupPlacement& group : map.monsters) {
        // Calm ones too: who walks among skulls believes that he was led astray, or strikes one.
        if (group.maxLevel < TooStrongLevel(level) || sought.contains(group.Hunt())) continue;
        for (const Placement& ground : group.grounds) {
            const Vector2 half = halfOf(group, ground), low = ground.centre - half, high = ground.centre + half;
            for (int y = RoundFloorToInt(low.y); y <= RoundFloorToInt(high.y); ++y)
                for (int x = RoundFloorToInt(low.x); x <= RoundFloorToInt(high.x); ++x)
                    if (walls.Holds(x, y) &&
                        holds(group, ground, {static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f}))
                        walls.Set(x, y);
        }
    }
    return walls;
}
