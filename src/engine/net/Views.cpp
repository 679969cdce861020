#include "engine/net/Views.h"
#include "engine/net/Messages.h"
#include <algorithm>
#include <numeric>

namespace {
void WriteRecord(std::vector<uint8_t>& to, Record record, int object) {
    Writer writer(to);
    writer.Raw(record);
    writer.Packed(static_cast<uint32_t>(object));
}
}

void Views::Add(NetworkObject& object) {
    if (free_.empty()) {
        object.entry_ = static_cast<uint32_t>(entries_.size());
        entries_.emplace_back();
    } else {
        object.entry_ = free_.back();
        free_.pop_back();
    }
    const Spot spot = object.placeless ? Spot{} : SpotOf(object.Position());
    entries_[object.entry_] = {.spot = spot, .object = &object, .placeless = object.placeless};
    if (object.placeless) placeless_.push_back(object.entry_);
    else grid_.Add(object.entry_, spot), LookAround(spot);
}

// Calls on a new object must find it: who is near looks in this frame, not at its next turn.
void Views::LookAround(Spot spot) {
    grid_.Near(spot, Appears, [&](uint32_t entry, int64_t) {
        if (Connection* owner = entries_[entry].object->OwnerLink()) owner->look_ = true;
    });
}

void Views::Move(uint32_t entry, Vector2 place) {
    Entry& moved = entries_[entry];
    if (moved.placeless) return;
    const Spot spot = SpotOf(place), old = std::exchange(moved.spot, spot);
    if (old == spot) return;
    grid_.Move(entry, spot);
    if (moved.moved != tick_) movers_[tick_ % movers_.size()].push_back(entry);
    moved.moved = tick_;
    // A jump is more than a place's low bits can tell: everybody gets it in full, and the jumper looks around.
    if (SquareDistance(old, spot) < 500 * 500) return;
    resting_.push_back(entry);
    if (Connection* owner = moved.object->OwnerLink()) owner->look_ = true;
    LookAround(spot);
}

void Views::Remove(NetworkObject& object) {
    const uint32_t entry = object.entry_;
    object.WriteChanges();
    for (Connection* viewer : std::exchange(object.observers_, {})) {
        const auto slot = std::ranges::find(viewer->slots_, entry, &Connection::Slot::entry) - viewer->slots_.begin();
        if (!object.news_.empty()) {
            std::vector<uint8_t> news;
            object.CopyNews(news, object.OwnerLink() == viewer, false);
            WriteRecord(viewer->before_, Record::News, object.id_);
            Writer(viewer->before_).Packed(news.size());
            Writer(viewer->before_).Raw(Bytes(news));
        }
        // What others say about it in the same tick, as who struck the last blow does, still finds it. An own one makes room at once
        // for the next.
        Leave(*viewer, static_cast<uint32_t>(slot), object.OwnerLink() == viewer ? viewer->before_ : viewer->after_);
    }
    if (object.placeless) std::erase(placeless_, entry);
    else grid_.Remove(entry);
    for (auto& movers : movers_) std::erase(movers, entry);
    std::erase(resting_, entry);
    entries_[entry] = {};
    free_.push_back(entry);
    object.entry_ = None;
}

void Views::Leave(Connection& viewer, uint32_t slot, std::vector<uint8_t>& reliable) {
    WriteRecord(reliable, Record::Gone, entries_[viewer.slots_[slot].entry].object->id_);
    viewer.slots_[slot].entry = None;
    viewer.left_.push_back({slot, tick_});
}

void Views::Forget(Connection& viewer) {
    for (uint32_t slot = 0; slot < viewer.slots_.size(); ++slot) {
        const uint32_t entry = viewer.slots_[slot].entry;
        if (entry == None) continue;
        NetworkObject& object = *entries_[entry].object;
        Leave(viewer, slot, viewer.before_);
        std::erase(object.observers_, &viewer);
        object.ObserversChanged();
    }
}

// The end of a walk goes reliably and in full, so nothing that was lost leaves anybody standing in the wrong place.
void Views::BeginFrame() {
    auto& movers = movers_[(tick_ + 1) % movers_.size()];
    for (const uint32_t entry : movers)
        if (entries_[entry].moved + RestAfter == tick_) resting_.push_back(entry);
    movers.clear();
    for (const uint32_t entry : std::exchange(resting_, {})) {
        NetworkObject& object = *entries_[entry].object;
        for (Connection* viewer : object.observers_) {
            WriteRecord(viewer->after_, Record::Rest, object.id_);
            Writer(viewer->after_).Raw(entries_[entry].spot);
        }
    }
}

