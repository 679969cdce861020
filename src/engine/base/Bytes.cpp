/*
 * Takes values from the front of a span, which shrinks with each one, and repairs text. A value
 * that does not fit goes through Spoil, which clears _good for the rest of the reader's life; the
 * caller gets a harmless value and can go on until it asks Good().
 */
#include "engine/base/Bytes.h"
#include "engine/base/Log.h"
#include <atomic>
#include <chrono>

Bytes Reader::Take(std::size_t size) {
    if (size > _from.size()) {
        Spoil("A value runs past the end of the data.");
        _from = {};
        return {};
    }
    const Bytes front = _from.first(size);
    _from = _from.subspan(size);
    return front;
}

// Seven bits a byte, the lowest first; a byte below 128 is the last. 172, 2 gives 44 + (2 << 7) =
// 300. The tenth byte ends the number in any case, and only its lowest bit still fits into 64.
uint64_t Reader::Packed() {
    uint64_t value = 0;
    for (std::size_t i = 0; i < _from.size() && i < 10; ++i) {
        value |= static_cast<uint64_t>(_from[i] & 127) << 7 * i;
        if (_from[i] < 128 || i == 9) {
            _from = _from.subspan(i + 1);
            return value;
        }
    }
    Spoil("A packed number runs past the end of the data.");
    _from = {};
    return 0;
}

std::string Reader::Text() {
    const auto text = RawText();
    return text ? WellFormed(*text) : std::string();
}

// The view points into the reader's data and must not outlive it.
std::optional<std::string_view> Reader::RawText() {
    const int64_t size = Signed();
    if (size == -1) return std::nullopt;
    if (size < 0 || static_cast<uint64_t>(size) > _from.size()) {
        Spoil(fmt::format("Text of {} bytes is longer than the {} bytes left.", size, _from.size()));
        return "";
    }
    const Bytes bytes = Take(static_cast<std::size_t>(size));
    return std::string_view(reinterpret_cast<const char*>(bytes.data()), bytes.size());
}

int64_t Reader::Count() {
    const int64_t count = Signed();
    if (count >= -1 && count <= static_cast<int64_t>(_from.size())) return count;
    Spoil(fmt::format("A collection of {} elements does not fit in the {} bytes left.", count, _from.size()));
    _from = {};
    return -1;
}

// At most one line a minute: otherwise a hostile client or server could fill the log of the other side.
void Reader::Spoil(std::string_view why) {
    _good = false;
    static std::atomic<int64_t> quietUntil{0};
    const int64_t now = std::chrono::steady_clock::now().time_since_epoch() / std::chrono::seconds(1);
    // All readers share this time. If several threads come at once, only the one that moves it on
    // writes the line.
    if (int64_t until = quietUntil; now >= until && quietUntil.compare_exchange_strong(until, now + 60))
        Log::Warning("{}", why);
}

std::string WellFormed(std::string_view text) {
    // Zero past the end is no continuation byte, so a character that is cut off fails without a
    // test of its own.
    const auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<uint8_t>(text[i]) : uint8_t{0}; };
    const auto follows = [&](std::size_t i) { return (byte(i) & 0xc0) == 0x80; };
    // the length of the character that begins there; 0: it is not valid UTF-8
    const auto lengthAt = [&](std::size_t i) -> std::size_t {
        const uint8_t lead = byte(i), next = byte(i + 1);
        if (lead < 0x80) return 1;
        if (lead >= 0xc2 && lead < 0xe0) return follows(i + 1) ? 2 : 0;
        if (lead >= 0xe0 && lead < 0xf0) {
            // Refuses longer spellings of small numbers, and the surrogates from U+D800 to U+DFFF.
            const bool shortest = lead != 0xe0 || next >= 0xa0, scalar = lead != 0xed || next < 0xa0;
            return shortest && scalar && follows(i + 1) && follows(i + 2) ? 3 : 0;
        }
        if (lead >= 0xf0 && lead < 0xf5) {
            // Past f4 8f lie numbers above U+10FFFF.
            const bool shortest = lead != 0xf0 || next >= 0x90, inRange = lead != 0xf4 || next < 0x90;
            return shortest && inRange && follows(i + 1) && follows(i + 2) && follows(i + 3) ? 4 : 0;
        }
        return 0;
    };
    std::string clean;
    clean.reserve(text.size());
    for (std::size_t i = 0; i < text.size();) {
        const std::size_t length = lengthAt(i);
        if (length) clean.append(text.substr(i, length));
        else clean.append("\xef\xbf\xbd");
        // Only one byte is skipped, so e2 82 before an "A" becomes two replacements and the "A"
        // survives.
        i += length ? length : 1;
    }
    return clean;
}
