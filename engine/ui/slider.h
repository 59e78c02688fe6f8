#pragma once

#include "engine/base/delegate.h"
#include "engine/ui/control.h"

namespace Engine {

class RectTransform;

// Picks a number between two ends, from left to right, by dragging or touching the wanted place.
class Slider final : public Control, public IDrag {
public:
    Slider() : Control(1) {}

    float Value() const { return m_Value; }
    // Kept within the ends.
    void SetValue(float value);
    void SetRange(float min, float max);
    // After each change, by the player or by code.
    Signal<float> onValueChanged;

    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

    template <class V> void Fields(V& v) {
        Control::Fields(v);
        v("m_Min", m_Min);
        v("m_Max", m_Max);
        v("m_HasWholeNumbers", m_HasWholeNumbers);
        v("m_Value", m_Value);
        v("m_FillRect", m_FillRect);
        v("m_HandleRect", m_HandleRect);
    }

protected:
    void OnEnabled() override;

private:
    void Follow(const PointerEvent& event);
    void Show();

    float m_Min = 0;
    float m_Max = 1;
    bool m_HasWholeNumbers = false;
    float m_Value = 0;
    // Both hang on anchors in their parents: the fill reaches to the value, the handle stands on it.
    Ref<RectTransform> m_FillRect;
    Ref<RectTransform> m_HandleRect;
};

} // namespace Engine
