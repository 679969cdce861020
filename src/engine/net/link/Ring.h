#pragma once
#include "engine/base/Bytes.h"
#include <atomic>
#include <memory>

struct Note {
    enum Kind : uint32_t { Opened, Closed, Reliable, Unreliable, Moved, Skip };     // Opened, Moved: with the address as text
    uint32_t link;
    uint32_t kind : 4;
    uint32_t length : 28;
};

// A queue of notes with their bytes between one writing and one reading thread, without locks.
class Ring {
public:
    explicit Ring(std::size_t capacity) : capacity_(capacity), data_(new uint8_t[capacity]) {}     // a power of two

    // False when the reader is too far behind; nothing is written then. What may be lost leaves a quarter to the rest.
    bool Write(uint32_t link, Note::Kind kind, Bytes bytes) {
        const std::size_t need = Size(bytes.size());
        const std::size_t left = capacity_ - written_ % capacity_;
        const std::size_t skip = need > left ? left : 0;
        const std::size_t most = kind == Note::Unreliable ? capacity_ / 4 * 3 : capacity_;
        if (written_ + skip + need - read_.load(std::memory_order_acquire) > most) return false;
        if (skip) Put({0, Note::Skip, 0}, {});
        written_ += skip;
        Put({link, kind, static_cast<uint32_t>(bytes.size())}, bytes);
        written_ += need;
        return true;
    }
    // Everything written so far becomes visible at once. False: nothing was.
    bool Publish() {
        if (published_.load(std::memory_order_relaxed) == written_) return false;
        published_.store(written_, std::memory_order_release);
        return true;
    }

    // A note counts as read before it is handed over, so that an error in "take" does not bring it back.
    template <class Take> void Read(Take&& take) {
        const std::size_t end = published_.load(std::memory_order_acquire);
        std::size_t at = read_.load(std::memory_order_relaxed);
        const struct Finish {
            std::size_t& at;
            std::atomic<std::size_t>& read;
            ~Finish() { read.store(at, std::memory_order_release); }
        } finish{at, read_};
        while (at != end) {
            const uint8_t* from = data_.get() + at % capacity_;
            Note note;
            std::memcpy(&note, from, sizeof note);
            if (note.kind == Note::Skip) {
                at += capacity_ - at % capacity_;
                continue;
            }
            at += Size(note.length);
            take(note, Bytes{from + sizeof note, note.length});
        }
    }

private:
    static std::size_t Size(std::size_t bytes) { return (sizeof(Note) + bytes + 7) & ~std::size_t{7}; }
    void Put(Note note, Bytes bytes) {
        uint8_t* to = data_.get() + written_ % capacity_;
        std::memcpy(to, &note, sizeof note);
        if (!bytes.empty()) std::memcpy(to + sizeof note, bytes.data(), bytes.size());
    }

    const std::size_t capacity_;
    std::unique_ptr<uint8_t[]> data_;
    std::size_t written_ = 0;
    alignas(64) std::atomic<std::size_t> published_{0};
    alignas(64) std::atomic<std::size_t> read_{0};
};
