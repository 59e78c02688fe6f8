/*
 * Writes one text as a whole .csv file, adding the extension and a closing line break.
 */
#include "match3/board/levels/csv_util.h"

#include "engine/storage/files.h"

namespace Match3Engine {

bool CsvUtil::WriteToCSV(const std::string& path, const std::string& fileName, const std::string& text) {
    return Engine::Files::WriteWhole(path + fileName + ".csv", text + "\n");
}

} // namespace Match3Engine
