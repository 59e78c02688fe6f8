/*
 * Feeds a shader the place and size of a hole over the target, measured again on each frame so
 * that the hole follows a node that moves. SetTarget only stores the node; the scroll view around
 * it is looked up in a later OnFrame.
 */
#include "framework/guide/panels/guide_highlight_mask.h"

#include <algorithm>

#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/scroll_view.h"
#include "framework/ui/ui_mgr.h"
#include "framework/ui/widgets/place/rect_transform_helper.h"

namespace Tovin {

using Engine::Vec2;
using Engine::Vec4;

static const Engine::RegisterComponent<GuideHighlightMask> registeredGuideHighlightMask;

void GuideHighlightMask::OnWake() {
    if (!m_RawImage) m_RawImage = Node().Get<Engine::RawImage>();
    if (!m_RawImage || !m_Material) return;
    // A copy, so that what is set here doesn't reach others that use m_Material.
    m_OwnMaterial = m_Material->Copy();
    m_RawImage->SetMaterial(m_OwnMaterial.get());
    m_RawImage->SetColor(Engine::Color::Black());
}

void GuideHighlightMask::SetTarget(const Ref<SceneObject>& target) {
    m_Target = target;
    m_IsDirty = true;
}

void GuideHighlightMask::OnFrame() {
    if (!m_Target || !m_Target->Rect() || !m_OwnMaterial) return;
    // The parents are walked once per SetTarget, so a target that moves into another scroll view
    // has to be set again.
    if (std::exchange(m_IsDirty, false)) {
        const auto view = m_Target->GetInParents<Engine::ScrollView>();
        m_ScrollView = view ? &view->Node() : nullptr;
    }
    Engine::Material& material = *m_OwnMaterial;
    const auto [min, max] = RectTransformHelper::GetRectTransformViewPort(m_Target->Rect());
    // A little smaller than the node, whose edge is mostly soft.
    const Vec2 half = (max - min) * 0.49f;
    // For a node from 0.2 to 0.6 the centre is 0.4 and the half width 0.196, which makes the hole
    // 98% as wide.
    material.SetFloat("_CenterX", (min.x + max.x) / 2);
    material.SetFloat("_CenterY", (min.y + max.y) / 2);
    material.SetFloat("_Width", half.x);
    material.SetFloat("_Height", half.y);
    material.SetFloat("_Radio", 1 / UIMgr::S->uiRoot()->uiCamera()->Aspect());
    material.SetFloat("_Shape", static_cast<float>(m_Shape));
    if (m_Shape == Shape::CircleSquare)
        material.SetFloat("_Radium", std::min(half.x, half.y) * m_RadiumRadio);
    material.SetFloat("_CheckEdge", m_ScrollView ? 1.0f : -1.0f);
    if (!m_ScrollView) return;
    // Read on each frame, as the scroll view can move too.
    const auto [edgeMin, edgeMax] = RectTransformHelper::GetRectTransformViewPort(m_ScrollView->Rect());
    material.SetVector("_Edge", {edgeMin, edgeMax});
}

} // namespace Tovin
