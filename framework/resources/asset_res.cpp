/*
 * Takes one asset out of a bundle that is already loaded, either at once or in a routine handed to
 * ResMgr. The bundle's name is looked up in the asset tables on allocation and doubles as the
 * dependency list. Both ways find the bundle, turn the bare name into the bundle's own path and
 * let FinishLoad settle the state. A scene takes nothing out and only checks that its bundle is
 * there.
 */
#include "framework/resources/asset_res.h"

#include <utility>

#include "engine/assets/assets.h"
#include "framework/core/log/log.h"
#include "framework/core/text/path_helper.h"
#include "framework/resources/bundles/asset_bundle_res.h"
#include "framework/resources/bundles/asset_data_table.h"
#include "framework/resources/res_mgr.h"

namespace Tovin {

using Engine::AssetBundle;

void AssetRes::OnCacheReset() {
    BaseRes::OnCacheReset();
    m_AssetBundleArray.clear();
}

std::string AssetRes::BundleNameOf(const std::string& assetName) {
    const AssetData* data = AssetDataTable::S->GetAssetData(assetName);
    if (!data) {
        Log::e("Not Find AssetData For Asset:" + assetName);
        return {};
    }
    const int index = data->assetBundleIndex();
    const std::string bundle = AssetDataTable::S->GetAssetBundleName(data->assetName(), index);
    if (bundle.empty()) Log::e("Not Find AssetBundle In Config:" + std::to_string(index));
    return bundle;
}

void AssetRes::InitAssetBundleName() {
    m_AssetBundleArray = {BundleNameOf(name())};
    // For an unknown asset the list ends up empty rather than holding one empty name, so
    // GetDependResList names no bundle and the load methods stop early.
    if (assetBundleName().empty()) m_AssetBundleArray.clear();
}

Ref<AssetBundle> AssetRes::FindAssetBundle() const {
    const Ref<AssetBundle> bundle = ResMgr::S->GetAsset<AssetBundle>(assetBundleName());
    if (!bundle) Log::e("Failed to Load Asset, Not Find AssetBundleImage:" + assetBundleName());
    return bundle;
}

namespace {

// Bundles know their assets by path, the game by the bare name.
std::string PathInBundle(const AssetBundle& bundle, const std::string& name) {
    // Both sides are compared in lower case, but the path is returned as the bundle spells it:
    // "MsgBoxPanel" finds a path whose bare name is "msgboxpanel". Without a match the name itself
    // is tried.
    const std::string wanted = AssetDataPackage::InLowerCase(name);
    for (const std::string& path : bundle.AssetNames()) {
        if (AssetDataPackage::InLowerCase(PathHelper::FullAssetPath2Name(path)) == wanted) return path;
    }
    return name;
}

} // namespace

bool AssetRes::FinishLoad(Ref<Object> asset) {
    m_Asset = std::move(asset);
    if (m_Asset) {
        SetResState(eResState::kReady);
        return true;
    }
    Log::e("Failed Load Asset:" + name());
    OnResLoadFaild();
    return false;
}

bool AssetRes::LoadSync() {
    if (!CheckLoadAble() || m_AssetBundleArray.empty()) return false;
    const Ref<AssetBundle> bundle = FindAssetBundle();
    if (!bundle) return false;
    SetResState(eResState::kLoading);
    return FinishLoad(bundle->LoadAsset(PathInBundle(*bundle, name())));
}

void AssetRes::LoadAsync() {
    if (!CheckLoadAble() || m_AssetBundleArray.empty()) return;
    SetResState(eResState::kLoading);
    ResMgr::S->PostIEnumeratorTask(this);
}

Engine::Routine AssetRes::StartIEnumeratorTask(Run<> finishCallback) {
    // If nobody holds this any more when the routine starts, no bundle is looked up and it ends as
    // a failure.
    const Ref<AssetBundle> bundle = refCount() > 0 ? FindAssetBundle() : nullptr;
    Ref<Object> asset;
    if (bundle) {
        // Loaders may let go of the bundle meanwhile.
        HoldDependRes();
        m_AssetBundleRequest = bundle->LoadAssetAsync(PathInBundle(*bundle, name()));
        co_await Engine::Until([this] { return m_AssetBundleRequest.IsDone(); });
        // Emptying the request brings CalculateProgress back to 0.
        asset = std::exchange(m_AssetBundleRequest, {}).Result();
        UnHoldDependRes();
    }
    // Counted again, because the last user may have left during the wait. The asset is then given
    // back instead of stored.
    if (bundle && refCount() > 0) {
        FinishLoad(asset);
    } else {
        Engine::Assets::GiveBack(asset);
        OnResLoadFaild();
    }
    // Runs after success and failure alike, since nothing above returns early.
    finishCallback();
}

void AssetRes::AcceptLoaderStrategySync(IResLoader& loader, IResLoaderStrategy& strategy) {
    strategy.OnSyncLoadFinish(loader, *this);
}

void AssetRes::AcceptLoaderStrategyAsync(IResLoader& loader, IResLoaderStrategy& strategy) {
    strategy.OnAsyncLoadFinish(loader, *this);
}

float AssetRes::CalculateProgress() const {
    return m_AssetBundleRequest ? m_AssetBundleRequest.Progress() : 0;
}

bool SceneRes::LoadSync() {
    // The bundle is only checked for, so m_Asset isn't set here.
    if (!CheckLoadAble() || assetBundleName().empty() || !FindAssetBundle()) return false;
    SetResState(eResState::kReady);
    return true;
}

} // namespace Tovin
