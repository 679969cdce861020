#pragma once
#include "engine/space/BlockedCells.h"
#include "engine/space/Region.h"
#include <functional>
#include <memory>
#include <vector>

class b2DynamicTree;

// The plane on which all maps of a world lie: their walls, shapes that can be searched for, and contacts with triggers.
// It knows nothing of objects: a shape has an owner and a layer, and searches choose layers by a mask.
class Space {
public:
    using Id = uint32_t;                 // names a shape; 0: none
    static constexpr uint8_t Walls = 0;  // the layer of the walls, called "MoveBlock"; there are 32 layers
    static constexpr uint32_t All = ~0u;
    static constexpr uint32_t Mask(auto... layers) { return (0u | ... | (1u << unsigned(layers))); }

    struct Shape {
        void* owner = nullptr;
        uint8_t layer = 1;
        bool trigger = false;
        bool active = true;
        uint32_t notices = All;  // for triggers: contacts with shapes of these layers are reported
        Region region = Region::Point({});
    };
    struct Hit {
        void* owner;
        Id id;
        float squareDistance;  // square of the distance between the two centres
    };
    // At least one of the two shapes is a trigger that notices the layer of the other. For each pair there is one
    // contact with `enters`, and later one without.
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
    void Remove(Id id);                  // ends its contacts at once, while its owner still exists
    void Move(Id id, Vector2 centre);    // puts it there, as after a warp
    void Sweep(Id id, Vector2 centre);   // moves it there: it also meets what lies on the way
    void SetActive(Id id, bool active);  // nobody finds or meets an inactive shape
    const Shape& Get(Id id) const;
    void FetchShape(Id id) const;

    // Reports the contacts of shapes that moved or changed since the last step: first all that end, then all that
    // begin. Shapes at rest cost nothing. onContact may add, move and remove shapes; that counts in the next step.
    void Step();
    std::function<void(const Contact&)> onContact;

    // Every shape that touches the region, also triggers. The nearest come first; equally near ones in the order in
    // which they were added.
    std::vector<Hit> Overlap(const Region& region, uint32_t layers) const;
    std::vector<Hit> At(Vector2 point, uint32_t layers = All) const { return Overlap(Region::Point(point), layers); }
    // Whether any shape touches the region, or any wall if the layers include Walls.
    bool Any(const Region& region, uint32_t layers) const;

    // Walls are cells of a map, not shapes. The maps lie apart from each other; between them nothing is blocked.
    void AddWalls(std::shared_ptr<const BlockedCells> cells);
    bool Blocked(Vector2 point) const;
    bool LineClear(Vector2 from, Vector2 to) const;                // whether no wall lies between them; cheap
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

    // 32 trees for shapes, one for each layer, then 32 for triggers
    std::vector<std::unique_ptr<b2DynamicTree>> _trees;
    std::vector<Entry> _entries;                // index: the shape's id
    std::vector<Id> _free, _removed, _changed;  // an id in _removed may be used again after the next step
    uint32_t _noticed[32] = {};                 // the layers that the triggers of each layer notice, all together
    uint64_t _added = 0;
    std::vector<std::shared_ptr<const BlockedCells>> _walls;
};
