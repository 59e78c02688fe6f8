/*
 * Sends a drink to the destroy pipeline as collected once it rests on the last cell of an exit, at
 * most once per frame.
 */
#include "match3/destruction/item_collect_feature.h"

#include <utility>

#include "engine/base/clock.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/destruction/element_destroy_pipeline_mgr.h"
#include "match3/destruction/match3_audio_mgr.h"

namespace Match3Engine {

void ItemCollectFeature::OnArriveFieldBottom() {
    const Ref<SquareController> square = m_Item->GetSquareController();
    if (!square || !square->IsDrinkExitPoint() || !square->IsItemMaxElement()) return;
    const int64_t frame = Engine::Clock::FrameNumber();
    // The exchange stores this frame and returns the one before. A first call in frame 120 gets -1
    // and goes on, a second gets 120 and stops, and one in frame 121 tries again.
    if (std::exchange(m_MovingDownFrame, frame) == frame) return;
    Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_DrinksFallToBottom);
    Match3EngineMgr::S->ElementDestroyPipelineMgr()->HandleDestroy({square}, DestroyReason::Collected);
}

} // namespace Match3Engine
