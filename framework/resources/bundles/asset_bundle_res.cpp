/*
 * Loads an asset bundle at once or through a coroutine queued with ResMgr. Both ways end in
 * FinishLoad, which stores the bundle, counts it and sets the ready state, or reports the failure.
 * OnReleaseRes undoes this, and the count is shared by all instances.
 */
#include "framework/resources/bundles/asset_bundle_res.h"

#include <utility>

#include "framework/core/config/project_path_config.h"
#include "framework/core/log/log.h"
#include "framework/resources/bundles/asset_data_table.h"
#include "framework/resources/res_mgr.h"

namespace Tovin {

using Engine::AssetBundle;

// The list is fixed here, so a later change of language does not alter it.
void AssetBundleRes::OnAllocate() { m_DependResList = AssetDataTable::S->GetAllDependenciesByUrl(name()); }

void AssetBundleRes::OnCacheReset() {
    AbstractRes::OnCacheReset();
    m_UnloadFlag = true;
    m_DependResList.clear();
}

bool AssetBundleRes::FinishLoad(Ref<Object> bundle) {
    const ProjectPathConfig& paths = *ProjectPathConfig::S;
    const std::string shipped = paths.AssetBundleName2InnerUrl(name());
    // Equal paths mean that this very file has just failed, so it is not tried twice.
    if (!bundle && paths.AssetBundleName2Url(name()) != shipped) bundle = AssetBundle::Load(shipped);
    m_Asset = std::move(bundle);
    if (!m_Asset) {
        Log::e("Failed Load AssetBundle:" + name());
        OnResLoadFaild();
        return false;
    }
    m_UnloadFlag = true;
    ++s_ActiveCount;
    SetResState(eResState::kReady);
    return true;
}

bool AssetBundleRes::LoadSync() {
    if (!CheckLoadAble()) return false;
    SetResState(eResState::kLoading);
    return FinishLoad(AssetBundle::Load(ProjectPathConfig::S->AssetBundleName2Url(name())));
}

void AssetBundleRes::LoadAsync() {
    if (!CheckLoadAble()) return;
    SetResState(eResState::kLoading);
    ResMgr::S->PostIEnumeratorTask(this);
}

Engine::Routine AssetBundleRes::StartIEnumeratorTask(Run<> finishCallback) {
    // The last holder may have let go while the task was queued. Both branches reach
    // finishCallback, so a failure ends the task too.
    if (refCount() > 0) {
        m_AssetBundleCreateRequest =
            AssetBundle::LoadAsync(ProjectPathConfig::S->AssetBundleName2Url(name()));
        co_await Engine::Until([this] { return m_AssetBundleCreateRequest.IsDone(); });
        FinishLoad(std::exchange(m_AssetBundleCreateRequest, {}).Result());
    } else {
        OnResLoadFaild();
    }
    finishCallback();
}

bool AssetBundleRes::UnloadImage(bool flag) {
    // Without a bundle the flag is dropped, and each successful load sets it back to true.
    if (m_Asset) m_UnloadFlag = flag;
    return true;
}

// The destructor calls this again. An empty m_Asset then keeps the count from dropping twice.
void AssetBundleRes::OnReleaseRes() {
    if (const Ref<AssetBundle> bundle = assetBundle()) {
        bundle->Unload(m_UnloadFlag);
        --s_ActiveCount;
    }
    m_Asset.Reset();
}

void AssetBundleRes::AcceptLoaderStrategySync(IResLoader& loader, IResLoaderStrategy& strategy) {
    strategy.OnSyncLoadFinish(loader, *this);
}

void AssetBundleRes::AcceptLoaderStrategyAsync(IResLoader& loader, IResLoaderStrategy& strategy) {
    strategy.OnAsyncLoadFinish(loader, *this);
}

float AssetBundleRes::CalculateProgress() const {
    return m_AssetBundleCreateRequest ? m_AssetBundleCreateRequest.Progress() : 0;
}

} // namespace Tovin
