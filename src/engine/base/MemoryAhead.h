#pragma once
#include <atomic>
#include <cstdint>
#include <thread>

// The first touch of new memory costs up to 50 us a page on a rented machine, and a frame that takes in many players would wait for
// thousands of them. So the heap of the main thread grows by 64 MB at a time, and another thread touches these at once. What the heap has
// once stays with it. Large pages would be quicker still, but ticks come late with them wherever the machine watches which pages are used.
class MemoryAhead {
public:
    MemoryAhead();
    ~MemoryAhead();
    void Frame() { if (const uintptr_t end = End(); end != _end) _end = end, _end.notify_one(); }

private:
    static uintptr_t End();
    void Touch(uintptr_t from);

    std::atomic<uintptr_t> _end;
    std::thread _thread;
};
