#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "framework/core/actors/mono_singleton.h"

namespace Tovin {

// Extracts zip files in the background. The listeners hear of it on the main thread. Archives with an entry
// that would land outside of the folder are refused.
class ZipMgr : public TMonoSingleton<ZipMgr> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[Tools]/ZipMgr"};

    using OnZipFinished = std::function<void(const std::string& zipFilePath, const std::string& outDirPath)>;
    using OnZipError = std::function<void(const std::string& zipFilePath, const std::string& outDirPath,
                                          const std::string& errorMsg)>;
    using OnZipProgress =
        std::function<void(const std::string& zipFilePath, const std::string& outDirPath, float percent)>;

    // Starts at once. Ends with one call of `finished` or of `error`; `progress` is called each frame until
    // then.
    void UnZip(const std::string& zipFilePath, const std::string& outDirPath, OnZipFinished finished = {},
               OnZipError error = {}, OnZipProgress progress = {});
    // Stops all of it. Nobody hears anything more.
    void Clean();

    // Extracts an archive in memory before it returns. Files that are there are overwritten.
    static bool UnZipData(std::string bytes, const std::string& outDirPath);
    // The content of the first entry.
    static std::optional<std::string> UnZipData(std::string bytes);

    ZipMgr();
    ~ZipMgr() override;

protected:
    void OnFrame() override;

private:
    class ZipWorker;
    std::vector<std::shared_ptr<ZipWorker>> m_ZipWorkerList;
};

} // namespace Tovin
