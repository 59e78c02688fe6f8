/*
 * Builds the file names of sheets and swaps a sheet for its variant where a file of that exists.
 */
#include "framework/tables/td_table_meta_data.h"

#include "framework/core/config/project_path_config.h"
#include "framework/core/text/formatting.h"
#include "framework/resources/file_mgr.h"

namespace Tovin {

std::string TableHelper::GetTableFilePath(std::string_view key) {
    return Format("{0}{1}.txt", ProjectPathConfig::TABLE_FOLDER, key);
}

std::string TableHelper::FormatTableName(std::string_view rawName, std::string_view key) {
    return Format("{0}_{1}", rawName, key);
}

// For "language" and "de" it looks for "config/language_de.txt". The variant keeps the parser of
// the base sheet, so its rows land in the same table.
TDTableMetaData TableHelper::VariantOf(const TDTableMetaData& sheet, const std::string& variant) {
    const std::string name = FormatTableName(sheet.tableName, variant);
    if (!FileMgr::S->FileExists(GetTableFilePath(name))) return sheet;
    return {name, sheet.onParse};
}

} // namespace Tovin
