#include "client/world/Pages.h"

#include "engine/base/Log.h"
#include <algorithm>

constexpr int BytesAFrame = 3 << 20;  // sent to the graphics processor; with more the picture would stutter

const Pages::Lot& Pages::Use(const Sheet& sheet) {
    const auto [found, fresh] = _entries.try_emplace(&sheet);
    Entry& entry = found->second;
    entry.used = _time;
    if (fresh) entry.reading = std::async(std::launch::async, [&sheet] { return sheet.Read(); });
    return entry.lot;
}

void Pages::NextFrame(double seconds, bool hurry) {
    _before = std::exchange(_time, _time + seconds);
    DropUnseen();
    std::vector<const Sheet*> read;  // collected first, as Settle can remove other entries
    for (const auto& [sheet, entry] : _entries)
        if (entry.reading.valid() && entry.reading.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
            read.push_back(sheet);
    // Should a crowd have no room, most of it stays sharp if the largest come last.
    std::ranges::sort(read, {}, [](const Sheet* sheet) { return sheet->size.height(); });
    for (const Sheet* sheet : read) Settle(*sheet, _entries.at(sheet));
    SendWaiting(hurry);
}

void Pages::DropUnseen() {
    for (auto each = _entries.begin(); each != _entries.end();)
        each = !each->second.reading.valid() && each->second.used < _time - Patience ? Drop(each) : std::next(each);
}

// Large sheets are sent in parts, some rows in each frame.
void Pages::SendWaiting(bool hurry) {
    for (int room = BytesAFrame; !_waiting.empty() && (hurry || room > 0);) {
        Entry& entry = _entries.at(_waiting.front());
        const int line = static_cast<int>(entry.image.bytesPerLine()), left = entry.size.height() - entry.loaded;
        const int rows = hurry ? left : std::min(left, room / line + 1);
        _loads.push_back({entry.lot.page, entry.lot.at + QPoint(0, entry.loaded), entry.image,
            {0, entry.loaded, entry.size.width(), rows}});
        entry.loaded += rows;
        room -= rows * line;
        if (entry.loaded < entry.size.height()) break;
        entry.lot.ready = true;
        entry.image = {};
        _waiting.pop_front();
    }
}

bool Pages::Reads() const {
    return !_waiting.empty() ||
           std::ranges::any_of(_entries, [](const auto& each) { return each.second.reading.valid(); });
}

void Pages::Settle(const Sheet& sheet, Entry& entry) {
    entry.image = entry.reading.get();
    entry.size = entry.image.size();
    // Another page costs 17 MB, so sheets that nobody has seen lately go first.
    constexpr double Lately = 5;  // seconds
    const int most = entry.size.width() == sheet.size.width() ? Count - 1 : Count;
    while (!Place(entry, most, false)) {
        if (DropOldest(_time - Lately)) continue;
        if (Place(entry, most, true)) break;
        if (DropOldest(_before)) continue;
        // Everything is on the screen: this sheet is shrunk to half its size.
        if (entry.size.width() < sheet.size.width() / 4)
            return Log::Warning("there is no room for the sheet {}", sheet.path);
        entry.reading = std::async(std::launch::async, [image = std::move(entry.image)] {
            return image.scaled(image.size() / 2, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
        });
        return;
    }
    entry.lot.scale = static_cast<double>(entry.size.width()) / sheet.size.width();
    _waiting.push_back(&sheet);
}

// Takes the uppermost gap of the first page with one. A gap begins at the corners where other sheets end.
bool Pages::Place(Entry& entry, int most, bool empty) {
    std::array<std::vector<QRect>, Count> taken;
    for (const auto& [sheet, each] : _entries)
        if (each.placed) taken[each.lot.page].push_back({each.lot.at, each.size});
    for (std::size_t number = 0; number < static_cast<std::size_t>(most); ++number) {
        const std::vector<QRect>& others = taken[number];
        if (others.empty() != empty) continue;
        const QRect page(0, 0, Wide, High(number));
        std::vector<int> lefts{0}, tops{0};
        for (const QRect& other : others) {
            lefts.push_back(other.right() + 1);
            tops.push_back(other.bottom() + 1);
        }
        std::ranges::sort(lefts);
        std::ranges::sort(tops);
        for (int top : tops)
            for (int left : lefts) {
                const QRect place(QPoint(left, top), entry.size);
                if (!page.contains(place) ||
                    std::ranges::any_of(others, [&](const QRect& other) { return other.intersects(place); })) {
                    continue;
                }
                entry.lot.page = static_cast<uint8_t>(number);
                entry.lot.at = place.topLeft();
                entry.placed = true;
                return true;
            }
    }
    return false;
}

// Removes the sheet that was not seen for the longest time; false if all of them were seen since `before`.
bool Pages::DropOldest(double before) {
    auto oldest = _entries.end();
    for (auto each = _entries.begin(); each != _entries.end(); ++each)
        if (each->second.placed && each->second.used < before &&
            (oldest == _entries.end() || each->second.used < oldest->second.used)) {
            oldest = each;
        }
    if (oldest == _entries.end()) return false;
    Drop(oldest);
    return true;
}

Pages::Entries::iterator Pages::Drop(Entries::iterator each) {
    const auto& [sheet, entry] = *each;
    std::erase(_waiting, sheet);
    std::erase_if(_loads, [&](const Load& load) {
        return entry.placed && load.page == entry.lot.page && QRect(entry.lot.at, entry.size).contains(load.at);
    });
    return _entries.erase(each);
}

std::bitset<Pages::Count> Pages::Used() const {
    std::bitset<Count> used;
    for (const auto& [sheet, entry] : _entries)
        if (entry.placed) used.set(entry.lot.page);
    return used;
}

std::size_t Pages::Bytes() const {
    std::size_t all = 0;
    for (std::size_t page = 0; page < Count; ++page)
        if (Used()[page]) all += std::size_t{Wide} * High(page) * 4;
    return all;
}

void Pages::Lost() {
    for (auto& [sheet, entry] : _entries)
        if (entry.reading.valid()) entry.reading.wait();
    *this = {};
}
