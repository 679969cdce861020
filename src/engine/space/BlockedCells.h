#pragma once
#include "engine/space/Region.h"
#include <cstdint>
#include <vector>

// The walls of one map, one bit for each cell. A cell is one unit wide and high, and is named by its lower left corner
// in the plane of the world. Its left and lower edges belong to it. Cells outside of the map count as blocked for
// walking, but one can see through them.
class BlockedCells {
public:
    BlockedCells(int left, int bottom, int width, int height);
    // Copies of a map, `apart` units from each other to the north, with wall between them.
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
    bool AnyIn(int x0, int y0, int x1, int y1) const;  // whether the map has a wall there; both corners are included

    bool Touches(const Region& region) const;  // whether the region touches a wall

    // Whether a straight line meets no wall. It is the same in both directions; false if a coordinate is not finite.
    bool LineClear(Vector2 from, Vector2 to) const;

    // Where a round body ends that makes this step. It slides along walls and never passes through one, however long
    // the step is. Client and server get exactly the same result, because it depends on nothing but the arguments and
    // the walls. The radius is at most 0.5, so that the body fits through every gap.
    Vector2 Walk(Vector2 from, Vector2 step, float radius) const;
    Vector2 NearestFree(Vector2 point) const;  // the point itself, or the middle of the nearest cell without a wall

private:
    const uint64_t* Row(int y) const { return &_bits[std::size_t(y - _bottom) * _words]; }
    Vector2 PushedOut(Vector2 body, Vector2 step, float radius) const;
    bool AnyInRow(const uint64_t* row, int x0, int x1) const;  // columns counted from the left edge of the map

    int _left, _bottom, _width, _height;
    std::size_t _words;  // 64-bit words in one row
    std::vector<uint64_t> _bits;
};
