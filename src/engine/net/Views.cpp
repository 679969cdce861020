#include "engine/net/Views.h"
#include "engine/net/Messages.h"
#include <algorithm>
#include <numeric>

namespace {
constexpr std::ptrdiff_t MostFresh = 64;  // objects that may appear for one client in one tick

void WriteRecord(std::vector<uint8_t>& to, Record record, int object) {
    Writer writer(to);
    writer.Raw(record);
    writer.Packed(static_cast<uint32_t>(object));
}
constexpr std::size_t Group = 7;   // see WriteSlots in the header
constexpr std::size_t Chunk = 16;  // bytes; to copy so many is faster than to copy as many as there are

// In a crowd these lists are long, and many leave them at once: so only the first hit is removed, and the search ends
// there.
void Drop(std::vector<Connection*>& observers, const Connection& viewer) {
    if (const auto found = std::ranges::find(observers, &viewer); found != observers.end()) observers.erase(found);
}
}

void WriteSlots(Writer& to, Bytes bits) {
    while (!bits.empty() && !bits.back()) bits = bits.first(bits.size() - 1);
    do {
        const Bytes group = bits.first(std::min(Group, bits.size()));
        bits = bits.subspan(group.size());
        uint8_t head = bits.empty() ? 0 : 1 << Group;
        for (std::size_t i = 0; i < group.size(); ++i) head |= static_cast<uint8_t>((group[i] != 0) << i);
        to.Raw(head);
        for (const uint8_t byte : group)
            if (byte) to.Raw(byte);
    } while (!bits.empty());
}

void ReadSlots(Reader& from, std::vector<uint32_t>& slots) {
    slots.clear();
    for (uint32_t first = 0, head = 1 << Group; head >> Group && from.Good(); first += Group * 8) {
        head = from.Raw<uint8_t>();
        for (uint32_t i = 0; i < Group; ++i)
            if (head >> i & 1)
                for (uint32_t bits = from.Raw<uint8_t>(); bits; bits &= bits - 1)
                    slots.push_back(first + i * 8 + static_cast<uint32_t>(std::countr_zero(bits)));
    }
}

void Views::Add(NetworkObject& object) {
    if (_free.empty()) {
        object._entry = static_cast<uint32_t>(_entries.size());
        _entries.emplace_back();
        _latest.emplace_back();
        _trails.emplace_back();
    } else {
        object._entry = _free.back();
        _free.pop_back();
    }
    const Spot spot = object.placeless ? Spot{} : SpotOf(object.Position());
    _entries[object._entry] = {
        .spot = spot,
        .object = &object,
        .placeless = object.placeless,
        .owned = object.OwnerLink() != nullptr,
    };
    _latest[object._entry] = {.place = PackPlace(spot)};
    _trails[object._entry].fill(spot);
    if (object.placeless) {
        _placeless.push_back(object._entry);
    } else {
        _grid.Add(object._entry, spot);
        ShowAround(object._entry);
    }
}

// A client gets calls on an object only if it sees it. So clients near a new object see it in this frame, without
// waiting for their next Look.
void Views::ShowAround(uint32_t entry) {
    _grid.Near(_entries[entry].spot, Appears, [&](uint32_t near, int64_t) {
        if (!_entries[near].owned) return;
        if (Connection* owner = _entries[near].object->OwnerLink()) owner->_near.push_back(entry);
    });
}

void Views::Greet(Connection& viewer, std::vector<uint8_t>& reliable) {
    const Spot here = _entries[viewer.FirstObject()->_entry].spot;
    for (const uint32_t entry : viewer._near) {
        const Entry& fresh = _entries[entry];  // its object is nullptr if it has ended again
        if (!fresh.object || SquareDistance(fresh.spot, here) > int64_t{Appears} * Appears) continue;
        if (std::ranges::find(viewer._slots, entry, &Connection::Slot::entry) == viewer._slots.end())
            Appear(viewer, entry, 0, reliable);
    }
}

void Views::Move(uint32_t entry, Vector2 place) {
    Entry& moved = _entries[entry];
    if (moved.placeless) return;
    const Spot spot = SpotOf(place), old = std::exchange(moved.spot, spot);
    if (old == spot) return;
    _grid.Move(entry, spot);
    Latest& latest = _latest[entry];
    latest.place = PackPlace(spot);
    const uint32_t before = std::exchange(latest.moved, _tick);
    if (before != _tick) _movers[_tick % _movers.size()].push_back(entry);
    auto& trail = _trails[entry];
    for (uint32_t tick = std::max(before, _tick - Remembered); tick < _tick; ++tick) trail[tick % Remembered] = old;
    // Nobody walks a whole unit at once: this was a warp, and the object is no longer where it came from.
    if (SquareDistance(old, spot) > 100 * 100) trail.fill(spot);
    // After a jump the low bits of a place are not enough: everybody gets the whole place, and the owner of the object
    // looks around at its new place.
    if (SquareDistance(old, spot) < 500 * 500) return;
    _resting.push_back(entry);
    if (Connection* owner = moved.object->OwnerLink()) owner->_look = true;
    ShowAround(entry);
}

