#pragma once

#include "engine/scene/component_class.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Deactivates its object some seconds of game time after it was activated.
class AutoDisableBehaviour final : public Component {
public:
    float delayTime() const { return m_DelayTime; }
    // From the next activation on. 0 or less: never.
    void SetDelayTime(float seconds) { m_DelayTime = seconds; }

    template <class V> void Fields(V& v) { v("m_DelayTime", m_DelayTime); }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnTimeReach(int tick);

    float m_DelayTime = -1;
    int m_TimeItemID = 0;
};

} // namespace Tovin
