#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/maths.h"
#include "framework/tables/txt_reader.h"

namespace Tovin {

// Where the columns that a row class knows stand among its fields, by their names.
using FieldIndex = std::map<std::string, int, std::less<>>;

// Goes through the cells of a sheet's data, row by row. Three rows stand before it: a title for each column,
// the columns' types and their names, by which cells are found.
class DataStreamReader {
public:
    static constexpr int FILETYPE_ROW = 1;
    static constexpr int FIELDNAME_ROW = 2;
    static constexpr int SCHEME_ROW_LEN = 3;

    enum class FieldType { Unkown, Int, Float, String, Vector2, Vector3, Bool };

    // Throws SheetError for no bytes at all and for rows of names or types that are too short. All reading
    // does for a row that is too short.
    explicit DataStreamReader(std::optional<std::string> bytes);

    // --- for sheets from the network ---
    // As the reader wants it, which takes no row without a line end and stumbles over the empty lines that
    // editors leave at the end.
    static std::string WithOneLineEnd(std::string_view text);
    // Throws SheetError unless every row has all its cells.
    static void CheckCells(const std::string& text);
    // That sheet with one line end. Throws also unless there is data and the last row has its end.
    static std::string TakeWhole(const std::string& text);

    // Of data; negative where rows before it are missing.
    int GetRowCount() const { return m_TxtReader.GetRows() - SCHEME_ROW_LEN; }
    const std::vector<std::string_view>& GetSchemeName() const { return m_TxtReader.GetColName(); }
    const std::vector<FieldType>& fieldTypes() const { return m_FieldTypes; }
    bool HasColumn(std::string_view name) const { return m_TxtReader.GetColIndex(name) >= 0; }

    // For each column the field of its name, or -1.
    std::vector<int> GetFieldIndex(const FieldIndex& fields) const;
    // Logs the columns that have no field, and the fields that have no column. True when there are none.
    bool CheckFieldMatch(const FieldIndex& fields, std::string_view tableName) const;

    // The column whose cell comes next; at the end of a row -1, and the next row begins.
    int MoreFieldOnRow();
    FieldType NextFiledType() const { return m_FieldTypes.at(static_cast<size_t>(m_CurCol)); }
    void SkipField() { ++m_CurCol; }

    // The next cell, whatever type the sheet says it has.
    std::string ReadString();
    int ReadInt();
    float ReadFloat();
    bool ReadBool();
    Engine::Vec2 ReadVector2();
    Engine::Vec3 ReadVector3();

private:
    std::string_view TakeColumn() { return GetSchemeName().at(static_cast<size_t>(m_CurCol++)); }

    TxtReader m_TxtReader;
    std::vector<FieldType> m_FieldTypes;
    int m_CurRow = SCHEME_ROW_LEN;
    int m_CurCol = 0;
};

} // namespace Tovin
