#include "engine/space/BlockedCells.h"
#include <algorithm>
#include <stdexcept>

BlockedCells::BlockedCells(int left, int bottom, int width, int height)
    : _left(left), _bottom(bottom), _width(width), _height(height), _words(std::size_t(width + 63) / 64) {
    if (width < 1 || height < 1 || width > 16384 || height > 131072)
        throw std::invalid_argument("a map needs 1 to 16384 cells from west to east, and up to 131072 to the north");
    _bits.resize(_words * std::size_t(height));
}

BlockedCells::BlockedCells(const BlockedCells& one, int apart, int copies)
    : BlockedCells(one._left, one._bottom, one._width, apart * copies) {
    const std::size_t copied = std::size_t(std::min(one._height, apart)) * _words;
    std::ranges::fill(_bits, ~uint64_t(0));
    for (std::size_t at = 0; at < _bits.size(); at += std::size_t(apart) * _words)
        std::copy_n(one._bits.begin(), copied, _bits.begin() + std::ptrdiff_t(at));
}

void BlockedCells::Set(int x, int y, bool blocked) {
    if (!Holds(x, y)) return;
    const unsigned column = unsigned(x - _left);
    uint64_t& word = _bits[std::size_t(y - _bottom) * _words + column / 64];
    const uint64_t bit = uint64_t(1) << (column % 64);
    word = blocked ? word | bit : word & ~bit;
}

bool BlockedCells::AnyInRow(const uint64_t* row, int x0, int x1) const {
    const int first = x0 / 64, last = x1 / 64;
    const uint64_t from = ~uint64_t(0) << (x0 % 64), to = ~uint64_t(0) >> (63 - x1 % 64);
    if (first == last) return row[first] & from & to;
    if ((row[first] & from) || (row[last] & to)) return true;
    return std::any_of(row + first + 1, row + last, [](uint64_t word) { return word != 0; });
}

bool BlockedCells::AnyIn(int x0, int y0, int x1, int y1) const {
    x0 = std::max(x0 - _left, 0);
    x1 = std::min(x1 - _left, _width - 1);
    y0 = std::max(y0, _bottom);
    y1 = std::min(y1, _bottom + _height - 1);
    if (x0 > x1) return false;
    for (int y = y0; y <= y1; ++y)
        if (AnyInRow(Row(y), x0, x1)) return true;
    return false;
}

// The last cell that a line from `start` to `end` crosses. One that it only touches does not count: a monster stands at
// whole units, and would be hidden by a tree behind it.
static int LastCell(double start, double end, int count) {
    const int cell = int(std::min(end, count - 1.0));
    return cell == end && cell > int(std::max(start, 0.0)) ? cell - 1 : cell;
}

// Goes from row to row, and in each looks at all cells that the line crosses at once.
bool BlockedCells::LineClear(Vector2 from, Vector2 to) const {
    if (!from.Finite() || !to.Finite()) return false;
    if (to.y < from.y || (to.y == from.y && to.x < from.x)) std::swap(from, to);
    const double x0 = double(from.x) - _left, y0 = double(from.y) - _bottom;
    const double x1 = double(to.x) - _left, y1 = double(to.y) - _bottom;
    if (y1 < 0 || y0 >= _height) return true;
    const double slope = y1 > y0 ? (x1 - x0) / (y1 - y0) : 0;
    const int first = int(std::max(y0, 0.0)), last = LastCell(y0, y1, _height);
    for (int row = first; row <= last; ++row) {
        const double below = row <= y0 ? x0 : x0 + (row - y0) * slope;
        const double above = row + 1 >= y1 ? x1 : x0 + (row + 1 - y0) * slope;
        const double west = std::min(below, above), east = std::max(below, above);
        if (east < 0 || west >= _width) continue;
        if (AnyInRow(&_bits[std::size_t(row) * _words], int(std::max(west, 0.0)), LastCell(west, east, _width)))
            return false;
    }
    return true;
}

bool BlockedCells::Touches(const Region& region) const {
    const Vector2 low = region.Low(), high = region.High();
    if (!region.Finite() || high.x < float(_left) || high.y < float(_bottom) || low.x > float(_left + _width) ||
        low.y > float(_bottom + _height)) {
        return false;
    }
    const auto cell = [](float at, int first, int count) {
        return int(std::clamp(std::floor(at), float(first), float(first + count - 1)));
    };
    const int x0 = cell(low.x, _left, _width), x1 = cell(high.x, _left, _width);
    const int y0 = cell(low.y, _bottom, _height), y1 = cell(high.y, _bottom, _height);
    for (int y = y0; y <= y1; ++y)
        for (int x = x0; x <= x1; ++x)
            if (Blocked(x, y) && region.Touches(Region::Box({float(x) + 0.5f, float(y) + 0.5f}, {0.5f, 0.5f})))
                return true;
    return false;
}

