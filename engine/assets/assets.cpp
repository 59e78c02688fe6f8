/*
 * Owns the loaded assets in one map keyed by address, while folders and callers hold handles;
 * taking an entry out is what frees the asset. Loads try the folder being read from, then the
 * built-in one. Each asset's count of loads and its mark as referred to decide whether GiveBack
 * and Unload may end it, whereas DestroyAsset asks neither.
 */
#include "engine/assets/assets.h"

#include <unordered_map>

#include "engine/assets/asset_folder.h"
#include "engine/assets/package.h"
#include "engine/base/application.h"
#include "engine/base/console.h"
#include "engine/scene/scene_object.h"

namespace Engine {
namespace {

constexpr const char* kFolder = "assets/resources/";

// Everything that was loaded or kept. The folders only hold handles, so that an asset may end from any side.
struct Held {
    std::unique_ptr<Object> asset;
    bool isReferredTo = false; // by a template or another asset
    int loads = 0;             // that were not given back
};
// Never freed, so leaving the program doesn't run the destructors of assets still held.
std::unordered_map<const Object*, Held>& Alive() {
    static auto* alive = new std::unordered_map<const Object*, Held>;
    return *alive;
}

std::shared_ptr<const ZipArchive> OpenPackage() {
    std::shared_ptr<const ZipArchive> archive;
    Guarded([&] { archive = Package::Archive(); }, [] { return "The game's content can't be read"; });
    return archive;
}

} // namespace

AssetFolder& BuiltInAssets() {
    static std::string package;
    static AssetFolder* folder = nullptr;
    // A changed package file replaces the folder, so a reference from an earlier call must not be
    // held across such a change. Assets already loaded stay in Alive.
    if (!folder || package != Application::PackageFile()) {
        delete folder;
        package = Application::PackageFile();
        // If the package can't be opened the archive is null, and the folder holds only what is
        // put in.
        folder = new AssetFolder(OpenPackage(), kFolder);
    }
    return *folder;
}

void DestroyAsset(const Ref<Object>& asset) {
    // Taken out first: what goes with it may ask for assets again.
    if (asset) const auto taken = Alive().extract(asset.Get());
}

void KeepReferredTo(const Object& asset) {
    // The mark is never cleared; it lasts as long as the asset.
    if (const auto held = Alive().find(&asset); held != Alive().end()) held->second.isReferredTo = true;
}

Ref<Object> Assets::LoadWhere(std::string_view path, const Filter& fits) {
    if (AssetFolder* folder = AssetFolder::BeingRead()) {
        if (const Ref<Object> asset = folder->Load(path, fits)) return asset;
    }
    return BuiltInAssets().Load(path, fits);
}

AssetRequest Assets::LoadAsync(std::string_view path) {
    // Reading ahead starts now, while LoadAny runs once the request is polled. The path is copied
    // because the view may be gone by then.
    return AssetRequest([path = std::string(path)] { return LoadAny(path); },
                        BuiltInAssets().ReadAhead(path));
}

std::vector<std::string> Assets::PathsIn(std::string_view folder) { return BuiltInAssets().Paths(folder); }
std::vector<std::string> Assets::AllPaths() { return BuiltInAssets().Paths(); }

std::optional<std::string> Assets::ReadBytes(std::string_view file) {
    return Package::ReadAnywhere(Package::AssetsFolder() + "/resources/" + std::string(file));
}

void CountLoad(const Object& asset) {
    if (const auto held = Alive().find(&asset); held != Alive().end()) ++held->second.loads;
}

void Assets::GiveBack(const Ref<Object>& asset) {
    const auto held = Alive().find(asset.Get());
    // Loaded twice, an asset goes from 2 to 1 and stays, then from 1 to 0 and is unloaded. One
    // that was only kept starts at 0, so the first call unloads it.
    if (held != Alive().end() && --held->second.loads <= 0) Unload(asset);
}

void Assets::Unload(const Ref<Object>& asset) {
    const auto held = Alive().find(asset.Get());
    if (held != Alive().end() && !held->second.isReferredTo && !asset.As<SceneObject>()) DestroyAsset(asset);
}

void Assets::KeepAny(std::unique_ptr<Object> asset) {
    const Object* key = asset.get();
    // Null is skipped, so a failed read simply ends as an empty Ref.
    if (key) Alive()[key] = {std::move(asset)};
}

void Assets::AddReader(std::string suffix, Reader reader, Thread thread) {
    // A second reader for the same suffix replaces the first.
    AssetReaders()[std::move(suffix)] = {std::move(reader), thread};
}

void Assets::Put(std::string path, std::unique_ptr<Object> asset) {
    BuiltInAssets().Put(std::move(path), Keep(std::move(asset)));
}

} // namespace Engine
