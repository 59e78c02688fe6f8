/*
 * Shows the level's targets for a fixed time and then goes by itself. Opening builds one entry for
 * each target and starts a timer; when that runs out, OnTimeIsUp hides the window and announces it
 * by an event. Closing destroys the entries and lets the move tips start.
 */
#include "game/ui/level/game_start_show_panel.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "framework/core/time/timer.h"
#include "game/play/target_mgr.h"
#include "game/ui/row_of_children.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/play/match3_move_tip_mgr.h"

namespace Corvanta::Game {

using Match3Engine::Match3EngineMgr;
using Tovin::Bind;

static const Engine::RegisterComponent<GameStartShowPanel> registeredGameStartShowPanel;

static constexpr float kShowSeconds = 2;

void GameStartShowPanel::OnPanelOpen(Tovin::Args args) {
    PopupPanel::OnPanelOpen(args);
    Match3Engine::Match3AudioMgr::S->PlaySound(Match3Engine::Match3AudioEnum::Sound_TargetTipWhenStart);
    Tovin::UIMgrExtend::ShowLanguageSprite(m_Title, "GameStartShowPanel_Title");
    CreateShowTarget();
    // If the window opens again before the last timer has run out, the old timer would hide the
    // new showing too early.
    Tovin::Timer::S->Cancel(m_Timer);
    m_Timer = Tovin::Timer::S->Post2Really(Bind<&GameStartShowPanel::OnTimeIsUp>(this), kShowSeconds);
}

void GameStartShowPanel::CreateShowTarget() {
    ClearTargets();
    for (TargetInfo target : TargetMgr::S->GetTargetInfoListNow()) {
        // The template needs the children "Icon" and "Count", which are looked up by name in each
        // new entry.
        const auto entry = Engine::Instantiate(m_TargetItemTemplate, m_TargetParent);
        entry->Find("Icon")->Get<Engine::Image>()->SetSprite(target.GetSprite());
        entry->Find("Count")->Get<Engine::Text>()->SetText(std::to_string(target.Data().targetCount));
        m_Targets.push_back(entry);
    }
    PlaceInRow(m_TargetParent, 20);
}

void GameStartShowPanel::OnTimeIsUp(int) {
    HideWithBackdrop();
    SendEvent(Match3Engine::Match3EventID::OnGameStartShowPanelHiddle);
}

void GameStartShowPanel::OnClose() {
    PopupPanel::OnClose();
    ClearTargets();
    // The engine manager or its tip manager may be absent at closing; then no tip is started.
    const auto tips = Match3EngineMgr::S ? Match3EngineMgr::S->Match3MoveTipMgr() : nullptr;
    if (tips) tips->StartTip();
}

void GameStartShowPanel::ClearTargets() {
    // The list is emptied before its former entries are destroyed, so a second call finds nothing
    // to do.
    for (const auto& target : std::exchange(m_Targets, {})) Engine::Destroy(target);
}

} // namespace Corvanta::Game
