/*
 * Keeps the progress of an update twice, as lines in a file and as a list in memory. Load fills
 * the list from the file, AddRecord extends both, and ModifyAssetDataTable applies the list to a
 * table without touching the file. Cells are applied in the order they were added, so for a bundle
 * entered twice the later one wins.
 */
#include "framework/resources/bundles/res_update_record.h"

#include <fstream>

#include "engine/storage/files.h"
#include "framework/core/log/log.h"
#include "framework/core/text/helper_text.h"
#include "framework/resources/bundles/asset_data_table.h"
#include "framework/resources/bundles/res_package.h"
#include "framework/resources/file_path.h"

namespace Tovin {

ResUpdateRecord::ResUpdateRecord(const ResPackage& package)
    : m_File(FilePath::persistentDataPath4Res() + package.relativeLocalPackageFolder() +
             "/update_config.bin") {}

void ResUpdateRecord::Load() {
    m_UpdateRecordList.clear();
    const std::string text = Engine::Files::ReadWhole(m_File).value_or("");
    for (const std::string& line : Helper::String2ListString(text, "\n")) {
        const std::vector<std::string> parts = Helper::String2ListString(line, ":");
        // Skips lines with missing fields, such as one cut off while it was being written.
        if (parts.size() < 4) continue;
        // The file has the size before the build time, the struct the other way round:
        // "ui:ab12:300:1700" gives buildTime 1700 and fileSize 300.
        m_UpdateRecordList.push_back(
            {parts[0], parts[1], Helper::String2Int64(parts[3]), Helper::String2Int(parts[2])});
    }
}

void ResUpdateRecord::AddRecord(const std::string& name, const std::string& md5, int fileSize,
                                int64_t buildTime) {
    Engine::Files::CreateFolder(FilePath::GetParentDir(m_File));
    // Appends, so lines from earlier runs stay. Names must not contain a colon, as it would shift
    // the fields when Load splits the line.
    std::ofstream file(m_File, std::ios::binary | std::ios::app);
    file << Format("{0}:{1}:{2}:{3}", name, md5, fileSize, buildTime) << '\n' << std::flush;
    if (!file) Log::e("Failed Write Update Record:" + m_File);
    m_UpdateRecordList.push_back({name, md5, buildTime, fileSize});
}

void ResUpdateRecord::ModifyAssetDataTable(AssetDataTable& table) const {
    for (const RecordCell& cell : m_UpdateRecordList) {
        if (ABUnit* bundle = table.GetABUnit(cell.name)) {
            bundle->buildTime = cell.buildTime;
            bundle->md5 = cell.md5;
            bundle->fileSize = cell.fileSize;
        } else {
            AssetDataTable::Package package;
            table.AddAssetBundleName(cell.name, {}, cell.md5, 1, cell.buildTime, package);
        }
    }
}

// Removes just the file; the list in memory stays until the next Load.
void ResUpdateRecord::Delete() { Engine::Files::Delete(m_File); }

} // namespace Tovin
