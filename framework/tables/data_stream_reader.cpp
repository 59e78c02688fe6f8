/*
 * Reads a sheet cell by cell through a cursor that starts behind the scheme rows. The caller asks
 * MoreFieldOnRow for a column, then calls one Read method or SkipField, each of which moves on by
 * one cell, until -1 ends the row. The static functions check and trim a text before a reader is
 * made of it.
 */
#include "framework/tables/data_stream_reader.h"

#include <algorithm>

#include "framework/core/log/log.h"
#include "framework/core/text/helper_text.h"

namespace Tovin {
namespace {

DataStreamReader::FieldType TypeOf(std::string_view text) {
    using enum DataStreamReader::FieldType;
    if (text == "int") return Int;
    if (text == "float") return Float;
    if (text == "string") return String;
    if (text == "bool") return Bool;
    // A type that isn't spelled exactly like one above is no error here.
    return Unkown;
}

} // namespace

DataStreamReader::DataStreamReader(std::optional<std::string> bytes) {
    if (!m_TxtReader.ParseData(std::move(bytes), FIELDNAME_ROW)) throw SheetError("There is no such file");
    const auto& names = GetSchemeName();
    const auto columns = static_cast<size_t>(m_TxtReader.GetCols());
    // The loop below indexes the names by column and would run past their end.
    if (names.size() < columns) throw SheetError("Columns have no names");
    for (size_t i = 0; i < columns; ++i)
        m_FieldTypes.push_back(TypeOf(m_TxtReader.ReadString(FILETYPE_ROW, names[i])));
}

std::string DataStreamReader::WithOneLineEnd(std::string_view text) {
    // "a\r\n\r\n" becomes "a\n". For a text of line ends only, npos + 1 wraps to 0, which leaves a
    // single "\n".
    return std::string(text.substr(0, text.find_last_not_of("\r\n") + 1)) + "\n";
}

std::string DataStreamReader::TakeWhole(const std::string& text) {
    // Tested before WithOneLineEnd, which would add the missing end and hide that the text was cut
    // off.
    if (!text.ends_with('\n')) throw SheetError("It ends in the middle of a line");
    std::string sheet = WithOneLineEnd(text);
    // Three line ends are just the scheme rows; the fourth belongs to the first row of data.
    if (std::ranges::count(sheet, '\n') <= SCHEME_ROW_LEN) throw SheetError("It has no rows");
    CheckCells(sheet);
    return sheet;
}

void DataStreamReader::CheckCells(const std::string& text) {
    TxtReader reader;
    reader.ParseData(text, FIELDNAME_ROW);
    if (reader.GetRows() < SCHEME_ROW_LEN) throw SheetError("Columns have no names");
    // Asking for the last cell is enough, as a row that has it has those before it too.
    for (int row = 0; row < reader.GetRows(); ++row) reader.GetField(row, reader.GetCols() - 1);
}

// Columns id, note, name with the fields id = 0 and name = 1 give 0, -1, 1.
std::vector<int> DataStreamReader::GetFieldIndex(const FieldIndex& fields) const {
    std::vector<int> index;
    for (size_t i = 0; i < m_FieldTypes.size(); ++i) {
        const auto found = fields.find(GetSchemeName()[i]);
        index.push_back(found == fields.end() ? -1 : found->second);
    }
    return index;
}

bool DataStreamReader::CheckFieldMatch(const FieldIndex& fields, std::string_view tableName) const {
    // Both loops run to their end instead of stopping at the first mismatch, so one call logs them
    // all.
    bool matches = true;
    for (const std::string_view name : GetSchemeName()) {
        if (fields.contains(name)) continue;
        Log::w("Found a new Field :{0} In {1}", name, tableName);
        matches = false;
    }
    for (const auto& [name, index] : fields) {
        if (HasColumn(name)) continue;
        Log::e("Field :{0}  removed In {1}", name, tableName);
        matches = false;
    }
    return matches;
}

// With two columns the calls give 0, 1, -1, 0 if a cell is taken after each column. Without taking
// one, the same column comes again. At -1 the cursor already stands on the next row.
int DataStreamReader::MoreFieldOnRow() {
    if (m_CurCol < m_TxtReader.GetCols()) return m_CurCol;
    ++m_CurRow;
    m_CurCol = 0;
    return -1;
}

std::string DataStreamReader::ReadString() { return m_TxtReader.ReadString(m_CurRow, TakeColumn()); }
int DataStreamReader::ReadInt() { return m_TxtReader.ReadInt(m_CurRow, TakeColumn()); }
float DataStreamReader::ReadFloat() { return m_TxtReader.ReadFloat(m_CurRow, TakeColumn()); }
bool DataStreamReader::ReadBool() { return m_TxtReader.ReadBool(m_CurRow, TakeColumn()); }
// A vector is one cell of text, so it takes one column like the others.
Engine::Vec2 DataStreamReader::ReadVector2() { return Helper::String2Vector2(ReadString()); }
Engine::Vec3 DataStreamReader::ReadVector3() { return Helper::String2Vector3(ReadString()); }

} // namespace Tovin
