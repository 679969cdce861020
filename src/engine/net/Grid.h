#pragma once
#include "engine/base/Codec.h"
#include "engine/base/Fetch.h"
#include "engine/base/Vector2.h"
#include <cstdint>
#include <vector>

// A place as it is sent: in hundredths of a unit.
struct Spot {
    int32_t x, y;
    friend bool operator==(Spot, Spot) = default;
};
BOOST_DESCRIBE_STRUCT(Spot, (), (x, y))
inline Spot SpotOf(Vector2 place) {
    return {static_cast<int32_t>(std::lround(place.x * 100)), static_cast<int32_t>(std::lround(place.y * 100))};
}
inline Vector2 PlaceOf(Spot spot) { return {static_cast<float>(spot.x) / 100, static_cast<float>(spot.y) / 100}; }

inline int64_t SquareDistance(Spot a, Spot b) {
    const int64_t x = int64_t{a.x} - b.x, y = int64_t{a.y} - b.y;
    return x * x + y * y;
}

// Finds the objects near a place. The plane is cut into cells of 11 units. The table has 128 x 128 of them and repeats,
// so the plane needs no bounds; comparing distances drops objects that lie a whole table away.
class Grid {
public:
    void Add(uint32_t object, Spot spot) {
        if (object >= _where.size()) _where.resize(object + 1);
        Enter(object, spot);
    }
    void Move(uint32_t object, Spot spot) {
        const auto [cell, index] = _where[object];
        if (cell == CellOf(spot)) {
            _cells[cell][index].spot = spot;
            return;
        }
        Remove(object);
        Enter(object, spot);
    }
    void Remove(uint32_t object) {
        const auto [cell, index] = _where[object];
        _cells[cell][index] = _cells[cell].back();
        _where[_cells[cell][index].object].index = index;
        _cells[cell].pop_back();
    }
    void FetchPlace(uint32_t object) const { Fetch(_where.data() + object); }

    // Calls take(object, square of the distance) for each object within the radius.
    template <class Take> void Near(Spot middle, int32_t radius, Take&& take) const {
        const int64_t reach = int64_t{radius} * radius;
        for (int32_t y = Row(middle.y - radius); y <= Row(middle.y + radius); ++y)
            for (int32_t x = Row(middle.x - radius); x <= Row(middle.x + radius); ++x)
                for (const Entry& entry : _cells[Index(x, y)])
                    if (const int64_t far = SquareDistance(entry.spot, middle); far <= reach) take(entry.object, far);
    }

private:
    static constexpr int32_t Side = 1100, Rows = 128;
    struct Entry {
        uint32_t object;
        Spot spot;
    };
    struct Where {
        uint32_t cell, index;
    };

    static int32_t Row(int32_t place) { return place >= 0 ? place / Side : (place + 1) / Side - 1; }
    static uint32_t Index(int32_t x, int32_t y) {
        return static_cast<uint32_t>((y & (Rows - 1)) * Rows + (x & (Rows - 1)));
    }
    static uint32_t CellOf(Spot spot) { return Index(Row(spot.x), Row(spot.y)); }
    void Enter(uint32_t object, Spot spot) {
        const uint32_t cell = CellOf(spot);
        _where[object] = {cell, static_cast<uint32_t>(_cells[cell].size())};
        _cells[cell].push_back({object, spot});
    }
    std::vector<std::vector<Entry>> _cells{Rows * Rows};
    std::vector<Where> _where;
};
