#include "world/paths/PathFinder.h"
#include <algorithm>
#include <array>
#include <cstdlib>

namespace {
struct Offset { int x, y, cost; };
constexpr int S = PathFinder::MOVE_STRAIGHT_COST, D = PathFinder::MOVE_DIAGONAL_COST;
constexpr std::array<Offset, 8> Neighbours{{{-1, 0, S}, {1, 0, S}, {0, -1, S}, {0, 1, S}, {1, 1, D}, {-1, -1, D}, {1, -1, D}, {-1, 1, D}}};

int DistanceCost(int x, int y) {
    x = std::abs(x), y = std::abs(y);
    return D * std::min(x, y) + S * std::abs(x - y);
}
}

PathFinder::PathFinder(std::shared_ptr<const BlockedCells> walls) : walls_(std::move(walls)) {
    const int width = walls_->Width(), height = walls_->Height(), left = walls_->Left(), bottom = walls_->Bottom();
    regions_.resize(std::size_t(width) * std::size_t(height));
    std::vector<int> edge;
    uint16_t region = 0;
    for (int start = 0; start < width * height; ++start) {
        if (regions_[std::size_t(start)] || walls_->Blocked(left + start % width, bottom + start / width)) continue;
        if (region < UINT16_MAX) ++region;              // more than that: the last ones count as one, and are searched
        regions_[std::size_t(start)] = region;
        edge.push_back(start);
        while (!edge.empty()) {
            const int x = edge.back() % width, y = edge.back() / width;
            edge.pop_back();
            for (const Offset& offset : Neighbours) {
                const int column = x + offset.x, row = y + offset.y;
                if (walls_->Blocked(left + column, bottom + row)) continue;
                uint16_t& cell = regions_[std::size_t(row * width + column)];
                if (!std::exchange(cell, region)) edge.push_back(row * width + column);
            }
        }
    }
}

// A search that must fail would look at everything around, so it is answered before. A body in a wall can leave it.
bool PathFinder::SameRegion(int fromX, int fromY, int toX, int toY) const {
    if (walls_->Blocked(fromX, fromY)) return true;
    const auto region = [&](int x, int y) { return regions_[std::size_t(y - walls_->Bottom()) * std::size_t(walls_->Width()) + std::size_t(x - walls_->Left())]; };
    return region(fromX, fromY) == region(toX, toY);
}

// The first of the cheapest.
std::size_t PathFinder::Cheapest() const {
    std::size_t best = 0;
    for (std::size_t i = 1; i < openCost_.size(); ++i)
        if (openCost_[i] < openCost_[best]) best = i;
    return best;
}

void PathFinder::Close(std::size_t place) {
    nodes_[std::size_t(open_[place])].open = -1;
    if (place + 1 < open_.size()) {
        open_[place] = open_.back();
        openCost_[place] = openCost_.back();
        nodes_[std::size_t(open_[place])].open = int32_t(place);
    }
    open_.pop_back();
    openCost_.pop_back();
}

std::vector<Vector2> PathFinder::Find(Vector2 from, Vector2 to) {
    const float distance = Distance(from, to);
    if (!from.Finite() || !to.Finite() || !(distance <= Farthest) || std::abs(from.x) > 1e6f || std::abs(from.y) > 1e6f) return {};
    const int startX = int(std::floor(from.x)), startY = int(std::floor(from.y)), endX = int(std::floor(to.x)), endY = int(std::floor(to.y));
    if (walls_->Blocked(endX, endY) || !SameRegion(startX, startY, endX, endY)) return {};

    const int reach = int(distance) + 8, width = 2 * reach;
    const int left = startX - reach, bottom = startY - reach, endColumn = endX - left, endRow = endY - bottom;
    const int32_t start = reach + reach * width, end = endColumn + endRow * width;
    if (nodes_.size() < std::size_t(width) * std::size_t(width)) nodes_.resize(std::size_t(width) * std::size_t(width));
    if (++search_ == 0) nodes_.assign(nodes_.size(), {}), search_ = 1;
    open_.assign(1, start);
    openCost_.assign(1, DistanceCost(reach - endColumn, reach - endRow));
    nodes_[std::size_t(start)] = {search_, 0, 0, -1};

    while (!open_.empty()) {
        const std::size_t place = Cheapest();
        const int32_t current = open_[place];
        if (current == end) break;
        ++visited_;
        Close(place);
        const int x = current % width, y = current / width, cost = nodes_[std::size_t(current)].cost;
        for (const Offset& offset : Neighbours) {
            const int column = x + offset.x, row = y + offset.y;
            if (unsigned(column) >= unsigned(width) || unsigned(row) >= unsigned(width)) continue;
            const int32_t index = column + row * width;
            Node& node = nodes_[std::size_t(index)];
            const int longer = cost + offset.cost;
            if (node.search == search_) {
                if (node.open < 0 || longer >= node.cost) continue;
            } else {
                if (walls_->Blocked(left + column, bottom + row)) continue;
                node = {search_, 0, int32_t(open_.size()), -1};
                open_.push_back(index);
                openCost_.push_back(0);
            }
            node.cost = longer;
            node.before = current;
            openCost_[std::size_t(node.open)] = longer + DistanceCost(column - endColumn, row - endRow);
        }
    }

    std::vector<Vector2> way;
    if (nodes_[std::size_t(end)].search != search_) return way;
    for (int32_t at = nodes_[std::size_t(end)].before; at >= 0 && at != start; at = nodes_[std::size_t(at)].before)
        way.push_back({float(left + at % width) + 0.5f, float(bottom + at / width) + 0.5f});
    return way;
}
