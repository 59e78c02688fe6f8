#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/storage/zip_archive.h"
#include "framework/core/actors/singleton.h"

namespace Tovin {

// Reads the game's files by their path below the resources folder, as "config/const.txt". A downloaded copy
// counts before the one in the installed package. Letter case doesn't matter in the package. May be used from
// any thread.
class FileMgr : public TSingleton<FileMgr> {
public:
    bool FileExists(const std::string& relativePath) const;
    // Nothing, and logged, when neither place has it.
    std::optional<std::string> ReadSync(const std::string& relativePath) const;

    std::optional<std::string> ReadSyncByAbsoluteFilePath(const std::string& path) const;
    // The content of a file on disk, or of one in the package by a path that GetFileInInner gave.
    std::optional<std::string> OpenReadStream(const std::string& path) const;

    // Adds the paths of the package's files whose names end that way, in archive order.
    void GetFileInInner(std::string_view fileName, std::vector<std::string>& outResult) const;
    static void GetFileInZip(const Engine::ZipArchive& archive, std::string_view fileName,
                             std::vector<std::string>& outResult);

    // Where on disk it lies; empty when it doesn't.
    std::string FindFilePath(const std::string& relativePath) const;
    // Whether the package has a file of exactly that name.
    bool FindResInAppInternal(const std::string& relativePath) const;

    // One more folder to look in, after those there are. Before other threads read.
    void AddSearchPath(std::string folder) { m_SearchDirList.push_back(std::move(folder)); }
    // Notes anew where the package lies.
    void InitStreamingAssetPath();

protected:
    void OnSingletonInit() override;

private:
    std::string FindFilePathInExteral(const std::string& relativePath) const;
    std::optional<std::string> ReadInPackage(const std::string& relativePath,
                                             const std::string& shownPath) const;

    std::vector<std::string> m_SearchDirList;
    std::string m_StreamingAssetsPath;
    std::shared_ptr<const Engine::ZipArchive> m_ZipFile; // nothing when it couldn't be opened
};

} // namespace Tovin
