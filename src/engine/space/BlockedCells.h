#pragma once
#include "engine/space/Region.h"
#include <cstdint>
#include <vector>

// The walls of one map: a bit for each cell of one unit, numbered by its lower left corner in the plane of the world.
// A cell holds its left and lower edge. Nobody walks off a map: a cell outside of it is blocked. Sight passes there.
class BlockedCells {
public:
    BlockedCells(int left, int bottom, int width, int height);

    int Left() const { return left_; }
    int Bottom() const { return bottom_; }
    int Width() const { return width_; }
    int Height() const { return height_; }
    bool Holds(int x, int y) const { return unsigned(x - left_) < unsigned(width_) && unsigned(y - bottom_) < unsigned(height_); }

    bool Holds(Vector2 point) const {
        return point.x >= float(left_) && point.x < float(left_ + width_) && point.y >= float(bottom_) && point.y < float(bottom_ + height_);
    }

    bool Blocked(int x, int y) const { return !Holds(x, y) || (Row(y)[unsigned(x - left_) / 64] >> (unsigned(x - left_) % 64) & 1); }
    bool Blocked(Vector2 point) const { return !Holds(point) || Blocked(int(std::floor(point.x)), int(std::floor(point.y))); }
    void Set(int x, int y, bool blocked = true);
    bool AnyIn(int x0, int y0, int x1, int y1) const;   // a wall of this map; both corners included

    bool Touches(const Region& region) const;           // any wall

    // Whether a straight line meets no wall; the same from either end. A line that is no number is never clear.
    bool LineClear(Vector2 from, Vector2 to) const;

    // Where a round body gets by a step: it slides along walls and passes none, however long the step is. A pure function of
    // its arguments and the walls: owner and server get the same bits. The radius is at most 0.5, so that it fits every gap.
    Vector2 Walk(Vector2 from, Vector2 step, float radius) const;
    Vector2 NearestFree(Vector2 point) const;           // the point itself, or the middle of the nearest cell without a wall

private:
    const uint64_t* Row(int y) const { return &bits_[std::size_t(y - bottom_) * words_]; }
    Vector2 PushedOut(Vector2 body, Vector2 step, float radius) const;
    bool AnyInRow(const uint64_t* row, int x0, int x1) const;   // counted from the left edge, inside the map

    int left_, bottom_, width_, height_;
    std::size_t words_;                                 // of a row
    std::vector<uint64_t> bits_;
};
