/*
 * Keeps short lists and texts inside their owner and moves longer ones to a block on the heap. The
 * byte `_size` tells the state: a count up to Room for values in `_room`, Outside when `_room`
 * holds a pointer to the block, or None. Assign is where a list changes between inside and
 * outside, and it takes care of the old block. Encode and Decode carry the difference between none
 * and empty as a count of -1 or 0, and SmallText adds conversions and the repair of malformed
 * text.
 */
#pragma once
#include "engine/base/Codec.h"
#include <algorithm>
#include <cstdlib>
#include <initializer_list>
#include <new>

// A list of plain values that is stored inside its owner, without memory of its own, as long as it has at most Room
// values. A longer one (read from outside) gets memory of its own. "No list" and an empty list look alike to every
// rule, and differ only in what is sent and stored.
template <class T, std::size_t Room> class SmallList {
    // Values are copied as raw bytes and no destructor is run for them.
    static_assert(std::is_trivially_copyable_v<T>);
    static constexpr uint8_t None = 255, Outside = 254;
    struct Block {
        uint32_t size;
        // The first of `size` values; Assign allocates the room for the others behind it.
        T values[1];
    };

public:
    using value_type = T;

    SmallList() = default;
    SmallList(std::initializer_list<T> values) { Assign({values.begin(), values.size()}); }
    SmallList(std::span<const T> values) { Assign(values); }
    SmallList(const std::vector<T>& values) { Assign(values); }
    SmallList(const SmallList& from) {
        // An outside list needs a block of its own, or two destructors would free the same one.
        // Otherwise a copy of the bytes is enough, as it brings `_size` along. No move is
        // declared, so temporaries are copied too.
        if (from._size == Outside) Assign(from);
        else std::memcpy(static_cast<void*>(this), &from, sizeof *this);
    }
    SmallList& operator=(const SmallList& from) {
        if (this == &from) return *this;
        // Assign would turn none into an empty list, hence the Reset.
        if (_size == Outside || from._size == Outside) from.IsNone() ? Reset() : Assign(from);
        else std::memcpy(static_cast<void*>(this), &from, sizeof *this);
        return *this;
    }
    ~SmallList() {
        if (_size == Outside) std::free(Away());
    }

    bool IsNone() const { return _size == None; }
    void Reset() {  // to none
        if (_size == Outside) std::free(Away());
        _size = None;
    }
    // Leaves an empty list, not none.
    void clear() { Assign({}); }

    std::size_t size() const { return _size == None ? 0 : _size == Outside ? Away()->size : _size; }
    bool empty() const { return size() == 0; }
    T* data() { return _size == Outside ? Away()->values : reinterpret_cast<T*>(_room); }
    const T* data() const { return const_cast<SmallList*>(this)->data(); }
    T* begin() { return data(); }
    T* end() { return data() + size(); }
    const T* begin() const { return data(); }
    const T* end() const { return data() + size(); }
    T& operator[](std::size_t index) { return data()[index]; }
    const T& operator[](std::size_t index) const { return data()[index]; }
    const T& front() const { return *data(); }

    void push_back(T value) {
        if (_size != Outside && size() < Room) {
            // Turns None, which is 255, into 0 before counting up, so that the first value makes
            // none a list of one.
            _size = static_cast<uint8_t>(size());
            reinterpret_cast<T*>(_room)[_size++] = value;
            return;
        }
        // Past Room, each further value copies the whole list; build long lists in a vector and
        // assign that.
        std::vector<T> longer(begin(), end());
        longer.push_back(value);
        Assign(longer);
    }
    // Always appends: the code that reads lists calls it with end().
    void insert(const T*, T value) { push_back(value); }
    void Assign(std::span<const T> values) {
        Block* away = nullptr;
        if (values.size() > Room) {
            // The new block is filled before anything in the list changes. If memory runs out, the
            // list stays as it was.
            away = static_cast<Block*>(std::malloc(sizeof(Block) + values.size() * sizeof(T)));
            if (!away) throw std::bad_alloc();
            away->size = static_cast<uint32_t>(values.size());
            std::memcpy(static_cast<void*>(away->values), values.data(), values.size_bytes());
        }
        // The old pointer must be read before `_room` is overwritten, and its block freed last,
        // because `values` may point into this very list. For the same reason the inside copy uses
        // memmove. With Room 4, assigning three values to a list of five brings it back inside.
        Block* const before = _size == Outside ? Away() : nullptr;
        if (away) std::memcpy(_room, &away, sizeof away);
        else if (!values.empty()) std::memmove(_room, values.data(), values.size_bytes());
        _size = away ? Outside : static_cast<uint8_t>(values.size());
        std::free(before);
    }

    void Encode(Writer& to) const {
        to.Signed(IsNone() ? -1 : static_cast<int64_t>(size()));
        if constexpr (sizeof(T) == 1) to.Raw(Bytes{reinterpret_cast<const uint8_t*>(data()), size()});
        else
            for (const T& each : *this) ::Encode(to, each);
    }
    static SmallList Decode(Reader& from) {
        SmallList list;
        const int64_t count = from.Count();
        if (count < 0) return list;
        if constexpr (sizeof(T) == 1) {
            const Bytes bytes = from.Take(static_cast<std::size_t>(count));
            list.Assign({reinterpret_cast<const T*>(bytes.data()), bytes.size()});
        } else {
            // Makes the list empty instead of none, so that a count of 0 is not read as "no list".
            list.clear();
            std::vector<T> many;  // only for lists that do not fit inside, where each push_back would copy all values
            // Stops when the reader fails, and no memory is reserved from the count, so a count
            // larger than the data costs nothing extra.
            for (int64_t left = count; left > 0 && from.Good(); --left) {
                if (count > static_cast<int64_t>(Room)) many.push_back(::Decode<T>(from));
                else list.push_back(::Decode<T>(from));
            }
            if (!many.empty()) list.Assign(many);
        }
        return list;
    }

    friend bool operator==(const SmallList& a, const SmallList& b) {
        // None and empty differ here although both have size 0.
        return a.IsNone() == b.IsNone() && std::equal(a.begin(), a.end(), b.begin(), b.end());
    }

private:
    static_assert(Room < Outside);
    // The pointer is copied out bytewise because `_room` is aligned for T, which may be less than
    // a pointer needs.
    Block* Away() const {
        Block* away;
        std::memcpy(&away, _room, sizeof away);
        return away;
    }

    // At least as large as a pointer, even if Room values would take less: a Room of 4 chars still
    // gets 8 bytes where pointers have 8.
    alignas(T) std::byte _room[std::max(Room * sizeof(T), sizeof(Block*))];
    uint8_t _size = None;
};

