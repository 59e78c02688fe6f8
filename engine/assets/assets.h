#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/object.h"

namespace Engine {

// A resource on its way, to be polled from a routine. Done in the next frame at the earliest.
class AssetRequest {
public:
    bool IsDone() const;
    float Progress() const;
    // Empty where there is none of that path, or before it is done.
    Ref<Object> Result() const;
    struct State;
    std::shared_ptr<State> state;
};

// The resources built into the installed package, by path without suffix ("UI/Panels/LoadingPanel"). Each is
// loaded once and shared until it is unloaded. The file's kind decides what it becomes: pictures a Sprite,
// templates a SceneObject prototype to Instantiate, sounds an AudioClip, and so on.
class Assets {
public:
    // Empty where nothing lies there or it is of another kind.
    template <class T> static Ref<T> Load(std::string_view path) { return LoadAny(path).As<T>(); }
    static Ref<Object> LoadAny(std::string_view path);
    static AssetRequest LoadAsync(std::string_view path);
    // Everything of that kind directly in a folder, sorted by path.
    template <class T> static std::vector<Ref<T>> LoadAll(std::string_view folder) {
        std::vector<Ref<T>> found;
        for (const std::string& path : PathsIn(folder)) if (Ref<T> asset = Load<T>(path)) found.push_back(asset);
        return found;
    }
    static std::vector<std::string> PathsIn(std::string_view folder);
    // Frees it now. Templates stay.
    static void Unload(const Ref<Object>& asset);

    // How files of one suffix (".json") become assets. Each kind installs its own.
    using Reader = std::function<std::unique_ptr<Object>(const std::string& path, const std::string& bytes)>;
    static void AddReader(std::string suffix, Reader reader);
    // Makes an asset known that has no file.
    static void Put(std::string path, std::unique_ptr<Object> asset);
};

} // namespace Engine
