#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset_request.h"
#include "engine/base/object.h"

namespace Engine {

// The resources built into the installed package, by path without suffix ("UI/Panels/LoadingPanel"), whatever
// the case of its letters. Each is loaded once and shared until it is unloaded. The file's suffix decides
// what it becomes: pictures a Sprite, templates a SceneObject prototype to Instantiate, sounds an AudioClip,
// and so on. For the main thread.
class Assets {
public:
    // Empty where nothing lies there or it is of another kind.
    template <class T> static Ref<T> Load(std::string_view path) {
        return LoadWhere(path, [](Object& asset) { return dynamic_cast<T*>(&asset) != nullptr; })
            .template As<T>();
    }
    static Ref<Object> LoadAny(std::string_view path) { return LoadWhere(path, nullptr); }
    static AssetRequest LoadAsync(std::string_view path);
    // Everything of that kind directly in a folder, sorted by path.
    template <class T> static std::vector<Ref<T>> LoadAll(std::string_view folder) {
        std::vector<Ref<T>> found;
        for (const std::string& path : PathsIn(folder))
            if (Ref<T> asset = Load<T>(path)) found.push_back(asset);
        return found;
    }
    static std::vector<std::string> PathsIn(std::string_view folder);
    // Of every resource there is, sorted.
    static std::vector<std::string> AllPaths();
    // A resource's file as it is, by path with suffix ("Fonts/Title.ttf"). May be called from any thread.
    static std::optional<std::string> ReadBytes(std::string_view file);

    // For those who only need it for a while. It is freed once this was called as often as it was loaded:
    // whoever loads it and never gives it back keeps it for the rest of the game.
    static void GiveBack(const Ref<Object>& asset);
    // Frees it now, wherever it came from; every Ref to it then reads as empty. Templates stay, and so does
    // what they and other assets refer to.
    static void Unload(const Ref<Object>& asset);
    // Takes over what was made at run time, such as a picture from the web, until it is unloaded.
    template <class T> static Ref<T> Keep(std::unique_ptr<T> asset) {
        T* kept = asset.get();
        KeepAny(std::move(asset));
        return kept;
    }

    // How files of one suffix (".json") become assets. Each kind installs its own. What a reader throws is
    // logged with the file's name and the asset reads as missing.
    using Reader = std::function<std::unique_ptr<Object>(const std::string& path, const std::string& bytes)>;
    enum class Thread { Main, Any };
    // One that may run on any thread does so where the asset is loaded asynchronously.
    static void AddReader(std::string suffix, Reader reader, Thread thread = Thread::Main);
    // Makes an asset known that has no file.
    static void Put(std::string path, std::unique_ptr<Object> asset);

    // The first that `fits` among those of one path, which differ in suffix.
    using Filter = std::function<bool(Object& asset)>;
    static Ref<Object> LoadWhere(std::string_view path, const Filter& fits);

private:
    static void KeepAny(std::unique_ptr<Object> asset);
};

// One line in the source of a kind: static const AssetReader reader(".txt", ReadText);
struct AssetReader {
    AssetReader(std::string suffix, Assets::Reader reader, Assets::Thread thread = Assets::Thread::Main) {
        Assets::AddReader(std::move(suffix), std::move(reader), thread);
    }
};

} // namespace Engine
