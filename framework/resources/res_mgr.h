#pragma once

#include <functional>
#include <list>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/core/actors/mono_singleton.h"
#include "framework/core/time/time_debugger.h"
#include "framework/resources/i_res.h"

namespace Tovin {

// Keeps the one resource of each name, runs their loads and forgets those that nobody holds any more.
// Game code goes through a ResLoader, which counts the references.
class ResMgr : public TMonoSingleton<ResMgr>, public IEnumeratorTaskMgr {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[Tools]/ResMgr"};
    // Settings that tell a fresh install: the key and the build time of the first table that came with the
    // game.
    static constexpr const char* INNER_RES_PACKAGE = "eirp_1988520905";
    static constexpr const char* INNER_RES_BUILDTIME = "eirv_1988520905";

    // Reads the tables of asset bundles. Built-in resources load before that, too.
    void InitResMgr();
    // Reads all tables anew: those of the installed package, then the downloaded ones.
    void ReloadABTable();

    // The resource of exactly that name. With `createNew` it is made where missing; nothing when no kind of
    // resource goes by such a name.
    Ref<IRes> GetRes(const std::string& name, bool createNew = false);
    template <class R> Ref<R> GetRes(const std::string& name) { return GetRes(name).As<R>(); }
    // What that resource has loaded, if it is a T.
    template <class T> Ref<T> GetAsset(const std::string& name) {
        const Ref<IRes> res = GetRes(name);
        return res ? res->asset().As<T>() : nullptr;
    }

    int totalResCount() const { return static_cast<int>(m_ResList.size()); }
    // Somebody let go of a resource: the next frame looks for those that are no longer needed.
    void SetResMapDirty() { m_IsResMapDirty = true; }

    // Loads run in the order posted, 8 at a time, and as many from outside.
    void PostIEnumeratorTask(IEnumeratorTask* task) override;

    // These run at once, beside the others.
    using EnumeratorTask = std::function<Engine::Routine()>;
    void PostEnumeratorTask(const EnumeratorTask& task) { PostIEnumerator(task()); }
    void PostIEnumerator(Engine::Routine routine) { StartRoutine(std::move(routine)); }

    // A stopwatch for whoever looks into loading times.
    TimeDebugger& timeDebugger();
    void Dump() const;

protected:
    void OnFrame() override;
    void OnGone() override;

private:
    struct TaskQueue {
        int runningCount = 0;
        std::list<IEnumeratorTask*> waiting;
    };
    void TryStartNextIEnumeratorTask(TaskQueue& queue);
    void RemoveUnusedRes();

    bool CheckIsNewInstall() const;
    void ProcessNewInstall();

    std::map<std::string, Ref<IRes>, std::less<>> m_ResDictionary;
    std::vector<Ref<IRes>> m_ResList; // in order of creation
    int m_MaxTaskCount = 8;           // of each
    TaskQueue m_OwnTasks, m_OutsideTasks;
    bool m_IsResMapDirty = false;
    std::unique_ptr<TimeDebugger> m_TimeDebugger;
};

} // namespace Tovin
