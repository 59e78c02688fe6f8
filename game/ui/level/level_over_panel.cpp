/*
 * Offers another try or the way home after a lost level. The preview, the start of the level and
 * the leaving come from LevelPreviewPanel; this class adds the two buttons and its own title
 * pictures.
 */
#include "game/ui/level/level_over_panel.h"

#include "game/play/level_mgr_extend.h"
#include "game/ui/ui_mgr_extend.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::UIMgrExtend;

static const Engine::RegisterComponent<LevelOverPanel> registeredLevelOverPanel;

void LevelOverPanel::OnWake() {
    LevelPreviewPanel::OnWake();
    m_BtnRestart->onClick.Add(Bind<&LevelOverPanel::StartLevel>(this));
    m_BtnBack->onClick.Add(Bind<&LevelOverPanel::OnBackCallBack>(this));
}

void LevelOverPanel::OnPanelOpen(Tovin::Args args) {
    LevelPreviewPanel::OnPanelOpen(args);
    UIMgrExtend::ShowLanguageSprite(m_Title, "LevelStartPanel_GameOver_Hint");
    UIMgrExtend::ShowLanguageSprite(m_BackBtBG, "LevelOverPanel_Back");
}

void LevelOverPanel::OnBackCallBack() {
    // Leave gives up the chosen props and returns false if the window was already going, so a
    // second click does not go home again.
    if (Leave()) LevelMgrExtend::S->GoToHome();
}

} // namespace Corvanta::Game
