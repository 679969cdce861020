#pragma once
#include "engine/base/Bytes.h"
#include <boost/describe.hpp>
#include <boost/mp11.hpp>
#include <optional>

// How values are written for the network: the form follows from the type. A record is described once,
//
//   struct GameSkill { uint16_t level; SkillType skillType; };
//   BOOST_DESCRIBE_STRUCT(GameSkill, (), (level, skillType))
//
// and is written as its fields in that order, those of a base record first, with nothing between them. Fields that are
// not in the list are not sent. A type with a form of its own has `void Encode(Writer&) const` and `static T
// Decode(Reader&)`.
template <class T>
using Fields = boost::describe::describe_members<T, boost::describe::mod_public | boost::describe::mod_inherited>;

template <class T>
concept OwnForm = requires(const T& value, Writer& to, Reader& from) {
    value.Encode(to);
    { T::Decode(from) } -> std::convertible_to<T>;
};
template <class T> constexpr bool IsOptional = false;
template <class T> constexpr bool IsOptional<std::optional<T>> = true;
// Texts and collections begin with their length; -1 stands for an absent one.
template <class T>
concept Counted = requires(const T& value) {
    value.begin();
    value.size();
};
template <class T> constexpr bool IsOptionalCounted = false;
template <Counted T> constexpr bool IsOptionalCounted<std::optional<T>> = true;
template <class T> constexpr bool IsPair = false;
template <class A, class B> constexpr bool IsPair<std::pair<A, B>> = true;
template <class T>
concept Keyed = requires {
    typename T::key_type;
    typename T::mapped_type;
};

template <class T> void Encode(Writer& to, const T& value) {
    if constexpr (OwnForm<T>) {
        value.Encode(to);
    } else if constexpr (std::is_same_v<T, bool>) {
        to.Raw(static_cast<uint8_t>(value));
    } else if constexpr (std::is_enum_v<T>) {
        Encode(to, static_cast<std::underlying_type_t<T>>(value));
    } else if constexpr (std::is_floating_point_v<T> || (std::is_integral_v<T> && sizeof(T) <= 2)) {
        to.Raw(value);
    } else if constexpr (std::is_integral_v<T>) {
        to.Signed(static_cast<int64_t>(value));
    } else if constexpr (std::is_convertible_v<const T&, std::string_view>) {
        to.Text(value);
    } else if constexpr (IsOptionalCounted<T>) {
        if (value) Encode(to, *value);
        else to.Signed(-1);
    } else if constexpr (IsOptional<T>) {
        to.Raw(static_cast<uint8_t>(!value));  // 1: there is no value
        if (value) Encode(to, *value);
    } else if constexpr (IsPair<T>) {
        Encode(to, value.first);
        Encode(to, value.second);
    } else if constexpr (Counted<T>) {
        to.Signed(static_cast<int64_t>(value.size()));
        for (const auto& each : value) Encode(to, each);
    } else {
        boost::mp11::mp_for_each<Fields<T>>([&](auto field) { Encode(to, value.*field.pointer); });
    }
}

template <class T> T Decode(Reader& from) {
    if constexpr (OwnForm<T>) {
        return T::Decode(from);
    } else if constexpr (std::is_same_v<T, bool>) {
        return from.Raw<uint8_t>() == 1;
    } else if constexpr (std::is_enum_v<T>) {
        return static_cast<T>(Decode<std::underlying_type_t<T>>(from));
    } else if constexpr (std::is_floating_point_v<T> || (std::is_integral_v<T> && sizeof(T) <= 2)) {
        return from.Raw<T>();
    } else if constexpr (std::is_integral_v<T>) {
        return static_cast<T>(from.Signed());
    } else if constexpr (std::is_same_v<T, std::string>) {
        return from.Text();
    } else if constexpr (IsOptionalCounted<T>) {
        Reader ahead = from;
        if (ahead.Signed() != -1) return Decode<typename T::value_type>(from);
        from = ahead;
        return std::nullopt;
    } else if constexpr (IsOptional<T>) {
        if (Decode<bool>(from)) return std::nullopt;
        return Decode<typename T::value_type>(from);
    } else if constexpr (IsPair<T>) {
        auto first = Decode<typename T::first_type>(from);
        return {std::move(first), Decode<typename T::second_type>(from)};
    } else if constexpr (Counted<T>) {
        T all{};
        for (int64_t left = from.Count(); left > 0 && from.Good(); --left) {
            if constexpr (Keyed<T>) {
                auto key = Decode<typename T::key_type>(from);
                all.insert_or_assign(std::move(key), Decode<typename T::mapped_type>(from));
            } else {
                all.insert(all.end(), Decode<typename T::value_type>(from));
            }
        }
        return all;
    } else {
        T value{};
        boost::mp11::mp_for_each<Fields<T>>([&](auto field) {
            value.*field.pointer = Decode<std::remove_cvref_t<decltype(value.*field.pointer)>>(from);
        });
        return value;
    }
}
