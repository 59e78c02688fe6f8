/*
 * Watches the pointer while one node is singled out and hands presses, releases and clicks on to
 * it. Block sets the hide mask and adds OnUpdate to the frame updates; Unblock undoes both, so
 * whoever calls Block has to call Unblock at its end. In between, OnUpdate first renews or lifts
 * the mask as CanBeTouched says, then follows the pointer and reports a complete tap through
 * OnClickUpOnTarget.
 */
#include "framework/guide/commands/tap_target_command.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/raycaster.h"
#include "framework/core/start/app_loop_mgr.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

using Engine::Input;
using Engine::PointerEvent;
using Engine::PointerEvents;

void TapTargetCommand::Block(const Ref<SceneObject>& target) {
    m_TargetButton = target;
    m_HasDown = false;
    if (!target) return;
    WatchTarget(target);
    SetBlocking(true);
    AppLoopMgr::S->onUpdate.Add(Bind<&TapTargetCommand::OnUpdate>(this));
}

void TapTargetCommand::Unblock() {
    SetBlocking(false);
    AppLoopMgr::S->onUpdate.Remove(Bind<&TapTargetCommand::OnUpdate>(this));
}

void TapTargetCommand::SetBlocking(bool isBlocking) {
    // Only a change reaches UIMgr, so the call that OnUpdate makes every frame doesn't set the
    // same mask again.
    if (std::exchange(m_IsBlocking, isBlocking) == isBlocking) return;
    UIMgr::S->SetTopPanelHideMask(isBlocking ? PanelHideMask::UnInteractive : PanelHideMask::None);
}

void TapTargetCommand::OnUpdate() {
    // The list of updates may still call a command that finished in this frame.
    if (!isRunning()) return;
    // A node that is gone ends the watching, while one that is out of reach just lifts the mask
    // until it can be touched again.
    if (!m_TargetButton) return Unblock();
    SetBlocking(CanBeTouched());
    if (Input::PointerWentDown() && CheckIsTouchInTarget()) {
        m_HasDown = true;
        PointerEvents::Send(&Engine::IPointerDown::OnPointerDown, m_TargetButton, Pointer());
    }
    // The release goes to the node even if the pointer has slid off it since the press, so that it
    // gets a matching pair. Only a release that is still on the node counts as a tap.
    if (!m_HasDown || !Input::PointerWentUp()) return;
    m_HasDown = false;
    PointerEvents::Send(&Engine::IPointerUp::OnPointerUp, m_TargetButton, Pointer());
    if (CheckIsTouchInTarget()) OnClickUpOnTarget();
}

void TapTargetCommand::ClickTarget() {
    PointerEvents::Send(&Engine::IPointerClick::OnPointerClick, m_TargetButton, Pointer());
}

PointerEvent TapTargetCommand::Pointer() const {
    PointerEvent event;
    event.position = event.pressPosition = Input::PointerPosition();
    event.hit = m_TargetButton;
    return event;
}

bool TapTargetCommand::CheckIsTouchInTarget() {
    // Each is asked: a label may lie over the node, and derived classes tell them apart.
    const auto hits = HitsAt(Input::PointerPosition());
    return std::count_if(hits.begin(), hits.end(),
                         [this](const auto& hit) { return IsHitWhiteObject(*hit); }) > 0;
}

bool TapTargetCommand::IsHitWhiteObject(const SceneObject& hit) { return hit.IsInside(*m_TargetButton); }

// What its own canvas has at that point, although that is blocked.
std::vector<Ref<SceneObject>> TapTargetCommand::HitsAt(Engine::Vec2 screenPoint) const {
    std::vector<Ref<SceneObject>> nodes;
    const auto raycaster = m_TargetButton ? m_TargetButton->GetInParents<Engine::Raycaster>() : nullptr;
    if (!raycaster) return nodes;
    std::vector<Engine::RaycastHit> hits;
    raycaster->Raycast(screenPoint, hits);
    for (const auto& hit : hits) nodes.emplace_back(&hit.Node());
    return nodes;
}

// Its panel may be hidden, or on its way.
bool TapTargetCommand::CanBeTouched() const {
    const Engine::RectTransform* const rect = m_TargetButton->Rect();
    const auto canvas = m_TargetButton->GetInParents<Engine::Canvas>();
    if (!rect || !canvas) return false;
    const Engine::Vec2 center = ToScreen(*rect, rect->LocalRect().Center(), canvas->GetCamera());
    // The center decides: a node whose edge still shows but whose center is off the screen counts
    // as out of reach.
    if (!Engine::Rect{{0, 0}, Engine::Renderer::ScreenSize()}.Contains(center)) return false;
    const auto hits = HitsAt(center);
    // This asks IsInside, not IsHitWhiteObject, so a derived class that changes what counts as a
    // tap doesn't change when the panels are blocked.
    return std::any_of(hits.begin(), hits.end(),
                       [this](const auto& hit) { return hit->IsInside(*m_TargetButton); });
}

} // namespace Tovin
