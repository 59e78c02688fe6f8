/*
 * Turns the text of a sheet into rows of cells and reads single cells as text, numbers or lists.
 * ParseData repairs the text, stores it and cuts it into views of the stored text, so the views
 * last no longer than the reader. The typed readers go through GetData, which finds the column by
 * its name. A row or column that doesn't exist reads as empty, while a row too short for a known
 * column throws.
 */
#include "framework/tables/txt_reader.h"

#include <algorithm>

#include "engine/base/utf8.h"
#include "framework/core/text/formatting.h"
#include "framework/core/text/helper_text.h"

namespace Tovin {
namespace {

constexpr std::string_view kReplacement = "\xEF\xBF\xBD"; // U+FFFD

std::string Readable(std::string text) {
    std::string made;
    const std::string_view whole = text;
    size_t kept = 0;
    for (std::string_view rest = whole; !rest.empty();) {
        const size_t at = whole.size() - rest.size();
        // A U+FFFD that the text itself holds is left alone; only one that stands for unreadable
        // bytes needs replacing.
        if (Engine::TakeCharacter(rest) != 0xFFFD || whole.substr(at).starts_with(kReplacement)) continue;
        // For the bytes 'a', FF, 'b' this appends "a" and the mark; kept moves to 2, and "b"
        // follows at the end.
        made.append(whole, kept, at - kept).append(kReplacement);
        kept = whole.size() - rest.size();
    }
    if (kept == 0) return text;
    return made.append(whole, kept);
}

} // namespace

bool TxtReader::ParseData(std::optional<std::string> text, int nameRow) {
    if (!text) return false;
    m_FileData = Readable(std::move(*text));
    // Taken after the move, since the characters of a short string change their address when it is
    // moved.
    const std::string_view all = m_FileData;
    std::vector<std::string_view> cells;
    size_t cell = 0;
    for (size_t i = all.find_first_of("\t\n"); i != all.npos; i = all.find_first_of("\t\n", cell)) {
        const bool endsLine = all[i] == '\n';
        // Drops the carriage return of a Windows line end. The test i > cell keeps i - 1 from
        // wrapping when the text begins with a line feed.
        const size_t end = endsLine && i > cell && all[i - 1] == '\r' ? i - 1 : i;
        cells.push_back(all.substr(cell, end - cell));
        cell = i + 1;
        if (!endsLine) continue;
        // Even an empty line has one cell, so 0 can only mean that this is the first line.
        if (m_ColCount == 0) m_ColCount = static_cast<int>(cells.size());
        // The line isn't stored yet, so the number of rows is its own index, counted from 0.
        if (GetRows() == nameRow) m_ColName = cells;
        _lines.push_back(cells);
        cells.clear();
    }
    return true;
}

int TxtReader::GetColIndex(std::string_view column) const {
    const auto found = std::find(m_ColName.begin(), m_ColName.end(), column);
    return found == m_ColName.end() ? -1 : static_cast<int>(found - m_ColName.begin());
}

std::string_view TxtReader::GetField(int row, int col) const {
    const auto& cells = GetARow(row);
    // The sign is tested before the cast, as -1 would become a huge index.
    if (col >= 0 && static_cast<size_t>(col) < cells.size()) return cells[static_cast<size_t>(col)];
    throw SheetError(Format("Line {0} has no cell {1}", row + 1, col + 1));
}

std::optional<std::string_view> TxtReader::GetData(int row, std::string_view column) const {
    const int col = GetColIndex(column);
    // Checked first because GetARow throws std::out_of_range for a row that doesn't exist.
    if (row < 0 || row >= GetRows() || col < 0) return {};
    return GetField(row, col);
}

std::string TxtReader::ReadString(int row, std::string_view column) const {
    return std::string(GetData(row, column).value_or(""));
}
int TxtReader::ReadInt(int row, std::string_view column) const {
    return Helper::String2Int(GetData(row, column).value_or(""));
}
int64_t TxtReader::ReadInt64(int row, std::string_view column) const {
    return Helper::String2Int64(GetData(row, column).value_or(""));
}
float TxtReader::ReadFloat(int row, std::string_view column) const {
    return Helper::String2Float(GetData(row, column).value_or(""));
}
bool TxtReader::ReadBool(int row, std::string_view column) const {
    return Helper::String2Bool(GetData(row, column).value_or(""));
}

std::vector<std::string> TxtReader::ReadStringArray(int row, std::string_view column, char separator) const {
    const std::string_view cell = GetData(row, column).value_or("");
    // Has to come before the cut, or "-1" would give a list with one entry instead of none.
    if (!Helper::IsConfigStringValid(cell)) return {};
    return Helper::String2ListString(cell, {&separator, 1});
}
std::vector<int> TxtReader::ReadIntArray(int row, std::string_view column, char separator) const {
    std::vector<int> numbers;
    // With '#' as the separator, "60#5" gives 60 and 5.
    for (const std::string& part : ReadStringArray(row, column, separator))
        numbers.push_back(Helper::String2Int(part));
    return numbers;
}
std::vector<int64_t> TxtReader::ReadInt64Array(int row, std::string_view column, char separator) const {
    std::vector<int64_t> numbers;
    for (const std::string& part : ReadStringArray(row, column, separator))
        numbers.push_back(Helper::String2Int64(part));
    return numbers;
}

} // namespace Tovin
