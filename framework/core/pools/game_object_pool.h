#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/scene_object.h"
#include "framework/core/actors/mono_singleton.h"

namespace Tovin {

// How a pool hides the instances that lie in it.
class IGameObjectPoolStrategy {
public:
    virtual ~IGameObjectPoolStrategy() = default;
    // Prepares the pool's root, under which cached instances hang.
    virtual void ProcessContainer(SceneObject& container) = 0;
    // After an instance is handed out, or has come back.
    virtual void OnAllocate(SceneObject& object) = 0;
    virtual void OnRecycle(SceneObject& object) = 0;
};

// Hides them by an inactive root.
class DefaultPoolStrategy final : public TSingleton<DefaultPoolStrategy>, public IGameObjectPoolStrategy {
public:
    void ProcessContainer(SceneObject& container) override { container.SetActive(false); }
    void OnAllocate(SceneObject&) override {}
    void OnRecycle(SceneObject&) override {}
};

// Hides them on a layer that the UI camera doesn't see. They stay active, which is cheaper for large panels.
class UIPoolStrategy final : public TSingleton<UIPoolStrategy>, public IGameObjectPoolStrategy {
public:
    static constexpr int kUILayer = 5;
    static constexpr int kHiddenLayer = 10;

    void ProcessContainer(SceneObject& container) override;
    void OnAllocate(SceneObject& object) override;
    void OnRecycle(SceneObject& object) override;
};

// For templates whose instances have something to tidy up when they come back, or are thrown away.
class PoolObjectComponent : public Component {
public:
    virtual void OnReset2Cache() {}
};

// Instances of one template, made once and used again. They bear the pool's name, by which they find back.
class GameObjectPool {
public:
    // `maxCount` instances may lie in the pool, any number if less than 1; `initCount` are made in advance.
    // Once only.
    void InitPool(const std::string& poolName, const Ref<SceneObject>& parent, const Ref<SceneObject>& prefab,
                  int maxCount, int initCount, IGameObjectPoolStrategy* strategy = nullptr);

    // Still hangs under the pool's root: the taker gives it another parent. Nothing where no more may be
    // created.
    Ref<SceneObject> Allocate();
    // Once for each that was taken.
    void Recycle(const Ref<SceneObject>& object);
    void RemoveAllObject(bool destroySelf, bool destroyPrefab);

    const std::string& poolName() const { return m_PoolName; }
    int currentCount() const { return static_cast<int>(m_CacheStack.size()); }
    // How many may be created; any number if less than 1.
    int maxCreateCount() const { return m_MaxCreateCount; }
    void SetMaxCreateCount(int count) { m_MaxCreateCount = count; }
    int maxCacheCount() const { return m_MaxCount; }
    // What is too many then leaves the pool, but isn't destroyed.
    void SetMaxCacheCount(int count);

private:
    Ref<SceneObject> CreateObject();

    std::string m_PoolName;
    Ref<SceneObject> m_Root;
    Ref<SceneObject> m_Prefab;
    int m_MaxCount = 10;
    int m_MaxCreateCount = -1;
    IGameObjectPoolStrategy* m_Strategy = nullptr; // a singleton
    std::vector<Ref<SceneObject>> m_CacheStack;
    int m_CreateCount = 0;
};

// Pools by name.
class GameObjectPoolGroup {
public:
    explicit GameObjectPoolGroup(const Ref<SceneObject>& parent, IGameObjectPoolStrategy* strategy = nullptr)
        : m_Parent(parent), m_Strategy(strategy) {}

    bool HasPool(const std::string& poolName) const { return m_PoolMap.contains(poolName); }
    void AddPool(const std::string& poolName, const Ref<SceneObject>& prefab, int maxCount, int initCount);
    void AddPool(std::unique_ptr<GameObjectPool> pool);
    void RemovePool(const std::string& poolName, bool destroyPrefab);
    void RemoveAllPool(bool destroyPrefab);

    Ref<SceneObject> Allocate(std::string_view poolName);
    void Recycle(const std::string& poolName, const Ref<SceneObject>& object);
    // Into the pool it is named after.
    void Recycle(const Ref<SceneObject>& object);

private:
    GameObjectPool* Find(std::string_view poolName) const;

    Ref<SceneObject> m_Parent;
    IGameObjectPoolStrategy* m_Strategy;
    std::map<std::string, std::unique_ptr<GameObjectPool>, std::less<>> m_PoolMap;
};

// The pools that any code can reach by name, and the place where others are made.
class GameObjectPoolMgr final : public TMonoSingleton<GameObjectPoolMgr> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[Tools]/PoolMgr"};

    GameObjectPoolGroup& group() { return *m_Group; }
    void AddPool(const std::string& poolName, const Ref<SceneObject>& prefab, int maxCount, int initCount) {
        m_Group->AddPool(poolName, prefab, maxCount, initCount);
    }
    void RemovePool(const std::string& poolName, bool destroyPrefab) {
        m_Group->RemovePool(poolName, destroyPrefab);
    }
    void RemoveAllPool(bool destroyPrefab) { m_Group->RemoveAllPool(destroyPrefab); }
    Ref<SceneObject> Allocate(std::string_view poolName) { return m_Group->Allocate(poolName); }
    void Recycle(const std::string& poolName, const Ref<SceneObject>& object) {
        m_Group->Recycle(poolName, object);
    }
    void Recycle(const Ref<SceneObject>& object) { m_Group->Recycle(object); }

    // These stand under the manager too, but belong to the caller.
    std::unique_ptr<GameObjectPoolGroup> CreatePoolGroup(IGameObjectPoolStrategy* strategy = nullptr);
    std::unique_ptr<GameObjectPool> CreatePool(const std::string& poolName, const Ref<SceneObject>& prefab,
                                               int maxCount, int initCount,
                                               IGameObjectPoolStrategy* strategy = nullptr);

protected:
    void OnSingletonInit() override { m_Group = CreatePoolGroup(); }

private:
    std::unique_ptr<GameObjectPoolGroup> m_Group;
};

} // namespace Tovin
