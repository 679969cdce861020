#pragma once
#include "engine/space/Region.h"
#include <cstdint>
#include <vector>

// The walls of one map: a bit for each cell of one unit, numbered by its lower left corner in the plane of the world.
// A cell holds its left and lower edge. Nobody walks off a map: a cell outside of it is blocked. Sight passes there.
class BlockedCells {
public:
    BlockedCells(int left, int bottom, int width, int height);
    // To the north of each other; between them all is wall.
    BlockedCells(const BlockedCells& one, int apart, int copies);

    int Left() const { return _left; }
    int Bottom() const { return _bottom; }
    int Width() const { return _width; }
    int Height() const { return _height; }
    bool Holds(int x, int y) const {
        return unsigned(x - _left) < unsigned(_width) && unsigned(y - _bottom) < unsigned(_height);
    }

    bool Holds(Vector2 point) const {
        return point.x >= float(_left) && point.x < float(_left + _width) && point.y >= float(_bottom) &&
               point.y < float(_bottom + _height);
    }

    bool Blocked(int x, int y) const {
        return !Holds(x, y) || (Row(y)[unsigned(x - _left) / 64] >> (unsigned(x - _left) % 64) & 1);
    }
    bool Blocked(Vector2 point) const {
        return !Holds(point) || Blocked(int(std::floor(point.x)), int(std::floor(point.y)));
    }
    void Set(int x, int y, bool blocked = true);
    bool AnyIn(int x0, int y0, int x1, int y1) const;  // a wall of this map; both corners included

    bool Touches(const Region& region) const;  // any wall

    // Whether a straight line meets no wall; the same from either end. A line that is no number is never clear.
    bool LineClear(Vector2 from, Vector2 to) const;

    // Where a round body gets by a step: it slides along walls and passes none, however long the step is. A pure
    // function of its arguments and the walls: owner and server get the same bits. The radius is at most 0.5, so
    // that it fits every gap.
    Vector2 Walk(Vector2 from, Vector2 step, float radius) const;
    Vector2 NearestFree(Vector2 point) const;  // the point itself, or the middle of the nearest cell without a wall

private:
    const uint64_t* Row(int y) const { return &_bits[std::size_t(y - _bottom) * _words]; }
    Vector2 PushedOut(Vector2 body, Vector2 step, float radius) const;
    bool AnyInRow(const uint64_t* row, int x0, int x1) const;  // counted from the left edge, inside the map

    int _left, _bottom, _width, _height;
    std::size_t _words;  // of a row
    std::vector<uint64_t> _bits;
};
