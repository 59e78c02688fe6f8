/*
 * Load and LoadAsync both end in FromBytes, which wraps a zip in an AssetFolder and hands the new
 * bundle to Assets::Keep, so callers hold only a Ref to it. Lookups go straight on to that folder,
 * and Unload ends the bundle through DestroyAsset, like other assets.
 */
#include "engine/assets/asset_bundle.h"

#include "engine/assets/asset_folder.h"
#include "engine/assets/package.h"
#include "engine/base/console.h"

namespace Engine {

Ref<AssetBundle> AssetBundle::Load(const std::string& file) {
    return FromBytes(Package::ReadAnywhere(file), file);
}

Ref<AssetBundle> AssetBundle::FromBytes(std::optional<std::string> bytes, const std::string& file) {
    if (!bytes) return {};
    std::unique_ptr<AssetBundle> bundle;
    Guarded(
        [&] {
            auto archive = ZipArchive::FromBytes(std::move(*bytes), file);
            // The empty prefix takes in every entry of the zip. Plain new is needed because the
            // constructor is private and out of make_unique's reach.
            bundle.reset(new AssetBundle(std::make_unique<AssetFolder>(std::move(archive), "")));
        },
        [] { return "Asset bundle"; });
    return Assets::Keep(std::move(bundle));
}

AssetRequest AssetBundle::LoadAsync(std::string file) {
    const auto bytes = std::make_shared<std::optional<std::string>>();
    std::shared_future<void> isRead =
        OnReadingThread(file, [file, bytes] { *bytes = Package::ReadAnywhere(file); });
    return AssetRequest(
        [file, bytes, isRead] {
            isRead.wait();
            // The bytes can be moved out because AssetRequest runs this function once.
            return FromBytes(std::move(*bytes), file);
        },
        isRead);
}

AssetBundle::AssetBundle(std::unique_ptr<AssetFolder> assets) : m_Assets(std::move(assets)) {}
AssetBundle::~AssetBundle() = default;

std::vector<std::string> AssetBundle::AssetNames() const { return m_Assets->Paths(); }

Ref<Object> AssetBundle::LoadWhere(std::string_view name, const Assets::Filter& fits) {
    return m_Assets->Load(name, fits);
}

AssetRequest AssetBundle::LoadAssetAsync(std::string name) {
    std::shared_future<void> ahead = m_Assets->ReadAhead(name);
    // The Ref doesn't keep the bundle alive, hence the test before it is used.
    return AssetRequest(
        [bundle = Ref(this), name = std::move(name)] { return bundle ? bundle->LoadAsset(name) : nullptr; },
        std::move(ahead));
}

void AssetBundle::Unload(bool destroyLoaded) {
    // The contents go first, since the list of them lives in the folder that ends with the bundle.
    if (destroyLoaded)
        for (const Ref<Object>& asset : m_Assets->Loaded()) DestroyAsset(asset);
    DestroyAsset(this);
}

} // namespace Engine
