#pragma once
#include "engine/base/Log.h"
#include "engine/objects/Ref.h"
#include <memory>
#include <vector>

// An event with its listeners. A listener belongs to a component or object and ends with it. An error in one listener
// does not keep the others from hearing. Listeners may add and drop listeners, and raise the event again.
template <class... Values> class Event {
public:
    using Listener = std::function<void(const Values&...)>;

    void Listen(Tracked* owner, Listener listener) {
        if (!_list) _list = std::make_unique<List>();
        _list->entries.push_back({owner, std::move(listener)});
    }
    void Drop(Tracked* owner) {
        if (!_list) return;
        for (Entry& each : _list->entries)
            if (each.owner.Get() == owner) each.owner = nullptr;
    }
    void operator()(const Values&... values) const {
        if (!_list) return;
        ++_list->depth;
        for (std::size_t i = 0, count = _list->entries.size(); i < count; ++i) {
            if (!_list->entries[i].owner) continue;
            const Listener listener = _list->entries[i].listener;
            Guarded("event", [&] { listener(values...); });
        }
        if (--_list->depth == 0) std::erase_if(_list->entries, [](const Entry& each) { return !each.owner; });
    }

private:
    struct Entry {
        Ref<Tracked> owner;
        Listener listener;
    };
    struct List {
        std::vector<Entry> entries;
        int depth = 0;
    };
    std::unique_ptr<List> _list;  // made for the first listener: most events never have one
};
