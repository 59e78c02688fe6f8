/*
 * Celebrates a won level with sound, animation and particles, and then leads on. Confirming goes
 * home and hides the window; once it is fully hidden, an ad is asked for and the start window of
 * the next level opens.
 */
#include "game/ui/level/game_success_panel.h"

#include "engine/base/random.h"
#include "engine/render/particle_system.h"
#include "engine/scene/scene_object.h"
#include "framework/core/platform/custom_extensions_services.h"
#include "framework/tables/sheets/td_levels_table.h"
#include "game/play/level_mgr_extend.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/destruction/match3_audio_mgr.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<GameSuccessPanel> registeredGameSuccessPanel;

void GameSuccessPanel::OnWake() {
    PopupPanel::OnWake();
    m_BtnConfirm->onClick.Add(Tovin::Bind<&GameSuccessPanel::OnConfirmCallBack>(this));
}

void GameSuccessPanel::OnPanelOpen(Tovin::Args args) {
    PopupPanel::OnPanelOpen(args);
    Match3Engine::Match3AudioMgr::S->PlaySoundWithDelay(Match3Engine::Match3AudioEnum::Sound_CutRibbons,
                                                        0.5f);
    // The name is that of the level before the current id: with an id of 8, the table is asked for
    // level 7.
    m_LevelText->SetText("LEVEL " + Tovin::TDLevelsTable::NameOf(LevelMgrExtend::S->GetLevelId() - 1));
    // Drawn at random on every opening, so it says nothing about how the level was played.
    m_Score->SetText(std::to_string(Engine::Random::Range(40'000, 60'000)));
    // The panel is used again for every won level.
    m_Celebration->Play();
    for (const auto& confetti : Node().GetAllInChildren<Engine::ParticleSystem>()) confetti->Play();
}

void GameSuccessPanel::OnConfirmCallBack() {
    // A second click while the window goes would otherwise go home twice.
    if (IsLeaving()) return;
    LevelMgrExtend::S->GoToHome();
    HideWithBackdrop();
}

void GameSuccessPanel::OnPanelHideComplete() {
    PopupPanel::OnPanelHideComplete();
    // Waits for the end of hiding, so neither the ad nor the next window comes up over this one.
    Tovin::CustomExtensions::PlayInterAd("LevelEnd", {}, "Inter0", "MainInter");
    Tovin::UIMgrExtend::S->OpenlevelStartPanel();
}

} // namespace Corvanta::Game
