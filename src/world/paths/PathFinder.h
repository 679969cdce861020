#pragma once
#include "engine/space/BlockedCells.h"
#include <cstdint>
#include <memory>
#include <vector>

// Finds ways around the walls of one map, over cells: a step costs 10, across a corner 14, and may pass between
// two walls that touch at a corner. Of equally good ways it takes the same one every time. Keeps its memory from
// one search to the next.
class PathFinder {
public:
    static constexpr int MOVE_STRAIGHT_COST = 10, MOVE_DIAGONAL_COST = 14;
    static constexpr int Farthest = 64;  // units as the crow flies; a search takes memory by the square of it

    explicit PathFinder(std::shared_ptr<const BlockedCells> walls);

    // The middles of the cells between the two, from the one beside the destination back to the one beside the
    // start: whoever walks takes the last first. Empty if there is no way, or none in between. The way may go
    // around by at most 8 units.
    std::vector<Vector2> Find(Vector2 from, Vector2 to);
    bool HasWalls() const {
        return _walls->AnyIn(
            _walls->Left(), _walls->Bottom(), _walls->Left() + _walls->Width(), _walls->Bottom() + _walls->Height());
    }
    uint64_t Visited() const { return _visited; }  // cells, in all searches: what they cost

private:
    struct Node {
        uint32_t search = 0;          // the node is fresh if this is an older one
        int32_t cost = 0, open = -1;  // open: its place in the lists below; -1: done
        int32_t before = -1;          // where the best way so far comes from
    };
    std::size_t Cheapest() const;
    void Close(std::size_t place);
    bool SameRegion(int fromX, int fromY, int toX, int toY) const;

    std::shared_ptr<const BlockedCells> _walls;
    std::vector<uint16_t> _regions;  // of each cell: which others can be reached; 0 is a wall
    std::vector<Node> _nodes;
    std::vector<int32_t> _openCost, _open;  // estimated length of the whole way, and the node
    uint32_t _search = 0;
    uint64_t _visited = 0;
};
