/*
 * Keeps scene objects for reuse instead of creating and destroying them each time. A pool copies
 * its prefab, hands out the copy that came back last and makes a new one when none is waiting;
 * Recycle hangs it under the pool's root again or destroys it if there is no room. Groups find
 * pools by name, and the manager gives groups and single pools its own node as parent. A strategy
 * is told of each handing out and each return to the cache.
 */
#include "framework/core/pools/game_object_pool.h"

#include <algorithm>

#include "engine/flow/animated_element.h"
#include "framework/core/log/log.h"
#include "framework/ui/ui_tools.h"

namespace Tovin {

void UIPoolStrategy::ProcessContainer(SceneObject& container) {
    // Resting UI objects are moved to a hidden layer, not switched off, so OnAllocate must bring
    // them back to the UI layer.
    UITools::SetObjectLayer(container, kHiddenLayer);
}
void UIPoolStrategy::OnAllocate(SceneObject& object) { UITools::SetObjectLayer(object, kUILayer); }
void UIPoolStrategy::OnRecycle(SceneObject& object) { UITools::SetObjectLayer(object, kHiddenLayer); }

static const Engine::RegisterComponent<PoolObjectComponent> registeredPoolObjectComponent;

// --- one pool ---

void GameObjectPool::InitPool(const std::string& poolName, const Ref<SceneObject>& parent,
                              const Ref<SceneObject>& prefab, int maxCount, int initCount,
                              IGameObjectPoolStrategy* strategy) {
    // The prefab marks a pool as set up. A call without one changes nothing, so a later call can
    // still succeed.
    if (m_Prefab) {
        Log::e("Already Init GameObjectPool.");
        return;
    }
    if (!prefab) return;
    m_Strategy = strategy ? strategy : DefaultPoolStrategy::S.Get();
    m_PoolName = poolName;
    m_Root = SceneObject::Create(poolName);
    m_Root->SetParent(parent);
    m_Strategy->ProcessContainer(*m_Root);

    m_Prefab = prefab;
    m_MaxCount = maxCount;
    // With room for 4, asking for 10 makes 4; the other 6 would be destroyed by Recycle at once. A
    // maximum of 0 or less means no limit.
    if (maxCount > 0) initCount = std::min(initCount, maxCount);
    for (int i = 0; i < initCount; ++i) Recycle(CreateObject());
}

Ref<SceneObject> GameObjectPool::CreateObject() {
    // Limits how many are ever made, unlike m_MaxCount, which limits how many lie waiting.
    // Destroying an object doesn't lower the count.
    if (m_MaxCreateCount > 0 && m_CreateCount >= m_MaxCreateCount) return {};
    ++m_CreateCount;
    const Ref<SceneObject> object = Instantiate(m_Prefab, m_Root);
    // The group's Recycle without a pool name finds the pool by this name, so users mustn't rename
    // the object.
    object->SetName(m_PoolName);
    return object;
}

Ref<SceneObject> GameObjectPool::Allocate() {
    Ref<SceneObject> object;
    // One that others destroyed while it lay here is passed over.
    while (!object && !m_CacheStack.empty()) {
        object = m_CacheStack.back();
        m_CacheStack.pop_back();
    }
    if (!object) {
        if (!m_Prefab) {
            Log::e("GameObjectPool Not Init With Prefab.");
            return {};
        }
        object = CreateObject();
    }
    if (!object) return {};
    // A reused object still carries the state its last user left, so its animation is restarted
    // before the strategy brings it out.
    Engine::AnimatedElement::StartAnew(*object);
    m_Strategy->OnAllocate(*object);
    return object;
}

void GameObjectPool::Recycle(const Ref<SceneObject>& object) {
    if (!object) return;
    const Ref<PoolObjectComponent> component = object->Get<PoolObjectComponent>();
    // Without a root there is no room either: objects still out when the pool was removed are
    // destroyed as they return. An object must come back once per allocation, as the stack isn't
    // searched for it.
    const bool hasRoom = m_Root && (m_MaxCount < 1 || currentCount() < m_MaxCount);
    if (!hasRoom) {
        // The component is told in both cases, here while the object still exists.
        if (component) component->OnReset2Cache();
        Destroy(object);
        return;
    }
    object->SetParent(m_Root, false); // else it would keep the scale of what it hung on
    m_Strategy->OnRecycle(*object);
    m_CacheStack.push_back(object);
    if (component) component->OnReset2Cache();
}

void GameObjectPool::RemoveAllObject(bool destroySelf, bool destroyPrefab) {
    if (destroyPrefab) {
        Destroy(m_Prefab);
        // Without a prefab, Allocate logs and returns nothing, and InitPool is possible again.
        m_Prefab.Reset();
    }
    if (destroySelf) {
        // Allocate leaves objects under the root, so those handed out but never moved elsewhere go
        // too.
        Destroy(m_Root); // and with it what hangs there
        m_Root.Reset();
    } else {
        for (const Ref<SceneObject>& object : m_CacheStack) Destroy(object);
    }
    m_CacheStack.clear();
}

void GameObjectPool::SetMaxCacheCount(int count) {
    m_MaxCount = count;
    if (count > 0 && currentCount() > count) m_CacheStack.resize(static_cast<size_t>(count));
}

// --- pools by name ---

GameObjectPool* GameObjectPoolGroup::Find(std::string_view poolName) const {
    const auto found = m_PoolMap.find(poolName);
    return found == m_PoolMap.end() ? nullptr : found->second.get();
}

void GameObjectPoolGroup::AddPool(const std::string& poolName, const Ref<SceneObject>& prefab, int maxCount,
                                  int initCount) {
    if (HasPool(poolName)) {
        Log::w("Already Init GameObjectPool:" + poolName);
        return;
    }
    auto pool = std::make_unique<GameObjectPool>();
    pool->InitPool(poolName, m_Parent, prefab, maxCount, initCount, m_Strategy);
    // Entered even if the prefab was empty; Allocate on such a pool logs an error and returns
    // nothing.
    m_PoolMap[poolName] = std::move(pool);
}

void GameObjectPoolGroup::AddPool(std::unique_ptr<GameObjectPool> pool) {
    // The name is copied before the pool is moved from. The pool mustn't be null.
    const std::string poolName = pool->poolName();
    // If the name is taken, the pool already there stays and the new one is deleted.
    m_PoolMap.try_emplace(poolName, std::move(pool));
}

void GameObjectPoolGroup::RemovePool(const std::string& poolName, bool destroyPrefab) {
    if (GameObjectPool* const pool = Find(poolName)) {
        // Comes before erase, because the pool is needed to reach its objects.
        pool->RemoveAllObject(true, destroyPrefab);
        m_PoolMap.erase(poolName);
    }
}

void GameObjectPoolGroup::RemoveAllPool(bool destroyPrefab) {
    for (const auto& [poolName, pool] : m_PoolMap) pool->RemoveAllObject(true, destroyPrefab);
    m_PoolMap.clear();
}

Ref<SceneObject> GameObjectPoolGroup::Allocate(std::string_view poolName) {
    if (GameObjectPool* const pool = Find(poolName)) return pool->Allocate();
    Log::e("Allocate Not Find Pool:" + std::string(poolName));
    return {};
}

void GameObjectPoolGroup::Recycle(const std::string& poolName, const Ref<SceneObject>& object) {
    if (GameObjectPool* const pool = Find(poolName)) pool->Recycle(object);
    else Log::e("Recycle Not Find Pool:" + poolName);
}

void GameObjectPoolGroup::Recycle(const Ref<SceneObject>& object) {
    if (object) Recycle(object->Name(), object);
}

// --- the manager ---

std::unique_ptr<GameObjectPoolGroup> GameObjectPoolMgr::CreatePoolGroup(IGameObjectPoolStrategy* strategy) {
    // The group passes this strategy to the pools it creates, so it must outlive them; null
    // selects the default one.
    return std::make_unique<GameObjectPoolGroup>(&Node(), strategy);
}

std::unique_ptr<GameObjectPool> GameObjectPoolMgr::CreatePool(const std::string& poolName,
                                                              const Ref<SceneObject>& prefab, int maxCount,
                                                              int initCount,
                                                              IGameObjectPoolStrategy* strategy) {
    auto pool = std::make_unique<GameObjectPool>();
    pool->InitPool(poolName, &Node(), prefab, maxCount, initCount, strategy);
    // The caller owns the pool and may hand it to a group's AddPool.
    return pool;
}

} // namespace Tovin
