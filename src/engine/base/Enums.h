#pragma once
#include <boost/describe.hpp>
#include <boost/mp11.hpp>
#include <cstddef>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

template <class E> struct EnumMember {
    E value;
    std::string_view name;
};

// Declares an enumeration with a table of its members, in one list of any length:
//
//   DESCRIBED_ENUM(ClassType, uint8_t, Knight, Ranger, Wizard, Paladin, None = 255)
#ifdef Q_MOC_RUN
#define DESCRIBED_ENUM(Type, Base, ...) \
    enum class Type : Base;  // Qt's moc would need seconds for each header with the full lists
#else
#define DESCRIBED_ENUM(Type, Base, ...)                                                        \
    enum class Type : Base { __VA_ARGS__ };                                                    \
    [[maybe_unused]] inline std::span<const EnumMember<Type>> MembersOf(Type) {                \
        static constexpr EnumMember<Type> all[] = {ENUM_RESCAN(ENUM_EACH(Type, __VA_ARGS__))}; \
        return all;                                                                            \
    }
#endif

// The macros get `None = 255` as one piece. Value makes its value: the assignment of 255 changes nothing. Name makes
// its name, by cutting at the blank.
namespace EnumDetail {
template <class E> struct Value {
    E value;
    constexpr explicit Value(E from) : value(from) {}
    constexpr const Value& operator=(int) const { return *this; }
};
constexpr std::string_view Name(std::string_view text) { return text.substr(0, text.find_first_of(" =")); }
}
#define ENUM_MEMBER(Type, member) {((EnumDetail::Value<Type>)Type::member).value, EnumDetail::Name(#member)},
#define ENUM_EACH(Type, member, ...) ENUM_MEMBER(Type, member) __VA_OPT__(ENUM_AGAIN ENUM_NOTHING(Type, __VA_ARGS__))
#define ENUM_AGAIN() ENUM_EACH
#define ENUM_NOTHING ()
#define ENUM_RESCAN(...) ENUM_RESCAN4(ENUM_RESCAN4(ENUM_RESCAN4(ENUM_RESCAN4(__VA_ARGS__))))
#define ENUM_RESCAN4(...) ENUM_RESCAN3(ENUM_RESCAN3(ENUM_RESCAN3(ENUM_RESCAN3(__VA_ARGS__))))
#define ENUM_RESCAN3(...) ENUM_RESCAN2(ENUM_RESCAN2(ENUM_RESCAN2(ENUM_RESCAN2(__VA_ARGS__))))
#define ENUM_RESCAN2(...) ENUM_RESCAN1(ENUM_RESCAN1(ENUM_RESCAN1(ENUM_RESCAN1(__VA_ARGS__))))
#define ENUM_RESCAN1(...) __VA_ARGS__

template <class E>
concept DescribedEnum = requires { MembersOf(E{}); };

// The members' names as texts, spelt as in the code.
template <class E> std::string_view NameOf(E value) {
    const auto all = MembersOf(E{});
    if (const auto place = static_cast<std::size_t>(value); place < all.size() && all[place].value == value)
        return all[place].name;
    for (const EnumMember<E>& each : all)
        if (each.value == value) return each.name;
    return {};
}
template <class E> std::optional<E> ValueOf(std::string_view name) {
    for (const EnumMember<E>& each : MembersOf(E{}))
        if (each.name == name) return each.value;
    return {};
}
// The member's name, or the number of a value without one.
template <class E> std::string TextOf(E value) {
    const auto name = NameOf(value);
    return name.empty() ? std::to_string(+static_cast<std::underlying_type_t<E>>(value)) : std::string(name);
}
// Whether the value is one of the enumeration's members; one that was received may not be.
template <class E> bool IsKnown(E value) { return !NameOf(value).empty(); }

template <class E> const std::vector<E>& AllOf() {
    static const std::vector<E> all = [] {
        std::vector<E> values;
        for (const EnumMember<E>& each : MembersOf(E{})) values.push_back(each.value);
        return values;
    }();
    return all;
}
