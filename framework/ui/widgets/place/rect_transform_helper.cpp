/*
 * Places and sizes UI rectangles from geometry taken elsewhere. One part projects a rectangle's
 * corners through its canvas's camera, one sets position and size from given corner points on each
 * call, and one copies another rectangle's size plus an offset on every OnFrame.
 */
#include "framework/ui/widgets/place/rect_transform_helper.h"

#include "engine/ui/canvas.h"
#include "framework/core/scene/helper_scene.h"

namespace Tovin {

using Engine::Vec2;

static const Engine::RegisterComponent<RectTransformModify> modifyRegistered;
static const Engine::RegisterComponent<SizeAdjuster> sizeRegistered;

std::array<Vec2, 2> RectTransformHelper::GetRectTransformViewPort(const Ref<Engine::RectTransform>& rect) {
    // Needs a rectangle under a canvas that has a camera, as both are used without a check.
    const Ref<Engine::Camera> camera = rect->Node().GetInParents<Engine::Canvas>()->GetCamera();
    const auto corners = rect->WorldCorners();
    return {Vec2(camera->WorldToViewport(corners[0])), Vec2(camera->WorldToViewport(corners[2]))};
}

Engine::RectTransform& RectTransformModify::OwnRect() {
    return *Helper::AddComponent<Engine::RectTransform>(&Node());
}

void RectTransformModify::SetLocatingPoints(std::span<const Vec2> points, Vec2 sizeOffset,
                                            Vec2 positionOffset) {
    if (points.size() < 4) return;
    Engine::RectTransform& rect = OwnRect();
    // Opposite corners (0, 0) and (100, 40) give the position (50, 20) and the size 100 by 40. The
    // abs lets the two come in either order.
    Node().SetLocalPosition({(points[0] + points[2]) * 0.5f + positionOffset, 0});
    rect.SetSizeDelta(glm::abs(points[2] - points[0]) + sizeOffset);
}

void SizeAdjuster::OnFrame() {
    if (m_Target) Node().Rect()->SetSizeDelta(m_Target->Size() + m_Offset);
}

} // namespace Tovin
