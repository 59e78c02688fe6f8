#include "engine/assets/asset_bundle.h"

#include "engine/assets/asset_folder.h"
#include "engine/assets/package.h"
#include "engine/base/console.h"

namespace Engine {

Ref<AssetBundle> AssetBundle::Load(const std::string& file) {
    auto bytes = Package::ReadAnywhere(file);
    if (!bytes) return {};
    std::unique_ptr<AssetBundle> bundle;
    Guarded(
        [&] {
            auto archive = ZipArchive::FromBytes(std::move(*bytes), file);
            bundle.reset(new AssetBundle(std::make_unique<AssetFolder>(std::move(archive), "")));
        },
        [] { return "Asset bundle"; });
    return Assets::Keep(std::move(bundle));
}

AssetRequest AssetBundle::LoadAsync(std::string file) {
    return AssetRequest([file = std::move(file)] { return Load(file); });
}

AssetBundle::AssetBundle(std::unique_ptr<AssetFolder> assets) : m_Assets(std::move(assets)) {}
AssetBundle::~AssetBundle() = default;

std::vector<std::string> AssetBundle::AssetNames() const { return m_Assets->Paths(); }

Ref<Object> AssetBundle::LoadWhere(std::string_view name, const Assets::Filter& fits) {
    return m_Assets->Load(name, fits);
}

AssetRequest AssetBundle::LoadAssetAsync(std::string name) {
    return AssetRequest(
        [bundle = Ref(this), name = std::move(name)] { return bundle ? bundle->LoadAsset(name) : nullptr; });
}

void AssetBundle::Unload(bool destroyLoaded) {
    if (destroyLoaded)
        for (const Ref<Object>& asset : m_Assets->Loaded()) DestroyAsset(asset);
    DestroyAsset(this);
}

} // namespace Engine
