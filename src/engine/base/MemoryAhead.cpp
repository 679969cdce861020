#include "engine/base/MemoryAhead.h"
#include <algorithm>
#include <limits>
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

MemoryAhead::MemoryAhead() : _end(End()) {
    mallopt(M_TOP_PAD, 64 << 20);
    mallopt(M_TRIM_THRESHOLD, std::numeric_limits<int>::max());
    mallopt(M_MMAP_THRESHOLD, 32 << 20);                // else blocks of 128 KB come and go as mappings of their own
    _thread = std::thread([this, from = _end.load()] { Touch(from); });
}

MemoryAhead::~MemoryAhead() {
    _end = 0, _end.notify_one();
    _thread.join();
}

uintptr_t MemoryAhead::End() { return reinterpret_cast<uintptr_t>(sbrk(0)); }

void MemoryAhead::Touch(uintptr_t from) {
    constexpr uintptr_t Page = 2 << 20, Lead = 8 << 20;         // the main thread is in the first ones already: it would make the large pages itself
    for (uintptr_t end = _end; end; from = std::max(from, end), _end.wait(end), end = _end)
        for (uintptr_t page = (from + Lead) / Page * Page; page + Page <= end; page += Page) {      // by one: who takes memory meanwhile waits for the call
            madvise(reinterpret_cast<void*>(page), Page, MADV_HUGEPAGE);
            madvise(reinterpret_cast<void*>(page), Page, MADV_POPULATE_WRITE);          // an old kernel refuses, and all is as slow as it was
        }
}
