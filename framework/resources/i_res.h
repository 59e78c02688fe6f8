#pragma once

#include <any>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/routine.h"
#include "framework/core/pools/object_pool.h"
#include "framework/core/pools/ref_counter.h"
#include "framework/core/types.h"

namespace Tovin {

class AssetBundleRes;
class AssetRes;
class InternalRes;
class IResLoaderStrategy;
class IRes;

struct eResState {
    static constexpr short kWaiting = 0; // not loaded; a load may start
    static constexpr short kLoading = 1;
    static constexpr short kReady = 2;
    static constexpr short kDisposing = 4;

    static constexpr bool isReady(short value) { return value == kReady; }
};

// As the asset-bundle tables store them.
struct eResType {
    static constexpr short kAssetBundle = 0;
    static constexpr short kABAsset = 1;
    static constexpr short kABScene = 2;
    static constexpr short kInternal = 3;
    static constexpr short kNetImageRes = 4;
    static constexpr short kHotUpdateRes = 5;
};

// Hears once how a load ended: whether it succeeded, and of which resource.
using ResListener = Delegate<void(bool, const Ref<IRes>&)>;

// Work that runs as a routine and takes one of the resource manager's slots until it calls `finishCallback`,
// which it does exactly once.
class IEnumeratorTask {
public:
    virtual ~IEnumeratorTask() = default;
    virtual Engine::Routine StartIEnumeratorTask(Run<> finishCallback) = 0;
    // Waits for a server. Such work has slots of its own, so that a slow one holds up nothing else.
    virtual bool IsFromOutside() const { return false; }
};

class IEnumeratorTaskMgr {
public:
    virtual ~IEnumeratorTaskMgr() = default;
    virtual void PostIEnumeratorTask(IEnumeratorTask* task) = 0;
};

class IResLoader {
public:
    virtual ~IResLoader() = default;
    virtual bool Add2Load(const std::string& name, ResListener listener = {}, bool lastOrder = true) = 0;
    virtual void ReleaseAllRes() = 0;
    virtual void UnloadImage(bool flag) = 0;
};

// Something the game loads by name, shared by everyone who asks for that name. Game code reaches it through a
// ResLoader, which counts the references.
class IRes : public IRefCounter, public ICacheType, public IEnumeratorTask {
public:
    virtual const std::string& name() const = 0;
    // An eResState. Setting kReady tells the listeners that the load succeeded.
    virtual short resState() const = 0;
    virtual void SetResState(short state) = 0;
    // What was loaded: a Sprite, an AudioClip, a template, as asset().As<AudioClip>().
    virtual Ref<Object> asset() const = 0;
    virtual void SetAsset(Ref<Object> asset) = 0;
    // What was loaded where that is no engine object, as a text.
    virtual const std::any& rawAsset() const = 0;
    virtual float progress() const = 0;

    // Called at once when the resource is ready, else when its load ends, then forgotten.
    virtual void RegisteResListener(const ResListener& listener) = 0;
    virtual void UnRegisteResListener(const ResListener& listener) = 0;
    // The same for the loaders themselves, which hear of it after everyone else.
    virtual void LoaderRegisteListener(const ResListener& listener) = 0;
    virtual void LoaderUnRegisteListener(const ResListener& listener) = 0;

    // Asks a bundle to let go: `flag` false leaves what was loaded from it alive. False for other kinds.
    virtual bool UnloadImage(bool flag) = 0;
    // True when loaded by this call.
    virtual bool LoadSync() = 0;
    virtual void LoadAsync() = 0;
    // The resources that must be ready before this one can load.
    virtual std::vector<std::string> GetDependResList() const = 0;
    virtual bool IsDependResLoadFinish() const = 0;
    // Unloads it. False while it is loading.
    virtual bool ReleaseRes() = 0;

    // Tells the strategy, by the resource's own kind, that it has loaded.
    virtual void AcceptLoaderStrategySync(IResLoader& loader, IResLoaderStrategy& strategy) = 0;
    virtual void AcceptLoaderStrategyAsync(IResLoader& loader, IResLoaderStrategy& strategy) = 0;
};

// What a loader tells about each resource that has finished, and when all have.
class IResLoaderStrategy {
public:
    virtual ~IResLoaderStrategy() = default;
    virtual void OnAllTaskFinish(IResLoader& loader) = 0;
    virtual void OnSyncLoadFinish(IResLoader& loader, IRes& res) = 0;
    virtual void OnSyncLoadFinish(IResLoader& loader, AssetBundleRes& res) = 0;
    virtual void OnSyncLoadFinish(IResLoader& loader, AssetRes& res) = 0;
    virtual void OnSyncLoadFinish(IResLoader& loader, InternalRes& res) = 0;
    virtual void OnAsyncLoadFinish(IResLoader& loader, IRes& res) = 0;
    virtual void OnAsyncLoadFinish(IResLoader& loader, AssetBundleRes& res) = 0;
    virtual void OnAsyncLoadFinish(IResLoader& loader, AssetRes& res) = 0;
    virtual void OnAsyncLoadFinish(IResLoader& loader, InternalRes& res) = 0;
};

// Does nothing; for strategies that care about some of the calls.
class AbstractResLoaderStrategy : public IResLoaderStrategy {
public:
    void OnAllTaskFinish(IResLoader&) override {}
    void OnSyncLoadFinish(IResLoader&, IRes&) override {}
    void OnSyncLoadFinish(IResLoader&, AssetBundleRes&) override {}
    void OnSyncLoadFinish(IResLoader&, AssetRes&) override {}
    void OnSyncLoadFinish(IResLoader&, InternalRes&) override {}
    void OnAsyncLoadFinish(IResLoader&, IRes&) override {}
    void OnAsyncLoadFinish(IResLoader&, AssetBundleRes&) override {}
    void OnAsyncLoadFinish(IResLoader&, AssetRes&) override {}
    void OnAsyncLoadFinish(IResLoader&, InternalRes&) override {}
};

// A file to fetch from a web address.
class IDownloadTask {
public:
    virtual ~IDownloadTask() = default;
    // The file to write, which also tells jobs apart.
    virtual std::string localResPath() const = 0;
    // Whether anyone still wants it.
    virtual bool needDownload() const = 0;
    virtual std::string url() const = 0;
    // As expected, in bytes.
    virtual int fileSize() const = 0;
    // Whether transport errors are worth a line in the log.
    virtual bool logError() const = 0;
    virtual void SetDownloadProgress(int totalSize, int download) = 0;
    // Called once the job was handed to the downloader.
    virtual void DeleteOldResFile() = 0;
    virtual void OnDownLoadResult(bool result) = 0;
    // Looks at what arrived before it is written; false refuses it.
    virtual bool OnValidCheck(std::string_view raw) = 0;
};

} // namespace Tovin
