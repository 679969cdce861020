#pragma once

// Asks the processor to load memory that will soon be read. The data of 40,000 monsters fit into no cache, and each
// access to memory costs a hundred nanoseconds; accesses that are asked for together run at the same time.
inline void Fetch(const void* from, int lines = 1) {
    for (int i = 0; i < lines; ++i) __builtin_prefetch(static_cast<const char*>(from) + 64 * i);
}
