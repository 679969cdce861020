#pragma once
#include "engine/space/BlockedCells.h"
#include <map>
#include <memory>

// The castle's walls in one world. Its doors change them; the walls of all other maps stand still and are shared.
class CastleWalls {
public:
    std::shared_ptr<const BlockedCells> Copy(const BlockedCells& built) {
        return _cells = std::make_shared<BlockedCells>(built);
    }
    // A door fills the cell in which its middle lies and the two beside it. A new one can come before
    // the old one has gone.
    void Shut(int x, int y, bool shut) {
        int& doors = _doors[{x, y}];
        doors += shut ? 1 : -1;
        for (int i = x - 1; _cells && i <= x + 1; ++i) _cells->Set(i, y, doors > 0);
    }

private:
    std::shared_ptr<BlockedCells> _cells;
    std::map<std::pair<int, int>, int> _doors;
};
