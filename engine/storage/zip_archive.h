#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

struct zip;

namespace Engine {

// A zip file to read from. May be used from several threads at once.
class ZipArchive {
public:
    // Both throw std::runtime_error that says why it can't be read.
    static std::shared_ptr<const ZipArchive> Open(const std::string& file);
    static std::shared_ptr<const ZipArchive> FromBytes(std::string bytes, std::string name);
    ~ZipArchive();

    const std::string& File() const { return m_File; }
    // Of all entries, in archive order. Those of folders end with a slash.
    const std::vector<std::string>& Names() const { return m_Names; }
    size_t EntryCount() const { return m_Names.size(); }

    enum class Case { Ignore, Match };
    bool Has(std::string_view name, Case letters = Case::Ignore) const {
        return Find(name, letters).has_value();
    }
    // An entry's content. Nothing when there is none or, logged, when it is damaged or larger than 128 MB.
    std::optional<std::string> Read(std::string_view name) const;
    std::optional<std::string> ReadAt(size_t index) const;

    struct ExtractHooks {
        // Bytes written of the current file, and its size.
        std::function<void(int64_t written, int64_t size)> progress;
        std::function<void(const std::string& name)> fileCompleted;
    };
    // Writes everything into the folder, over files that are there. An archive with an entry that points
    // outside of the folder is refused as a whole. Throws std::runtime_error when it can't go on, as at a
    // damaged entry, whose file then stays as it was.
    void ExtractTo(const std::string& folder, const ExtractHooks& hooks) const;

private:
    class Entry;
    ZipArchive(zip* archive, std::string file);
    std::optional<size_t> Find(std::string_view name, Case letters) const;
    // As the archive claims; 0 when it doesn't tell.
    size_t SizeOf(size_t index) const;
    void ExtractFile(size_t index, const std::string& target, const ExtractHooks& hooks) const;

    std::string m_File;
    std::unique_ptr<std::string> m_Bytes; // where the archive lies in memory
    std::vector<std::string> m_Names;
    // By name in lower case.
    std::unordered_multimap<std::string, size_t> m_Indices;
    // Held for each single call, so that long reads let others in between.
    mutable std::mutex m_Lock;
    zip* m_Archive;
};

} // namespace Engine