// A text that is stored inside its owner as long as it has at most Room bytes.
template <std::size_t Room> class SmallText : public SmallList<char, Room> {
public:
    SmallText() = default;
    SmallText(std::string_view text) : SmallList<char, Room>(std::span(text)) {}
    SmallText(const std::string& text) : SmallText(std::string_view(text)) {}
    SmallText(const char* text) : SmallText(std::string_view(text)) {}
    operator std::string_view() const { return {this->data(), this->size()}; }

    void Encode(Writer& to) const { this->IsNone() ? to.Signed(-1) : to.Text(*this); }
    static SmallText Decode(Reader& from) {
        const auto text = from.RawText();
        if (!text) return {};
        // Pure ASCII is already well formed and skips the repair.
        const bool plain = std::ranges::all_of(*text, [](char each) { return static_cast<signed char>(each) >= 0; });
        return plain ? SmallText(*text) : SmallText(WellFormed(*text));
    }

    friend bool operator==(const SmallText& a, const SmallText& b) {
        return static_cast<const SmallList<char, Room>&>(a) == static_cast<const SmallList<char, Room>&>(b);
    }
    // Compares the characters alone, so a text that is none equals "". Two SmallTexts are excluded
    // here and use the operator above, which tells none from empty.
    template <class Text>
        requires(!std::is_same_v<Text, SmallText> && std::is_convertible_v<const Text&, std::string_view>)
    friend bool operator==(const SmallText& a, const Text& b) {
        return std::string_view(a) == std::string_view(b);
    }
};
