#include "engine/space/Space.h"
#include "engine/base/Log.h"
#include <algorithm>
#include <box2d/b2_dynamic_tree.h>

struct Space::Entry {
    Shape shape;
    uint64_t order = 0;                                 // counts the shapes ever added; 0: no shape
    int32_t proxy = -1;                                 // in the tree, while active
    bool changed = false, swept = false;
    Vector2 from;                                       // where the sweep of this step began
    std::vector<Id> met;                                // contacts that were told

    int Tree() const { return shape.layer + (shape.trigger ? 32 : 0); }
    uint32_t Notices() const { return shape.trigger ? shape.notices : 0; }
    bool Notices(const Entry& other) const { return Notices() & Mask(other.shape.layer) || other.Notices() & Mask(shape.layer); }
    bool Meets(const Entry& other) const { return shape.active && other.shape.active && shape.region.Touches(other.shape.region); }
};

namespace {
b2AABB Bounds(const Region& region, float margin = 0) {
    return {{region.Low().x - margin, region.Low().y - margin}, {region.High().x + margin, region.High().y + margin}};
}
// The trees hold shapes with room around them: a walker is put in anew after a few steps only.
constexpr float Margin = 0.75f;
void* Handle(Space::Id id) { return reinterpret_cast<void*>(uintptr_t(id)); }
}

Space::Space() : entries_(1) {
    for (int i = 0; i < 64; ++i) trees_.push_back(std::make_unique<b2DynamicTree>());
}
Space::~Space() = default;

const Space::Shape& Space::Get(Id id) const { return entries_[id].shape; }

Space::Id Space::Add(const Shape& shape) {
    Id id = Id(entries_.size());
    if (free_.empty()) entries_.emplace_back();
    else id = free_.back(), free_.pop_back();
    Entry& entry = entries_[id];
    entry.shape = shape;
    entry.shape.layer &= 31;
    entry.shape.active = false;
    entry.order = ++added_;
    if (shape.trigger) noticed_[entry.shape.layer] |= shape.notices;
    SetActive(id, shape.active);
    return id;
}

void Space::Remove(Id id) {
    if (!entries_[id].order) return;
    SetActive(id, false);
    while (!entries_[id].met.empty()) Tell({id, entries_[id].met.back()}, false);
    entries_[id].shape = {.active = false};
    entries_[id].order = 0;
    removed_.push_back(id);
}

void Space::SetActive(Id id, bool active) {
    Entry& entry = entries_[id];
    if (!entry.order || entry.shape.active == active) return;
    entry.shape.active = active;
    b2DynamicTree& tree = *trees_[entry.Tree()];
    if (active) entry.proxy = tree.CreateProxy(Bounds(entry.shape.region, Margin), Handle(id));
    else tree.DestroyProxy(entry.proxy);
    entry.swept = false;
    Changed(id);
}

void Space::Changed(Id id) {
    if (entries_[id].changed) return;
    entries_[id].changed = true;
    changed_.push_back(id);
}

void Space::Place(Id id, const Region& region) {
    Entry& entry = entries_[id];
    if (!entry.order || !region.Finite()) return;
    entry.shape.region = region;
    if (!entry.shape.active) return;
    b2DynamicTree& tree = *trees_[entry.Tree()];
    if (!tree.GetFatAABB(entry.proxy).Contains(Bounds(region))) tree.MoveProxy(entry.proxy, Bounds(region, Margin), b2Vec2(0, 0));
    Changed(id);
}

void Space::Move(Id id, Vector2 centre) {
    const Region& region = entries_[id].shape.region;
    if (region.Centre() == centre) return;
    entries_[id].swept = false;
    Place(id, region.Moved(centre - region.Centre()));
}

void Space::Sweep(Id id, Vector2 centre) {
    Entry& entry = entries_[id];
    const Vector2 from = entry.shape.region.Centre();
    if (from == centre) return;
    if (!entry.swept) entry.from = from;
    entry.swept = true;
    Place(id, entry.shape.region.Moved(centre - from));
}

