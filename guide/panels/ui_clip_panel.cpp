/*
 * Closes a circle in on a node by feeding a centre and a shrinking radius to a material.
 * UIClipPanel finds the UIClipImage among its children and hands it the target; ShowClip sets the
 * start and end radius in the canvas's own space, and OnFrame moves the current one towards the
 * end. Without the shader there is no material, and both methods do nothing.
 */
#include "guide/panels/ui_clip_panel.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/render/shader.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphic.h"
#include "framework/ui/ui_mgr.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<UIClipImage> clipImageRegistered;
static const Engine::RegisterComponent<UIClipPanel> clipPanelRegistered;

void UIClipImage::OnWake() {
    const auto shader = Engine::Shader::Find("UI/UIClipImage");
    if (!shader) return;
    m_Material = std::make_unique<Engine::Material>(shader);
    // The graphic gets a bare pointer; this component owns the material and has to keep it while
    // the graphic draws with it.
    Node().Get<Engine::Graphic>()->SetMaterial(m_Material.get());
}

void UIClipImage::ShowClip(const Tovin::SceneObject& target, float radius, Engine::Vec3 offset) {
    if (!m_Material || !target.Rect()) return;
    const Tovin::SceneObject& canvas = Tovin::UIMgr::S->uiRoot()->rootCanvas()->Node();
    const auto corners = target.Rect()->WorldCorners();
    const Engine::Vec2 low(canvas.ToLocal(corners[0])), high(canvas.ToLocal(corners[2]));
    const Engine::Vec2 center = (low + high) * 0.5f;
    // Half the diagonal, so the circle goes around the node's corners: a node of 60 by 80 gives
    // 50, and a radius of 70 would win over that.
    m_Diameter = std::max(radius, glm::distance(low, high) / 2);
    // The start radius reaches at least the canvas corner farthest from the centre.
    for (const Engine::Vec3 corner : canvas.Rect()->WorldCorners())
        m_Current = std::max(m_Current, glm::distance(Engine::Vec2(canvas.ToLocal(corner)), center));
    m_Material->SetVector("_Center", {center, 0, 0});
    m_Material->SetVector("_Offset", {offset, 0});
    m_Material->SetFloat("_Silder", m_Current);
}

// A spring without any swing, which is all but there after 0.3 s.
void UIClipImage::OnFrame() {
    // Before the first ShowClip both are 0, so this also keeps an unused picture idle.
    if (!m_Material || std::abs(m_Current - m_Diameter) < 0.01f) return;
    constexpr float kStiffness = 2 / 0.3f;
    const float time = Engine::Clock::FrameTime();
    const float away = m_Current - m_Diameter;
    // The exact solution for the step, so the frame rate does not change the path: 100 away and at
    // rest, one step of 0.15 s leaves about 73.6, and a second one about 40.6, the same as a
    // single step of 0.3 s.
    const float pull = (m_VelocityY + kStiffness * away) * time;
    const float decay = std::exp(-kStiffness * time);
    m_VelocityY = (m_VelocityY - kStiffness * pull) * decay;
    m_Current = m_Diameter + (away + pull) * decay;
    m_Material->SetFloat("_Silder", m_Current);
}

void UIClipPanel::OnUIInit() { m_ClipImage = Node().GetInChildren<UIClipImage>(); }

void UIClipPanel::OnPanelOpen(Tovin::Args args) {
    const auto target = args.Get<Tovin::Ref<Tovin::SceneObject>>(0);
    if (target && m_ClipImage) m_ClipImage->ShowClip(*target, args.Get<float>(1), args.Get<Engine::Vec3>(2));
}

} // namespace Corvanta::Game
