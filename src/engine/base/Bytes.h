#pragma once
#include <bit>
#include <cstdint>
#include <cstring>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

using Bytes = std::span<const uint8_t>;

static_assert(std::endian::native == std::endian::little, "raw numbers are written as they lie in memory");

// Appends values as they are sent: whole numbers in groups of seven bits (Packed), everything else raw and
// little-endian.
class Writer {
public:
    explicit Writer(std::vector<uint8_t>& to) : _to(to) {}

    template <class T> void Raw(const T& value) {
        static_assert(std::is_trivially_copyable_v<T>);
        Raw(Bytes{reinterpret_cast<const uint8_t*>(&value), sizeof value});
    }
    void Raw(Bytes bytes) {
        if (bytes.size() == 1) _to.push_back(bytes[0]);  // most are, and it is several times as fast
        else _to.insert(_to.end(), bytes.begin(), bytes.end());
    }
    void Packed(uint64_t value) {
        for (; value >= 128; value >>= 7) _to.push_back(static_cast<uint8_t>(value | 128));
        _to.push_back(static_cast<uint8_t>(value));
    }
    void Signed(int64_t value) { Packed(static_cast<uint64_t>(value) << 1 ^ static_cast<uint64_t>(value >> 63)); }
    void Text(std::string_view text) {
        Signed(static_cast<int64_t>(text.size()));
        Raw(Bytes{reinterpret_cast<const uint8_t*>(text.data()), text.size()});
    }
    std::size_t Size() const { return _to.size(); }

private:
    std::vector<uint8_t>& _to;
};

// Reads the values that a Writer wrote, in the same order. The bytes may be forged: a value beyond their end reads as
// zero, empty or absent, is logged once in a while and makes Good() false, so that the caller can drop the whole
// message.
class Reader {
public:
    explicit Reader(Bytes from) : _from(from) {}

    template <class T> T Raw() {
        static_assert(std::is_trivially_copyable_v<T>);
        T value{};
        if (const Bytes bytes = Take(sizeof value); !bytes.empty()) std::memcpy(&value, bytes.data(), sizeof value);
        return value;
    }
    Bytes Take(std::size_t size);
    uint64_t Packed();
    int64_t Signed() {
        const uint64_t value = Packed();
        return static_cast<int64_t>(value >> 1 ^ (0 - (value & 1)));
    }
    std::string Text();  // invalid UTF-8 becomes U+FFFD
    // The text as it was sent, without copying it. Absent is not the same as empty.
    std::optional<std::string_view> RawText();
    // The number of elements that follow; -1: the collection is absent. Each element takes at least one byte, so a
    // count larger than the bytes that are left is a lie: then the rest is skipped and the collection reads as absent.
    int64_t Count();
    void Spoil(std::string_view why);

    std::size_t Left() const { return _from.size(); }
    bool Good() const { return _good; }

private:
    Bytes _from;
    bool _good = true;
};

// Returns the text with every invalid UTF-8 sequence replaced by U+FFFD.
std::string WellFormed(std::string_view text);
