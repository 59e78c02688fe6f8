#pragma once

#include "engine/scene/component_class.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/pointer_events.h"

namespace Tovin {

// Not used by the game yet.
// Takes another size while it is pressed.
class PopButton final : public Engine::Component, public Engine::IPointerDown, public Engine::IPointerUp {
public:
    void OnPointerDown(const Engine::PointerEvent&) override { Node().SetLocalScale(m_ClickDownScale); }
    void OnPointerUp(const Engine::PointerEvent&) override { Node().SetLocalScale(m_NormalScale); }

    template <class V> void Fields(V& v) {
        v("m_ClickDownScale", m_ClickDownScale);
        v("m_NormalScale", m_NormalScale);
    }

private:
    Engine::Vec3 m_ClickDownScale{0.95f, 0.95f, 0.95f};
    Engine::Vec3 m_NormalScale{1, 1, 1};
};

} // namespace Tovin
