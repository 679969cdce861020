#pragma once
#include <boost/describe.hpp>
#include <boost/mp11.hpp>
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// Declares an enumeration and describes it, in one list of any length:
//
//   DESCRIBED_ENUM(ClassType, uint8_t, Knight, Ranger, Wizard, Paladin, None = 255)
#define DESCRIBED_ENUM(Type, Base, ...)                                                                      \
    enum class Type : Base { __VA_ARGS__ };                                                                  \
    [[maybe_unused]] inline auto boost_enum_descriptor_fn(Type**) {                                          \
        return boost::describe::detail::enum_descriptor_fn_impl(0 ENUM_RESCAN(ENUM_EACH(Type, __VA_ARGS__))); \
    }

// `None = 255` becomes the value by an assignment that changes nothing, and the name by cutting at the blank.
namespace EnumDetail {
template <class E> struct Value {
    E value;
    constexpr explicit Value(E from) : value(from) {}
    constexpr const Value& operator=(int) const { return *this; }
};
template <std::size_t N> struct Text {
    char text[N];
    constexpr Text(const char (&from)[N]) : text{} {
        for (std::size_t i = 0; i < N && from[i] != ' ' && from[i] != '='; ++i) text[i] = from[i];
    }
};
template <Text Member> inline constexpr const char* Name = Member.text;
}
#define ENUM_MEMBER(Type, member)                                                                            \
    , [] { struct Member {                                                                                   \
        static constexpr Type value() noexcept { return ((EnumDetail::Value<Type>)Type::member).value; }     \
        static constexpr const char* name() noexcept { return EnumDetail::Name<#member>; } }; return Member(); }()
#define ENUM_EACH(Type, member, ...) ENUM_MEMBER(Type, member) __VA_OPT__(ENUM_AGAIN ENUM_NOTHING (Type, __VA_ARGS__))
#define ENUM_AGAIN() ENUM_EACH
#define ENUM_NOTHING ()
#define ENUM_RESCAN(...) ENUM_RESCAN4(ENUM_RESCAN4(ENUM_RESCAN4(ENUM_RESCAN4(__VA_ARGS__))))
#define ENUM_RESCAN4(...) ENUM_RESCAN3(ENUM_RESCAN3(ENUM_RESCAN3(ENUM_RESCAN3(__VA_ARGS__))))
#define ENUM_RESCAN3(...) ENUM_RESCAN2(ENUM_RESCAN2(ENUM_RESCAN2(ENUM_RESCAN2(__VA_ARGS__))))
#define ENUM_RESCAN2(...) ENUM_RESCAN1(ENUM_RESCAN1(ENUM_RESCAN1(ENUM_RESCAN1(__VA_ARGS__))))
#define ENUM_RESCAN1(...) __VA_ARGS__

// Texts of described enumerations: the member names as they are spelt.
template <class E> std::string_view NameOf(E value) {
    std::string_view name;
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<E>>([&](auto each) {
        if (each.value == value && name.empty()) name = each.name;
    });
    return name;
}
template <class E> std::optional<E> ValueOf(std::string_view name) {
    std::optional<E> value;
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<E>>([&](auto each) {
        if (name == each.name) value = each.value;
    });
    return value;
}
// The member's name, or the number of a value without one.
template <class E> std::string TextOf(E value) {
    const auto name = NameOf(value);
    return name.empty() ? std::to_string(+static_cast<std::underlying_type_t<E>>(value)) : std::string(name);
}
// Whether a received number is one of the named values.
template <class E> bool IsKnown(E value) { return !NameOf(value).empty(); }

template <class E> const std::vector<E>& AllOf() {
    static const std::vector<E> all = [] {
        std::vector<E> values;
        boost::mp11::mp_for_each<boost::describe::describe_enumerators<E>>([&](auto each) { values.push_back(each.value); });
        return values;
    }();
    return all;
}

// "female_vampire" for FemaleVampire: files are named after the members they belong to.
inline std::string SnakeCase(std::string_view name) {
    std::string snake;
    for (const char c : name) {
        const bool capital = c >= 'A' && c <= 'Z';
        if (capital && !snake.empty() && snake.back() != '_') snake += '_';
        snake += static_cast<char>(capital ? c - 'A' + 'a' : c);
    }
    return snake;
}
