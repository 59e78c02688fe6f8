/*
 * A changed setting is handed to a binding, made at the first hand-over, and OnLateFrame lets that
 * binding place the UI object. It runs while the point is in view, or once after a change wherever
 * the point is.
 */
#include "framework/ui/world/world_ui.h"

#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"

namespace Tovin {

static const Engine::RegisterComponent<WorldUIBindPos> registeredWorldUIBindPos;
static const Engine::RegisterComponent<WorldUIBindTransform> registeredWorldUIBindTransform;

void WorldUI::SetDirty() {
    m_IsDirty = true;
    if (m_Binding) m_Binding->SetDirty();
}

void WorldUI::UpdateBinding() {
    if (!m_TargetUI) return;
    SetDirty();
    OnWorldUIBinding();
}

void WorldUI::OnLateFrame() {
    // IsNeedUpdate is asked first, so the view position behind zPos is renewed even when the dirty
    // mark alone would do.
    if (!m_Binding || !(IsNeedUpdate() || m_IsDirty)) return;
    m_IsDirty = false;
    m_Binding->Update();
}

bool WorldUI::IsWorldPositionInView(Engine::Vec3 position) {
    const Ref<Engine::Camera> camera = Engine::Camera::Main();
    if (!camera) return false;
    m_ViewPos = camera->WorldToViewport(position);
    constexpr float kMargin = 0.2f;
    // A share of 1.15 still counts as in view, 1.25 doesn't.
    const auto isIn = [](float share) { return share >= -kMargin && share <= 1 + kMargin; };
    return isIn(m_ViewPos.x) && isIn(m_ViewPos.y);
}

void WorldUIBindTransform::OnWorldUIBinding() {
    if (m_FollowObject) Binding().Set(m_TargetUI, m_FollowObject, m_UIOffset, m_WorldOffset);
}
bool WorldUIBindTransform::IsNeedUpdate() {
    return m_FollowObject && IsWorldPositionInView(m_FollowObject->Position());
}

} // namespace Tovin
