#pragma once
#include "engine/space/BlockedCells.h"
#include "engine/space/Region.h"
#include <functional>
#include <memory>
#include <vector>

class b2DynamicTree;

// The one plane that all maps of a world share: walls, shapes that can be asked for, and contacts with trigger shapes.
// It knows nothing of objects: a shape carries its owner and a layer, and questions name layers by a mask.
class Space {
public:
    using Id = uint32_t;                 // of a shape; 0 is none
    static constexpr uint8_t Walls = 0;  // the layer of the walls, "MoveBlock"; 32 layers in all
    static constexpr uint32_t All = ~0u;
    static constexpr uint32_t Mask(auto... layers) { return (0u | ... | (1u << unsigned(layers))); }

    struct Shape {
        void* owner = nullptr;
        uint8_t layer = 1;
        bool trigger = false;
        bool active = true;
        uint32_t notices = All;  // a trigger's: the layers whose shapes it has contacts with
        Region region = Region::Point({});
    };
    struct Hit {
        void* owner;
        Id id;
        float squareDistance;  // between the centres
    };
    // One of the two, or both, is a trigger that notices the other. Each pair enters once and leaves once.
    struct Contact {
        Id one, other;
        void* oneOwner;
        void* otherOwner;
        bool enters;
    };

    Space();
    ~Space();
    Space(const Space&) = delete;

    Id Add(const Shape& shape);
    void Remove(Id id);                  // its contacts leave at once, while the owner still stands
    void Move(Id id, Vector2 centre);    // is there now, as after a warp
    void Sweep(Id id, Vector2 centre);   // went there: also meets what lay on the way
    void SetActive(Id id, bool active);  // an inactive shape is neither found nor met
    const Shape& Get(Id id) const;
    void FetchShape(Id id) const;

    // Contacts of what moved or changed since the last step: all leaves, then all enters. What rests costs nothing.
    // The receiver may add, move and remove shapes; that counts in the next step.
    void Step();
    std::function<void(const Contact&)> onContact;

    // Every shape that touches the region, triggers too: nearest first, then in the order in which they were added.
    std::vector<Hit> Overlap(const Region& region, uint32_t layers) const;
    std::vector<Hit> At(Vector2 point, uint32_t layers = All) const { return Overlap(Region::Point(point), layers); }
    // Whether anything touches it, walls among the layers included.
    bool Any(const Region& region, uint32_t layers) const;

    // Walls are cells, not shapes. Maps lie apart from each other; outside of them nothing is in the way.
    void AddWalls(std::shared_ptr<const BlockedCells> cells);
    bool Blocked(Vector2 point) const;
    bool LineClear(Vector2 from, Vector2 to) const;                // no wall in between; quick
    Vector2 Walk(Vector2 from, Vector2 step, float radius) const;  // as BlockedCells::Walk
    Vector2 NearestFree(Vector2 point) const;

private:
    struct Entry;
    struct Pair {
        Id one, other;
    };
    template <class Visit> bool Search(const Region& region, int tree, Visit visit) const;
    const BlockedCells* MapAt(Vector2 point) const;
    void Place(Id id, Vector2 centre);
    void Changed(Id id);
    void FindContacts(Id id, std::vector<Pair>& leaves, std::vector<Pair>& enters);
    void Tell(Pair pair, bool enters);

    std::vector<std::unique_ptr<b2DynamicTree>> _trees;  // for each layer: bodies, then triggers
    std::vector<Entry> _entries;                         // by id
    std::vector<Id> _free, _removed, _changed;           // a removed id rests until the next step
    uint32_t _noticed[32] = {};                          // what the triggers of a layer notice, all together
    uint64_t _added = 0;
    std::vector<std::shared_ptr<const BlockedCells>> _walls;
};
