/*
 * Searches a grid of cells with A* for the cheapest way between two points. The constructor
 * numbers the connected areas once, from the walls as they are then; Find uses these numbers to
 * turn down hopeless requests, then searches a square window around the start. _open and _openCost
 * run in parallel and Node::open points back into them, so Close and the loop in Find must change
 * all three together. Find writes to memory that it keeps for the next search, so two threads
 * can't search with one PathFinder at once.
 */
#include "world/paths/PathFinder.h"
#include <algorithm>
#include <array>
#include <cstdlib>

namespace {
struct Offset {
    int x, y, cost;
};
constexpr int S = PathFinder::MOVE_STRAIGHT_COST, D = PathFinder::MOVE_DIAGONAL_COST;
constexpr std::array<Offset, 8> Neighbours{
    {{-1, 0, S}, {1, 0, S}, {0, -1, S}, {0, 1, S}, {1, 1, D}, {-1, -1, D}, {1, -1, D}, {-1, 1, D}}};

// The cost if there were no walls: 5 columns and 2 rows make 2 diagonal and 3 straight steps, 28 +
// 30 = 58. It never exceeds the real cost, so a node that Find has closed needs no second visit.
int DistanceCost(int x, int y) {
    x = std::abs(x);
    y = std::abs(y);
    return D * std::min(x, y) + S * std::abs(x - y);
}
}

PathFinder::PathFinder(std::shared_ptr<const BlockedCells> walls) : _walls(std::move(walls)) {
    const int width = _walls->Width(), height = _walls->Height(), left = _walls->Left(), bottom = _walls->Bottom();
    _regions.resize(std::size_t(width) * std::size_t(height));
    std::vector<int> edge;
    uint16_t region = 0;
    for (int start = 0; start < width * height; ++start) {
        if (_regions[std::size_t(start)] || _walls->Blocked(left + start % width, bottom + start / width)) continue;
        if (region < UINT16_MAX) ++region;  // if there are more regions, the last ones share a number and are searched
        _regions[std::size_t(start)] = region;
        edge.push_back(start);
        while (!edge.empty()) {
            const int x = edge.back() % width, y = edge.back() / width;
            edge.pop_back();
            for (const Offset& offset : Neighbours) {
                const int column = x + offset.x, row = y + offset.y;
                // Nothing else checks the borders here, so this relies on Blocked being true
                // outside the map.
                if (_walls->Blocked(left + column, bottom + row)) continue;
                uint16_t& cell = _regions[std::size_t(row * width + column)];
                if (!std::exchange(cell, region)) edge.push_back(row * width + column);
            }
        }
    }
}

// Answers at once if the destination cannot be reached: such a search would look at every cell around. A start inside a
// wall always counts as connected, so that a body there can get out.
bool PathFinder::SameRegion(int fromX, int fromY, int toX, int toY) const {
    if (_walls->Blocked(fromX, fromY)) return true;
    const auto region = [&](int x, int y) {
        return _regions[std::size_t(y - _walls->Bottom()) * std::size_t(_walls->Width()) +
                        std::size_t(x - _walls->Left())];
    };
    return region(fromX, fromY) == region(toX, toY);
}

// The open node with the lowest cost; the first one if there are several.
std::size_t PathFinder::Cheapest() const {
    std::size_t best = 0;
    for (std::size_t i = 1; i < _openCost.size(); ++i)
        if (_openCost[i] < _openCost[best]) best = i;
    return best;
}

// Fills the gap with the last entry: closing place 1 of a, b, c, d leaves a, d, c, and the node of
// d now says 1. Without the check for the last place, the closed node would get its index back and
// look open.
void PathFinder::Close(std::size_t place) {
    _nodes[std::size_t(_open[place])].open = -1;
    if (place + 1 < _open.size()) {
        _open[place] = _open.back();
        _openCost[place] = _openCost.back();
        _nodes[std::size_t(_open[place])].open = int32_t(place);
    }
    _open.pop_back();
    _openCost.pop_back();
}

std::vector<Vector2> PathFinder::Find(Vector2 from, Vector2 to) {
    const float distance = Distance(from, to);
    // Written with ! so that a distance that is not a number fails too. The limit of a million
    // keeps the conversions to int in range.
    if (!from.Finite() || !to.Finite() || !(distance <= Farthest) || std::abs(from.x) > 1e6f || std::abs(from.y) > 1e6f)
        return {};
    const int startX = int(std::floor(from.x)), startY = int(std::floor(from.y)), endX = int(std::floor(to.x)),
              endY = int(std::floor(to.y));
    if (_walls->Blocked(endX, endY) || !SameRegion(startX, startY, endX, endY)) return {};

    // A distance of 10.4 gives a reach of 18 and a window of 36 by 36 cells, with the start at
    // column and row 18.
    const int reach = int(distance) + 8, width = 2 * reach;
    const int left = startX - reach, bottom = startY - reach, endColumn = endX - left, endRow = endY - bottom;
    const int32_t start = reach + reach * width, end = endColumn + endRow * width;
    if (_nodes.size() < std::size_t(width) * std::size_t(width)) _nodes.resize(std::size_t(width) * std::size_t(width));
    // A new number makes all old nodes void without clearing them. When the counter wraps, old
    // numbers could match again, so the nodes are wiped once and 0 stays the mark of an unused
    // one.
    if (++_search == 0) {
        _nodes.assign(_nodes.size(), {});
        _search = 1;
    }
    _open.assign(1, start);
    _openCost.assign(1, DistanceCost(reach - endColumn, reach - endRow));
    _nodes[std::size_t(start)] = {_search, 0, 0, -1};

    while (!_open.empty()) {
        const std::size_t place = Cheapest();
        const int32_t current = _open[place];
        if (current == end) break;
        ++_visited;
        Close(place);
        const int x = current % width, y = current / width, cost = _nodes[std::size_t(current)].cost;
        for (const Offset& offset : Neighbours) {
            const int column = x + offset.x, row = y + offset.y;
            // As unsigned, -1 becomes huge, so one comparison covers both borders.
            if (unsigned(column) >= unsigned(width) || unsigned(row) >= unsigned(width)) continue;
            const int32_t index = column + row * width;
            Node& node = _nodes[std::size_t(index)];
            const int longer = cost + offset.cost;
            if (node.search == _search) {
                if (node.open < 0 || longer >= node.cost) continue;
            } else {
                if (_walls->Blocked(left + column, bottom + row)) continue;
                node = {_search, 0, int32_t(_open.size()), -1};
                _open.push_back(index);
                _openCost.push_back(0);
            }
            node.cost = longer;
            node.before = current;
            _openCost[std::size_t(node.open)] = longer + DistanceCost(column - endColumn, row - endRow);
        }
    }

    std::vector<Vector2> way;
    if (_nodes[std::size_t(end)].search != _search) return way;
    // The start has no node before it, so a search within one cell gives an empty way. From cell 0
    // to cell 3 of a row it is 2.5, then 1.5.
    for (int32_t at = _nodes[std::size_t(end)].before; at >= 0 && at != start; at = _nodes[std::size_t(at)].before)
        way.push_back({float(left + at % width) + 0.5f, float(bottom + at / width) + 0.5f});
    return way;
}
