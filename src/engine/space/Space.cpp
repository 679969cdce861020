#include "engine/space/Space.h"
#include "engine/base/Fetch.h"
#include "engine/base/Log.h"
#include <algorithm>
#include <box2d/b2_dynamic_tree.h>

struct alignas(64) Space::Entry {  // the first members are those that each step reads, side by side in memory
    uint64_t order = 0;            // how many shapes were added before, plus one; 0: this entry is free
    int32_t proxy = -1;            // its number in the tree; -1 while inactive
    bool changed = false, swept = false;
    Vector2 from;         // where it was before it was swept in this step
    std::vector<Id> met;  // shapes with which it has a contact that was reported
    b2AABB room;          // the box under which the tree knows it
    Shape shape;

    int Tree() const { return shape.layer + (shape.trigger ? 32 : 0); }
    uint32_t Notices() const { return shape.trigger ? shape.notices : 0; }
    bool Notices(const Entry& other) const {
        return Notices() & Mask(other.shape.layer) || other.Notices() & Mask(shape.layer);
    }
    bool Meets(const Entry& other) const {
        return shape.active && other.shape.active && shape.region.Touches(other.shape.region);
    }
};

namespace {
b2AABB Bounds(const Region& region, float margin = 0) {
    return {{region.Low().x - margin, region.Low().y - margin}, {region.High().x + margin, region.High().y + margin}};
}
// The trees know each shape by a box that is larger than the shape, most of all in the direction in which it moves. So
// a walking creature changes the tree only every ten steps or so.
constexpr float Margin = 0.4f, StepsAhead = 2;  // in steps; box2d multiplies it by 4
void* Handle(Space::Id id) { return reinterpret_cast<void*>(uintptr_t(id)); }
}

Space::Space() : _entries(1) {
    for (int i = 0; i < 64; ++i) _trees.push_back(std::make_unique<b2DynamicTree>());
}
Space::~Space() = default;

const Space::Shape& Space::Get(Id id) const { return _entries[id].shape; }
void Space::FetchShape(Id id) const { Fetch(&_entries[id], 2); }

Space::Id Space::Add(const Shape& shape) {
    Id id = Id(_entries.size());
    if (_free.empty()) {
        _entries.emplace_back();
    } else {
        id = _free.back();
        _free.pop_back();
    }
    Entry& entry = _entries[id];
    entry.shape = shape;
    entry.shape.layer &= 31;
    entry.shape.active = false;
    entry.order = ++_added;
    if (shape.trigger) _noticed[entry.shape.layer] |= shape.notices;
    SetActive(id, shape.active);
    return id;
}

void Space::Remove(Id id) {
    if (!_entries[id].order) return;
    SetActive(id, false);
    while (!_entries[id].met.empty()) Tell({id, _entries[id].met.back()}, false);
    _entries[id].shape = {.active = false};
    _entries[id].order = 0;
    _removed.push_back(id);
}

void Space::SetActive(Id id, bool active) {
    Entry& entry = _entries[id];
    if (!entry.order || entry.shape.active == active) return;
    entry.shape.active = active;
    b2DynamicTree& tree = *_trees[entry.Tree()];
    if (active) {
        entry.proxy = tree.CreateProxy(Bounds(entry.shape.region, Margin), Handle(id));
        entry.room = tree.GetFatAABB(entry.proxy);
    } else {
        tree.DestroyProxy(entry.proxy);
    }
    entry.swept = false;
    Changed(id);
}

void Space::Changed(Id id) {
    if (_entries[id].changed) return;
    _entries[id].changed = true;
    _changed.push_back(id);
}

void Space::Place(Id id, Vector2 centre) {
    Entry& entry = _entries[id];
    Region& region = entry.shape.region;
    if (!entry.order || !centre.Finite()) return;
    const Vector2 step = centre - region.Centre(), ahead = step.SquareLength() < 0.25f ? step * StepsAhead : Vector2{};
    region.MoveTo(centre);
    if (!entry.shape.active) return;
    if (!entry.room.Contains(Bounds(region))) {
        b2DynamicTree& tree = *_trees[entry.Tree()];
        tree.MoveProxy(entry.proxy, Bounds(region, Margin), {ahead.x, ahead.y});
        entry.room = tree.GetFatAABB(entry.proxy);
    }
    Changed(id);
}

void Space::Move(Id id, Vector2 centre) {
    if (_entries[id].shape.region.Centre() == centre) return;
    _entries[id].swept = false;
    Place(id, centre);
}

void Space::Sweep(Id id, Vector2 centre) {
    Entry& entry = _entries[id];
    const Vector2 from = entry.shape.region.Centre();
    if (from == centre) return;
    if (!entry.swept) entry.from = from;
    entry.swept = true;
    Place(id, centre);
}