bool Views::WasNear(uint32_t entry, Vector2 place, float range) const {
    const auto near = [&](Spot spot) { return Distance(PlaceOf(spot), place) <= range; };
    if (near(_entries[entry].spot)) return true;
    for (uint32_t tick = _tick - Remembered; tick < std::min(_latest[entry].moved, _tick); ++tick)
        if (near(_trails[entry][tick % Remembered])) return true;
    return false;
}

void Views::Changed(NetworkObject& object) {
    Latest& latest = _latest[object._entry];
    latest.changed = _tick;
    if (object.MarkSoon(_tick)) latest.soon = _tick;
}

void Views::Remove(NetworkObject& object) {
    const uint32_t entry = object._entry;
    object.WriteChanges();
    for (Connection* viewer : std::exchange(object._observers, {})) {
        const auto slot = std::ranges::find(viewer->_slots, entry, &Connection::Slot::entry) - viewer->_slots.begin();
        if (!object._news.empty()) {
            std::vector<uint8_t> news;
            object.CopyNews(news, object.OwnerLink() == viewer, false);
            WriteRecord(viewer->_before, Record::News, object._id);
            Writer(viewer->_before).Packed(news.size());
            Writer(viewer->_before).Raw(Bytes(news));
        }
        // Other objects may still refer to this one in the same tick, for example to say who struck the last blow. So
        // other clients hear only after those news that it is gone. Its owner hears it before them, so that its next
        // object can appear at once.
        Leave(*viewer, static_cast<uint32_t>(slot), object.OwnerLink() == viewer ? viewer->_before : viewer->_after);
    }
    if (object.placeless) std::erase(_placeless, entry);
    else _grid.Remove(entry);
    for (auto& movers : _movers) std::erase(movers, entry);
    std::erase(_resting, entry);
    _entries[entry] = {};
    _latest[entry] = {};
    if (entry < _states.size()) _states[entry] = {};
    _free.push_back(entry);
    object._entry = None;
}

void Views::Leave(Connection& viewer, uint32_t slot, std::vector<uint8_t>& reliable) {
    WriteRecord(reliable, Record::Gone, _entries[viewer._slots[slot].entry].object->_id);
    viewer._slots[slot] = {};
    viewer._left.push_back({slot, _tick});
}

void Views::Forget(Connection& viewer) {
    for (uint32_t slot = 0; slot < viewer._slots.size(); ++slot) {
        const uint32_t entry = viewer._slots[slot].entry;
        if (entry == None) continue;
        NetworkObject& object = *_entries[entry].object;
        Leave(viewer, slot, viewer._before);
        Drop(object._observers, viewer);
        object.ObserversChanged();
    }
}

// Where an object has stopped is sent once more, whole and reliably. Otherwise a lost datagram could leave it standing
// in the wrong place.
void Views::BeginFrame() {
    auto& movers = _movers[(_tick + 1) % _movers.size()];
    for (const uint32_t entry : movers)
        if (_latest[entry].moved + RestAfter == _tick) _resting.push_back(entry);
    movers.clear();
    for (const uint32_t entry : std::exchange(_resting, {})) {
        NetworkObject& object = *_entries[entry].object;
        const std::vector<Connection*>& viewers = object._observers;
        for (const Connection* viewer : viewers) Fetch(&viewer->_after);
        for (Connection* viewer : viewers) {
            Writer to(viewer->_after);
            WriteRecord(viewer->_after, Record::Rest, object._id);
            Encode(to, _entries[entry].spot);
        }
    }
}

const std::vector<uint8_t>& Views::StateOf(uint32_t entry) {
    if (entry >= _states.size()) _states.resize(_entries.size());
    State& state = _states[entry];
    if (std::exchange(state.tick, _tick) == _tick) return state.bytes;
    state.bytes.clear();
    Writer to(state.bytes);
    _entries[entry].object->WriteState(to, false);
    return state.bytes;
}

