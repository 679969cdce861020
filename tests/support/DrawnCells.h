#pragma once
#include "engine/space/BlockedCells.h"
#include <memory>
#include <string>

// Walls as a picture: # is one. The last line is the lowest row; its first cell is the corner.
inline std::shared_ptr<BlockedCells> DrawnCells(const std::vector<std::string>& rows, int left = 0, int bottom = 0) {
    auto cells = std::make_shared<BlockedCells>(left, bottom, int(rows[0].size()), int(rows.size()));
    for (int y = 0; y < cells->Height(); ++y)
        for (int x = 0; x < cells->Width(); ++x)
            cells->Set(left + x, bottom + y, rows[rows.size() - 1 - std::size_t(y)][std::size_t(x)] == '#');
    return cells;
}
