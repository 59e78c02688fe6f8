/*
 * Writes the current number of moves into the text on its own node whenever a swap starts. It
 * listens from its first frame until it is gone, and takes the number from the input manager, not
 * from the event.
 */
#include "match3/play/move_count_ui.h"

#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/match3_input_mgr.h"

namespace Match3Engine {

static const Engine::RegisterComponent<MoveCountUI> registeredMoveCountUI;

void MoveCountUI::OnFirstFrame() {
    m_Text = Node().Get<Engine::Text>();
    Tovin::EventSystem::S->Register(Match3EventID::OnStartSwitchingItem,
                                    Engine::Bind<&MoveCountUI::OnStartSwitchingItem>(this));
}

void MoveCountUI::OnGone() {
    Tovin::EventSystem::S->UnRegister(Match3EventID::OnStartSwitchingItem,
                                      Engine::Bind<&MoveCountUI::OnStartSwitchingItem>(this));
}

void MoveCountUI::OnStartSwitchingItem(int, Tovin::Args) {
    // Does nothing on a node without a text or while there is no engine manager.
    if (m_Text && Match3EngineMgr::S)
        m_Text->SetText("MoveCount: " + std::to_string(Match3EngineMgr::S->Match3InputMgr()->CurMoveCount()));
}

} // namespace Match3Engine
