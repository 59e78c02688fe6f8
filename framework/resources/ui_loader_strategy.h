#pragma once

#include "framework/core/actors/singleton.h"
#include "framework/resources/i_res.h"

namespace Tovin {

// Not used by the game yet.
// Loads everything that lies in a bundle along with it.
class UILoaderStrategy : public AbstractResLoaderStrategy, public TSingleton<UILoaderStrategy> {
public:
    using AbstractResLoaderStrategy::OnAsyncLoadFinish;
    using AbstractResLoaderStrategy::OnSyncLoadFinish;
    void OnSyncLoadFinish(IResLoader& loader, AssetBundleRes& res) override;
    void OnAsyncLoadFinish(IResLoader& loader, AssetBundleRes& res) override;
};

} // namespace Tovin
