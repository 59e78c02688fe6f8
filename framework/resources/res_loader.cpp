/*
 * Holds shared resources for one owner and loads them with dependencies first. Add2Load takes a
 * reference and queues what isn't ready in m_WaitLoadList. LoadSync empties that queue in one go;
 * LoadAsync starts what it can, moves it to m_StartedList and goes on whenever OnResLoadFinish
 * reports an end, until both lists are empty and FinishAll tells strategy and owner. LetGo undoes
 * Hold. Listeners and strategies may give the loader back in the middle of this, so a Ref to this,
 * tested after such a call, tells whether members may still be touched.
 */
#include "framework/resources/res_loader.h"

#include <algorithm>
#include <utility>

#include "framework/core/actors/mono_singleton.h"
#include "framework/core/log/e_runner.h"
#include "framework/core/log/log.h"
#include "framework/resources/res_mgr.h"

namespace Tovin {
namespace {

// Owns the loaders that are out of their pool: at the end of a game nobody gives them back.
struct ActiveLoaders : TSingleton<ActiveLoaders> {
    std::vector<ResLoader*> list;
    ~ActiveLoaders() override {
        for (const ResLoader* loader : list) delete loader;
    }
};

template <class List, class T> bool Contains(const List& list, const T& item) {
    return std::find(list.begin(), list.end(), item) != list.end();
}

} // namespace

Ref<ResLoader> ResLoader::Allocate(std::string name, IResLoaderStrategy* strategy) {
    ResLoader* const loader = ObjectPool<ResLoader>::S->Allocate();
    loader->SetName(std::move(name));
    // The strategy is borrowed, not owned, so it has to outlive the loader's use of it.
    loader->m_Strategy = strategy ? strategy : &defaultStrategy();
    ActiveLoaders::S->list.push_back(loader);
    return loader;
}

void ResLoader::Recycle2Cache() { ObjectPool<ResLoader>::S->Recycle(this); }

void ResLoader::OnCacheReset() {
    std::erase(ActiveLoaders::S->list, this);
    ReleaseAllRes();
    m_AddingNames.clear();
    // DoLoadAsync leaves this set when the loader is given back in the middle of a pass. Left that
    // way, the next user of the pooled object could start nothing.
    m_IsStarting = false;
}

IResLoaderStrategy& ResLoader::defaultStrategy() {
    static AbstractResLoaderStrategy strategy;
    return strategy;
}

int ResLoader::activeResLoaderCount() { return static_cast<int>(ActiveLoaders::S->list.size()); }

// --- adding ---

Ref<IRes> ResLoader::Find(const std::string& name) const {
    const auto found =
        std::find_if(m_ResArray.begin(), m_ResArray.end(), [&](auto& res) { return res->name() == name; });
    return found == m_ResArray.end() ? nullptr : *found;
}

bool ResLoader::Add2Load(const std::string& name, ResListener listener, bool lastOrder) {
    if (name.empty()) {
        Log::e("Res Name Is Null.");
        return false;
    }
    const Ref<IRes> held = Find(name);
    const Ref<IRes> res = held ? held : ResMgr::S->GetRes(name, true);
    if (!res) return false;
    if (listener) {
        const Ref<ResLoader> self(this);
        m_CallbackRecardList.push_back({listener, name});
        res->RegisteResListener(listener);
        if (!self) return true; // it heard at once, and gave this loader back
    }
    // Bundles that depend on each other in a circle come by here a second time, and a listener that heard at
    // once may have added the same name.
    if (held || Contains(m_AddingNames, name) || Find(name)) return true;

    // What it depends on waits ahead of it, at either end of the queue.
    m_AddingNames.push_back(name);
    // Say X waits and A depends on B. Added last, B goes in through the recursion and then A,
    // giving X, B, A. Added first, A goes to the front and then B ahead of it, giving B, A, X.
    if (!lastOrder) Hold(res, lastOrder);
    for (const std::string& dependency : res->GetDependResList()) Add2Load(dependency, {}, lastOrder);
    if (lastOrder) Hold(res, lastOrder);
    m_AddingNames.pop_back();
    return true;
}

void ResLoader::Add2Load(std::span<const std::string> names) {
    for (size_t i = names.size(); i-- > 0;) Add2Load(names[i]);
}

void ResLoader::Hold(const Ref<IRes>& res, bool lastOrder) {
    // One reference for each entry in m_ResArray, which LetGo gives back. A resource that is ready
    // is held but not queued, so LoadingCount leaves it out.
    res->AddRef();
    m_ResArray.push_back(res);
    if (eResState::isReady(res->resState())) return;
    m_WaitLoadList.insert(lastOrder ? m_WaitLoadList.end() : m_WaitLoadList.begin(), res);
}

// --- loading at once ---

void ResLoader::LoadSync() {
    const Ref<ResLoader> self(this);
    while (self && !m_WaitLoadList.empty()) {
        Ref<IRes> res = TakeStartable();
        // Nothing in the queue has its dependencies ready, so the first is tried regardless. That
        // way a circle of dependencies can't hold up the loop.
        if (!res) {
            res = m_WaitLoadList.front();
            m_WaitLoadList.pop_front();
        }
        // A listener may have released it again.
        const bool isLoaded = res->LoadSync() && self && Contains(m_ResArray, res);
        if (isLoaded) res->AcceptLoaderStrategySync(*this, *m_Strategy);
    }
    if (self) m_Strategy->OnAllTaskFinish(*this);
}

Ref<Object> ResLoader::LoadSync(const std::string& name) {
    // Whatever else waits in this loader is loaded along with this name.
    Add2Load(name);
    LoadSync();
    if (const Ref<IRes> res = ResMgr::S->GetRes(name)) return res->asset();
    Log::e("Failed to Load Res:" + name);
    return {};
}

// --- loading over several frames ---

void ResLoader::LoadAsync(Run<> listener) {
    m_Listener = std::move(listener);
    // The listener is moved out before it is called, so it can pass a new one to LoadAsync without
    // that being wiped afterwards.
    if (LoadingCount() == 0) std::exchange(m_Listener, {})();
    else DoLoadAsync();
}

// For an asset A that needs bundle B, the first pass starts B, finds A blocked and breaks off.
// When B ends, OnResLoadFinish comes back here and A is started; its end brings LoadingCount to 0
// and FinishAll runs.
void ResLoader::DoLoadAsync() {
    // Loads that end at once come back here: the pass under way goes on with whatever they changed.
    if (m_IsStarting) return;
    m_IsStarting = true;
    const Ref<ResLoader> self(this);
    while (self && !m_WaitLoadList.empty()) {
        if (const Ref<IRes> res = TakeStartable()) {
            Start(res);
        } else if (m_StartedList.empty()) {
            // Nothing is left that could make them ready: what they depend on has failed.
            const Ref<IRes> stuck = m_WaitLoadList.front();
            Log::e("Dependencies Not Loaded For Res:" + stuck->name());
            m_WaitLoadList.pop_front();
            // Listed as started because OnResLoadFinish, with which FailUnstarted ends, ignores
            // what isn't in this list.
            m_StartedList.push_back(stuck);
            FailUnstarted(stuck);
        } else {
            break;
        }
    }
    if (!self) return;
    m_IsStarting = false;
    if (LoadingCount() == 0) FinishAll();
}

Ref<IRes> ResLoader::TakeStartable() {
    // Takes the first that can run, so one that is blocked doesn't hold up those behind it.
    auto next = std::find_if(m_WaitLoadList.begin(), m_WaitLoadList.end(),
                             [](const Ref<IRes>& res) { return res->IsDependResLoadFinish(); });
    if (next == m_WaitLoadList.end()) return {};
    const Ref<IRes> res = *next;
    m_WaitLoadList.erase(next);
    return res;
}

void ResLoader::Start(const Ref<IRes>& res) {
    // Another loader may have finished it while it waited here. It has left the queue already, so
    // it counts as done.
    if (eResState::isReady(res->resState())) return;
    const Ref<ResLoader> self(this);
    // Has to come before LoadAsync: a load may end at once, and OnResLoadFinish drops an end whose
    // resource it doesn't find here.
    m_StartedList.push_back(res);
    res->LoaderRegisteListener(Bind<&ResLoader::OnResLoadFinish>(this));
    res->LoadAsync();
    // Still waiting after LoadAsync means that no load began, so no end would be reported and it
    // is failed by hand. Contains rules out one whose end was handled during the call.
    const bool wasRefused = self && res->resState() == eResState::kWaiting && Contains(m_StartedList, res);
    if (wasRefused) FailUnstarted(res);
}

void ResLoader::FailUnstarted(const Ref<IRes>& res) {
    res->LoaderUnRegisteListener(Bind<&ResLoader::OnResLoadFinish>(this));
    // Only the own listeners: another loader may yet succeed with it.
    std::vector<CallBackWrap> own;
    std::erase_if(m_CallbackRecardList, [&](const CallBackWrap& record) {
        if (record.m_ResName != res->name()) return false;
        own.push_back(record);
        return true;
    });
    const Ref<ResLoader> self(this);
    // All of them come off the resource before the first is called, so that none hears a second
    // time when another loader's attempt ends.
    for (const CallBackWrap& record : own) record.Release();
    for (const CallBackWrap& record : own)
        if (self) ERunner::Run(record.m_Listener, false, res);
    if (self) OnResLoadFinish(false, res);
}

// The result isn't looked at: a failed resource counts as finished too, and DoLoadAsync deals with
// those that depend on it.
void ResLoader::OnResLoadFinish(bool, const Ref<IRes>& res) {
    // It may have been released by one of the listeners before.
    if (std::erase(m_StartedList, res) == 0) return;
    const Ref<ResLoader> self(this);
    res->AcceptLoaderStrategyAsync(*this, *m_Strategy);
    if (self) DoLoadAsync();
}

void ResLoader::FinishAll() {
    m_CallbackRecardList.clear(); // all of them have been called
    const Ref<ResLoader> self(this);
    // The strategy hears before the owner's listener. If it gives the loader back, that listener
    // is not called.
    m_Strategy->OnAllTaskFinish(*this);
    if (self) std::exchange(m_Listener, {})();
}

float ResLoader::progress() const {
    if (m_WaitLoadList.empty()) return 1;
    const auto count = static_cast<float>(m_ResArray.size());
    float finished = count - static_cast<float>(LoadingCount());
    for (const Ref<IRes>& res : m_WaitLoadList) finished += res->progress();
    return finished / count;
}

bool ResLoader::IsAllResLoadSuccess() const {
    return std::all_of(m_ResArray.begin(), m_ResArray.end(),
                       [](const Ref<IRes>& res) { return eResState::isReady(res->resState()); });
}

// --- letting go ---

void ResLoader::CallBackWrap::Release() const {
    // Looks up without creating: if the resource has gone, there is nothing left to take the
    // listener from.
    if (const Ref<IRes> res = ResMgr::S->GetRes(m_ResName)) res->UnRegisteResListener(m_Listener);
}

// The argument must not refer into one of these lists, as erasing would change it halfway through.
// Callers pass a Ref of their own.
void ResLoader::LetGo(const Ref<IRes>& res) {
    std::erase(m_WaitLoadList, res);
    std::erase(m_StartedList, res);
    std::erase(m_ResArray, res);
    res->LoaderUnRegisteListener(Bind<&ResLoader::OnResLoadFinish>(this));
    res->SubRef();
    ResMgr::S->SetResMapDirty();
}

void ResLoader::ReleaseRes(const std::string& name) {
    const Ref<IRes> res = Find(name);
    if (!res) return;
    const bool wasUnfinished = Contains(m_WaitLoadList, res) || Contains(m_StartedList, res);
    const bool wasStarted = Contains(m_StartedList, res);
    LetGo(res);
    if (wasStarted || (wasUnfinished && LoadingCount() == 0)) m_Listener = {};
}

void ResLoader::ReleaseRes(std::span<const std::string> names) {
    for (size_t i = names.size(); i-- > 0;) ReleaseRes(names[i]);
}

void ResLoader::ReleaseAllRes() {
    // When the game quits, ResMgr deletes the resources itself in OnGone, so nothing is given back
    // here.
    if (MonoSingleton::isApplicationQuit()) return;
    m_Listener = {};
    m_WaitLoadList.clear();
    m_StartedList.clear();
    // LetGo erases from m_ResArray, so the loop needs a list of its own. The records can follow
    // afterwards because ResMgr removes unused resources in OnFrame, not in LetGo, and Release
    // still finds them by name.
    const std::vector<Ref<IRes>> held = std::exchange(m_ResArray, {});
    for (const Ref<IRes>& res : held) LetGo(res);
    const std::vector<CallBackWrap> records = std::exchange(m_CallbackRecardList, {});
    for (size_t i = records.size(); i-- > 0;) records[i].Release();
}

void ResLoader::UnloadImage(bool flag) {
    // A copy, as LetGo takes entries out of m_ResArray during the loop.
    const std::vector<Ref<IRes>> held = m_ResArray;
    for (size_t i = held.size(); i-- > 0;) {
        if (!held[i]->UnloadImage(flag)) continue;
        std::erase_if(m_CallbackRecardList, [&](const CallBackWrap& record) {
            if (record.m_ResName != held[i]->name()) return false;
            record.Release();
            return true;
        });
        LetGo(held[i]);
    }
}

// --- diagnostics ---

void ResLoader::Dump() const {
    for (const Ref<IRes>& res : m_ResArray) Log::i(res->name());
}

void ResLoader::DumpAllResLoaderState() {
    std::string text =
        "## BEGIN DUMP ALL ResLoader State# ActiveCount:" + std::to_string(activeResLoaderCount()) + "\n";
    for (const ResLoader* loader : ActiveLoaders::S->list)
        text += "    #LoaderName:" + loader->loaderName() + "\n";
    Log::i(text + "## END DUMP ALL ResLoader State");
}

} // namespace Tovin
