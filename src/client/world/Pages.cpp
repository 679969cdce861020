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
        if (std::max(sheet.size.width(), sheet.size.height()) > kSide || !ClearOldest()) return Log::Warning("there is no room for the sheet {}", sheet.path);
    loads_.push_back({entry.lot.page, entry.lot.at, std::move(image)});
    entry.lot.ready = true;
}

// Sheets stand side by side on shelves, each as high as the first one on it.
bool Pages::Place(const Sheet& sheet, Entry& entry) {
    const int wide = sheet.size.width() + kGap, high = sheet.size.height() + kGap;
    Shelf* best = nullptr;
    for (Shelf& shelf : shelves_)
        if (shelf.filled + wide <= kSide + kGap && shelf.high >= high && (!best || shelf.high < best->high)) best = &shelf;
    if (!best || best->high > 2 * high)
        for (int page = 0; page < kCount; ++page) {
            if (filled_[static_cast<std::size_t>(page)] + high > kSide + kGap) continue;
            best = &shelves_.emplace_back(Shelf{page, filled_[static_cast<std::size_t>(page)], high, 0});
            filled_[static_cast<std::size_t>(page)] += high;
            break;
        }
    if (!best) return false;
    entry.lot = {static_cast<uint8_t>(best->page), {best->filled, best->top}, false};
    best->filled += wide;
    return true;
}

// The page whose sheets were all unseen for the longest time. What is on the screen stays.
bool Pages::ClearOldest() {
    std::array<long, kCount> used{};
    for (const auto& [sheet, entry] : entries_)
        if (entry.lot.ready) used[entry.lot.page] = std::max(used[entry.lot.page], entry.used);
    const auto oldest = std::ranges::min_element(used);
    if (*oldest >= frame_ - 1) return false;
    const int page = static_cast<int>(oldest - used.begin());
    std::erase_if(entries_, [&](const auto& each) { return each.second.lot.ready && each.second.lot.page == page; });
    std::erase_if(shelves_, [&](const Shelf& shelf) { return shelf.page == page; });
    std::erase_if(loads_, [&](const Load& load) { return load.page == page; });
    *oldest = 0;
    filled_[static_cast<std::size_t>(page)] = 0;
    return true;
}

void Pages::Lost() {
    Wait();
    *this = {};
}
