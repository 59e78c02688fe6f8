#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Tovin {

class AssetDataTable;
class ResPackage;

// Remembers which bundles of a package an update has brought so far, so that one that was interrupted goes on
// where it stood. A text file with a line for each: "name:md5:size:build time".
class ResUpdateRecord {
public:
    struct RecordCell {
        std::string name;
        std::string md5;
        int64_t buildTime = 0;
        int fileSize = 0;
        bool operator==(const RecordCell&) const = default;
    };

    explicit ResUpdateRecord(const ResPackage& package);

    void Load();
    void AddRecord(const std::string& name, const std::string& md5, int fileSize, int64_t buildTime);
    // Enters what was brought into the table.
    void ModifyAssetDataTable(AssetDataTable& table) const;
    void Delete();

    const std::vector<RecordCell>& updateRecordList() const { return m_UpdateRecordList; }

private:
    std::string m_File;
    std::vector<RecordCell> m_UpdateRecordList;
};

} // namespace Tovin
