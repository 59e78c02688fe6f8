#pragma once

#include "engine/assets/asset_bundle.h"
#include "framework/resources/abstract_res.h"

namespace Tovin {

// An asset in a bundle, by its bare name: "MsgBoxPanel". The bundle loads before it.
class AssetRes : public PooledRes<AssetRes, BaseRes> {
public:
    void OnCacheReset() override;

    // The bundle that an asset or a scene lies in. Empty, and logged, when no table tells.
    static std::string BundleNameOf(const std::string& assetName);
    // Its own. Without one it never loads.
    std::string assetBundleName() const {
        return m_AssetBundleArray.empty() ? "" : m_AssetBundleArray.front();
    }

    bool LoadSync() override;
    void LoadAsync() override;
    Engine::Routine StartIEnumeratorTask(Run<> finishCallback) override;
    std::vector<std::string> GetDependResList() const override { return m_AssetBundleArray; }
    void AcceptLoaderStrategySync(IResLoader& loader, IResLoaderStrategy& strategy) override;
    void AcceptLoaderStrategyAsync(IResLoader& loader, IResLoaderStrategy& strategy) override;

protected:
    float CalculateProgress() const override;
    void OnAllocate() override { InitAssetBundleName(); }
    void InitAssetBundleName();
    // Nothing, and logged, unless it is loaded.
    Ref<Engine::AssetBundle> FindAssetBundle() const;

private:
    // Takes what was loaded, or fails for want of it.
    bool FinishLoad(Ref<Object> asset);

    std::vector<std::string> m_AssetBundleArray; // one name, or none
    Engine::AssetRequest m_AssetBundleRequest;
};

// A scene in a bundle: ready as soon as the bundle is. Scenes are loaded by the SceneMgr.
class SceneRes final : public PooledRes<SceneRes, AssetRes> {
public:
    bool LoadSync() override;
    void LoadAsync() override { LoadSync(); }
};

} // namespace Tovin
