#include "world/paths/StepsTo.h"

#include <cmath>
#include <deque>

bool StepsTo::Open(const BlockedCells& walls, int x, int y, int dx, int dy) {
    return !walls.Blocked(x + dx, y + dy) && (!dx || !dy || (!walls.Blocked(x + dx, y) && !walls.Blocked(x, y + dy)));
}

StepsTo::StepsTo(const BlockedCells& walls, Vector2 place)
    : _left(walls.Left()),
      _bottom(walls.Bottom()),
      _width(walls.Width()),
      _place(place),
      _steps(static_cast<std::size_t>(walls.Width()) * static_cast<std::size_t>(walls.Height()), Unreached) {
    std::deque<std::array<int, 2>> next{{static_cast<int>(std::floor(place.x)), static_cast<int>(std::floor(place.y))}};
    if (!walls.Holds(place)) return;
    _steps[CellOf(next[0][0], next[0][1])] = 0;
    for (; !next.empty(); next.pop_front()) {
        const auto [x, y] = next.front();
        const uint16_t here = From(x, y);
        for (const auto& [dx, dy] : Around) {
            if (!Open(walls, x, y, dx, dy)) continue;
            uint16_t& there = _steps[CellOf(x + dx, y + dy)];
            if (there != Unreached) continue;
            there = static_cast<uint16_t>(here + 1);
            next.push_back({x + dx, y + dy});
        }
    }
}

Vector2 StepsTo::Ahead(const BlockedCells& walls, Vector2 from) const {
    constexpr int Farthest = 40;  // steps: farther away the direction hardly changes
    if (!walls.Holds(from)) return _place;
    int x = static_cast<int>(std::floor(from.x)), y = static_cast<int>(std::floor(from.y));
    if (From(x, y) == Unreached) return _place;
    Vector2 seen = _place;
    for (int step = 0; step < Farthest && From(x, y) > 0; ++step) {
        int bestX = x, bestY = y;
        for (const auto& [dx, dy] : Around)
            if (Open(walls, x, y, dx, dy) && From(x + dx, y + dy) < From(bestX, bestY)) {
                bestX = x + dx;
                bestY = y + dy;
            }
        const Vector2 middle{static_cast<float>(bestX) + 0.5f, static_cast<float>(bestY) + 0.5f};
        if (step > 0 && !walls.LineClear(from, middle)) return seen;
        x = bestX;
        y = bestY;
        seen = middle;
    }
    return From(x, y) == 0 ? _place : seen;
}