void Views::Appear(Connection& viewer, uint32_t entry, uint8_t ring, std::vector<uint8_t>& reliable) {
    auto slot = static_cast<uint32_t>(viewer.slots_.size());
    if (!viewer.free_.empty()) {
        slot = viewer.free_.back();
        viewer.free_.pop_back();
    } else if (slot < MostSlots) {
        viewer.slots_.emplace_back();
    } else {
        return;
    }
    viewer.slots_[slot] = {entry, tick_, 0, ring, true};
    NetworkObject& object = *entries_[entry].object;
    const bool owner = object.OwnerLink() == &viewer;
    std::vector<uint8_t> state;
    Writer values(state);
    object.WriteState(values, owner);
    WriteRecord(reliable, Record::Appear, object.id_);
    Writer to(reliable);
    to.Raw(static_cast<uint16_t>(slot));
    to.Raw(static_cast<uint8_t>(owner));
    to.Raw(object.template_);
    to.Raw(entries_[entry].spot);
    to.Packed(state.size());
    to.Raw(Bytes(state));
    object.observers_.push_back(&viewer);
    object.ObserversChanged();
}

void Views::Look(Connection& viewer, std::vector<uint8_t>& reliable) {
    std::erase_if(viewer.left_, [&](const Connection::Left& left) {
        if (left.tick > viewer.heard_) return false;
        viewer.free_.push_back(left.slot);
        return true;
    });
    std::ranges::sort(viewer.free_, std::greater());    // low numbers first keep the mask short

    const auto ringOf = [](int64_t far) { return static_cast<uint8_t>(std::min(far, int64_t{Goes} * Goes) * (Rings - 1) / (int64_t{Goes} * Goes)); };
    const NetworkObject& own = *viewer.FirstObject();
    const Spot here = entries_[own.entry_].spot;
    ++look_;
    for (NetworkObject* owned : viewer.objects_)        // the character first: slot 0
        if (std::ranges::find(viewer.slots_, owned->entry_, &Connection::Slot::entry) == viewer.slots_.end()) Appear(viewer, owned->entry_, 0, reliable);
    for (uint32_t slot = 0; slot < viewer.slots_.size(); ++slot) {
        const uint32_t entry = viewer.slots_[slot].entry;
        if (entry == None) continue;
        Entry& seen = entries_[entry];
        seen.seen = look_;
        if (seen.placeless) continue;
        const int64_t far = SquareDistance(seen.spot, here);
        viewer.slots_[slot].ring = ringOf(far);
        if (far <= int64_t{Goes} * Goes) continue;
        NetworkObject& object = *seen.object;
        if (object.OwnerLink() == &viewer) continue;
        Leave(viewer, slot, reliable);
        std::erase(object.observers_, &viewer);
        object.ObserversChanged();
    }
    grid_.Near(here, Appears, [&](uint32_t entry, int64_t far) {
        if (entries_[entry].seen != look_) Appear(viewer, entry, ringOf(far), reliable);
    });
    for (const uint32_t entry : placeless_)
        if (entries_[entry].seen != look_) Appear(viewer, entry, Rings - 1, reliable);

    // Rings of equal area, from the inside out, share the rates, however dense the crowd is.
    std::array<std::size_t, Rings> within{};
    for (const Connection::Slot& slot : viewer.slots_) within[slot.ring] += slot.entry != None;
    std::partial_sum(within.begin(), within.end(), within.begin());
    for (Connection::Slot& slot : viewer.slots_) slot.pause = within[slot.ring] <= Nearest[0] ? 0 : within[slot.ring] <= Nearest[1] ? 1 : 3;
}

void Views::WriteNews(const Connection& viewer, const Connection::Slot& slot, std::vector<uint8_t>& reliable) const {
    const NetworkObject& object = *entries_[slot.entry].object;
    const bool owner = object.OwnerLink() == &viewer;
    WriteRecord(reliable, Record::News, object.id_);
    Writer(reliable).Packed(object.NewsSize(owner, slot.fresh));
    object.CopyNews(reliable, owner, slot.fresh);
}

void Views::Write(Connection& viewer, std::vector<uint8_t>& reliable, std::vector<uint8_t>& state) {
    if (std::exchange(viewer.look_, false) || (tick_ + viewer.link_) % LookEvery == 0) Look(viewer, reliable);

    // All that the loop reads stands here: after each byte that it writes the compiler would fetch members again.
    const std::span<Connection::Slot> slots(viewer.slots_);
    const Entry* const entries = entries_.data();
    const uint32_t tick = tick_;
    const std::size_t mask = (slots.size() + 7) / 8, front = 3 + mask;
    state.assign(front + slots.size() * PlaceSize + 1, 0);
    std::memcpy(state.data(), &tick, 2);
    state[2] = static_cast<uint8_t>(mask);
    uint8_t *const bits = state.data() + 3, *places = bits + mask;
    for (uint32_t i = 0; i < slots.size(); ++i) {
        Connection::Slot& slot = slots[i];
        const Entry& entry = entries[slot.entry];       // that of an empty slot never changes
        if (entry.changed == tick) WriteNews(viewer, slot, reliable);
        slot.fresh = false;
        if (entry.moved <= slot.sent || (tick + i) & slot.pause) continue;
        slot.sent = tick;
        bits[i / 8] |= static_cast<uint8_t>(1 << i % 8);
        const uint32_t place = PackPlace(entry.spot);
        std::memcpy(places, &place, 4);                 // one byte more than needed; the next one covers it
        places += PlaceSize;
    }
    state.resize(static_cast<std::size_t>(places - state.data()));
    if (state.size() == front) state.clear();
}
