#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "framework/core/pools/object_pool.h"

namespace Tovin {

// Not used by the game yet.
// Shows a developer how much lies in pools. The three lists go side by side.
class ObjectPoolObserver : public Engine::Component {
public:
    // The pool outlives this component.
    void AddObserverObject(std::string name, const CountObserverAble& obj);
    // Counts anew.
    void UpdateState();

    const std::vector<std::string>& poolTypes() const { return m_PoolTypeArray; }
    const std::vector<int>& poolCounts() const { return m_PoolCount; }

private:
    std::vector<std::string> m_PoolTypeArray;
    std::vector<int> m_PoolCount;
    std::vector<const CountObserverAble*> m_ObserverObjectList;
};

} // namespace Tovin
