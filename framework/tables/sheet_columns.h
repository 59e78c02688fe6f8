#pragma once

#include <cctype>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "framework/tables/data_stream_reader.h"
#include "framework/tables/row_members.h"

namespace Tovin {

// How a sheet's column gets into a row: under this name in the file, by this function from the cell that the
// reader stands on.
template <class Row> struct SheetColumn {
    std::string header;
    void (*read)(Row& row, DataStreamReader& reader);
};

namespace Detail {

inline void ReadCell(int& to, DataStreamReader& reader) { to = reader.ReadInt(); }
inline void ReadCell(float& to, DataStreamReader& reader) { to = reader.ReadFloat(); }
inline void ReadCell(bool& to, DataStreamReader& reader) { to = reader.ReadBool(); }
inline void ReadCell(std::string& to, DataStreamReader& reader) { to = reader.ReadString(); }
inline void ReadCell(std::optional<std::string>& to, DataStreamReader& reader) { to = reader.ReadString(); }

template <class Row> struct MembersFrom { using Type = Row; };
template <class Row>
requires requires { typename Row::SameColumnsAs; }
struct MembersFrom<Row> {
    using Type = typename Row::SameColumnsAs;
};
template <class Row> auto RowMembers(Row& row) {
    using From = typename MembersFrom<std::remove_const_t<Row>>::Type;
    return Members(static_cast<std::conditional_t<std::is_const_v<Row>, const From, From>&>(row));
}

template <class Row, size_t Index> void AddColumn(std::vector<SheetColumn<Row>>& columns) {
    using Member = std::remove_reference_t<decltype(std::get<Index>(RowMembers(std::declval<Row&>())))>;
    if constexpr (requires(Member & member, DataStreamReader & reader) { ReadCell(member, reader); }) {
        std::string header(MemberName<typename MembersFrom<Row>::Type, Index>());
        if (std::isupper(static_cast<unsigned char>(header[0]))) return;
        header[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(header[0])));
        columns.push_back({std::move(header), [](Row& row, DataStreamReader& reader) {
                               ReadCell(std::get<Index>(RowMembers(row)), reader);
                           }});
    }
}

} // namespace Detail

// The columns of a sheet, in the order of its row class's members; see TDTable for what counts as one.
template <class Row> const std::vector<SheetColumn<Row>>& SheetColumns() {
    static const auto columns = []<size_t... Index>(std::index_sequence<Index...>) {
        std::vector<SheetColumn<Row>> made;
        (Detail::AddColumn<Row, Index>(made), ...);
        return made;
    }
    (std::make_index_sequence<std::tuple_size_v<decltype(Detail::RowMembers(std::declval<Row&>()))>>());
    return columns;
}

} // namespace Tovin
