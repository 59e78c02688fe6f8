/*
 * Writes the score total of each cell into the text with the same index whenever the smart
 * strategy has judged the moves. It listens only while it is enabled, and has to unregister with
 * the same event and handler that it registered with.
 */
#include "match3/play/autoplay/auto_play_test_panel.h"

#include <algorithm>

#include "framework/core/events/event_system.h"
#include "framework/core/text/formatting.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/autoplay/auto_play_score.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

static const Engine::RegisterComponent<AutoPlayTestPanel> registeredAutoPlayTestPanel;

void AutoPlayTestPanel::OnEnabled() {
    Tovin::EventSystem::S->Register(Match3EventID::OnRefreshAutoPlayScore,
                                    Engine::Bind<&AutoPlayTestPanel::OnRefreshAutoPlayScore>(this));
}
void AutoPlayTestPanel::OnDisabled() {
    Tovin::EventSystem::S->UnRegister(Match3EventID::OnRefreshAutoPlayScore,
                                      Engine::Bind<&AutoPlayTestPanel::OnRefreshAutoPlayScore>(this));
}

void AutoPlayTestPanel::RefreshScore() {
    const auto& squares = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->SquareArray();
    // Stops at the shorter list, so neither is read past its end: with 81 cells and 64 texts the
    // last 17 cells aren't shown.
    for (size_t i = 0; i < std::min(squares.size(), m_TextArray.size()); ++i)
        m_TextArray[i]->SetText(Tovin::Format("{0}", squares[i]->GetAutoTestScore().GetScore()));
}

} // namespace Match3Engine
