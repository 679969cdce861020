#pragma once
#include "engine/net/Connection.h"
#include <array>

// Twelve low bits of each coordinate. Whoever knows the place to within 20 units knows it exactly,
// so a lost datagram costs nothing but time, and one form serves all who see the object.
constexpr std::size_t PlaceSize = 3;
inline uint32_t PackPlace(Spot spot) { return (spot.x & 0xfff) | (spot.y & 0xfff) << 12; }
inline Spot UnpackPlace(uint32_t place, Spot known) {
    const auto near = [](int32_t known, uint32_t low) {
        return known + (static_cast<int32_t>((low - static_cast<uint32_t>(known)) << 20) >> 20);
    };
    return {near(known.x, place & 0xfff), near(known.y, place >> 12)};
}

// Which slots something follows for: a byte says which of the next seven bytes of bits hold any, and whether
// more follow; then these.
void WriteSlots(Writer& to, Bytes bits);
void ReadSlots(Reader& from, std::vector<uint32_t>& slots);

// Decides who sees what: an object appears within 22 units of a client's character and goes beyond 26; its owner always
// sees it, and everybody what has no place.
class Views {
public:
    void Add(NetworkObject& object);
    void Remove(NetworkObject& object);  // tells its observers, with its last news
    void Move(uint32_t entry, Vector2 place);
    void FetchEntry(uint32_t entry) const {
        Fetch(&_entries[entry]);
        _grid.FetchPlace(entry);
    }
    void Changed(NetworkObject& object);

    // Writes what changed for one client since the last frame: one reliable payload, and one that may be lost.
    void Write(Connection& viewer, std::vector<uint8_t>& reliable, std::vector<uint8_t>& state);
    void Forget(Connection& viewer);  // it has no character any more
    void BeginFrame();                // who came to rest
    void EndFrame() {
        ++_tick;
        _words.clear();
    }
    uint32_t Tick() const { return _tick; }
    void BeginAt(uint32_t tick) { _tick = tick; }

private:
    static constexpr uint32_t None = 0;  // entry 0 is nobody's
    static constexpr int32_t Appears = 2200, Goes = 2600;
    static constexpr uint32_t LookEvery = 4, RestAfter = 4;
    // Who sees more looks half as often: nothing is shown so far out that it could be missed.
    static constexpr std::size_t Crowd = 128;
    static constexpr std::size_t MostSlots = 2040, Rings = 64;
    // So many each tick, up to so many every other; the rest every fourth. So are places sent, and news that may wait.
    static constexpr std::array<std::size_t, 2> Nearest{64, 192};
    static constexpr uint8_t LongestPause = 3;

    // All that the inner loops read: the objects lie far apart in memory.
    struct Entry {
        uint32_t moved = 0, changed = 0, soon = 0;  // ticks of the last time; soon: of news that may wait
        Spot spot{};
        NetworkObject* object = nullptr;
        uint32_t seen = 0;                      // by which look
        bool placeless = false, owned = false;  // owned: by a client, when it was spawned
    };
    void Look(Connection& viewer, std::vector<uint8_t>& reliable);
    void Appear(Connection& viewer, uint32_t entry, uint8_t ring, std::vector<uint8_t>& reliable);
    void Leave(Connection& viewer, uint32_t slot, std::vector<uint8_t>& reliable);
    void ShowAround(uint32_t entry);
    void Greet(Connection& viewer, std::vector<uint8_t>& reliable);
    const std::vector<uint8_t>& StateOf(uint32_t entry);
    void WriteNews(const Connection& viewer, const Connection::Slot& slot, uint32_t ticks, std::vector<uint8_t>& to);

    uint32_t _tick = 1;
    Grid _grid;
    std::vector<Entry> _entries{1};
    std::vector<uint32_t> _free, _placeless;
    uint32_t _look = 0;
    struct State {
        uint32_t tick = 0;
        std::vector<uint8_t> bytes;
    };
    std::vector<State> _states;  // as all but the owner get it, by entry: who comes into a crowd is written once
    std::array<std::vector<uint32_t>, RestAfter + 1> _movers;
    std::vector<uint32_t> _resting;
    std::vector<uint8_t> _told, _places;  // news and places for one client, kept for their room
    // Most who see an object get the same news: they are put together once for each pause, one behind the other.
    struct Shown {
        uint32_t tick = 0, begin = 0, end = 0;
    };
    std::vector<std::array<Shown, LongestPause + 2>> _shown;  // by entry and ticks
    std::vector<uint8_t> _words;
};
