/*
 * Leaves the highlighted cells out of the tutorial's dark picture and out of the area where it
 * catches touches. Show sets the cells; the outlines, the shader values and the touch test are
 * worked out from them afresh at each call. Drawing uses canvas units, while touches are compared
 * in the world.
 */
#include "match3/play/tutorial/match3_tutorial_mask.h"

#include <algorithm>
#include <array>

#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/field_board_config.h"
#include "match3/board/match3_utils.h"

namespace Match3Engine {

using Engine::Vec2;
using Engine::Vec4;

static const Engine::RegisterComponent<Match3TutorialMask> registeredMatch3TutorialMask;

// In world units; cells are taken as square, so it serves both axes.
static float HalfCell() { return ElementConfigMgr::S->GetFieldBoardConfig()->squareWidth * 0.5f; }

std::vector<Engine::Rect> Match3TutorialMask::Lit() const {
    const Vec2 half(Match3Utils::WorldLength2UILength(HalfCell()));
    std::vector<Engine::Rect> cells;
    for (const auto& square : m_Highlighted)
        cells.push_back({Match3Utils::World2UIPos(square->GetPosition()) - half, half * 2.0f});
    return cells;
}

void Match3TutorialMask::Place(Engine::Material& material) const {
    // As many as the shader has; those left over lie far off the screen.
    std::array<Vec4, 20> places, grow, corners;
    // The arrays go to the shader whole, so unused slots need harmless values. With 3 cells lit,
    // the other 17 keep the far place.
    places.fill(Vec4(-10001));
    grow.fill(Vec4(0));
    corners.fill(Vec4(0));
    // Cells past the twentieth do not reach the shader, though Lit and the touch test still
    // include them.
    for (size_t i = 0; i < std::min(m_Highlighted.size(), places.size()); ++i) {
        const SquareController& square = *m_Highlighted[i];
        places[i] = Vec4(Match3Utils::World2UIPos(square.GetPosition()), 0, 0);
        corners[i] = GetCorners(square, m_Highlighted);
    }
    material.SetFloat("_Range", Match3Utils::WorldLength2UILength(HalfCell()));
    material.SetVectors("_Pos", places);
    material.SetVectors("_Parameter", grow);
    material.SetVectors("_ParameterAngle", corners);
}

// A cell alone gets 1 at every corner. Of two side by side, the left one gets (1, 0, 0, 1), as its
// right side runs on into the neighbour.
Vec4 Match3TutorialMask::GetCorners(const SquareController& square, const Squares& highlighted) {
    const auto isLight = [&](int x, int y) {
        const Tovin::Vector2Int coord = square.GetCoord() + Tovin::Vector2Int{x, y};
        return std::any_of(highlighted.begin(), highlighted.end(),
                           [&](const auto& other) { return other && other->GetCoord() == coord; });
    };
    const auto corner = [&](int x, int y) -> float {
        const bool isOneSideLight = isLight(x, 0), isOtherSideLight = isLight(0, y);
        if (!isOneSideLight && !isOtherSideLight) return 1;
        // Turns inwards only where both neighbours are light and the cell between them diagonally
        // is dark, as in the bend of an L. If that one is light too, the corner lies inside and
        // stays 0.
        return isOneSideLight && isOtherSideLight && !isLight(x, y) ? -1 : 0;
    };
    return {corner(-1, -1), corner(1, -1), corner(1, 1), corner(-1, 1)};
}

// True means that the mask takes the touch, false lets it through to the cell. Without a main
// camera it takes every touch.
bool Match3TutorialMask::IsRaycastLocationValid(Vec2 screenPoint, const Tovin::Ref<Engine::Camera>&) {
    const auto camera = Engine::Camera::Main();
    if (!camera) return true;
    const Vec2 touched(camera->ScreenToWorld({screenPoint, 0}));
    return std::none_of(m_Highlighted.begin(), m_Highlighted.end(), [&](const auto& square) {
        if (!square) return false;
        // The larger of the two distances makes the area a square around the centre, with its edge
        // included.
        const Vec2 way = glm::abs(touched - Vec2(square->GetPosition()));
        return std::max(way.x, way.y) <= HalfCell();
    });
}

} // namespace Match3Engine
