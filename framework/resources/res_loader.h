#pragma once

#include <list>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/core/pools/object_pool.h"
#include "framework/resources/i_res.h"

namespace Tovin {

// How an owner uses resources: it adds names, loads them, and gives the loader back when it no longer needs
// any. Each listener and strategy may do so, too.
//
//     m_Loader = ResLoader::Allocate("ShopPanel");
//     Ref<Sprite> coin = m_Loader->LoadSync("Resources/UI/Icon/Coin").As<Sprite>();
//     ...
//     m_Loader->Recycle2Cache();
//
// Resources are shared: each loads once, however many loaders hold it, and goes with the last of them.
class ResLoader : public Object, public IResLoader, public ICacheAble, public ICacheType {
public:
    // The name is for diagnostics. The strategy, if any, hears of each resource that has finished.
    static Ref<ResLoader> Allocate(std::string name, IResLoaderStrategy* strategy = nullptr);
    // Releases everything. The loader is not to be used afterwards.
    void Recycle2Cache() override;

    // Holds the resource and, before it, those it depends on. False for a name that no resource goes by. The
    // listener hears once how loading ended, at once if the resource is ready. `lastOrder` false lets it load
    // before those that wait.
    bool Add2Load(const std::string& name, ResListener listener = {}, bool lastOrder = true) override;
    // The last one loads first.
    void Add2Load(std::span<const std::string> names);

    // Loads everything that waits before it returns. One that another loader is loading asynchronously
    // doesn't wait for that: its listener hears later.
    void LoadSync();
    // Adds that one, loads, and gives what was loaded. Nothing where it failed or isn't there yet.
    Ref<Object> LoadSync(const std::string& name);
    // The listener is called once everything has finished, well or not: IsAllResLoadSuccess tells.
    void LoadAsync(Run<> listener = {});

    float progress() const;
    bool IsAllResLoadSuccess() const;

    // Lets go of one, or of all. Loads that go on are no longer waited for, nor is their end announced.
    void ReleaseRes(const std::string& name);
    void ReleaseRes(std::span<const std::string> names);
    void ReleaseAllRes() override;
    // Lets go of the bundles only. With false, what was loaded from them stays alive.
    void UnloadImage(bool flag) override;

    const std::string& loaderName() const { return Name(); }
    void OnCacheReset() override;

    void Dump() const;
    static void DumpAllResLoaderState();
    static int activeResLoaderCount();
    static IResLoaderStrategy& defaultStrategy();

private:
    // The owner's listener on one resource.
    struct CallBackWrap {
        ResListener m_Listener;
        std::string m_ResName;
        void Release() const;
    };

    // Resources of this loader that have not finished.
    int LoadingCount() const { return static_cast<int>(m_WaitLoadList.size() + m_StartedList.size()); }
    Ref<IRes> Find(const std::string& name) const;
    void Hold(const Ref<IRes>& res, bool lastOrder);
    void LetGo(const Ref<IRes>& res);

    void DoLoadAsync();
    Ref<IRes> TakeStartable();
    void Start(const Ref<IRes>& res);
    void FailUnstarted(const Ref<IRes>& res);
    void OnResLoadFinish(bool result, const Ref<IRes>& res);
    void FinishAll();

    std::vector<Ref<IRes>> m_ResArray;    // with one reference on each
    std::list<Ref<IRes>> m_WaitLoadList;  // not started by this loader
    std::vector<Ref<IRes>> m_StartedList; // this loader waits for their end
    Run<> m_Listener;
    IResLoaderStrategy* m_Strategy = nullptr;
    std::vector<CallBackWrap> m_CallbackRecardList;
    std::vector<std::string> m_AddingNames; // those whose dependencies are just being added
    bool m_IsStarting = false;
};

} // namespace Tovin
