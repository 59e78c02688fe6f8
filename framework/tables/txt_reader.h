#pragma once

#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace Tovin {

// Why a sheet can't be read any further.
class SheetError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// Cuts the text of a sheet into cells. Each line ends in a line feed, tabs stand between cells, and nothing
// is quoted or escaped. What follows the last line feed doesn't count.
class TxtReader {
public:
    TxtReader() = default;
    TxtReader(const TxtReader&) = delete; // the cells point into the text
    TxtReader& operator=(const TxtReader&) = delete;

    // False for no text at all. Bytes that are no UTF-8 read as U+FFFD. The name row says how the columns are
    // called.
    bool ParseData(std::optional<std::string> text, int nameRow);

    int GetRows() const { return static_cast<int>(_lines.size()); }
    // As many as the first row has.
    int GetCols() const { return m_ColCount; }
    const std::vector<std::string_view>& GetColName() const { return m_ColName; }
    // The first column of that name, or -1.
    int GetColIndex(std::string_view column) const;

    const std::vector<std::string_view>& GetARow(int row) const {
        return _lines.at(static_cast<size_t>(row));
    }
    // Throws SheetError where the row is too short.
    std::string_view GetField(int row, int col) const;
    // Nothing where there is no such row or column. Throws SheetError where the row is too short.
    std::optional<std::string_view> GetData(int row, std::string_view column) const;

    // Empty, 0 or false for what isn't there or can't be read.
    std::string ReadString(int row, std::string_view column) const;
    int ReadInt(int row, std::string_view column) const;
    int64_t ReadInt64(int row, std::string_view column) const;
    float ReadFloat(int row, std::string_view column) const;
    bool ReadBool(int row, std::string_view column) const;
    // Empty for a cell that says nothing ("-1", "null").
    std::vector<int> ReadIntArray(int row, std::string_view column, char separator) const;
    std::vector<int64_t> ReadInt64Array(int row, std::string_view column, char separator) const;
    std::vector<std::string> ReadStringArray(int row, std::string_view column, char separator) const;

private:
    std::string m_FileData;
    std::vector<std::vector<std::string_view>> _lines;
    int m_ColCount = 0;
    std::vector<std::string_view> m_ColName;
};

} // namespace Tovin
