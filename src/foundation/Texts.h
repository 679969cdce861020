#pragma once
#include <fmt/args.h>
#include <fmt/format.h>
#include <string>
#include <string_view>

// A number as players read it: no grouping, no trailing zeros, always a point ("12", "1.5", "0.25").
inline std::string Plain(float value) { return value == 0 ? "0" : fmt::format("{}", value); }

// Without the white space at both ends.
inline std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view Blank = " \t\r\n\f\v";
    const auto first = text.find_first_not_of(Blank);
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(Blank) - first + 1);
}

// At most `bytes` bytes of the text, and no half character at the end.
inline std::string_view Shortened(std::string_view text, std::size_t bytes) {
    if (text.size() <= bytes) return text;
    while (bytes > 0 && (text[bytes] & 0xc0) == 0x80) --bytes;
    return text.substr(0, bytes);
}

// Lengths of texts are counted in UTF-16 units.
inline int Utf16Length(std::string_view text) {
    int length = 0;
    for (const char each : text) length += (each & 0xc0) != 0x80 ? (each & 0xf8) == 0xf0 ? 2 : 1 : 0;
    return length;
}

// Fills {0} to {9} of a text that a designer wrote. Anything else in it stands as it is, so no text can fail.
template <class... Values> std::string Fill(std::string_view text, const Values&... values) {
    const std::string all[] = {fmt::format("{}", values)..., ""};
    std::string filled;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const std::size_t index = i + 2 < text.size() && text[i] == '{' && text[i + 2] == '}'
                                      ? static_cast<std::size_t>(text[i + 1] - '0')
                                      : 10;
        if (index < sizeof...(values)) {
            filled += all[index];
            i += 2;
        } else {
            filled += text[i];
        }
    }
    return filled;
}
