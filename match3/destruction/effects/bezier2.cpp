/*
 * Builds a curve with one control point, square to the way to the target, and samples it into the
 * points that BezierBase flies along.
 */
#include "match3/destruction/effects/bezier2.h"

#include "engine/scene/scene_object.h"
#include "framework/core/maths/bezier_utils.h"
#include "match3/board/match3_utils.h"

using Tovin::BezierUtils;

namespace Match3Engine {

void Bezier2::Init(const Ref<SceneObject>& transform, const Ref<SceneObject>& targetObj, OnReach onReach) {
    BezierBase::Init(transform, targetObj, std::move(onReach));
    bezierPointLengthRatioWith_P0_P1 = 1;
    bezierPointRotateAngleWith_P0_P1 = 90;

    startPos = Flat(transform->Position());
    const Vec3 target = Flat(targetObj->Position());
    // With a ratio of 1 this mirrors the target: from (0,0) to (4,0) it gives (-4,0), which a
    // quarter turn puts 4 units to the side of the start.
    const Vec3 behind = startPos - (target - startPos) * bezierPointLengthRatioWith_P0_P1;
    const auto turned = [&](float angle) {
        return Match3Utils::GetNewPointByRotateOtherPoint(angle, behind, startPos);
    };
    Vec3& control = newPointByRotateAngleWith_PO_P1;
    control = turned(bezierPointRotateAngleWith_P0_P1);
    // The curve's middle stands for the whole; if it is off the screen, the other side is taken
    // without a further test.
    if (!Match3Utils::PointIsInScreen(BezierUtils::Calculate2OrderPoint(0.5f, startPos, control, target)))
        control = turned(-bezierPointRotateAngleWith_P0_P1);

    bezierCuvPositionList.clear();
    for (int i = 0; i < m_SegmentNum; ++i) {
        const float t = static_cast<float>(i) / static_cast<float>(m_SegmentNum);
        bezierCuvPositionList.push_back(BezierUtils::Calculate2OrderPoint(t, startPos, control, target));
    }
}

} // namespace Match3Engine
