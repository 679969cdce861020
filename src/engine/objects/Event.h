#pragma once
#include "engine/base/Log.h"
#include "engine/objects/Ref.h"
#include <memory>
#include <vector>

// Something others want to hear about. A listener belongs to a component or object and ends with it; one that fails ends
// alone. Listeners may add and drop listeners, and raise the event again.
template <class... Values> class Event {
public:
    using Listener = std::function<void(const Values&...)>;

    void Listen(Tracked* owner, Listener listener) {
        if (!list_) list_ = std::make_unique<List>();
        list_->entries.push_back({owner, std::move(listener)});
    }
    void Drop(Tracked* owner) {
        if (!list_) return;
        for (Entry& each : list_->entries)
            if (each.owner.Get() == owner) each.owner = nullptr;
    }
    void operator()(const Values&... values) const {
        if (!list_) return;
        ++list_->depth;
        for (std::size_t i = 0, count = list_->entries.size(); i < count; ++i) {
            if (!list_->entries[i].owner) continue;
            const Listener listener = list_->entries[i].listener;
            Guarded("event", [&] { listener(values...); });
        }
        if (--list_->depth == 0) std::erase_if(list_->entries, [](const Entry& each) { return !each.owner; });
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
    std::unique_ptr<List> list_;                        // most values of most objects have none
};
