/*
 * On being enabled, stretches a band over the enabled squares along its own x axis, measuring in
 * local space so that a turned object serves a column as well.
 */
#include "match3/destruction/effects/floor_band.h"

#include "engine/scene/scene_object.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

static const Engine::RegisterComponent<FloorBand> registeredFloorBand;

void FloorBand::OnEnabled() {
    const Ref<Match3EngineMgr> level = Match3EngineMgr::S;
    const auto board = level ? level->Match3LevelMgr()->CurFieldBoard() : Ref<FieldBoardController>();
    if (!board) return; // as it was drawn
    const float cell = board->SquareSize().x;
    float from = 0, to = 0;
    for (const Ref<SquareController>& square : board->SquareArray()) {
        const Vec3 place = Node().ToLocal(square->GetPosition());
        if (!square->IsSquareEnabled() || std::abs(place.y) > cell / 2) continue;
        // With cells 1 wide and centres from -2 to 3, the ends are -2.5 and 3.5: the band is 6
        // long around 0.5. Both ends start at 0, so the object's own place is within it.
        from = std::min(from, place.x - cell / 2);
        to = std::max(to, place.x + cell / 2);
    }
    m_Band->SetLocalPosition({(from + to) / 2, 0, 0});
    m_Band->SetLocalScale({to - from, m_Band->LocalScale().y, 1});
}

} // namespace Match3Engine
