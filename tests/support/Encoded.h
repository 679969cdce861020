#pragma once
#include "engine/base/Codec.h"

// The bytes that a value is on the wire.
template <class T> std::vector<uint8_t> Encoded(const T& value) {
    std::vector<uint8_t> bytes;
    Writer to(bytes);
    Encode(to, value);
    return bytes;
}
