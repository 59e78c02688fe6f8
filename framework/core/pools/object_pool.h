#pragma once

#include <algorithm>
#include <concepts>
#include <memory>
#include <vector>

#include "framework/core/actors/singleton.h"

namespace Tovin {

// What a pool may keep for reuse. `cacheFlag` is set exactly while it lies in a pool.
class ICacheAble {
public:
    virtual ~ICacheAble() = default;
    // Clears all that the next user must not see. Called when it comes back, not when it goes out.
    virtual void OnCacheReset() = 0;

    bool cacheFlag() const { return m_CacheFlag; }
    void SetCacheFlag(bool isCached) { m_CacheFlag = isCached; }

private:
    bool m_CacheFlag = false;
};

// Knows its own pool and gives itself back.
class ICacheType {
public:
    virtual ~ICacheType() = default;
    virtual void Recycle2Cache() = 0;
};

class CountObserverAble {
public:
    virtual ~CountObserverAble() = default;
    virtual int currentCount() const = 0;
};

// The one pool of all T that come and go often. For the main thread. What it hands out belongs to the taker
// until recycled: from then on every Ref and Delegate to it is empty. What a full pool turns away is reset
// and deleted.
//
// A pooled class has a static Allocate that takes one from here and fills it, and a Recycle2Cache.
template <class T> class ObjectPool final : public TSingleton<ObjectPool<T>>, public CountObserverAble {
public:
    // The one that came back last, else a new one; nothing where no more may be created.
    T* Allocate() {
        std::unique_ptr<T> taken;
        if (!m_CacheStack.empty()) {
            taken = std::move(m_CacheStack.back());
            m_CacheStack.pop_back();
        } else {
            const bool mayCreate = m_MaxCreateCount == 0 || m_CreateCount < m_MaxCreateCount;
            if (!mayCreate) return nullptr;
            ++m_CreateCount;
            taken = std::make_unique<T>();
        }
        taken->SetCacheFlag(false);
        return taken.release();
    }

    // Any T made with new may come in. False, and nothing changes, for one that already lies in the pool;
    // false also where the pool is full.
    bool Recycle(T* object) {
        if (!object || object->cacheFlag()) return false;
        std::unique_ptr<T> returned(object);
        const bool isFull = m_MaxCount > 0 && currentCount() >= m_MaxCount;
        if (!isFull) returned->SetCacheFlag(true);
        returned->OnCacheReset();
        if constexpr (std::derived_from<T, Object>) returned->RenewLife();
        if (isFull) return false;
        m_CacheStack.push_back(std::move(returned));
        return true;
    }

    // Sets the cache limit and creates objects in advance, which don't count as created.
    void Init(int maxCount, int initCount) {
        m_MaxCount = maxCount;
        if (maxCount > 0) initCount = std::min(initCount, maxCount);
        while (currentCount() < initCount) Recycle(new T);
    }

    // How many may lie here; 0 or less for any number.
    int maxCacheCount() const { return m_MaxCount; }
    void SetMaxCacheCount(int count) {
        m_MaxCount = count;
        if (count > 0 && currentCount() > count) m_CacheStack.resize(static_cast<size_t>(count));
    }
    // How many Allocate may create: 0 for any number, less for none at all.
    int maxCreateCount() const { return m_MaxCreateCount; }
    void SetMaxCreateCount(int count) { m_MaxCreateCount = count; }

    int currentCount() const override { return static_cast<int>(m_CacheStack.size()); }

private:
    int m_MaxCount = 0;
    std::vector<std::unique_ptr<T>> m_CacheStack;
    int m_CreateCount = 0;
    int m_MaxCreateCount = 0;
};

// Holds what was taken from the pool and gives it back:
//     Pooled<OpenParam> param(ObjectPool<OpenParam>::S->Allocate());
struct Recycler {
    template <class T> void operator()(T* object) const { ObjectPool<T>::S->Recycle(object); }
};
template <class T> using Pooled = std::unique_ptr<T, Recycler>;

// Lists that keep their memory between uses.
template <class T> class ListPool {
public:
    static std::vector<T> Allocate() {
        if (m_CacheStack.empty()) return {};
        std::vector<T> list = std::move(m_CacheStack.back());
        m_CacheStack.pop_back();
        return list;
    }
    static void Recycle(std::vector<T>&& list) {
        list.clear();
        m_CacheStack.push_back(std::move(list));
    }

private:
    static inline std::vector<std::vector<T>> m_CacheStack;
};

} // namespace Tovin
