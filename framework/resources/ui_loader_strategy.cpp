/*
 * Once a bundle is loaded, asks the loader for each asset it names, in the same way after
 * synchronous and asynchronous loads.
 */
#include "framework/resources/ui_loader_strategy.h"

#include "framework/core/text/path_helper.h"
#include "framework/resources/bundles/asset_bundle_res.h"

namespace Tovin {

void UILoaderStrategy::OnSyncLoadFinish(IResLoader& loader, AssetBundleRes& res) {
    const Ref<Engine::AssetBundle> bundle = res.assetBundle();
    if (!bundle) return;
    const std::vector<std::string> paths = bundle->AssetNames();
    // Tests before it counts down, so three paths give 2, 1, 0 and an empty bundle gives none,
    // without the unsigned index wrapping.
    for (size_t i = paths.size(); i-- > 0;)
        loader.Add2Load(PathHelper::FullAssetPath2Name(paths[i]), {}, false);
}

void UILoaderStrategy::OnAsyncLoadFinish(IResLoader& loader, AssetBundleRes& res) {
    OnSyncLoadFinish(loader, res);
}

} // namespace Tovin
