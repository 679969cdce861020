#pragma once
#include "engine/base/Bytes.h"
#include <atomic>
#include <memory>

struct Note {
    // Opened and Moved carry the client's address as text. Skip fills the end of the memory, where the next note had no
    // room.
    enum Kind : uint32_t { Opened, Closed, Reliable, Unreliable, Moved, Skip };
    uint32_t link;
    uint32_t kind : 4;
    uint32_t length : 28;
};

// A queue of notes with their bytes, from one writing thread to one reading thread, without locks.
class Ring {
public:
    // `capacity`: bytes, a power of two
    explicit Ring(std::size_t capacity) : _capacity(capacity), _data(new uint8_t[capacity]) {}

    // False, and nothing is written, when the reader is too far behind. Unreliable payloads may fill only three
    // quarters of the queue, so that there is still room for the others.
    bool Write(uint32_t link, Note::Kind kind, Bytes bytes) {
        const std::size_t need = Size(bytes.size());
        const std::size_t left = _capacity - _written % _capacity;
        const std::size_t skip = need > left ? left : 0;
        const std::size_t most = kind == Note::Unreliable ? _capacity / 4 * 3 : _capacity;
        if (_written + skip + need - _read.load(std::memory_order_acquire) > most) return false;
        if (skip) Put({0, Note::Skip, 0}, {});
        _written += skip;
        Put({link, kind, static_cast<uint32_t>(bytes.size())}, bytes);
        _written += need;
        return true;
    }
    // Lets the reader see everything written so far. False: there was nothing new.
    bool Publish() {
        if (_published.load(std::memory_order_relaxed) == _written) return false;
        _published.store(_written, std::memory_order_release);
        return true;
    }

    // A note counts as read before `take` gets it, so that a note whose reading fails does not come back.
    template <class Take> void Read(Take&& take) {
        const std::size_t end = _published.load(std::memory_order_acquire);
        std::size_t at = _read.load(std::memory_order_relaxed);
        const struct Finish {
            std::size_t& at;
            std::atomic<std::size_t>& read;
            ~Finish() { read.store(at, std::memory_order_release); }
        } finish{at, _read};
        while (at != end) {
            const uint8_t* from = _data.get() + at % _capacity;
            Note note;
            std::memcpy(&note, from, sizeof note);
            if (note.kind == Note::Skip) {
                at += _capacity - at % _capacity;
                continue;
            }
            at += Size(note.length);
            take(note, Bytes{from + sizeof note, note.length});
        }
    }

private:
    static std::size_t Size(std::size_t bytes) { return (sizeof(Note) + bytes + 7) & ~std::size_t{7}; }
    void Put(Note note, Bytes bytes) {
        uint8_t* to = _data.get() + _written % _capacity;
        std::memcpy(to, &note, sizeof note);
        if (!bytes.empty()) std::memcpy(to + sizeof note, bytes.data(), bytes.size());
    }

    const std::size_t _capacity;
    std::unique_ptr<uint8_t[]> _data;
    std::size_t _written = 0;
    alignas(64) std::atomic<std::size_t> _published{0};
    alignas(64) std::atomic<std::size_t> _read{0};
};
