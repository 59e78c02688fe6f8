/*
 * Measures the board in UI coordinates and fits a rectangle around it. Each square widens the
 * bounds by its two opposite corners, then position and size follow from these. A level with a
 * current board must be there, as it is used without a check.
 */
#include "game/ui/world_to_rtrs_mgr.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_utils.h"
#include "match3/play/match3_level_mgr.h"

namespace Corvanta::Game {

using Engine::Vec2;
namespace Match3Utils = Match3Engine::Match3Utils;

Tovin::Ref<Tovin::SceneObject> WorldToRTrsMgr::GetNeedMaskAreaByGame(
    const Tovin::Ref<Tovin::SceneObject>& rectangle) {
    const auto& board = *Match3Engine::Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
    const Engine::Vec3 halfCell(board.SquareSize() * 0.5f, 0);
    // Reversed at first, so that the first square's corners replace both.
    Vec2 low(1e9f), high(-1e9f);
    for (const auto& square : board.SquareArray()) {
        if (!square) continue;
        low = glm::min(low, Match3Utils::World2UIPos(square->GetPosition() - halfCell));
        high = glm::max(high, Match3Utils::World2UIPos(square->GetPosition() + halfCell));
    }
    rectangle->Rect()->SetAnchoredPosition((low + high) * 0.5f);
    // With no squares high - low is -2e9 on both axes, which the clamp turns into an empty size.
    rectangle->Rect()->SetSize(glm::max(high - low, Vec2(0)));
    return rectangle;
}

} // namespace Corvanta::Game
