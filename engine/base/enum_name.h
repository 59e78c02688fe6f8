#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>

namespace Engine {

// Where an enumeration's values lie, for their names. One whose values don't stand between 0 and 127 declares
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

// The members of an enumeration, as the code spells them.
class EnumMembers {
public:
    template <class E> static const EnumMembers& Of();

    // For a value without a member its decimal digits.
    std::string NameOf(int value) const;
    std::optional<int> Find(std::string_view name) const;

private:
    EnumMembers(std::string_view listed, int first);
    ~EnumMembers();

    // The compiler writes all members' names into the one function's own name: "... {Color::Red, (Color)1}".
    template <class E, E... Values> static constexpr std::string_view Listed() { return __PRETTY_FUNCTION__; }
    template <class E, int... Offsets>
    static constexpr std::string_view List(std::integer_sequence<int, Offsets...>) {
        return Listed<E, static_cast<E>(EnumRangeOf<E>().first + Offsets)...>();
    }

    std::unordered_map<int, std::string> m_Names;
};

template <class E> const EnumMembers& EnumMembers::Of() {
    constexpr EnumRange range = EnumRangeOf<E>();
    static const EnumMembers members(List<E>(std::make_integer_sequence<int, range.last - range.first + 1>()),
                                     range.first);
    return members;
}

// A member's name as the code spells it ("OnLanguageChange"); for any other value, and for plain integers,
// its decimal digits.
template <class E> std::string EnumName(E value) {
    const int number = static_cast<int>(value);
    if constexpr (std::is_enum_v<E>) return EnumMembers::Of<E>().NameOf(number);
    else return std::to_string(number);
}

} // namespace Engine