// Visits the shapes of one tree that touch the region, until a visit returns false.
template <class Visit> bool Space::Search(const Region& region, int tree, Visit visit) const {
    struct Callback {
        const Space& space;
        const b2DynamicTree& tree;
        const Region& region;
        Visit& visit;
        bool whole;
        bool QueryCallback(int32_t proxy) {
            const Id id = Id(reinterpret_cast<uintptr_t>(tree.GetUserData(proxy)));
            return whole = !region.Touches(space.entries_[id].shape.region) || visit(id);
        }
    } callback{*this, *trees_[tree], region, visit, true};
    trees_[tree]->Query(&callback, Bounds(region));
    return callback.whole;
}

std::vector<Space::Hit> Space::Overlap(const Region& region, uint32_t layers) const {
    std::vector<Hit> hits;
    if (!region.Finite()) return hits;
    for (int layer = 0; layer < 32; ++layer)
        if (layers & Mask(layer))
            for (const int tree : {layer, layer + 32})
                Search(region, tree, [&](Id id) {
                    const Shape& shape = entries_[id].shape;
                    hits.push_back({shape.owner, id, SquareDistance(region.Centre(), shape.region.Centre())});
                    return true;
                });
    std::sort(hits.begin(), hits.end(), [this](const Hit& one, const Hit& other) {
        return one.squareDistance != other.squareDistance ? one.squareDistance < other.squareDistance
                                                          : entries_[one.id].order < entries_[other.id].order;
    });
    return hits;
}

bool Space::Any(const Region& region, uint32_t layers) const {
    if (!region.Finite()) return false;
    if (layers & Mask(Walls))
        for (const auto& map : walls_)
            if (map->Touches(region)) return true;
    for (int layer = 0; layer < 32; ++layer)
        if (layers & Mask(layer))
            for (const int tree : {layer, layer + 32})
                if (!Search(region, tree, [](Id) { return false; })) return true;
    return false;
}

void Space::FindContacts(Id id, std::vector<Pair>& leaves, std::vector<Pair>& enters) {
    Entry& entry = entries_[id];
    for (const Id other : entry.met)
        if (!entry.Meets(entries_[other])) leaves.push_back({id, other});
    if (!entry.shape.active) return;

    const Region& here = entry.shape.region;
    const Region way = entry.swept ? here.Moved(entry.from - here.Centre()).Swept(here.Centre() - entry.from) : here;
    const auto meet = [&](Id other) {
        const Entry& found = entries_[other];
        if (other == id || !entry.Notices(found) || std::find(entry.met.begin(), entry.met.end(), other) != entry.met.end()) return true;
        enters.push_back({id, other});
        if (entry.swept && !here.Touches(found.shape.region)) Changed(id);      // it was passed: the next step lets it leave
        return true;
    };
    for (int layer = 0; layer < 32; ++layer) {
        if (entry.Notices() & Mask(layer)) Search(way, layer, meet);
        if (entry.Notices() & Mask(layer) || noticed_[layer] & Mask(entry.shape.layer)) Search(way, layer + 32, meet);
    }
}

void Space::Step() {
    free_.insert(free_.end(), removed_.begin(), removed_.end());
    removed_.clear();
    const std::vector<Id> changed = std::exchange(changed_, {});
    for (const Id id : changed) entries_[id].changed = false;
    std::vector<Pair> leaves, enters;
    for (const Id id : changed) {
        if (entries_[id].order) FindContacts(id, leaves, enters);
        entries_[id].swept = false;
    }
    for (const Pair pair : leaves) Tell(pair, false);
    for (const Pair pair : enters) Tell(pair, true);
}

// Both may have changed in this step and be listed twice, and an earlier receiver may have removed either.
void Space::Tell(Pair pair, bool enters) {
    Entry &one = entries_[pair.one], &other = entries_[pair.other];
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
