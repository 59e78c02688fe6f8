/*
 * Drives three effects anew in each frame. EffectMask hands its rectangle to the particle
 * materials below it, UIClipMask shrinks a hole onto its target, and AlphaGradient sets a
 * graphic's alpha by its place among its siblings. Both masks convert world points through the
 * screen into canvas space and only set material properties; the cutting itself is left to the
 * materials.
 */
#include "framework/ui/effects/masks.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/render/particle_system.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

static const Engine::RegisterComponent<EffectMask> registeredEffectMask;
static const Engine::RegisterComponent<UIClipMask> registeredUIClipMask;
static const Engine::RegisterComponent<AlphaGradient> registeredAlphaGradient;

using Engine::Vec2;
using Engine::Vec3;

void EffectMask::OnLateFrame() {
    const Ref<UIRoot> root = UIMgr::S->uiRoot();
    const Vec2 screen = Engine::ToScreen(Node().Position(), root->uiCamera());
    const auto point = Engine::FromScreen(*root->rootCanvas()->Node().Rect(), screen, root->uiCamera());
    // Without a point the bounds of the frame before are kept and handed on.
    if (point) {
        const Engine::Rect rect = Node().Rect()->LocalRect();
        // A rectangle from -50 to 50 whose object is at 200 gives 150 to 250, which the materials
        // get as 1.5 to 2.5.
        minX = rect.min.x + point->x, maxX = rect.Max().x + point->x;
        minY = rect.min.y + point->y, maxY = rect.Max().y + point->y;
    }
    for (const auto& particles : Node().GetAllInChildren<Engine::ParticleSystem>()) {
        const Ref<Engine::Material> look = particles->OwnMaterial();
        if (!look) continue;
        look->SetFloat("_MinX", minX / 100);
        look->SetFloat("_MinY", minY / 100);
        look->SetFloat("_MaxX", maxX / 100);
        look->SetFloat("_MaxY", maxY / 100);
    }
}

Vec2 UIClipMask::ToCanvas(Vec3 world) const {
    const auto camera = canvas->GetCamera();
    return Engine::FromScreen(*canvas->Node().Rect(), Engine::ToScreen(world, camera), camera)
        .value_or(Vec2(0));
}

void UIClipMask::OnWake() {
    const Ref<SceneObject> object = Engine::FindObject("Canvas");
    canvas = object ? object->Get<Engine::Canvas>() : nullptr;
    material = Node().Get<Engine::Image>()->GetMaterial();
    Aim();
    m_Test.Show("Test");
    m_Test.SetOnClick(Bind<&UIClipMask::Aim>(this));
}

void UIClipMask::Aim() {
    if (!canvas || !material || !target) return;
    const auto corners = target->Node().Rect()->WorldCorners();
    // Half the diagonal, so in effect a radius: a target of 60 by 80 has a diagonal of 100 and
    // gives 50.
    diameter = glm::distance(ToCanvas(corners[0]), ToCanvas(corners[2])) / 2;
    const Vec2 center = ToCanvas((corners[0] + corners[2]) / 2.0f);
    material->SetVector("_Center", {center, 0, 0});
    for (const Vec3& corner : canvas->Node().Rect()->WorldCorners()) {
        // Starts at the distance to the farthest corner of the canvas, so that the hole first
        // uncovers all of it.
        current = std::max(current, glm::distance(ToCanvas(corner), center));
    }
    material->SetFloat("_Silder", current);
}

// A spring without overshoot that gets most of the way in the smoothing time.
static float SmoothDamp(float from, float to, float& velocity, float smoothTime, float seconds) {
    // The exact course of a critically damped spring, so it doesn't depend on how the time is cut
    // into frames. From 100 towards 0, at rest, with a smoothing time of 0.3, a step of 0.3
    // seconds has a decay of about 0.135 and a pull of 200, and ends near 40.6.
    const float stiffness = 2 / smoothTime;
    const float decay = std::exp(-stiffness * seconds);
    const float away = from - to;
    const float pull = (velocity + stiffness * away) * seconds;
    velocity = (velocity - stiffness * pull) * decay;
    return to + (away + pull) * decay;
}

void UIClipMask::OnFrame() {
    if (!material) return;
    const float next = SmoothDamp(current, diameter, yVelocity, 0.3f, Engine::Clock::FrameTime());
    if (std::abs(next - current) < 0.0001f) return;
    current = next;
    material->SetFloat("_Silder", current);
}

void AlphaGradient::OnWake() {
    if (!m_Target) m_Target = Node().Get<Engine::Graphic>();
}
void AlphaGradient::OnFrame() {
    const Ref<SceneObject> parent = Node().Parent();
    if (!m_Target || !parent) return;
    const auto count = static_cast<float>(parent->ChildCount());
    // Among ten siblings the step is 0.1: the last gets 0.9, and the first would get 0 but is held
    // at 0.2. Among three, m_MaxStep caps the step at 0.2, which gives 0.4, 0.6 and 0.8.
    const float step = std::min(m_MaxStep, 1 / count);
    const float after = count - static_cast<float>(Node().SiblingIndex());
    m_Target->SetAlpha(std::clamp(1 - step * after, 0.2f, 1.0f));
}

} // namespace Tovin
