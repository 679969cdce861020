#include "world/maps/SafeGround.h"

#include "entities/MonsterKinds.h"
#include "foundation/Rounding.h"
#include "world/maps/MapContent.h"
#include <cmath>

BlockedCells SafeGround(const MapContent& map, Vector2 aim, int level) {
    constexpr float Alert = 4, Aside = 3;  // units: as near as that hunters notice somebody; others are passed by
    BlockedCells walls = *map.blocked;
    // Of the whole cell: one that were left out by a hair would be a wall to which no way leads.
    const Vector2 middle{std::floor(aim.x) + 0.5f, std::floor(aim.y) + 0.5f};
    for (const MonsterGroupPlacement& group : map.monsters) {
        // Calm ones too: who walks among skulls believes that he was led astray, or strikes one.
        if (group.maxLevel < TooStrongLevel(level)) continue;
        const float far = group.aggressive ? Alert : Aside;
        for (const Placement& ground : group.grounds) {
            const Vector2 half{ground.size.x / 2 + far, ground.size.y / 2 + far};
            const auto holds = [&](Vector2 at) {
                const Vector2 off = at - ground.centre;
                return ground.circle ? off.SquareLength() < half.x * half.x
                                     : std::abs(off.x) < half.x && std::abs(off.y) < half.y;
            };
            if (holds(middle)) continue;
            const Vector2 low = ground.centre - half, high = ground.centre + half;
            for (int y = RoundFloorToInt(low.y); y <= RoundFloorToInt(high.y); ++y)
                for (int x = RoundFloorToInt(low.x); x <= RoundFloorToInt(high.x); ++x)
                    if (walls.Holds(x, y) && holds({static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f}))
                        walls.Set(x, y);
        }
    }
    return walls;
}
