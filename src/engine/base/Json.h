/*
 * Translates between C++ values and JSON, with the form chosen from the type while compiling.
 * Write appends a value to a string and calls itself for members and elements; Read takes a tree
 * that Parse has built and descends in the same way. Both are chains of cases in which the first
 * match wins, so a special type has to be asked for before the general one that would also accept
 * it. Errors travel outwards through Read, and each described record on the way adds the name of
 * its field.
 */
#pragma once
#include "engine/base/Codec.h"
#include "engine/base/Enums.h"
#include <boost/json.hpp>
#include <filesystem>
#include <fmt/format.h>
#include <stdexcept>

// Described records as JSON. Written: members by name in their order, without white space, enumerations as numbers,
// byte arrays as Base64. Read: unknown keys are ignored, a missing one keeps its default, and enumerations may also
// stand there by name, because people write the content. A type with a form of its own has `void ToJson(std::string&)
// const` and `static T FromJson(const boost::json::value&)`.
namespace Json {
struct Error : std::runtime_error {
    using runtime_error::runtime_error;
};

void WriteText(std::string& to, std::string_view text);
void WriteNumber(std::string& to, double value);
void WriteNumber(std::string& to, float value);  // writes the shortest text that reads back as the same number
std::string ToBase64(Bytes bytes);
std::vector<uint8_t> FromBase64(std::string_view text);
// Reads a whole file. An error message names the file, the line and what is wrong there.
boost::json::value ReadFile(const std::filesystem::path& file);
std::string TextOf(const std::filesystem::path& file);
boost::json::value Parse(std::string_view text);

// Both directions are required. A type that has only one of the two methods does not count and is
// handled by a later case.
template <class T>
concept OwnJson = requires(const T& value, std::string& to, const boost::json::value& from) {
    value.ToJson(to);
    { T::FromJson(from) } -> std::convertible_to<T>;
};

// Appends and never clears `to`, which lets nested calls share one string. A new case must stand
// before any wider one that matches the same type.
template <class T> void Write(std::string& to, const T& value) {
    if constexpr (requires { value.IsNone(); }) {  // a list or text that may be absent
        if (value.IsNone()) {
            to += "null";
            return;
        }
    }
    if constexpr (OwnJson<T>) {
        value.ToJson(to);
    } else if constexpr (std::is_same_v<T, bool>) {
        // Must come before the integers, because bool is one of them and would be written as 1 or
        // 0.
        to += value ? "true" : "false";
    } else if constexpr (std::is_enum_v<T>) {
        Write(to, static_cast<std::underlying_type_t<T>>(value));
    } else if constexpr (std::is_integral_v<T>) {
        // The plus sign promotes small types to int, so a char of value 65 is written as 65 and
        // not as the letter A.
        fmt::format_to(std::back_inserter(to), "{}", +value);
    } else if constexpr (std::is_floating_point_v<T>) {
        WriteNumber(to, value);
    } else if constexpr (std::is_convertible_v<const T&, std::string_view>) {
        // Texts also have begin() and size(); further down they would become lists of characters.
        WriteText(to, value);
    } else if constexpr (IsOptional<T>) {
        if (value) Write(to, *value);
        else to += "null";
    } else if constexpr (std::is_same_v<T, std::vector<uint8_t>>) {
        // Likewise ahead of the lists, or the bytes 1 and 2 would be written as [1,2].
        WriteText(to, ToBase64(value));
    } else if constexpr (requires {
                             value.begin();
                             value.size();
                         }) {
        to += Keyed<T> ? '{' : '[';
        bool first = true;
        for (const auto& each : value) {
            // The exchange gives true only in the first round, so a comma stands before each
            // element but the first, and an empty container gives just its brackets.
            if (!std::exchange(first, false)) to += ',';
            if constexpr (Keyed<T>) {
                // JSON allows only texts as keys. So an enumeration is written by name here,
                // although as a value it is a number, and the number 7 becomes "7".
                if constexpr (std::is_convertible_v<const typename T::key_type&, std::string_view>)
                    WriteText(to, each.first);
                else if constexpr (std::is_enum_v<typename T::key_type>) WriteText(to, NameOf(each.first));
                else WriteText(to, fmt::format("{}", each.first));
                to += ':';
                Write(to, each.second);
            } else {
                Write(to, each);
            }
        }
        to += Keyed<T> ? '}' : ']';
    } else {
        to += '{';
        bool first = true;
        boost::mp11::mp_for_each<Fields<T>>([&](auto field) {
            if (!std::exchange(first, false)) to += ',';
            WriteText(to, field.name);
            to += ':';
            Write(to, value.*field.pointer);
        });
        to += '}';
    }
}
template <class T> std::string Write(const T& value) {
    std::string text;
    Write(text, value);
    return text;
}

// Null counts as zero. A number that the type cannot hold is an error and is not cut off: 300 for
// a uint8_t throws, and so does 2.5 for an int.
template <class T> T Number(const boost::json::value& from) {
    if (from.is_null()) return {};
    boost::system::error_code wrong;
    const T value = from.to_number<T>(wrong);
    if (wrong) throw Error(fmt::format("{} is not a number that fits here", boost::json::serialize(from)));
    return value;
}

template <class T> T Read(const boost::json::value& from) {
    if constexpr (OwnJson<T>) {
        return T::FromJson(from);
    } else if constexpr (IsOptional<T>) {
        // Null has to be caught here. Passed on to the inner type, it would turn an absent number
        // into a present 0.
        if (from.is_null()) return std::nullopt;
        return Read<typename T::value_type>(from);
    } else if constexpr (std::is_same_v<T, bool>) {
        // Stricter than for numbers and texts: null is an error here too, and so are 0 and 1.
        if (!from.is_bool()) throw Error(fmt::format("{} is neither true nor false", boost::json::serialize(from)));
        return from.as_bool();
    } else if constexpr (std::is_enum_v<T>) {
        // Whatever is not a text is read as a number, so null gives the value 0. The number is not
        // compared with the known names, while an unknown name throws.
        if (!from.is_string()) return static_cast<T>(Number<std::underlying_type_t<T>>(from));
        if constexpr (DescribedEnum<T>)
            if (const auto value = ValueOf<T>(from.as_string())) return *value;
        throw Error(fmt::format("there is no \"{}\"", std::string_view(from.as_string())));
    } else if constexpr (std::is_arithmetic_v<T>) {
        return Number<T>(from);
    } else if constexpr (std::is_convertible_v<const T&, std::string_view>) {
        if (from.is_null()) return {};
        if (!from.is_string()) throw Error(fmt::format("{} is not a text", boost::json::serialize(from)));
        return T(std::string_view(from.as_string()));
    } else if constexpr (std::is_same_v<T, std::vector<uint8_t>>) {
        if (from.is_null()) return {};
        if (from.is_string()) return FromBase64(from.as_string());
        throw Error(fmt::format("{} is not a Base64 text", boost::json::serialize(from)));
    } else if constexpr (Keyed<T>) {
        T all{};
        if (from.is_null()) return all;
        if (!from.is_object()) throw Error(fmt::format("{} is not an object", boost::json::serialize(from)));
        // If two keys of the object turn into the same key of the map, the later one wins.
        for (const auto& [key, value] : from.as_object()) {
            using Key = typename T::key_type;
            if constexpr (std::is_enum_v<Key>) {
                const auto known = ValueOf<Key>(key);
                if (!known) throw Error(fmt::format("there is no \"{}\"", std::string_view(key)));
                all.insert_or_assign(*known, Read<typename T::mapped_type>(value));
            } else if constexpr (std::is_integral_v<Key>) {
                // The key is a text such as "7". Parsing it as JSON of its own gives the number 7,
                // which then passes the same range check as a value.
                all.insert_or_assign(Number<Key>(boost::json::parse(key)), Read<typename T::mapped_type>(value));
            } else {
                all.insert_or_assign(Key(std::string_view(key)), Read<typename T::mapped_type>(value));
            }
        }
        return all;
    } else if constexpr (requires(T value) {
                             value.begin();
                             value.size();
                         }) {
        T all{};
        // Null must return before the clear below, which is meant for a list that is given but may
        // be empty.
        if (from.is_null()) return all;
        if (!from.is_array()) throw Error(fmt::format("{} is not a list", boost::json::serialize(from)));
        all.clear();  // an empty list differs from an absent one
        // Inserting at the end works for vectors and sets alike; a set drops an element it already
        // has.
        for (const auto& each : from.as_array()) all.insert(all.end(), Read<typename T::value_type>(each));
        return all;
    } else {
        T value{};
        if (from.is_null()) return value;
        if (!from.is_object()) throw Error(fmt::format("{} is not an object", boost::json::serialize(from)));
        const auto& object = from.as_object();
        boost::mp11::mp_for_each<Fields<T>>([&](auto field) {
            const auto* given = object.if_contains(field.name);
            // Only a missing key keeps the member's default. With `int a = 5`, {} leaves 5, but
            // {"a":null} goes through Read and gives 0.
            if (!given) return;
            try {
                // The reference has to be removed from the member's type, because the cases of
                // Read test for plain types.
                value.*field.pointer = Read<std::remove_cvref_t<decltype(value.*field.pointer)>>(*given);
            } catch (const Error& error) { throw Error(fmt::format("{}: {}", field.name, error.what())); }
        });
        return value;
    }
}
}
