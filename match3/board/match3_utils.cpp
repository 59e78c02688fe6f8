/*
 * Converts world and screen points into positions on the root canvas, and holds helpers for
 * motion, light positions and tutorial holes. A world point goes through the main camera to the
 * screen, then through the UI camera to the canvas, so both cameras and the UI root must exist
 * first. The light overloads reduce elements to cells and cells to pieces, from which the last one
 * draws. Runs of cells become holes in world space, which are converted when they are written to
 * the material.
 */
#include "match3/board/match3_utils.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/base/random.h"
#include "engine/render/camera.h"
#include "engine/render/material.h"
#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "framework/ui/ui_mgr.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_config.h"

namespace Match3Engine::Match3Utils {

using Tovin::UIMgr;

// --- from the world to the panels ---

static const Engine::RectTransform& RootCanvasRect() {
    return *UIMgr::S->uiRoot()->rootCanvas()->Node().Rect();
}

// The point is flattened to z = 0 before it is projected, so its own depth has no influence.
Vec2 World2UIPos(Vec3 worldPoint) {
    return Screen2UIPos(Engine::Camera::Main()->WorldToScreen({Vec2(worldPoint), 0}));
}

// A point that can't be mapped gives (0, 0), which looks the same as a real hit on that spot.
Vec2 Screen2UIPos(Vec2 screenPoint) {
    return FromScreen(RootCanvasRect(), screenPoint, UIMgr::S->uiRoot()->uiCamera()).value_or(Vec2(0, 0));
}

// Both ends take the same path, so the origin's offset cancels out: if 0 lands at x = 30 and 2 at
// x = 230, the length 2 becomes 200.
float WorldLength2UILength(float length) { return World2UIPos({length, 0, 0}).x - World2UIPos({0, 0, 0}).x; }

// Takes the image's position as its centre and SizeDelta as its full size, both in canvas units.
// The edges count as inside.
bool ScreenPositionIsInsideTheImage(const Engine::RectTransform& image, Vec2 screenPoint) {
    const Vec2 center(RootCanvasRect().Node().ToLocal(image.Node().Position()));
    const Vec2 offset = glm::abs(Screen2UIPos(screenPoint) - center), half = image.SizeDelta() * 0.5f;
    return offset.x <= half.x && offset.y <= half.y;
}

bool PointIsInScreen(Vec3 worldPoint) {
    const Vec3 seen = Engine::Camera::Main()->WorldToScreen(worldPoint);
    const Vec2 screen = Engine::Renderer::ScreenSize();
    return seen.x >= 0 && seen.x <= screen.x && seen.y >= 0 && seen.y <= screen.y;
}

// --- geometry and motion ---

float Angle2Radian(float angle) { return angle * 0.017453292f; }

// Positive angles turn from x towards y: 90 degrees take (2, 1) around (1, 1) to (1, 2). The
// result's z is 0.
Vec3 GetNewPointByRotateOtherPoint(float angle, Vec3 point, Vec3 center) {
    const float sine = std::sin(Angle2Radian(angle)), cosine = std::cos(Angle2Radian(angle));
    const Vec3 arm = point - center;
    return {center.x + arm.x * cosine - arm.y * sine, center.y + arm.y * cosine + arm.x * sine, 0};
}

// Solves distance = speed * t + acceleration * t * t / 2 for t. Speed 2, distance 8 and
// acceleration 2 give (6 - 2) / 2 = 2. Zero acceleration needs its own branch, as the formula
// divides by it.
float GetTimeByDisSpeedAndAcceleration(float speed, float distance, float acceleration) {
    if (acceleration == 0) return distance / speed;
    return (std::sqrt(speed * speed + 2 * acceleration * distance) - speed) / acceleration;
}

// --- lights ---

Coords GetNeedSpawnItemLightEffectPosition(std::span<const Ref<ElementItemController>> items) {
    std::vector<Ref<ElementItemController>> left(items.begin(), items.end());
    Coords places;
    // A third, rounded up: 3 pieces give 1, 4 give 2, and none give 0, so nothing is drawn from an
    // empty list.
    for (size_t wanted = (items.size() + 2) / 3; wanted > 0; --wanted) {
        const auto drawn = left.begin() + Engine::Random::Range(0, static_cast<int>(left.size()));
        places.push_back((*drawn)->GetCoord());
        // Taken out so that the same entry can't be drawn twice.
        left.erase(drawn);
    }
    return places;
}

Coords GetNeedSpawnItemLightEffectPosition(std::span<const Ref<SquareController>> squares) {
    std::vector<Ref<ElementItemController>> items;
    for (const Ref<SquareController>& square : squares) {
        // Cells that fail this test drop out before the third is counted.
        if (square->IsSquareNotNull()) items.push_back(square->ItemController());
    }
    return GetNeedSpawnItemLightEffectPosition(items);
}

Coords GetNeedSpawnItemLightEffectPosition(std::span<const Ref<ElementController>> elements) {
    std::vector<Ref<SquareController>> squares;
    for (const Ref<ElementController>& element : elements) squares.push_back(element->GetSquareController());
    return GetNeedSpawnItemLightEffectPosition(squares);
}

// --- holes in the tutorial's mask ---

void SetTutorialRectMaterialData(std::span<const TutorialMaskStruct> masks, Engine::Material& material) {
    if (masks.empty()) return;
    constexpr size_t kMost = 20;
    std::array<Engine::Vec4, kMost> centers;
    // Slots without a mask keep this far-off centre. All 20 are sent each time, so that no hole of
    // an earlier call stays behind.
    centers.fill({-10001, -10001, 0, 0});
    std::array<float, kMost> halfWidths, halfHeights;
    halfWidths.fill(0.86f);
    halfHeights.fill(0.86f);
    for (size_t i = 0; i < std::min(kMost, masks.size()); ++i) {
        const TutorialMaskStruct& mask = masks[i];
        // Only the centre may already be on the canvas. Width, height and radius are converted
        // from world lengths either way.
        const Vec2 center = mask.centerPosIsInUISpace ? Vec2(mask.CenterPos) : World2UIPos(mask.CenterPos);
        centers[i] = {center, WorldLength2UILength(mask.cornerRadius), 0};
        halfWidths[i] = WorldLength2UILength(mask.width) * 0.5f;
        halfHeights[i] = WorldLength2UILength(mask.height) * 0.5f;
    }
    material.SetFloats("_rectWidth", halfWidths);
    material.SetFloats("_rectHeight", halfHeights);
    material.SetVectors("centerList", centers);
}

std::vector<TutorialMaskStruct> ChangeRowSquareToTutorialMaskData(int row) {
    return SquareChangeToTutorialMaskData(SquareUtil::GetRowSquare(row), true);
}

std::vector<TutorialMaskStruct> ChangeColSquareToTutorialMaskData(int column) {
    return SquareChangeToTutorialMaskData(SquareUtil::GetColumnSquare(column), false);
}

std::vector<TutorialMaskStruct> SquareChangeToTutorialMaskData(std::span<const Ref<SquareController>> squares,
                                                               bool isHorizontal) {
    const auto config = ElementConfigMgr::S->GetFieldBoardConfig();
    const float width = config->squareWidth, height = config->squareHeight;
    // The range test comes first, so a run may reach the end of the list. Null and disabled cells
    // both break a run.
    const auto isCell = [&](size_t i) {
        return i < squares.size() && squares[i] && squares[i]->IsSquareEnabled();
    };

    std::vector<TutorialMaskStruct> masks;
    for (size_t first = 0; first < squares.size(); ++first) {
        if (!isCell(first)) continue;
        size_t end = first + 1;
        while (isCell(end)) ++end;
        // Midway between the run's outer cells, which relies on the list being in order along a
        // line. Of seven cells with the fourth disabled, two runs of three remain.
        const Vec3 center = (squares[first]->GetPosition() + squares[end - 1]->GetPosition()) * 0.5f;
        const auto length = static_cast<float>(end - first);
        // A little over the edge, so that neighbouring rows or columns meet.
        if (isHorizontal) masks.push_back({center, length * width, height + 0.1f, false});
        else masks.push_back({center, width + 0.1f, length * height, false});
        // The loop's own step then skips this index, already known to hold no cell.
        first = end;
    }
    return masks;
}

} // namespace Match3Engine::Match3Utils