Vector2 BlockedCells::Walk(Vector2 from, Vector2 step, float radius) const {
    constexpr float longest = 256;  // longest step, in units
    radius = std::clamp(radius, 0.1f, 0.5f);
    float length = step.Length();
    if (length > longest) {
        step = step * (longest / length);
        length = longest;
    }
    const Vector2 to = from + step;
    const auto cell = [](float at) { return int(std::floor(at)); };
    const int x0 = cell(std::min(from.x, to.x) - radius), x1 = cell(std::max(from.x, to.x) + radius);
    const int y0 = cell(std::min(from.y, to.y) - radius), y1 = cell(std::max(from.y, to.y) + radius);
    if (Holds(x0, y0) && Holds(x1, y1) && !AnyIn(x0, y0, x1, y1)) return to;

    // Each part of the way is shorter than the radius, so that the centre of the body never gets into a wall.
    const int parts = int(length / (radius * 0.75f)) + 1;
    const Vector2 part = step / float(parts);
    Vector2 body = NearestFree(from);
    for (int i = 0; i < parts; ++i) body = PushedOut(PushedOut(body + part, part, radius), {}, radius);
    return body;
}

// Players who hold the stick straight at a tree or the end of a wall should not get stuck there. The part of a step
// that a wall or a corner stops is therefore used to walk around it.

constexpr int FarthestOpening = 3;  // how far along a wall a way around it is searched, in cells

// On which side the nearer end of the wall lies: -1 or 1; 0: no end is near. If the step leans to one side, that side
// is preferred.
template <class Wall> static int OpeningOf(const Wall& wall, int ahead, float within, float lean) {
    int best = 0;
    float least = INFINITY;
    for (const int side : {-1, 1})
        for (int far = 1; far <= FarthestOpening && !wall(0, side * far); ++far) {
            if (wall(ahead, side * far)) continue;
            const float way = float(far) - (side < 0 ? 1 - within : within) -
                              (lean * float(side) > 0.125f ? float(FarthestOpening) : 0);
            if (way < least) {
                best = side;
                least = way;
            }
            break;
        }
    return best;
}

// Pushes the body off a wall beside the cell x, y: off the one above or below (alongY), or the one to the left or
// right.
static void PushOffWall(
    const BlockedCells& cells, int x, int y, bool alongY, Vector2& body, Vector2 step, float radius) {
    const auto wall = [&](int ahead, int aside) {
        return alongY ? cells.Blocked(x + aside, y + ahead) : cells.Blocked(x + ahead, y + aside);
    };
    float &way = alongY ? body.y : body.x, &beside = alongY ? body.x : body.y;
    const float low = float(alongY ? y : x), lowBeside = float(alongY ? x : y);
    const float stepAhead = std::abs(alongY ? step.y : step.x), stepAside = alongY ? step.x : step.y;

    const int ahead = way < low + radius ? -1 : way > low + 1 - radius ? 1 : 0;
    if (!ahead || !wall(ahead, 0)) return;
    const float stop = ahead < 0 ? low + radius : low + 1 - radius;
    const bool isStraight = std::abs(stepAside) < stepAhead / 2;
    if (isStraight)
        beside += float(OpeningOf(wall, ahead, beside - lowBeside, stepAside / stepAhead)) *
                  std::min(std::abs(way - stop), stepAhead);
    way = stop;
}

// Pushes the body off a corner of a wall. `across`: the direction in which the wall lies; `distance`: from the corner
// to the centre of the body, less than the radius.
static Vector2 PushedOffCorner(
    Vector2 body, Vector2 corner, float distance, Vector2 across, Vector2 step, float radius) {
    const Vector2 off = (body - corner) / distance, past{-off.y, off.x};
    float way = past.x * step.x + past.y * step.y;
    // The step goes straight at the corner: slide to the side on which there is no wall.
    if (std::abs(way) < step.Length() / 8) way = -past.x * across.x - past.y * across.y;
    const float taken = std::clamp(-off.x * step.x - off.y * step.y, 0.0f, radius - distance);
    return corner + off * radius + past * std::copysign(taken, way);
}

Vector2 BlockedCells::PushedOut(Vector2 body, Vector2 step, float radius) const {
    const int x = int(std::floor(body.x)), y = int(std::floor(body.y));
    for (const bool alongY : {false, true}) PushOffWall(*this, x, y, alongY, body, step, radius);
    for (const int sideways : {-1, 1})
        for (const int upwards : {-1, 1}) {
            const Vector2 corner{float(x + (sideways > 0)), float(y + (upwards > 0))};
            const float distance = Distance(body, corner);
            // Blocked() comes last because it is the slowest.
            if (distance >= radius || distance <= 0 || !Blocked(x + sideways, y + upwards)) continue;
            body = PushedOffCorner(body, corner, distance, {float(sideways), float(upwards)}, step, radius);
        }
    return body;
}

Vector2 BlockedCells::NearestFree(Vector2 point) const {
    if (!Blocked(point) || !point.Finite()) return point;
    const int x = int(std::floor(point.x)), y = int(std::floor(point.y));
    Vector2 best = point;
    float least = INFINITY;
    // Searches rings of cells around the point. After the first free cell some more rings are needed: a cell straight
    // ahead in a wider ring can be nearer than one in a corner.
    for (int ring = 1, last = std::max(_width, _height); ring <= last; ++ring)
        for (int row = y - ring; row <= y + ring; ++row)
            for (int column = x - ring; column <= x + ring;
                 column += row == y - ring || row == y + ring ? 1 : 2 * ring) {
                const Vector2 middle{float(column) + 0.5f, float(row) + 0.5f};
                if (Blocked(column, row) || SquareDistance(middle, point) >= least) continue;
                least = SquareDistance(middle, point);
                best = middle;
                last = std::min(last, ring + ring / 2 + 1);
            }
    return best;
}
