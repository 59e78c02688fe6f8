#include "match3/board/match3_utils.h"

#include <cmath>

#include "match3/board/square_controller.h"

namespace Match3Engine::Match3Utils {

Vec2 World2UIPos(Vec3) { return {}; }
Vec2 Screen2UIPos(Vec2) { return {}; }
float WorldLength2UILength(float length) { return World2UIPos({length, 0, 0}).x - World2UIPos({0, 0, 0}).x; }

Vec3 GetNewPointByRotateOtherPoint(float angle, Vec3 point, Vec3 center) {
    const float sine = std::sin(Angle2Radian(angle)), cosine = std::cos(Angle2Radian(angle));
    const Vec3 arm = point - center;
    return {center.x + arm.x * cosine - arm.y * sine, center.y + arm.y * cosine + arm.x * sine, 0};
}

float Angle2Radian(float angle) { return angle * 0.017453292f; }

bool PointIsInScreen(Vec3) { return {}; }

float GetTimeByDisSpeedAndAcceleration(float speed, float distance, float acceleration) {
    if (acceleration == 0) return distance / speed;
    return (std::sqrt(speed * speed + 2 * acceleration * distance) - speed) / acceleration;
}

bool ScreenPositionIsInsideTheImage(const Engine::RectTransform&, Vec2) { return {}; }
std::vector<Vector2Int> GetNeedSpawnItemLightEffectPosition(std::span<const Ref<ElementItemController>>) {
    return {};
}
std::vector<Vector2Int> GetNeedSpawnItemLightEffectPosition(std::span<const Ref<SquareController>>) {
    return {};
}
std::vector<Vector2Int> GetNeedSpawnItemLightEffectPosition(std::span<const Ref<ElementController>>) {
    return {};
}
void SetTutorialRectMaterialData(std::span<const TutorialMaskStruct>, Engine::Material&) {}
std::vector<TutorialMaskStruct> ChangeRowSquareToTutorialMaskData(int) { return {}; }
std::vector<TutorialMaskStruct> ChangeColSquareToTutorialMaskData(int) { return {}; }
std::vector<TutorialMaskStruct> SquareChangeToTutorialMaskData(std::span<const Ref<SquareController>>, bool) {
    return {};
}

} // namespace Match3Engine::Match3Utils