void Views::Appear(Connection& viewer, uint32_t entry, uint8_t ring, std::vector<uint8_t>& reliable) {
    auto slot = static_cast<uint32_t>(viewer._slots.size());
    if (!viewer._free.empty()) {
        slot = viewer._free.back();
        viewer._free.pop_back();
    } else if (slot < MostSlots) {
        viewer._slots.emplace_back();
    } else {
        return;
    }
    NetworkObject& object = *_entries[entry].object;
    const bool owner = object.OwnerLink() == &viewer;
    viewer._slots[slot] = {.entry = entry, .sent = _tick, .ring = ring, .fresh = true, .owned = owner};
    std::vector<uint8_t> own;
    if (Writer values(own); owner) object.WriteState(values, true);
    const std::vector<uint8_t>& state = owner ? own : StateOf(entry);
    WriteRecord(reliable, Record::Appear, object._id);
    Writer to(reliable);
    to.Raw(static_cast<uint16_t>(slot));
    to.Raw(static_cast<uint8_t>(owner));
    to.Raw(object._template);
    Encode(to, _entries[entry].spot);
    to.Packed(state.size());
    to.Raw(Bytes(state));
    object._observers.push_back(&viewer);
    object.ObserversChanged();
}

void Views::Look(Connection& viewer, std::vector<uint8_t>& reliable) {
    const auto freed = std::erase_if(viewer._left, [&](const Connection::Left& left) {
        if (left.tick > viewer._heard) return false;
        viewer._free.push_back(left.slot);
        return true;
    });
    // using low numbers first keeps the sets of slots short
    if (freed) std::ranges::sort(viewer._free, std::greater());

    const auto ringOf = [](int64_t far) {
        return static_cast<uint8_t>(std::min(far, int64_t{Goes} * Goes) * (Rings - 1) / (int64_t{Goes} * Goes));
    };
    const NetworkObject& own = *viewer.FirstObject();
    const Spot here = _entries[own._entry].spot;
    ++_look;
    for (NetworkObject* owned : viewer._objects) {  // the character comes first and gets slot 0
        _entries[owned->_entry].owned = true;
        if (const auto slot = std::ranges::find(viewer._slots, owned->_entry, &Connection::Slot::entry);
            slot != viewer._slots.end()) {
            slot->owned = true;  // it may have been somebody else's before
        } else {
            Appear(viewer, owned->_entry, 0, reliable);
        }
    }
    for (uint32_t slot = 0; slot < viewer._slots.size(); ++slot) {
        const uint32_t entry = viewer._slots[slot].entry;
        if (entry == None) continue;
        Entry& seen = _entries[entry];
        seen.seen = _look;
        if (seen.placeless) continue;
        const int64_t far = SquareDistance(seen.spot, here);
        viewer._slots[slot].ring = ringOf(far);
        if (far <= int64_t{Goes} * Goes) continue;
        NetworkObject& object = *seen.object;
        if (object.OwnerLink() == &viewer) continue;
        Leave(viewer, slot, reliable);
        Drop(object._observers, viewer);
        object.ObserversChanged();
    }
    // Somebody who comes into a crowd sees the nearest objects at once and the others in the next ticks: all together
    // they are a megabyte.
    std::vector<std::pair<int64_t, uint32_t>> fresh;
    _grid.Near(here, Appears, [&](uint32_t entry, int64_t far) {
        if (_entries[entry].seen != _look) fresh.emplace_back(far, entry);
    });
    if (std::ssize(fresh) > MostFresh) {
        std::ranges::nth_element(fresh, fresh.begin() + MostFresh);
        fresh.resize(MostFresh);
        viewer._look = true;
    }
    for (const auto& [far, entry] : fresh) Appear(viewer, entry, ringOf(far), reliable);
    for (const uint32_t entry : _placeless)
        if (_entries[entry].seen != _look) Appear(viewer, entry, Rings - 1, reliable);

    // Decides how often the client hears of each object. The objects are counted in rings of equal area from the inside
    // out, until `Nearest` is reached: so the nearest ones come most often, however dense the crowd is.
    std::array<std::size_t, Rings> within{};
    for (const Connection::Slot& slot : viewer._slots) within[slot.ring] += slot.entry != None;
    std::partial_sum(within.begin(), within.end(), within.begin());
    for (Connection::Slot& slot : viewer._slots) {
        if (slot.entry == None) continue;
        const uint8_t pause = within[slot.ring] <= Nearest[0] ? 0 : within[slot.ring] <= Nearest[1] ? 1 : LongestPause;
        slot.behind |= std::exchange(slot.pause, pause) != pause;
    }
}

// The words from `begin` on; whoever copies them may copy whole chunks.
static Bytes InChunks(std::vector<uint8_t>& words, std::size_t begin) {
    const std::size_t size = words.size() - begin;
    words.resize(words.size() + Chunk);
    return Bytes(words).subspan(begin, size);
}

// Its owner, and a client for which the object has just appeared, get news of their own.
Bytes Views::OwnNews(const Connection& viewer, const NetworkObject& object, bool fresh) {
    const bool owner = object.OwnerLink() == &viewer;
    _own.clear();
    if (const std::size_t size = object.NewsSize(owner, fresh)) {
        Writer(_own).Packed(size << 1);
        object.CopyNews(_own, owner, fresh);
    }
    return InChunks(_own, 0);
}

