#include "crowd/StepsTo.h"
#include <cmath>

bool StepsTo::Open(const BlockedCells& walls, int x, int y, int dx, int dy) {
    return !walls.Blocked(x + dx, y + dy) && (!dx || !dy || (!walls.Blocked(x + dx, y) && !walls.Blocked(x, y + dy)));
}

StepsTo::StepsTo(const BlockedCells& walls, Vector2 place)
    : _left(walls.Left()),
      _bottom(walls.Bottom()),
      _width(walls.Width()),
      _steps(static_cast<std::size_t>(walls.Width()) * static_cast<std::size_t>(walls.Height()), Unreached) {
    if (!walls.Holds(place)) return;
    std::vector<std::array<int, 2>> next{
        {static_cast<int>(std::floor(place.x)), static_cast<int>(std::floor(place.y))}};
    next.reserve(_steps.size());
    _steps[CellOf(next[0][0], next[0][1])] = 0;
    for (std::size_t i = 0; i < next.size(); ++i) {
        const auto [x, y] = next[i];
        const uint16_t here = From(x, y);
        for (const auto& [dx, dy] : Around) {
            if (walls.Blocked(x + dx, y + dy)) continue;
            uint16_t& there = _steps[CellOf(x + dx, y + dy)];
            if (there != Unreached || !Open(walls, x, y, dx, dy)) continue;  // most have been reached already
            there = static_cast<uint16_t>(here + 1);
            next.push_back({x + dx, y + dy});
        }
    }
}
