#include "framework/resources/internal_res.h"

#include <utility>

#include "engine/assets/assets.h"
#include "framework/core/log/log.h"
#include "framework/resources/res_mgr.h"

namespace Tovin {

using Engine::Assets;

std::string InternalRes::Name2Path(const std::string& name) {
    return name.substr(std::string_view(PREFIX_KEY).size());
}

bool InternalRes::LoadSync() {
    if (!CheckLoadAble() || name().empty()) return false;
    SetResState(eResState::kLoading);
    m_Asset = Assets::LoadAny(Name2Path(name()));
    if (m_Asset) {
        SetResState(eResState::kReady);
        return true;
    }
    Log::e("Failed to Load Asset From Resources:" + Name2Path(name()));
    OnResLoadFaild();
    return false;
}

void InternalRes::LoadAsync() {
    if (!CheckLoadAble() || name().empty()) return;
    SetResState(eResState::kLoading);
    ResMgr::S->PostIEnumeratorTask(this);
}

Engine::Routine InternalRes::StartIEnumeratorTask(Run<> finishCallback) {
    if (refCount() > 0) {
        m_ResourceRequest = Assets::LoadAsync(Name2Path(name()));
        co_await Engine::Until([this] { return m_ResourceRequest.IsDone(); });
        m_Asset = std::exchange(m_ResourceRequest, {}).Result();
        if (!m_Asset) Log::e("Failed to Load Resources:" + name());
    }
    m_Asset ? SetResState(eResState::kReady) : OnResLoadFaild();
    finishCallback();
}

void InternalRes::AcceptLoaderStrategySync(IResLoader& loader, IResLoaderStrategy& strategy) {
    strategy.OnSyncLoadFinish(loader, *this);
}

void InternalRes::AcceptLoaderStrategyAsync(IResLoader& loader, IResLoaderStrategy& strategy) {
    strategy.OnAsyncLoadFinish(loader, *this);
}

float InternalRes::CalculateProgress() const { return m_ResourceRequest ? m_ResourceRequest.Progress() : 0; }

} // namespace Tovin
