#include "client/world/Pages.h"

#include "engine/base/Log.h"
#include <algorithm>

constexpr int kGap = 2;                     // keeps neighbours out of the filtered border

const Pages::Lot& Pages::Use(const Sheet& sheet) {
    const auto [found, fresh] = entries_.try_emplace(&sheet);
    Entry& entry = found->second;
    entry.used = frame_;
    if (fresh) entry.reading = std::async(std::launch::async, [&sheet] { return sheet.Read(); });
    return entry.lot;
}

void Pages::NextFrame() {
    ++frame_;
    for (auto& [sheet, entry] : entries_)
        if (entry.reading.valid() && entry.reading.wait_for(std::chrono::seconds(0)) == std::future_status::ready) Settle(*sheet, entry);
}

bool Pages::Reads() const {
    return std::ranges::any_of(entries_, [](const auto& each) { return each.second.reading.valid(); });
}

void Pages::Wait() {
    for (auto& [sheet, entry] : entries_)
        if (entry.reading.valid()) Settle(*sheet, entry);
}

void Pages::Settle(const Sheet& sheet, Entry& entry) {
    QImage image = entry.reading.get();
    while (!Place(sheet, entry))
        if (sheet.size.height() > kSide || !DropOldest()) return Log::Warning("there is no room for the sheet {}", sheet.path);
    loads_.push_back({entry.lot.page, entry.lot.top, std::move(image)});
    entry.lot.ready = true;
}

// The first gap between the sheets of a page that is high enough.
bool Pages::Place(const Sheet& sheet, Entry& entry) {
    const int high = sheet.size.height() + kGap;
    std::array<std::vector<std::pair<int, int>>, kCount> taken;         // from, to
    for (const auto& [other, each] : entries_)
        if (each.lot.ready) taken[each.lot.page].push_back({each.lot.top, each.lot.top + other->size.height() + kGap});
    for (std::size_t page = 0; page < kCount; ++page) {
        std::ranges::sort(taken[page]);
        taken[page].push_back({kSide + kGap, 0});
        int top = 0;
        for (const auto& [from, to] : taken[page]) {
            if (from - top >= high) {
                entry.lot = {static_cast<uint8_t>(page), top, false};
                return true;
            }
            top = to;
        }
    }
    return false;
}

// What is on the screen stays.
bool Pages::DropOldest() {
    auto oldest = entries_.end();
    for (auto each = entries_.begin(); each != entries_.end(); ++each)
        if (each->second.lot.ready && each->second.used < frame_ - 1 && (oldest == entries_.end() || each->second.used < oldest->second.used)) oldest = each;
    if (oldest == entries_.end()) return false;
    std::erase_if(loads_, [&](const Load& load) { return load.page == oldest->second.lot.page && load.top == oldest->second.lot.top; });
    entries_.erase(oldest);
    return true;
}

void Pages::Lost() {
    Wait();
    *this = {};
}
