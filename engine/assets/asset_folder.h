#pragma once

#include <future>
#include <list>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/assets.h"
#include "engine/base/callback.h"
#include "engine/storage/zip_archive.h"

namespace Engine {

// What the built-in resources and each bundle have in common: the assets below one folder of an archive, each
// loaded once.
class AssetFolder {
public:
    // Without an archive it only holds what is put in.
    AssetFolder(std::shared_ptr<const ZipArchive> archive, std::string folder);

    Ref<Object> Load(std::string_view path, const Assets::Filter& fits);
    // Begins with what another thread can do of it; Load waits for that. Nothing where there is no such part.
    std::shared_future<void> ReadAhead(std::string_view path);
    void Put(std::string path, Ref<Object> asset);
    // Directly in that folder, or all with nothing given.
    std::vector<std::string> Paths(std::optional<std::string_view> folder = {}) const;
    std::vector<Ref<Object>> Loaded() const;

    // The text of a file that an asset being read builds upon: of its own folder, else a built-in one.
    static std::optional<std::string> ReadNeighbour(std::string_view path, std::string_view suffix);
    // The one that an asset is being read from just now: what that asset refers to is looked for there first.
    static AssetFolder* BeingRead();

private:
    // Read on another thread.
    struct Ahead {
        std::unique_ptr<Object> asset;
        std::shared_future<void> isDone;
    };
    struct File {
        std::string path;
        std::string suffix;
        size_t index; // in the archive
        Ref<Object> asset;
        bool isBeingRead = false;
        std::shared_ptr<Ahead> ahead = {};
    };
    static std::string Key(std::string_view path);
    std::list<File>* Find(std::string_view path);
    Ref<Object> Read(File& file);

    std::shared_ptr<const ZipArchive> m_Archive;
    // By path in lower case. Those of one path differ in suffix. A list, as reading one may put in others.
    std::map<std::string, std::list<File>, std::less<>> m_Files;
};

// What must not throw. It is done when the future is.
std::shared_future<void> OnReadingThread(std::string_view name, Callback<void()> work);

// By suffix.
struct ReaderOfSuffix {
    Assets::Reader read;
    Assets::Thread thread;
};
std::map<std::string, ReaderOfSuffix, std::less<>>& AssetReaders();
// The one with the built-in resources.
AssetFolder& BuiltInAssets();
// From here on only DestroyAsset ends it.
void KeepReferredTo(const Object& asset);
// Once for each time that it is handed out; see Assets::GiveBack.
void CountLoad(const Object& asset);
// Ends an asset, templates as well.
void DestroyAsset(const Ref<Object>& asset);

} // namespace Engine
