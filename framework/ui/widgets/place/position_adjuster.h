#pragma once

#include "engine/flow/tweens.h"
#include "engine/scene/component_class.h"
#include "engine/scene/rect_transform.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Opens a tip where the player taps, towards the middle of the screen.
class PositionAdjuster final : public Component {
public:
    void AdjustPosition();

    template <class V> void Fields(V& v) {
        v("m_Root", m_Root);
        v("m_Offset", m_Offset);
        v("m_AnimTime", m_AnimTime);
        v("m_AnimEase", m_AnimEase);
    }

protected:
    void OnWake() override;

private:
    Ref<Engine::RectTransform> m_Root; // the tip
    Engine::Vec2 m_Offset{0, 0};       // from the finger
    float m_AnimTime = 0.2f;           // of its growing; 0: none
    Engine::Ease m_AnimEase = Engine::Ease::OutQuint;
    Engine::Rect m_ParentRect; // which the tip shouldn't leave
};

} // namespace Tovin
