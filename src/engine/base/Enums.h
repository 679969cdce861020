#pragma once
#include <boost/describe.hpp>
#include <boost/mp11.hpp>
#include <optional>
#include <string_view>
#include <type_traits>
#include <vector>

// Texts of described enumerations: BOOST_DESCRIBE_ENUM(TierType, Rookie, I, ...). The member names as they are spelt.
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
