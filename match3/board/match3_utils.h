#pragma once

#include <span>
#include <vector>

#include "match3/board/tutorial_mask_struct.h"
#include "match3/types.h"

namespace Engine {
class Material;
class RectTransform;
} // namespace Engine

namespace Match3Engine {

class ElementController;
class ElementItemController;
class SquareController;

namespace Match3Utils {

// On the canvas of all panels, counted from its centre.
Vec2 World2UIPos(Vec3 worldPoint);
Vec2 Screen2UIPos(Vec2 screenPoint);
float WorldLength2UILength(float length);

// In degrees, in the plane of the board.
Vec3 GetNewPointByRotateOtherPoint(float angle, Vec3 point, Vec3 center);
float Angle2Radian(float angle);
bool PointIsInScreen(Vec3 worldPoint);
float GetTimeByDisSpeedAndAcceleration(float speed, float distance, float acceleration);
bool ScreenPositionIsInsideTheImage(const Engine::RectTransform& image, Vec2 screenPoint);

using Coords = std::vector<Vector2Int, Engine::RecycledMemory<Vector2Int>>;
// Where lights shine up when so many go at once: a random third of them.
Coords GetNeedSpawnItemLightEffectPosition(std::span<const Ref<ElementItemController>> items);
Coords GetNeedSpawnItemLightEffectPosition(std::span<const Ref<SquareController>> squares);
Coords GetNeedSpawnItemLightEffectPosition(std::span<const Ref<ElementController>> elements);

// Cuts up to 20 holes into the mask's material.
void SetTutorialRectMaterialData(std::span<const TutorialMaskStruct> masks, Engine::Material& material);
std::vector<TutorialMaskStruct> ChangeRowSquareToTutorialMaskData(int row);
std::vector<TutorialMaskStruct> ChangeColSquareToTutorialMaskData(int column);
// One for each run of cells without a hole between them.
std::vector<TutorialMaskStruct> SquareChangeToTutorialMaskData(std::span<const Ref<SquareController>> squares,
                                                               bool isHorizontal);

} // namespace Match3Utils
} // namespace Match3Engine
