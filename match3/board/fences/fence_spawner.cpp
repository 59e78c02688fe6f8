/*
 * Turns a fence record into a placed, drawn fence. CreateFence finds the record's cell on the
 * current board, moves half a cell from its centre towards the given side, and instantiates the
 * matching template there under the board's view. It then sets the drawing order and hands the
 * view and record to a new controller, which the caller owns.
 */
#include "match3/board/fences/fence_spawner.h"

#include "engine/assets/assets.h"
#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/fences/fence_controller.h"
#include "match3/board/fences/fence_view.h"
#include "match3/board/field_board_config.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/field_board_view.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

std::unique_ptr<FenceController> FenceSpawner::CreateFence(const FenceItem& record) const {
    const Ref<FieldBoardController> board = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
    const Ref<SquareController> square = board->GetSquare(record.square1Coord);
    if (!square) {
        Tovin::Log::w("A fence stands off the board, at column {0}, row {1}", record.GetCol(),
                      record.GetRow());
        return nullptr;
    }

    // Takes only x and y from the cell; the depth is always 0.
    Vec3 position(Vec2(square->GetPosition()), 0);
    const float half = ElementConfigMgr::S->GetFieldBoardConfig()->squareWidth * 0.5f;
    int order = 0;
    const FenceDir dir = record.GetDir();
    switch (dir) {
        case FenceDir::Top:
        case FenceDir::Bottom:
            position.y += dir == FenceDir::Top ? half : -half;
            // Column 3 gives 903 and row 3 gives 1003, so upright fences have the higher numbers
            // as long as columns stay below 100.
            order = record.GetCol() + 900;
            break;
        case FenceDir::Right:
        case FenceDir::Left:
            position.x += dir == FenceDir::Right ? half : -half;
            order = record.GetRow() + 1000;
            break;
        // Without a direction the fence stays at the cell's centre with order 0, and GetPrefabName
        // gives it the horizontal template.
        case FenceDir::None:
            break;
    }

    const Ref<SceneObject> object =
        Engine::Instantiate(Engine::Assets::Load<SceneObject>(GetPrefabName(dir)),
                            Ref<SceneObject>(&board->GetFieldBoardView()->Node()));
    object->SetPosition(position);
    // The template must carry a FenceView, as the result is used without a check.
    const Ref<FenceView> view = object->Get<FenceView>();
    view->SetSpriteOrderLayer(order);
    auto fence = std::make_unique<FenceController>();
    fence->Init(view, record);
    return fence;
}

const char* FenceSpawner::GetPrefabName(FenceDir dir) {
    const bool isUpright = dir == FenceDir::Right || dir == FenceDir::Left;
    return isUpright ? "Prefabs/Fence/FenceNormal_Vertical" : "Prefabs/Fence/FenceNormal_Horizontal";
}

} // namespace Match3Engine
