#include "engine/base/enum_name.h"

namespace Engine::Detail {

std::unordered_map<int, std::string> ReadMemberNames(std::string_view listed, int first) {
    // "... Values = {Color::Red, (Color)1}", or in angle brackets where the compiler prefers those.
    constexpr std::string_view kStart = "Values = ";
    const size_t start = listed.find(kStart) + kStart.size();
    const size_t end = listed.rfind(listed[start] == '{' ? '}' : '>');
    std::string_view rest = listed.substr(start + 1, end - start - 1);

    std::unordered_map<int, std::string> names;
    for (int value = first; !rest.empty(); ++value) {
        const size_t comma = rest.find(", ");
        const std::string_view entry = rest.substr(0, comma);
        const std::string_view name = entry.substr(entry.find_last_of(":)") + 1);
        const bool isMember = name[0] != '-' && (name[0] < '0' || name[0] > '9');
        if (isMember) names[value] = name;
        rest = comma == std::string_view::npos ? std::string_view() : rest.substr(comma + 2);
    }
    return names;
}

} // namespace Engine::Detail
