#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>

namespace Engine {

// Where an enumeration's values lie, for EnumName. One whose values don't stand between 0 and 127 declares
// beside itself:
//     constexpr EnumRange RangeOf(EngineEventID*) { return {1000000, 1000025}; }
struct EnumRange {
    int first = 0;
    int last = 127;
};
template <class E> constexpr EnumRange EnumRangeOf() {
    if constexpr (requires { RangeOf(static_cast<E*>(nullptr)); }) return RangeOf(static_cast<E*>(nullptr));
    else return {};
}

namespace Detail {

// The compiler writes all members' names into the one function's own name: "... {Color::Red, (Color)1}".
template <class E, E... Values> constexpr std::string_view ListedMembers() { return __PRETTY_FUNCTION__; }
template <class E, int... Offsets>
constexpr std::string_view ListMembers(std::integer_sequence<int, Offsets...>) {
    return ListedMembers<E, static_cast<E>(EnumRangeOf<E>().first + Offsets)...>();
}
std::unordered_map<int, std::string> ReadMemberNames(std::string_view listed, int first);

} // namespace Detail

// A member's name as the code spells it ("OnLanguageChange"); for any other value, and for plain integers,
// its decimal digits.
template <class E> std::string EnumName(E value) {
    const int number = static_cast<int>(value);
    if constexpr (std::is_enum_v<E>) {
        constexpr EnumRange range = EnumRangeOf<E>();
        static const std::unordered_map<int, std::string> names = Detail::ReadMemberNames(
            Detail::ListMembers<E>(std::make_integer_sequence<int, range.last - range.first + 1>()),
            range.first);
        if (const auto found = names.find(number); found != names.end()) return found->second;
    }
    return std::to_string(number);
}

} // namespace Engine
