#pragma once

#include "engine/assets/asset_bundle.h"
#include "framework/resources/abstract_res.h"

namespace Tovin {

// A bundle of assets: the downloaded copy if there is one that can be read, else the one that came with the
// game. The bundles that it depends on load before it.
class AssetBundleRes final : public PooledRes<AssetBundleRes> {
public:
    ~AssetBundleRes() override { AssetBundleRes::OnReleaseRes(); }
    void OnCacheReset() override;

    Ref<Engine::AssetBundle> assetBundle() const { return m_Asset.As<Engine::AssetBundle>(); }
    // How many are loaded now.
    static int activeCount() { return s_ActiveCount; }

    // Whether what was loaded from the bundle goes with it once it is released. Always true.
    bool UnloadImage(bool flag) override;
    bool LoadSync() override;
    void LoadAsync() override;
    Engine::Routine StartIEnumeratorTask(Run<> finishCallback) override;
    std::vector<std::string> GetDependResList() const override { return m_DependResList; }
    void AcceptLoaderStrategySync(IResLoader& loader, IResLoaderStrategy& strategy) override;
    void AcceptLoaderStrategyAsync(IResLoader& loader, IResLoaderStrategy& strategy) override;

protected:
    void OnAllocate() override;
    float CalculateProgress() const override;
    void OnReleaseRes() override;

private:
    // Takes what was loaded, or the shipped one where a downloaded one can't be read.
    bool FinishLoad(Ref<Object> bundle);

    static inline int s_ActiveCount = 0;
    bool m_UnloadFlag = true;
    std::vector<std::string> m_DependResList;
    Engine::AssetRequest m_AssetBundleCreateRequest;
};

} // namespace Tovin
