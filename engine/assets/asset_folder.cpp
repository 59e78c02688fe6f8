/*
 * Indexes an archive's entries by lower-case path and turns each into an asset when it is first
 * asked for. Load goes through Read, which picks a reader by suffix and gives the result to
 * Assets::Keep; the folder itself stores only a handle. ReadAhead does the same reading on a
 * worker thread, and a later Read collects what it made. While Read runs a reader, s_BeingRead
 * names the folder, so that nested loads and ReadNeighbour look there first.
 */
#include "engine/assets/asset_folder.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/base/background.h"
#include "engine/base/console.h"
#include "engine/base/utf8.h"
#include "engine/base/workers.h"

namespace Engine {
namespace {

AssetFolder* s_BeingRead = nullptr;

// Marks a folder and one of its files as being read for the length of a scope, also when the
// reader throws. The outer folder is put back afterwards, as reading an asset of a bundle may load
// a built-in one in between.
struct Reading {
    explicit Reading(AssetFolder* folder, bool& flag)
        : outer(std::exchange(s_BeingRead, folder)), isBeingRead(flag) {
        isBeingRead = true;
    }
    ~Reading() {
        s_BeingRead = outer;
        isBeingRead = false;
    }
    AssetFolder* outer;
    bool& isBeingRead;
};

} // namespace

// Kept for the whole run: assets are installed by statics and used until the very end.
std::map<std::string, ReaderOfSuffix, std::less<>>& AssetReaders() {
    // Made on first use, because AssetReader statics in other sources may run before the statics
    // of this one.
    static auto* readers = new std::map<std::string, ReaderOfSuffix, std::less<>>;
    return *readers;
}

std::string AssetFolder::Key(std::string_view path) { return LowerCase(path); }

AssetFolder::AssetFolder(std::shared_ptr<const ZipArchive> archive, std::string folder)
    : m_Archive(std::move(archive)) {
    if (!m_Archive) return;
    const std::vector<std::string>& names = m_Archive->Names();
    for (size_t i = 0; i < names.size(); ++i) {
        if (!names[i].starts_with(folder) || names[i].ends_with('/')) continue;
        const std::string path = names[i].substr(folder.size());
        // Without a slash rfind gives npos, and adding 1 wraps it to 0. For "UI/Coin.png" the name
        // starts at 3 and the dot is at 7, giving "UI/Coin" and ".png". In "v1.2/readme" the dot
        // at 2 lies before the name at 5, so it belongs to the folder and the suffix is empty.
        const size_t nameStart = path.rfind('/') + 1;
        const size_t dot = std::min(path.find_last_of('.'), path.size());
        const size_t end = dot < nameStart ? path.size() : dot;
        m_Files[Key(path.substr(0, end))].push_back({path.substr(0, end), path.substr(end), i, {}});
    }
}

std::list<AssetFolder::File>* AssetFolder::Find(std::string_view path) {
    const auto found = m_Files.find(Key(path));
    return found == m_Files.end() ? nullptr : &found->second;
}

Ref<Object> AssetFolder::Load(std::string_view path, const Assets::Filter& fits) {
    std::list<File>* files = Find(path);
    if (!files) return {};
    for (File& file : *files) {
        // Files of the wrong kind that come before the fitting one are read and kept too, but only
        // the one handed out is counted.
        const Ref<Object> asset = Read(file);
        if (!asset || (fits && !fits(*asset))) continue;
        CountLoad(*asset);
        return asset;
    }
    return {};
}

std::shared_future<void> OnReadingThread(std::string_view name, Callback<void()> work) {
    // One, as several would mostly wait for each other.
    static auto* reader = new Workers(1);
    std::promise<void> done;
    std::shared_future<void> isDone = done.get_future().share();
    reader->Add([work = std::move(work), done = std::move(done),
                 going = BackgroundWork("reading " + std::string(name))]() mutable {
        work();
        // Set after the work has returned, so whoever waited for the future can read what the work
        // wrote without a lock.
        done.set_value();
    });
    return isDone;
}

// Starts at most one file per call: the first that isn't loaded and whose reader may run on any
// thread. Asking again before Load has collected it gives the same future.
std::shared_future<void> AssetFolder::ReadAhead(std::string_view path) {
    std::list<File>* files = Find(path);
    if (!files || !m_Archive) return {};
    for (File& file : *files) {
        const auto reader = AssetReaders().find(file.suffix);
        if (reader == AssetReaders().end() || reader->second.thread != Assets::Thread::Any || file.asset)
            continue;
        if (file.ahead) return file.ahead->isDone;
        file.ahead = std::make_shared<Ahead>();
        // The job holds copies and shared pointers, never the File, so it can outlive the folder.
        // The reader is held by reference, which stays valid as a std::map doesn't move its
        // elements.
        const auto work = [archive = m_Archive, index = file.index, path = file.path, suffix = file.suffix,
                           &read = reader->second.read, ahead = file.ahead] {
            Guarded(
                [&] {
                    if (const auto bytes = archive->ReadAt(index)) ahead->asset = read(path, *bytes);
                },
                [&] { return path + suffix; });
        };
        return file.ahead->isDone = OnReadingThread(path, work);
    }
    return {};
}

Ref<Object> AssetFolder::Read(File& file) {
    // A handle whose asset was unloaded reads as empty, so the file is then read afresh.
    if (file.asset || !m_Archive) return file.asset;
    const auto reader = AssetReaders().find(file.suffix);
    if (reader == AssetReaders().end()) return {};
    // Thrown outside this call's own Guarded, so it goes up into the reader that asked. If A
    // refers to B and B to A, the second Read of A throws into the reader of B.
    if (file.isBeingRead) throw std::runtime_error(file.path + file.suffix + " refers to itself in a circle");
    std::unique_ptr<Object> asset;
    // Taken out of the file, so it is used once. If reading ahead failed, this call returns empty
    // and the next one reads the archive directly.
    if (const auto ahead = std::exchange(file.ahead, nullptr)) {
        ahead->isDone.wait();
        asset = std::move(ahead->asset);
    } else {
        const auto bytes = m_Archive->ReadAt(file.index);
        if (!bytes) return {};
        Guarded(
            [&] {
                const Reading reading(this, file.isBeingRead);
                asset = reader->second.read(file.path, *bytes);
            },
            [&] { return file.path + file.suffix; });
    }
    if (asset && asset->Name().empty()) asset->SetName(file.path.substr(file.path.rfind('/') + 1));
    return file.asset = Assets::Keep(std::move(asset));
}

void AssetFolder::Put(std::string path, Ref<Object> asset) {
    std::list<File>& files = m_Files[Key(path)];
    // At the front, so that it is tried before files of the same path.
    files.push_front({std::move(path), "", 0, asset});
}

std::vector<std::string> AssetFolder::Paths(std::optional<std::string_view> folder) const {
    std::vector<std::string> paths;
    const std::string start = !folder || folder->empty() ? "" : Key(*folder) + "/";
    // Keys are sorted, so those with one prefix lie together and the loop can stop at the first
    // without it. For "UI" the prefix is "ui/": "ui/coin" is listed, "ui/panels/loading" is deeper
    // and left out.
    for (auto i = m_Files.lower_bound(start); i != m_Files.end() && i->first.starts_with(start); ++i) {
        const bool isDeeper = i->first.find('/', start.size()) != std::string::npos;
        if (!folder || !isDeeper) paths.push_back(i->second.front().path);
    }
    return paths;
}

std::vector<Ref<Object>> AssetFolder::Loaded() const {
    std::vector<Ref<Object>> loaded;
    for (const auto& [key, files] : m_Files) {
        for (const File& file : files)
            if (file.asset) loaded.push_back(file.asset);
    }
    return loaded;
}

AssetFolder* AssetFolder::BeingRead() { return s_BeingRead; }

std::optional<std::string> AssetFolder::ReadNeighbour(std::string_view path, std::string_view suffix) {
    for (AssetFolder* folder : {s_BeingRead, &BuiltInAssets()}) {
        const std::list<File>* files = folder ? folder->Find(path) : nullptr;
        if (!files) continue;
        // A folder that has the path but not this suffix doesn't end the search; the built-in one
        // still follows.
        for (const File& file : *files)
            if (file.suffix == suffix) return folder->m_Archive->ReadAt(file.index);
    }
    return {};
}

} // namespace Engine
