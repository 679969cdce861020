#include "engine/objects/Ref.h"
#include <vector>

namespace {
struct Place {
    Tracked* who = nullptr;
    uint32_t generation = 1;
};
// Never freed: a tracked object in a static variable may end after everything else.
std::vector<Place>& Places() {
    static auto& all = *new std::vector<Place>;
    return all;
}
std::vector<uint32_t>& Free() {
    static auto& all = *new std::vector<uint32_t>;
    return all;
}
}

Tracked::Tracked() {
    if (Free().empty()) {
        _place = static_cast<uint32_t>(Places().size());
        Places().emplace_back();
    } else {
        _place = Free().back();
        Free().pop_back();
    }
    Places()[_place].who = this;
    _generation = Places()[_place].generation;
}

Tracked::~Tracked() { Forget(); }

void Tracked::Forget() {
    Place& place = Places()[_place];
    if (place.generation != _generation) return;
    place.who = nullptr;
    if (++place.generation) Free().push_back(_place);  // a place whose generations are used up is not used again
}

Tracked* Tracked::Find(uint32_t place, uint32_t generation) {
    if (!generation) return nullptr;
    const Place& found = Places()[place];
    return found.generation == generation ? found.who : nullptr;
}
