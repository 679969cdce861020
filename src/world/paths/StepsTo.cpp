#include "world/paths/StepsTo.h"

bool StepsTo::Open(const BlockedCells& walls, int x, int y, int dx, int dy) {
    return !walls.Blocked(x + dx, y + dy) && (!dx || !dy || (!walls.Blocked(x + dx, y) && !walls.Blocked(x, y + dy)));
}

StepsTo::StepsTo(const BlockedCells& walls, Vector2 place)
    : _left(walls.Left()),
      _bottom(walls.Bottom()),
      _width(walls.Width()),
      _place(place),
      _steps(static_cast<std::size_t>(walls.Width()) * static_cast<std::size_t>(walls.Height()), Unreached) {
    if (!walls.Holds(place)) return;
    std::vector<Cell> next{At(place)};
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

static Vector2 MiddleOf(const std::array<int, 2>& cell) {
    return {static_cast<float>(cell[0]) + 0.5f, static_cast<float>(cell[1]) + 0.5f};
}

StepsTo::Cell StepsTo::Next(const BlockedCells& walls, Cell from) const {
    const auto [x, y] = from;
    Cell best = from;
    for (const auto& [dx, dy] : Around)
        if (Open(walls, x, y, dx, dy) && From(x + dx, y + dy) < From(best[0], best[1])) best = {x + dx, y + dy};
    return best;
}

// Whether somebody who walks straight on gets there, and only slips along a corner.
static bool Slips(const BlockedCells& walls, Vector2 from, Vector2 to) {
    constexpr float Step = 0.3f, Body = 0.3f;
    for (float left = Distance(from, to) + 1; left > 0; left -= Step) {
        const Vector2 before = from;
        from = walls.Walk(from, (to - from).Normalized() * Step, Body);
        if (Distance(from, to) < 1) return true;
        if (Distance(from, before) < Step / 10) return false;
    }
    return false;
}

Vector2 StepsTo::Ahead(const BlockedCells& walls, Vector2 from) const {
    constexpr int Farthest = 40;  // steps: farther away the direction hardly changes
    constexpr int AtHand = 6;     // how to get around a corner so near tells nobody where the way leads
    if (!walls.Holds(from) || !Reaches(from) || walls.LineClear(from, _place)) return _place;
    Cell at = At(from);
    Vector2 seen = _place;
    for (int step = 0; step < Farthest && From(at[0], at[1]) > 0; ++step) {
        at = Next(walls, at);
        const Vector2 next = MiddleOf(at);
        if (step > 0 && !walls.LineClear(from, next) && (step > AtHand || !Slips(walls, from, next))) return seen;
        seen = next;
    }
    return From(at[0], at[1]) == 0 ? _place : seen;
}

std::vector<Vector2> StepsTo::Way(const BlockedCells& walls, Vector2 from, int every) const {
    std::vector<Vector2> way;
    if (!walls.Holds(from) || !Reaches(from)) return way;
    Cell at = At(from);
    // Counted from the place, so that the points stay where they are while somebody walks there.
    while (From(at[0], at[1]) > 0) {
        if (From(at[0], at[1]) % every == 0) way.push_back(MiddleOf(at));
        const Cell next = Next(walls, at);
        if (next == at) break;  // the place itself lies in a wall
        at = next;
    }
    return way;
}
