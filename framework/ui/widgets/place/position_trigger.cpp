/*
 * Compares a position with a mark along one axis and calls back for each mark reached. Init has to
 * come first, as Update does nothing without a getter.
 */
#include "framework/ui/widgets/place/position_trigger.h"

#include "framework/core/log/log.h"

namespace Tovin {

void PositionTrigger::Init(Engine::Vec3 initTriggerPos, TargetPositionGetter positionGetter,
                           OnTriggerActive callBack, DirMode dirMode) {
    m_TriggerPosition = initTriggerPos;
    m_PositionGetter = std::move(positionGetter);
    m_OnTriggerActive = std::move(callBack);
    INDEX = static_cast<int>(dirMode);
}

void PositionTrigger::Update() {
    if (!m_PositionGetter) return;
    const Engine::Vec3 position = m_PositionGetter();
    // With the mark at 10, steps of 10 and the target at 25, it fires at 10 and 20 and leaves the
    // mark at 30.
    while (IsPassTrigger(position)) {
        const float before = m_TriggerPosition[INDEX];
        AddTriggerOffset(m_OnTriggerActive());
        if (m_TriggerPosition[INDEX] > before) continue;
        // It would fire for ever.
        m_TriggerPosition[INDEX] = before;
        return Log::e("PositionTrigger: the next position must lie ahead");
    }
}

} // namespace Tovin
