#pragma once
#include <cstdint>
#include <string_view>

// The number under which items, people and portals are stored, made of their asset name: it must never change. It
// hashes UTF-16 units, of which a character above U+FFFF has two.
constexpr int32_t GetScriptedStableHashCode(std::string_view utf8) {
    uint32_t hash = 23;
    for (std::size_t i = 0; i < utf8.size();) {
        const auto lead = static_cast<uint8_t>(utf8[i++]);
        uint32_t character = lead < 0x80 ? lead : lead < 0xe0 ? lead & 0x1f : lead < 0xf0 ? lead & 0x0f : lead & 0x07;
        for (; i < utf8.size() && (static_cast<uint8_t>(utf8[i]) & 0xc0) == 0x80; ++i)
            character = character << 6 | (static_cast<uint8_t>(utf8[i]) & 0x3f);
        if (character > 0xffff) {
            hash = hash * 31 + (0xd7c0 + (character >> 10));
            character = 0xdc00 | (character & 0x3ff);
        }
        hash = hash * 31 + character;
    }
    return static_cast<int32_t>(hash);
}
static_assert(GetScriptedStableHashCode("abc") == 781547 && GetScriptedStableHashCode("") == 23);
