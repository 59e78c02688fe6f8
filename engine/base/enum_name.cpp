/*
 * Turns the compiler's listing of an enumeration's candidate values into a table from number to
 * name, which the lookups then read in either direction. The constructor does all the parsing, and
 * nothing here changes the table afterwards.
 */
#include "engine/base/enum_name.h"

namespace Engine {

EnumMembers::EnumMembers(std::string_view listed, int first) {
    // "... Values = {Color::Red, (Color)1}", or in angle brackets where the compiler prefers those.
    constexpr std::string_view kStart = "Values = ";
    const size_t start = listed.find(kStart) + kStart.size();
    const size_t end = listed.rfind(listed[start] == '{' ? '}' : '>');
    std::string_view rest = listed.substr(start + 1, end - start - 1);

    // Entries stand in rising order of value, so counting along numbers them: with first 0,
    // "{Color::Red, (Color)1}" stores 0 as "Red" and skips 1.
    for (int value = first; !rest.empty(); ++value) {
        const size_t comma = rest.find(", ");
        const std::string_view entry = rest.substr(0, comma);
        // "Color::Red" leaves "Red"; "(Color)1" leaves "1", whose digit marks a value without a
        // member.
        const std::string_view name = entry.substr(entry.find_last_of(":)") + 1);
        const bool isMember = name[0] != '-' && (name[0] < '0' || name[0] > '9');
        if (isMember) m_Names[value] = name;
        rest = comma == std::string_view::npos ? std::string_view() : rest.substr(comma + 2);
    }
}
EnumMembers::~EnumMembers() = default;

std::string EnumMembers::NameOf(int value) const {
    const auto found = m_Names.find(value);
    return found != m_Names.end() ? found->second : std::to_string(value);
}

std::optional<int> EnumMembers::Find(std::string_view name) const {
    for (const auto& [value, member] : m_Names)
        if (member == name) return value;
    return {};
}

} // namespace Engine
