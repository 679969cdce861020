/*
 * Scans each ground cell by cell around its rounded middle and keeps the places where a monster
 * has room and a clear line to that middle.
 */
#include "world/maps/SpawnCells.h"
#include "foundation/Rounding.h"
#include <unordered_set>

std::vector<Vector2> SpawnCells(const std::vector<Placement>& grounds, const BlockedCells& walls) {
    std::vector<Vector2> cells;
    std::unordered_set<uint64_t> known;
    for (const Placement& ground : grounds) {
        const int x = RoundToInt(ground.centre.x), y = RoundToInt(ground.centre.y);
        // Halves are cut to whole units: a width of 7 gives 3, so dx runs from -3 to 3.
        const int wide = int(ground.size.x / 2), high = ground.circle ? wide : int(ground.size.y / 2);
        for (int dx = -wide; dx <= wide; ++dx)
            for (int dy = -high; dy <= high; ++dy) {
                if (ground.circle && dx * dx + dy * dy > wide * wide) continue;
                const int column = x + dx, row = y + dy;
                // These are the cells that the monster's body touches: a box of half a unit, one unit to the right.
                if (walls.AnyIn(column - 1, row - 1, column + 1, row)) continue;
                const Vector2 cell{float(column), float(row)};
                if (!walls.LineClear({float(x), float(y)}, cell)) continue;
                // Grounds may overlap, so each cell is remembered by column and row in one key.
                // Without the cast to uint32_t, a negative row would spread its sign over the
                // column's half.
                if (known.insert(uint64_t(uint32_t(column)) << 32 | uint32_t(row)).second) cells.push_back(cell);
            }
    }
    return cells;
}
