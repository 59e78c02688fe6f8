/*
 * Keeps a resource's load state and tells its listeners how loading ended. A kind starts from
 * kWaiting and reports through SetResState or OnResLoadFaild, and ReleaseRes brings a ready one
 * back to kWaiting. The last reference to go sets off that release, and ResMgr is told that its
 * map needs a look.
 */
#include "framework/resources/abstract_res.h"

#include "engine/assets/assets.h"
#include "framework/resources/res_mgr.h"

namespace Tovin {

void AbstractRes::SetResState(short state) {
    // The state comes first: a listener that reads resState() or registers another one must find
    // it ready.
    ChangeState(state);
    if (eResState::isReady(state)) NotifyResEvent(true);
}

void AbstractRes::OnResLoadFaild() {
    // Back to waiting, so that CheckLoadAble allows another try.
    ChangeState(eResState::kWaiting);
    NotifyResEvent(false);
}

void AbstractRes::ChangeState(short state) {
    // Sweeps skip what is loading. Where everyone let go meanwhile, its turn comes now.
    const bool isAbandoned = m_ResState == eResState::kLoading && refCount() <= 0;
    m_ResState = state;
    if (isAbandoned && ResMgr::S) ResMgr::S->SetResMapDirty();
}

void AbstractRes::NotifyResEvent(bool result) {
    m_ResListener.Call(result, this);
    m_LoaderListener.Call(result, this);
}

float AbstractRes::progress() const {
    if (m_ResState == eResState::kLoading) return CalculateProgress();
    return eResState::isReady(m_ResState) ? 1 : 0;
}

void AbstractRes::Register(ResListeners& listeners, const ResListener& listener) {
    if (!listener) return;
    // A listener that comes too late for the event is called at once and not stored.
    if (eResState::isReady(m_ResState)) listener(true, this);
    else listeners.Add(listener);
}

bool AbstractRes::IsDependResLoadFinish() const {
    // An empty list counts as finished, a dependency that ResMgr doesn't know as unfinished.
    for (const std::string& dependency : GetDependResList()) {
        const Ref<IRes> res = ResMgr::S->GetRes(dependency);
        if (!res || !eResState::isReady(res->resState())) return false;
    }
    return true;
}

void AbstractRes::HoldDependRes() {
    for (const std::string& dependency : GetDependResList()) {
        if (const Ref<IRes> res = ResMgr::S->GetRes(dependency)) res->AddRef();
    }
}

// Must be paired with HoldDependRes over the same list, or the counts end up wrong.
void AbstractRes::UnHoldDependRes() {
    for (const std::string& dependency : GetDependResList()) {
        if (const Ref<IRes> res = ResMgr::S->GetRes(dependency)) res->SubRef();
    }
}

bool AbstractRes::ReleaseRes() {
    m_ResListener.Clear();
    m_LoaderListener.Clear();
    // The listeners are gone by now even where this refuses.
    if (m_ResState == eResState::kLoading) return false;
    if (eResState::isReady(m_ResState)) {
        OnReleaseRes();
        m_ResState = eResState::kWaiting;
    }
    return true;
}

void AbstractRes::OnZeroRef() {
    // ChangeState tells ResMgr when loading ends, if there are still no references by then.
    if (m_ResState == eResState::kLoading) return;
    ReleaseRes();
    if (ResMgr::S) ResMgr::S->SetResMapDirty();
}

const std::any& AbstractRes::rawAsset() const {
    static const std::any none;
    return none;
}

void AbstractRes::AcceptLoaderStrategySync(IResLoader& loader, IResLoaderStrategy& strategy) {
    strategy.OnSyncLoadFinish(loader, static_cast<IRes&>(*this));
}

void AbstractRes::AcceptLoaderStrategyAsync(IResLoader& loader, IResLoaderStrategy& strategy) {
    strategy.OnAsyncLoadFinish(loader, static_cast<IRes&>(*this));
}

void AbstractRes::OnCacheReset() {
    SetName("");
    m_ResListener.Clear();
}

Engine::Routine AbstractRes::StartIEnumeratorTask(Run<> finishCallback) {
    finishCallback();
    co_return;
}

void BaseRes::OnReleaseRes() {
    // Given back before Reset, which drops the reference to it.
    Engine::Assets::GiveBack(m_Asset);
    m_Asset.Reset();
}

} // namespace Tovin