// Calls visit(id) for each shape of one tree that touches the region, until it returns false.
template <class Visit> bool Space::Search(const Region& region, int tree, Visit visit) const {
    struct Callback {
        const Space& space;
        const b2DynamicTree& tree;
        const Region& region;
        Visit& visit;
        bool whole;
        bool QueryCallback(int32_t proxy) {
            const Id id = Id(reinterpret_cast<uintptr_t>(tree.GetUserData(proxy)));
            return whole = !region.Touches(space._entries[id].shape.region) || visit(id);
        }
    } callback{*this, *_trees[tree], region, visit, true};
    _trees[tree]->Query(&callback, Bounds(region));
    return callback.whole;
}

std::vector<Space::Hit> Space::Overlap(const Region& region, uint32_t layers) const {
    std::vector<Hit> hits;
    if (!region.Finite()) return hits;
    for (int layer = 0; layer < 32; ++layer)
        if (layers & Mask(layer))
            for (const int tree : {layer, layer + 32})
                Search(region, tree, [&](Id id) {
                    const Shape& shape = _entries[id].shape;
                    hits.push_back({shape.owner, id, SquareDistance(region.Centre(), shape.region.Centre())});
                    return true;
                });
    std::sort(hits.begin(), hits.end(), [this](const Hit& one, const Hit& other) {
        return one.squareDistance != other.squareDistance
                   ? one.squareDistance < other.squareDistance
                   : _entries[one.id].order < _entries[other.id].order;
    });
    return hits;
}

bool Space::Any(const Region& region, uint32_t layers) const {
    if (!region.Finite()) return false;
    if (layers & Mask(Walls))
        for (const auto& map : _walls)
            if (map->Touches(region)) return true;
    for (int layer = 0; layer < 32; ++layer)
        if (layers & Mask(layer))
            for (const int tree : {layer, layer + 32})
                if (!Search(region, tree, [](Id) { return false; })) return true;
    return false;
}

void Space::FindContacts(Id id, std::vector<Pair>& leaves, std::vector<Pair>& enters) {
    Entry& entry = _entries[id];
    for (const Id other : entry.met)
        if (!entry.Meets(_entries[other])) leaves.push_back({id, other});
    if (!entry.shape.active) return;

    const Region& here = entry.shape.region;
    const Region way = entry.swept ? here.Moved(entry.from - here.Centre()).Swept(here.Centre() - entry.from) : here;
    const auto meet = [&](Id other) {
        const Entry& found = _entries[other];
        if (other == id || !entry.Notices(found) ||
            std::find(entry.met.begin(), entry.met.end(), other) != entry.met.end()) {
            return true;
        }
        enters.push_back({id, other});
        // The swept shape has already passed it: the next step ends the contact.
        if (entry.swept && !here.Touches(found.shape.region)) Changed(id);
        return true;
    };
    for (int layer = 0; layer < 32; ++layer) {
        if (entry.Notices() & Mask(layer)) Search(way, layer, meet);
        if (entry.Notices() & Mask(layer) || _noticed[layer] & Mask(entry.shape.layer)) Search(way, layer + 32, meet);
    }
}

void Space::Step() {
    _free.insert(_free.end(), _removed.begin(), _removed.end());
    _removed.clear();
    const std::vector<Id> changed = std::exchange(_changed, {});
    for (const Id id : changed) _entries[id].changed = false;
    std::vector<Pair> leaves, enters;
    for (std::size_t i = 0; i < changed.size(); ++i) {
        const Id id = changed[i];
        if (i + 8 < changed.size()) FetchShape(changed[i + 8]);
        if (_entries[id].order) FindContacts(id, leaves, enters);
        _entries[id].swept = false;
    }
    for (const Pair pair : leaves) Tell(pair, false);
    for (const Pair pair : enters) Tell(pair, true);
}

// A pair can be listed twice, when both shapes have changed in this step. And a listener that was called before may
// have removed one of them.
void Space::Tell(Pair pair, bool enters) {
    Entry &one = _entries[pair.one], &other = _entries[pair.other];
    const auto known = std::find(one.met.begin(), one.met.end(), pair.other);
    if (enters == (known != one.met.end()) || (enters && !(one.shape.active && other.shape.active))) return;
    if (enters) {
        one.met.push_back(pair.other);
        other.met.push_back(pair.one);
    } else {
        one.met.erase(known);
        std::erase(other.met, pair.one);
    }
    const Contact contact{pair.one, pair.other, one.shape.owner, other.shape.owner, enters};
    if (onContact) Guarded("a contact", [&] { onContact(contact); });
}
