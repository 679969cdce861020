#pragma once
#include "engine/space/BlockedCells.h"
#include <array>
#include <cstdint>
#include <vector>

// How many steps lead to one place from every cell of its map, around walls. A step goes to one of the eight neighbours
// and cuts no corner. Made once for each place, in some milliseconds on the largest maps.
class StepsTo {
public:
    static constexpr uint16_t Unreached = 65535;
    static constexpr std::array<std::array<int, 2>, 8> Around{
        {{1, 0}, {-1, 0}, {0, 1}, {0, -1}, {1, 1}, {1, -1}, {-1, 1}, {-1, -1}}};

    StepsTo(const BlockedCells& walls, Vector2 place);
    uint16_t From(int x, int y) const { return _steps[CellOf(x, y)]; }  // of a cell on the map

    // Whether a step by (dx, dy) is possible from there.
    static bool Open(const BlockedCells& walls, int x, int y, int dx, int dy);

private:
    std::size_t CellOf(int x, int y) const {
        return static_cast<std::size_t>(y - _bottom) * static_cast<std::size_t>(_width) +
               static_cast<std::size_t>(x - _left);
    }
    int _left, _bottom, _width;
    std::vector<uint16_t> _steps;
};
