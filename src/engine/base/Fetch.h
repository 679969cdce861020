#pragma once

// Asks for memory that will be read soon. What 40,000 monsters are made of fits no processor's cache, and each thing
// that is not there costs a hundred nanoseconds: asked for together, many come in the time of one.
inline void Fetch(const void* from, int lines = 1) {
    for (int i = 0; i < lines; ++i) __builtin_prefetch(static_cast<const char*>(from) + 64 * i);
}
