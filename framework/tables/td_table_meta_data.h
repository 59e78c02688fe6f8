#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Tovin {

// One reading of a sheet, from its request to the moment its rows count. Made and put into force on the main
// thread, parsed on any; until then lookups answer from the old rows.
class SheetReading {
public:
    virtual ~SheetReading() = default;
    // Throws when there are no bytes or they can't be read to the end. The rows read until then count.
    virtual void Parse(std::optional<std::string> bytes) = 0;
    // Unless one that was asked for later is already in force.
    virtual void Apply() = 0;
};

using DTableOnParse = std::unique_ptr<SheetReading> (*)();

// Names a sheet to the loader. Variants of it for a language or a country have the same way to be read.
struct TDTableMetaData {
    std::string tableName; // its file without folder and extension
    DTableOnParse onParse = nullptr;
};

class TableHelper {
public:
    // "config/BoostItems.txt"
    static std::string GetTableFilePath(std::string_view key);
    // "language_de"
    static std::string FormatTableName(std::string_view rawName, std::string_view key);
    // The sheet's variant if there is a file of it, else the sheet itself.
    static TDTableMetaData VariantOf(const TDTableMetaData& sheet, const std::string& variant);
};

} // namespace Tovin
