/*
 * Keeps each pool's size as it was when the pool was added; later changes show after the next
 * UpdateState, which asks the pools again through the pointers kept here.
 */
#include "framework/core/pools/object_pool_observer.h"

#include "engine/scene/component_class.h"

namespace Tovin {

static const Engine::RegisterComponent<ObjectPoolObserver> registeredObjectPoolObserver;

void ObjectPoolObserver::AddObserverObject(std::string name, const CountObserverAble& obj) {
    m_PoolTypeArray.push_back(std::move(name));
    m_PoolCount.push_back(obj.currentCount());
    m_ObserverObjectList.push_back(&obj);
}

void ObjectPoolObserver::UpdateState() {
    for (size_t i = 0; i < m_ObserverObjectList.size(); ++i)
        m_PoolCount[i] = m_ObserverObjectList[i]->currentCount();
}

} // namespace Tovin
