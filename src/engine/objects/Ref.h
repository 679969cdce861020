#pragma once
#include "engine/base/Bytes.h"
#include <cstdint>

// The base of everything that a Ref can point at. Each has a place in one table of the process. When it ends, that
// place gets a new generation, and all references to it become empty.
class Tracked {
public:
    Tracked();
    virtual ~Tracked();
    Tracked(const Tracked&) = delete;
    Tracked& operator=(const Tracked&) = delete;

protected:
    void Forget();  // empties all references to it

private:
    template <class T> friend class Ref;
    static Tracked* Find(uint32_t place, uint32_t generation);
    uint32_t _place, _generation;
};

// How a reference to a networked component is sent: object id, whether it is spawned, component index.
void WriteReference(Writer& to, Tracked* component);
Tracked* ReadReference(Reader& from);

// A reference to something that may end: it is empty from then on. Whatever is kept from one frame to the next must be
// a Ref, never a plain pointer.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* to) {
        if (!to) return;
        const Tracked& tracked = *to;
        _place = tracked._place;
        _generation = tracked._generation;
    }
    T* Get() const { return static_cast<T*>(Tracked::Find(_place, _generation)); }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Tracked::Find(_place, _generation); }
    friend bool operator==(const Ref&, const Ref&) = default;

    void Encode(Writer& to) const { WriteReference(to, Tracked::Find(_place, _generation)); }
    static Ref Decode(Reader& from) {
        Tracked* found = ReadReference(from);
        T* fitting = dynamic_cast<T*>(found);
        if (found && !fitting) from.Spoil("A reference names a component of another kind.");
        return fitting;
    }

private:
    uint32_t _place = 0, _generation = 0;  // generation 0: refers to nothing
};
