#pragma once
#include "engine/space/BlockedCells.h"
#include <map>
#include <memory>

// The blocked cells of the castle's map. The doors change them, so each world has its own copy; the walls of all other
// maps never change and are shared.
class CastleWalls {
public:
    std::shared_ptr<const BlockedCells> Copy(const BlockedCells& built) {
        return _cells = std::make_shared<BlockedCells>(built);
    }
    // A door blocks the cell in its middle and one on each side. Doors are counted, because a new door can appear
    // before the old one at the same place is gone.
    void Shut(int x, int y, bool shut) {
        int& doors = _doors[{x, y}];
        doors += shut ? 1 : -1;
        for (int i = x - 1; _cells && i <= x + 1; ++i) _cells->Set(i, y, doors > 0);
    }

private:
    std::shared_ptr<BlockedCells> _cells;
    std::map<std::pair<int, int>, int> _doors;
};
