#pragma once

#include "engine/base/maths.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Fires each time something that moves passes a mark, and then sets the next mark further on. Its owner
// updates it, usually once a frame.
class PositionTrigger {
public:
    enum class DirMode { X, Y, Z };
    using TargetPositionGetter = Delegate<Engine::Vec3()>;
    // Gives the way to the next mark, which must be more than 0.
    using OnTriggerActive = Delegate<float()>;

    void Init(Engine::Vec3 initTriggerPos, TargetPositionGetter positionGetter, OnTriggerActive callBack,
              DirMode dirMode);
    // Fires several times when the target came far.
    void Update();
    void AddTriggerOffset(float value) { m_TriggerPosition[INDEX] += value; }
    bool IsPassTrigger(Engine::Vec3 targetPosition) const {
        return targetPosition[INDEX] >= m_TriggerPosition[INDEX];
    }

private:
    Engine::Vec3 m_TriggerPosition{0, 0, 0};
    int INDEX = 0; // of the axis
    TargetPositionGetter m_PositionGetter;
    OnTriggerActive m_OnTriggerActive;
};

} // namespace Tovin
