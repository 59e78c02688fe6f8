#pragma once

#include "engine/assets/asset_request.h"
#include "framework/resources/abstract_res.h"

namespace Tovin {

// A resource built into the installed package: "Resources/UI/Icon/Coin".
class InternalRes final : public PooledRes<InternalRes, BaseRes> {
public:
    static constexpr const char* PREFIX_KEY = "Resources/";

    // Its path among the built-in resources.
    static std::string Name2Path(const std::string& name);

    bool LoadSync() override;
    void LoadAsync() override;
    Engine::Routine StartIEnumeratorTask(Run<> finishCallback) override;
    void AcceptLoaderStrategySync(IResLoader& loader, IResLoaderStrategy& strategy) override;
    void AcceptLoaderStrategyAsync(IResLoader& loader, IResLoaderStrategy& strategy) override;

protected:
    float CalculateProgress() const override;

private:
    Engine::AssetRequest m_ResourceRequest;
};

} // namespace Tovin
