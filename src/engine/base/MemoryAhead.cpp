#include "engine/base/MemoryAhead.h"
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

MemoryAhead::MemoryAhead() : _end(End()) {
    mallopt(M_TOP_PAD, 64 << 20);
    mallopt(M_TRIM_THRESHOLD, -1);
    mallopt(M_MMAP_THRESHOLD, 32 << 20);                // else blocks of 128 KB come and go as mappings of their own
    _thread = std::thread([this, from = _end.load()] { Touch(from); });
}

MemoryAhead::~MemoryAhead() {
    _end = 0, _end.notify_one();
    _thread.join();
}

uintptr_t MemoryAhead::End() { return reinterpret_cast<uintptr_t>(sbrk(0)); }

void MemoryAhead::Touch(uintptr_t from) {
    constexpr uintptr_t Page = 4096, Part = 512 * Page;
    for (uintptr_t end = _end; end; _end.wait(end), end = _end)
        for (; from + Part <= end; from += Part) {      // not all at once: who takes memory meanwhile waits for the call
            madvise(reinterpret_cast<void*>(from), Part, MADV_POPULATE_WRITE);
            // A rented machine knows a page only when the program itself touches it. The main thread may be using it by now, so nothing changes.
            for (uintptr_t page = from; page < from + Part; page += Page) std::atomic_ref(*reinterpret_cast<char*>(page)).fetch_or(0, std::memory_order_relaxed);
        }
}
