#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>

// What a plain struct says about its own members: so a sheet's row class names each column once, as a member.
namespace Tovin::Detail {

struct Anything {
    template <class T> operator T() const;
};
template <class Row, class... Found> consteval int CountMembers(Found... found) {
    if constexpr (requires { Row{found..., Anything()}; }) return CountMembers<Row>(found..., Anything());
    else return sizeof...(Found);
}

// All members in order, by reference. One line for each number of members that a row may have.
// clang-format off
template <class Row>
constexpr auto Members(Row& row) {
    constexpr int count = CountMembers<std::remove_const_t<Row>>();
    static_assert(count <= 14, "Add a line for so many members");
    if constexpr (count == 14) { auto& [a, b, c, d, e, f, g, h, i, j, k, l, m, n] = row; return std::tie(a, b, c, d, e, f, g, h, i, j, k, l, m, n); }
    else if constexpr (count == 13) { auto& [a, b, c, d, e, f, g, h, i, j, k, l, m] = row; return std::tie(a, b, c, d, e, f, g, h, i, j, k, l, m); }
    else if constexpr (count == 12) { auto& [a, b, c, d, e, f, g, h, i, j, k, l] = row; return std::tie(a, b, c, d, e, f, g, h, i, j, k, l); }
    else if constexpr (count == 11) { auto& [a, b, c, d, e, f, g, h, i, j, k] = row; return std::tie(a, b, c, d, e, f, g, h, i, j, k); }
    else if constexpr (count == 10) { auto& [a, b, c, d, e, f, g, h, i, j] = row; return std::tie(a, b, c, d, e, f, g, h, i, j); }
    else if constexpr (count == 9) { auto& [a, b, c, d, e, f, g, h, i] = row; return std::tie(a, b, c, d, e, f, g, h, i); }
    else if constexpr (count == 8) { auto& [a, b, c, d, e, f, g, h] = row; return std::tie(a, b, c, d, e, f, g, h); }
    else if constexpr (count == 7) { auto& [a, b, c, d, e, f, g] = row; return std::tie(a, b, c, d, e, f, g); }
    else if constexpr (count == 6) { auto& [a, b, c, d, e, f] = row; return std::tie(a, b, c, d, e, f); }
    else if constexpr (count == 5) { auto& [a, b, c, d, e] = row; return std::tie(a, b, c, d, e); }
    else if constexpr (count == 4) { auto& [a, b, c, d] = row; return std::tie(a, b, c, d); }
    else if constexpr (count == 3) { auto& [a, b, c] = row; return std::tie(a, b, c); }
    else if constexpr (count == 2) { auto& [a, b] = row; return std::tie(a, b); }
    else if constexpr (count == 1) { auto& [a] = row; return std::tie(a); }
}
// clang-format on

// The compiler writes a member's name into the name of a function that is made for its address.
template <class Row> struct Imagined { Row row; };
template <class Row> extern const Imagined<Row> s_Imagined;
template <class Member> struct Place { const Member* member; };
template <class Member> Place(const Member*) -> Place<Member>;
template <Place Of> constexpr std::string_view NameOfPlace() { return __PRETTY_FUNCTION__; }

template <class Row, size_t Index> constexpr std::string_view MemberName() {
#ifdef __clang__
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wundefined-var-template"
#endif
    constexpr std::string_view written = NameOfPlace<Place{&std::get<Index>(Members(s_Imagined<Row>.row))}>();
#ifdef __clang__
#pragma clang diagnostic pop
#endif
    // "... row.TDLevels::levelID)}; ..." or, by another compiler, "... row.levelID}]"
    const std::string_view fromRow = written.substr(written.rfind("row."));
    const std::string_view upToName = fromRow.substr(0, std::min(fromRow.find(")}"), fromRow.rfind('}')));
    return upToName.substr(upToName.find_last_of(".:") + 1);
}

} // namespace Tovin::Detail
