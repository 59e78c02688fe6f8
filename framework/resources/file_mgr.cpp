/*
 * Finds and reads files by relative path, first in the search folders on disk, then under
 * "assets/" in the package's archive. OnSingletonInit sets up both sources, and the lookups
 * afterwards are const and share them without changing them. GetFileInInner goes the other way: it
 * lists archive entries as full paths, which OpenReadStream can take apart again.
 */
#include "framework/resources/file_mgr.h"

#include "engine/assets/package.h"
#include "engine/storage/files.h"
#include "framework/core/log/log.h"
#include "framework/resources/file_path.h"

namespace Tovin {

using Engine::Files;
using Engine::ZipArchive;

namespace {
constexpr std::string_view kAssets = "assets/";
}

void FileMgr::OnSingletonInit() {
    // Added first, so it outranks folders that AddSearchPath brings later: the search stops at the
    // first hit.
    AddSearchPath(FilePath::persistentDataPath4Res());
    InitStreamingAssetPath();
    // If the archive can't be opened, m_ZipFile stays empty and files on disk can still be read.
    // That is why each use of the archive tests the pointer first.
    try {
        m_ZipFile = Engine::Package::Archive();
    } catch (const std::exception& error) {
        Log::e(std::string("FileMgr OnSingletonInit==》") + error.what());
    }
}

void FileMgr::InitStreamingAssetPath() { m_StreamingAssetsPath = FilePath::streamingAssetsPath(); }

std::string FileMgr::FindFilePathInExteral(const std::string& relativePath) const {
    for (const std::string& folder : m_SearchDirList) {
        std::string path = folder + relativePath;
        if (Files::Exists(path)) return path;
    }
    return {};
}

bool FileMgr::FileExists(const std::string& relativePath) const {
    if (!FindFilePathInExteral(relativePath).empty()) return true;
    return m_ZipFile && m_ZipFile->Has(std::string(kAssets) + relativePath);
}

std::optional<std::string> FileMgr::ReadSync(const std::string& relativePath) const {
    const std::string downloaded = FindFilePathInExteral(relativePath);
    // The place is settled by whether a copy exists on disk. If that copy then can't be read, the
    // package isn't tried in its stead.
    return downloaded.empty() ? ReadInPackage(relativePath, relativePath) : Files::ReadWhole(downloaded);
}

// shownPath serves the log alone, so that OpenReadStream can report the full path it was given.
std::optional<std::string> FileMgr::ReadInPackage(const std::string& relativePath,
                                                  const std::string& shownPath) const {
    if (!m_ZipFile) {
        Log::e("can't open apk");
        return {};
    }
    const std::string entry = std::string(kAssets) + relativePath;
    if (m_ZipFile->Has(entry)) return m_ZipFile->Read(entry);
    Log::e("Can't Find File {0}", shownPath);
    return {};
}

std::optional<std::string> FileMgr::ReadSyncByAbsoluteFilePath(const std::string& path) const {
    return Files::ReadWhole(path);
}

std::optional<std::string> FileMgr::OpenReadStream(const std::string& path) const {
    if (path.empty()) return {};
    // The slash after the extension marks a path that leads into an archive; one that ends in
    // ".apk" is read as a plain file.
    const bool isInPackage = path.find(".apk/") != path.npos || path.find(".obb/") != path.npos;
    if (!isInPackage) return Files::ReadWhole(path);
    constexpr std::string_view kInside = "!/assets/";
    const size_t inside = path.find(kInside);
    // Cuts off everything through "!/assets/", as ReadInPackage puts "assets/" in front again:
    // "/x/base.apk/!/assets/config/a.txt" becomes "config/a.txt".
    return ReadInPackage(inside == path.npos ? "" : path.substr(inside + kInside.size()), path);
}

void FileMgr::GetFileInInner(std::string_view fileName, std::vector<std::string>& outResult) const {
    if (m_ZipFile) GetFileInZip(*m_ZipFile, fileName, outResult);
}

void FileMgr::GetFileInZip(const ZipArchive& archive, std::string_view fileName,
                           std::vector<std::string>& outResult) {
    for (const std::string& entry : archive.Names()) {
        // Compares the end of the whole entry, so "a.txt" also finds "data.txt"; pass "/a.txt" to
        // match a full file name. Entries that end in a slash are folders and are left out.
        if (entry.ends_with(fileName) && !entry.ends_with('/'))
            outResult.push_back(archive.File() + "/!/" + entry);
    }
}

std::string FileMgr::FindFilePath(const std::string& relativePath) const {
    const std::string downloaded = FindFilePathInExteral(relativePath);
    if (!downloaded.empty()) return downloaded;
    const std::string shipped = m_StreamingAssetsPath + relativePath;
    return Files::Exists(shipped) ? shipped : "";
}

// Looks at the archive alone, so a downloaded copy doesn't count here as it does in FileExists.
bool FileMgr::FindResInAppInternal(const std::string& relativePath) const {
    return m_ZipFile && m_ZipFile->Has(std::string(kAssets) + relativePath, ZipArchive::Case::Match);
}

} // namespace Tovin
