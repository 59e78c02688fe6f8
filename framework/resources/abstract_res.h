#pragma once

#include <string>
#include <vector>

#include "framework/core/pools/object_pool.h"
#include "framework/core/pools/ref_counter.h"
#include "framework/resources/i_res.h"
#include "framework/resources/res_listeners.h"

namespace Tovin {

// What all kinds of resources share: the load states, the listeners and what happens when the last reference
// goes. A kind overrides LoadSync or LoadAsync, which begin with CheckLoadAble and end with
// SetResState(kReady) or OnResLoadFaild, and OnReleaseRes, which lets go of what was loaded.
//
// The asset goes with the last reference. The resource itself stays known to the ResMgr until its next sweep.
class AbstractRes : public Object, public RefCounter, public IRes, public ICacheAble {
public:
    const std::string& name() const final { return Name(); }
    short resState() const final { return m_ResState; }
    void SetResState(short state) final;
    Ref<Object> asset() const final { return m_Asset; }
    void SetAsset(Ref<Object> asset) final { m_Asset = std::move(asset); }
    float progress() const final;

    void RegisteResListener(const ResListener& listener) final { Register(m_ResListener, listener); }
    void UnRegisteResListener(const ResListener& listener) final { m_ResListener.Remove(listener); }
    void LoaderRegisteListener(const ResListener& listener) final { Register(m_LoaderListener, listener); }
    void LoaderUnRegisteListener(const ResListener& listener) final { m_LoaderListener.Remove(listener); }
    bool IsDependResLoadFinish() const final;
    bool ReleaseRes() final;

    int refCount() const final { return RefCounter::refCount(); }
    void AddRef() final { RefCounter::AddRef(); }
    void SubRef() final { RefCounter::SubRef(); }

    const std::any& rawAsset() const override;
    void AcceptLoaderStrategySync(IResLoader& loader, IResLoaderStrategy& strategy) override;
    void AcceptLoaderStrategyAsync(IResLoader& loader, IResLoaderStrategy& strategy) override;
    bool LoadSync() override { return false; }
    void LoadAsync() override {}
    std::vector<std::string> GetDependResList() const override { return {}; }
    bool UnloadImage(bool) override { return false; }
    void OnCacheReset() override;
    Engine::Routine StartIEnumeratorTask(Run<> finishCallback) override;

protected:
    // When one is taken from its pool and has got its name.
    virtual void OnAllocate() {}
    // Only a resource that waits can start to load.
    bool CheckLoadAble() const { return m_ResState == eResState::kWaiting; }
    void OnResLoadFaild();
    // One more reference on each dependency, so that none goes while this loads from it.
    void HoldDependRes();
    void UnHoldDependRes();
    void OnZeroRef() override;

    virtual float CalculateProgress() const { return 0; }
    virtual void OnReleaseRes() {}

    Ref<Object> m_Asset;

private:
    void Register(ResListeners& listeners, const ResListener& listener);
    void ChangeState(short state);
    void NotifyResEvent(bool result);

    short m_ResState = eResState::kWaiting;
    ResListeners m_ResListener;
    ResListeners m_LoaderListener;
};

// Gives a kind its pool: class NetTextRes : public PooledRes<NetTextRes>.
template <class T, class Base = AbstractRes> class PooledRes : public Base {
public:
    static Ref<T> Allocate(const std::string& name) {
        T* const res = ObjectPool<T>::S->Allocate();
        res->SetName(name);
        static_cast<PooledRes*>(res)->OnAllocate();
        return res;
    }
    void Recycle2Cache() override { ObjectPool<T>::S->Recycle(static_cast<T*>(this)); }
};

// A resource whose asset is given back by itself, and stays where others have loaded it too.
class BaseRes : public AbstractRes {
protected:
    void OnReleaseRes() override;
};

} // namespace Tovin
