#pragma once

#include "engine/scene/look.h"
#include "engine/ui/image.h"
#include "engine/ui/pointer_events.h"

namespace Engine {

// Base of what the player operates. It answers the finger at once: it gives way while pressed and springs
// back after, and shows when it can't be used. Pressing one selects it.
class Control : public Component,
                public IPointerDown,
                public IPointerUp,
                public IPointerEnter,
                public IPointerExit {
public:
    // By itself and by all canvas groups above it.
    bool IsInteractable() const;
    void SetInteractable(bool interactable) { m_IsInteractable = interactable; }

    // The graphic that takes the colours and sprites below; by default the one on the same object. On pressed
    // sprites the face lies lower, and what stands below the graphic sinks with it.
    Ref<Graphic> TargetGraphic() const;
    void SetTargetGraphic(Ref<Graphic> graphic) { m_TargetGraphic = std::move(graphic); }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;

    template <class V> void Fields(V& v) {
        v("m_IsInteractable", m_IsInteractable);
        v("m_TargetGraphic", m_TargetGraphic);
        v("m_PressedScale", m_PressedScale);
        v("m_PressedColor", m_PressedColor);
        v("m_DisabledColor", m_DisabledColor);
        v("m_PressedSprite", m_PressedSprite);
        v("m_DisabledSprite", m_DisabledSprite);
    }

protected:
    explicit Control(float pressedScale = 0.94f) : m_PressedScale(pressedScale) {}

    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void ShowLook();

    bool m_IsInteractable = true;
    Ref<Graphic> m_TargetGraphic;
    float m_PressedScale;
    Color m_PressedColor{0.9f, 0.9f, 0.9f, 1};
    Color m_DisabledColor{0.85f, 0.85f, 0.85f, 0.55f};
    Ref<Sprite> m_PressedSprite;
    Ref<Sprite> m_DisabledSprite;

    bool m_IsPressed = false;
    bool m_IsUnderFinger = false;
    bool m_LooksInteractable = true;

    // A spring between rest (0) and pressed (1).
    float m_Give = 0;
    float m_GiveSpeed = 0;
    Look m_GiveLook;
    Look m_SunkLook; // of what stands on the face
};

} // namespace Engine
