#pragma once
#include "engine/net/Connection.h"
#include <array>
#include <bit>

// A place as it is sent in each tick: the twelve low bits of each coordinate. A client that knows the object's last
// place to within 20 units can complete them. So a lost datagram does no harm, and all clients can get the same three
// bytes.
constexpr std::size_t PlaceSize = 3;
inline uint32_t PackPlace(Spot spot) { return (spot.x & 0xfff) | (spot.y & 0xfff) << 12; }
inline Spot UnpackPlace(uint32_t place, Spot known) {
    const auto near = [](int32_t known, uint32_t low) {
        return known + (static_cast<int32_t>((low - static_cast<uint32_t>(known)) << 20) >> 20);
    };
    return {near(known.x, place & 0xfff), near(known.y, place >> 12)};
}

// A set of slot numbers, in few bytes. One byte says which of the next seven bytes are not zero (and left out
// otherwise), and with its highest bit whether another such group follows; each of the seven holds eight slots.
void WriteSlots(Writer& to, Bytes bits);
void ReadSlots(Reader& from, std::vector<uint32_t>& slots);

// Decides which objects each client sees. An object appears within 22 units of the client's character and vanishes
// beyond 26 units. The client always sees the objects that it owns, and those without a place.
class Views {
public:
    void Add(NetworkObject& object);
    void Remove(NetworkObject& object);  // tells the clients that see it, with its last news
    void Move(uint32_t entry, Vector2 place);
    void FetchEntry(uint32_t entry) const {
        Fetch(&_entries[entry]);
        Fetch(&_latest[entry]);
        Fetch(&_trails[entry]);
        _grid.FetchPlace(entry);
    }
    void Changed(NetworkObject& object);
    // Whether the object is that near to a place, or was at the end of one of the last ticks.
    bool WasNear(uint32_t entry, Vector2 place, float range) const;

    // Writes what one client has to hear of this frame: a reliable payload, and one that may be lost.
    void Write(Connection& viewer, std::vector<uint8_t>& reliable, std::vector<uint8_t>& state);
    void Forget(Connection& viewer);  // the viewer no longer has a character, so it sees nothing
    void BeginFrame();                // finds the objects that have stopped moving
    void EndFrame() {
        ++_tick;
        _words.clear();
    }
    uint32_t Tick() const { return _tick; }
    void BeginAt(uint32_t tick) { _tick = tick; }

private:
    static constexpr uint32_t None = 0;  // entry 0 belongs to no object
    static constexpr int32_t Appears = 2200, Goes = 2600;
    // A client looks for new objects that often. Nobody notices: at that distance they are outside the screen.
    static constexpr uint32_t LookEvery = 8;
    static constexpr uint32_t RestAfter = 4;
    static constexpr uint32_t Remembered = 8;  // ticks
    static constexpr std::size_t MostSlots = 2040, Rings = 64;
    // How often a client hears of the others: of the nearest 64 in every tick, of those up to the 128th in every second
    // tick, of the rest in every fourth. That holds for places; news that may wait come to the others half as often.
    static constexpr std::array<std::size_t, 2> Nearest{64, 128};
    static constexpr uint8_t LongestPause = 3;
    static constexpr uint32_t LongestWait = 2 * (LongestPause + 1);

    // What the inner loops need of each object, in tables, because the objects themselves lie far apart in memory.
    // Write reads all that a client sees in each tick: that table is kept so small that it stays in the cache.
    struct Latest {
        // the ticks in which it last moved, changed, and had news that may wait
        uint32_t moved = 0, changed = 0, soon = 0;
        uint32_t place = 0;  // packed
    };
    struct Entry {
        Spot spot{};
        NetworkObject* object = nullptr;
        uint32_t seen = 0;                      // the number of the last Look that saw it
        bool placeless = false, owned = false;  // owned: a client owns it, or did
    };
    void Look(Connection& viewer, std::vector<uint8_t>& reliable);
    void Appear(Connection& viewer, uint32_t entry, uint8_t ring, std::vector<uint8_t>& reliable);
    void Leave(Connection& viewer, uint32_t slot, std::vector<uint8_t>& reliable);
    void ShowAround(uint32_t entry);
    void Greet(Connection& viewer, std::vector<uint8_t>& reliable);
    const std::vector<uint8_t>& StateOf(uint32_t entry);
    Bytes OwnNews(const Connection& viewer, const NetworkObject& object, bool fresh);
    Bytes ShownNews(uint32_t entry, uint32_t ticks);

    uint32_t _tick = 1;
    Grid _grid;
    std::vector<Entry> _entries{1};
    std::vector<Latest> _latest{1};  // by entry
    // By entry: where the object was at the end of each of the last ticks, by the tick's number. Only those before its
    // last move are written; since then it has stood where it is.
    std::vector<std::array<Spot, Remembered>> _trails{1};
    std::vector<uint32_t> _free, _placeless;
    uint32_t _look = 0;
    struct State {
        uint32_t tick = 0;
        std::vector<uint8_t> bytes;
    };
    // By entry: all values of an object as other clients than its owner get them. For somebody who comes into a crowd
    // they are written only once.
    std::vector<State> _states;
    std::array<std::vector<uint32_t>, RestAfter + 1> _movers;
    std::vector<uint32_t> _resting;
    // News and places for one client. They are members so that their memory is used again.
    std::vector<uint8_t> _told, _own, _places;
    // Most clients that see an object get the same news. They are written once into _words for each number of ticks
    // since the client last heard, and Shown says where.
    struct Shown {
        uint32_t tick = 0, begin = 0, size = 0;
    };
    // By entry, then by the number of ticks, which is 0 or a power of two: by its bits.
    std::vector<std::array<Shown, std::bit_width(LongestWait) + 1>> _shown;
    std::vector<uint8_t> _words;
};
