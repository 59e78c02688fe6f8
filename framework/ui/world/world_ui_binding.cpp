/*
 * Carries a world point through the main camera's viewport into the UI camera's world and puts the
 * UI object there. Set stores what to follow, and Update does the placing, skipping it while the
 * result stays the same and nothing is dirty.
 */
#include "framework/ui/world/world_ui_binding.h"

#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

using Engine::Vec3;

void WorldUIBinding::Bind(BindMode mode, const Ref<SceneObject>& ui, Vec3 uiOffset, Vec3 worldOffset) {
    m_TargetUI = ui;
    m_UIOffset = uiOffset;
    m_WorldOffset = worldOffset;
    // A new binding must be placed even if its point is seen exactly where the last one was.
    m_IsDirty = true;
    m_BindMode = mode;
}
void WorldUIBinding::Set(const Ref<SceneObject>& ui, Vec3 position, Vec3 uiOffset, Vec3 worldOffset) {
    // Cleared before the checks, so a refused call ends the earlier binding too.
    m_BindMode = BindMode::None;
    if (!ui) return;
    m_TargetPosition = position;
    Bind(BindMode::Position, ui, uiOffset, worldOffset);
}
void WorldUIBinding::Set(const Ref<SceneObject>& ui, const Ref<SceneObject>& worldObject, Vec3 uiOffset,
                         Vec3 worldOffset) {
    m_BindMode = BindMode::None;
    if (!ui || !worldObject) return;
    m_TargetObject = worldObject;
    Bind(BindMode::Transform, ui, uiOffset, worldOffset);
}

void WorldUIBinding::Update() {
    if (m_BindMode == BindMode::None) return;
    try {
        const Vec3 point =
            (m_BindMode == BindMode::Transform ? m_TargetObject->Position() : m_TargetPosition) +
            m_WorldOffset;
        const Ref<Engine::Camera> uiCamera = UIMgr::S->uiRoot()->uiCamera();
        const Vec3 seen = uiCamera->ViewportToWorld(Engine::Camera::Main()->WorldToViewport(point));
        if (!m_IsDirty && seen == m_OldPos) return;

        m_IsDirty = false;
        // Kept without the flattening and offset below, so the comparison above sees only movement
        // of the point or the cameras.
        m_OldPos = seen;
        m_TargetUI->SetPosition(seen);
        Vec3 local = m_TargetUI->LocalPosition();
        local.z = 0;
        // Local (40, 10, 7) with offset (0, 30, 0) ends at (40, 40, 0).
        m_TargetUI->SetLocalPosition(local + m_UIOffset);
    } catch (const std::exception& error) {
        Log::e(error);
    }
}

} // namespace Tovin