// `ticks`: how many ticks ago the viewer last got the news that may wait; 0: it does not get them now.
Bytes Views::ShownNews(uint32_t entry, uint32_t ticks) {
    Shown& shown = _shown[entry][static_cast<std::size_t>(std::bit_width(ticks))];
    if (std::exchange(shown.tick, _tick) != _tick) {
        shown.begin = static_cast<uint32_t>(_words.size());
        _entries[entry].object->ShowNews(_words, _tick, _latest[entry].soon + ticks > _tick ? ticks : 0);
        shown.size = static_cast<uint32_t>(InChunks(_words, shown.begin).size());
    }
    return Bytes(_words).subspan(shown.begin, shown.size);
}

// Writes the news of all objects that changed. In a crowd they are most of what a client gets, so they are short: the
// set of slots says whose news follow, and each begins with twice its size. An odd number there is the new value of the
// object's pulse, and then all of its news.
static void WriteSeen(std::vector<uint8_t>& reliable, Bytes heard, Bytes news) {
    Writer to(reliable);
    to.Raw(Record::Seen);
    WriteSlots(to, heard);
    to.Raw(news);
}

void Views::Write(Connection& viewer, std::vector<uint8_t>& reliable, std::vector<uint8_t>& state) {
    if (std::exchange(viewer._look, false) || (_tick + viewer._link) % LookEvery == 0) {
        Look(viewer, reliable);
    } else {
        Greet(viewer, reliable);
    }
    viewer._near.clear();

    // The loop reads local copies: if it read members, the compiler would have to load them again after each byte that
    // is written. It has no branches for what moved and what changed: in a crowd nobody could foretell them, the
    // processor neither.
    const std::span<Connection::Slot> slots(viewer._slots);
    const Latest* const latest = _latest.data();
    const uint32_t tick = _tick;
    if (_places.size() <= slots.size() * PlaceSize) _places.resize(slots.size() * PlaceSize + 1);
    uint8_t* places = _places.data();
    std::array<uint8_t, (MostSlots + 7) / 8> moved{}, heard{};
    struct Teller {
        uint16_t slot;
        uint8_t ticks;
        bool fresh;
    };
    std::array<Teller, MostSlots> tellers;
    std::size_t telling = 0;
    for (uint32_t i = 0; i < slots.size(); ++i) {
        if (i + 24 < slots.size()) Fetch(&latest[slots[i + 24].entry]);
        Connection::Slot& slot = slots[i];
        const Latest& entry = latest[slot.entry];  // an empty slot has entry 0, which never changes
        // Eight neighbouring slots share a tick, so that most bytes of the bit set `moved` stay zero.
        const uint32_t turn = tick + i / 8, wait = slot.pause ? 2u * (slot.pause + 1) : 1;
        const uint32_t ticks = slot.behind ? LongestWait : turn & (wait - 1) ? 0 : wait;
        tellers[telling] = {static_cast<uint16_t>(i), static_cast<uint8_t>(ticks), slot.fresh};
        telling +=
            static_cast<std::size_t>(entry.changed == tick) | static_cast<std::size_t>(entry.soon + ticks > tick);
        slot.fresh = slot.behind = false;

        const uint32_t moves =
            static_cast<uint32_t>(entry.moved > slot.sent) & static_cast<uint32_t>(!(turn & slot.pause));
        slot.sent = moves ? tick : slot.sent;
        moved[i / 8] |= static_cast<uint8_t>(moves << i % 8);
        std::memcpy(places, &entry.place, 4);  // the next place overwrites what is too much
        places += moves * PlaceSize;
    }

    _shown.resize(_entries.size());
    std::size_t told = 0;
    for (std::size_t i = 0; i < telling; ++i) {
        if (i + 8 < telling) Fetch(&_shown[slots[tellers[i + 8].slot].entry]);
        const auto [at, ticks, fresh] = tellers[i];
        const Connection::Slot& slot = slots[at];
        const Bytes news =
            fresh || slot.owned ? OwnNews(viewer, *_entries[slot.entry].object, fresh) : ShownNews(slot.entry, ticks);
        if (_told.size() < told + news.size() + Chunk) _told.resize(2 * (told + news.size() + Chunk));
        for (std::size_t copied = 0; copied < news.size(); copied += Chunk)
            std::memcpy(&_told[told + copied], &news[copied], Chunk);
        told += news.size();
        heard[at / 8] |= static_cast<uint8_t>(!news.empty() << at % 8);
    }
    const std::size_t used = (slots.size() + 7) / 8;
    if (told) WriteSeen(reliable, Bytes(heard).first(used), Bytes(_told).first(told));
    if (places == _places.data()) return;
    Writer to(state);
    to.Raw(static_cast<uint16_t>(tick));
    WriteSlots(to, Bytes(moved).first(used));
    to.Raw(Bytes(_places).first(static_cast<std::size_t>(places - _places.data())));
}
