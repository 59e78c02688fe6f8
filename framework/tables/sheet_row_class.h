#pragma once

#include <cctype>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

#include "engine/base/type_name.h"
#include "framework/tables/data_stream_reader.h"
#include "framework/tables/row_members.h"

namespace Tovin {

// What a row is found by. A text belongs to its row.
using RowKey = std::variant<int, std::string_view>;

// How a column gets into a row: under this name in the file, to this place, by this function from the cell
// that the reader stands on.
struct SheetColumn {
    std::string header;
    std::ptrdiff_t place = 0; // in bytes from where the row begins
    void (*read)(void* member, DataStreamReader& reader) = nullptr;
};

// All that is different in reading one sheet or another, so that the reading itself is compiled only once.
struct SheetRowClass {
    std::string_view name;
    std::vector<SheetColumn> columns; // in the order of the members
    size_t keyColumn = 0;
    bool mayLackFile = false;

    std::shared_ptr<void> (*make)() = nullptr;
    void (*readRow)(void* row, DataStreamReader& reader) = nullptr; // if not by columns
    bool (*finish)(void* row) = nullptr;                            // whether the row is to be kept
    RowKey (*keyOf)(const void* row) = nullptr;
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

template <class Row> constexpr size_t KeyColumn() {
    if constexpr (requires { Row::kKeyColumn; }) return Row::kKeyColumn;
    else return 0;
}
template <class Row> const auto& KeyOf(const Row& row) { return std::get<KeyColumn<Row>()>(RowMembers(row)); }
template <class Row> constexpr bool HasTextKey() {
    return std::is_same_v<decltype(KeyOf(std::declval<const Row&>())), const std::string&>;
}

template <class Member>
void AddColumn(std::vector<SheetColumn>& columns, std::string_view name, const void* row,
               const Member& member) {
    if constexpr (requires(Member & to, DataStreamReader & reader) { ReadCell(to, reader); }) {
        if (std::isupper(static_cast<unsigned char>(name[0]))) return;
        std::string header(name);
        header[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(header[0])));
        const auto place = reinterpret_cast<const char*>(&member) - static_cast<const char*>(row);
        columns.push_back({std::move(header), place, [](void* to, DataStreamReader& reader) {
                               ReadCell(*static_cast<Member*>(to), reader);
                           }});
    }
}

template <class Row> std::vector<SheetColumn> SheetColumns() {
    using From = typename MembersFrom<Row>::Type;
    const Row row;
    std::vector<SheetColumn> columns;
    [&]<class... Member, size_t... Index>(const std::tuple<Member&...>& members,
                                          std::index_sequence<Index...>) {
        (AddColumn(columns, MemberName<From, Index>(), &row, std::get<Index>(members)), ...);
    }(RowMembers(row), std::make_index_sequence<std::tuple_size_v<decltype(RowMembers(row))>>());
    return columns;
}

} // namespace Detail

// See TDTable for what a row class may have.
template <class Row> SheetRowClass MakeSheetRowClass() {
    SheetRowClass made;
    made.name = Engine::ShortTypeName<Row>();
    made.columns = Detail::SheetColumns<Row>();
    made.keyColumn = Detail::KeyColumn<Row>();
    if constexpr (requires { Row::kMayLackFile; }) made.mayLackFile = true;
    made.make = []() -> std::shared_ptr<void> { return std::make_shared<Row>(); };
    if constexpr (requires(Row & row, DataStreamReader & reader) { row.ReadRow(reader); })
        made.readRow = [](void* row, DataStreamReader& reader) { static_cast<Row*>(row)->ReadRow(reader); };
    made.finish = [](void* row) {
        if constexpr (requires(Row & of) { of.Reset(); }) static_cast<Row*>(row)->Reset();
        if constexpr (requires(Row & of) { of.IsRefused(); }) return !static_cast<Row*>(row)->IsRefused();
        else return true;
    };
    made.keyOf = [](const void* row) -> RowKey { return Detail::KeyOf(*static_cast<const Row*>(row)); };
    return made;
}

} // namespace Tovin
