#pragma once
#include "engine/space/BlockedCells.h"
#include <cstdint>
#include <memory>
#include <vector>

// Finds paths around the walls of one map, from cell to cell. A straight step costs 10, a diagonal one 14; a diagonal
// step may pass between two walls that touch at a corner. Of several equally short paths it always returns the same
// one. It keeps its memory between searches, for speed.
class PathFinder {
public:
    static constexpr int MOVE_STRAIGHT_COST = 10, MOVE_DIAGONAL_COST = 14;
    static constexpr int Farthest = 64;  // in units, in a straight line; a search takes memory by the square of it

    explicit PathFinder(std::shared_ptr<const BlockedCells> walls);

    // Returns the middles of the cells between start and destination, in reverse order: the first is next to the
    // destination, the last next to the start. Empty if there is no way, or no cell between them. The path may leave
    // the direct way by 8 units at most.
    std::vector<Vector2> Find(Vector2 from, Vector2 to);
    bool HasWalls() const {
        return _walls->AnyIn(
            _walls->Left(), _walls->Bottom(), _walls->Left() + _walls->Width(), _walls->Bottom() + _walls->Height());
    }
    uint64_t Visited() const { return _visited; }  // cells that all searches have looked at: their cost

private:
    struct Node {
        uint32_t search = 0;          // number of the search that wrote this node; older ones are void
        int32_t cost = 0, open = -1;  // open: index in _open; -1: done
        int32_t before = -1;          // the node before it on the best path so far
    };
    std::size_t Cheapest() const;
    void Close(std::size_t place);
    bool SameRegion(int fromX, int fromY, int toX, int toY) const;

    std::shared_ptr<const BlockedCells> _walls;
    std::vector<uint16_t> _regions;  // cells with the same number can reach each other; 0 is a wall
    std::vector<Node> _nodes;
    std::vector<int32_t> _openCost, _open;  // estimated length of the whole path, and the node, for each open node
    uint32_t _search = 0;
    uint64_t _visited = 0;
};
