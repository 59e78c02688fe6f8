#include "game/ui/playing/playing_panel.h"

#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/raycaster.h"
#include "framework/core/log/log.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/tables/sheets/td_levels_table.h"
#include "framework/ui/ui_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "game/start/game_world_mgr.h"
#include "game/ui/playing/playing_panel_target_group.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/event_id.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/skills/prop_mgr.h"

namespace Corvanta::Game {

using Match3Engine::LevelStateID;
using Match3Engine::Match3EventID;
using Tovin::Bind;
using Tovin::UIMgrExtend;

static const Engine::RegisterComponent<PlayingPanel> registeredPlayingPanel;

PlayingPanel::PlayingPanel() = default;
PlayingPanel::~PlayingPanel() = default;

// --- opening and closing ---

void PlayingPanel::OnUIInit() {
    AbstractAnimPanel::OnUIInit();
    m_ClickToJump->onClick.Add(Bind<&PlayingPanel::OnClickToJumpMethod>(this));
}

void PlayingPanel::OnOpen() {
    AbstractAnimPanel::OnOpen();
    ShowSubElements("Hud");
    RegisterEvent(Match3EventID::OnLevelPrewin, Bind<&PlayingPanel::OnLevelPrewin>(this));
    RegisterEvent(Match3EventID::OnLevelSuccess, Bind<&PlayingPanel::OnLevelSuccess>(this));
    RegisterEvent(Match3EventID::OnLevelPreparing, Bind<&PlayingPanel::OnLevelPreparing>(this));
    RegisterEvent(EventID::OnClosePlayingPanelMask, Bind<&PlayingPanel::OnClosePlayingPanelMask>(this));
    RegisterEvent(Match3EventID::OnFirstMove, Bind<&PlayingPanel::OnFirstMove>(this));
    RegisterEvent(EventID::OnShowPlayingPanelMask, Bind<&PlayingPanel::OnShowPlayingPanelMask>(this));
    RegisterEvent(EventID::OnHiddlePlayingPanelMask, Bind<&PlayingPanel::OnHiddlePlayingPanelMask>(this));
    // Nobody else would, if the guide that asked for it was broken off.
    RegisterEvent(Match3EventID::OnMatch3TutorialManagerFinished,
                  Bind<&PlayingPanel::OnHiddlePlayingPanelMask>(this));
}

// Everything that an earlier attempt may have left on the screen starts anew: a restart doesn't close the
// panel.
void PlayingPanel::OnPanelOpen(Tovin::Args) {
    m_IsSkipTipShowed = false;
    ShowSkipTip(false);
    m_BottomMask->SetActive(false);
    UIMgrExtend::ShowLanguageSprite(m_SkipTipImage, "PlayingPanel_JumpAnimation");
    m_SkipTipImage->SetNativeSize();
    m_TxtLevel->SetText(Tovin::TDLanguageTable::Get("关卡 : ") +
                        Tovin::TDLevelsTable::NameOf(LevelMgrExtend::S->GetLevelId()));
    InitItems(3);
    GetTargetGroup().Init();
    LevelMgrExtend::S->SetIsPlayingMatch3(true);
}

void PlayingPanel::OnPanelHideBegin() {
    AbstractAnimPanel::OnPanelHideBegin();
    HideSubElements("Hud");
}
void PlayingPanel::OnPanelHideComplete() { CloseSelfPanel(); }

void PlayingPanel::OnClose() {
    CloseChoicePropsMaskPanel();
    GetTargetGroup().Close();
    LevelMgrExtend::S->SetIsPlayingMatch3(false);
}

void PlayingPanel::OnGone() {
    m_TargetGroup.reset();
    AbstractAnimPanel::OnGone();
}

// A window that was open before may still lie in front of the board.
bool PlayingPanel::IsCovered(Engine::Vec2 place) const {
    std::vector<Engine::RaycastHit> hits;
    Engine::Raycaster::RaycastAll(place, hits);
    return !hits.empty() && !hits.front().Node().IsInside(Node());
}

void PlayingPanel::OnFrame() {
    if (hasOpen() && m_IsShowingSkipTip && Engine::Input::PointerWentDown() &&
        !IsCovered(Engine::Input::PointerPosition())) {
        Tovin::Log::i("m_IsShowingSkipTip is clicked");
        OnClickToJumpMethod();
    }
}

void PlayingPanel::OnLateFrame() {
    if (hasOpen()) FitBoard();
}

// --- the board ---

// A level shows the same width of its world in every window. In one that is low for its width, the board
// would lie under the bars: there it shows more.
void PlayingPanel::FitBoard() {
    const auto level = LevelMgrExtend::S->GetLevelmanager();
    const auto camera = Engine::Camera::Main();
    if (!level || !level->CurFieldBoard() || !camera) return;
    constexpr float kRim = 0.3f; // around the cells, in units of the world
    const Engine::RectTransform& space = *m_BoardSpace->Rect();
    const float rows = static_cast<float>(level->CurFieldBoard()->GetMaxRows());
    const float height = rows * level->CurFieldBoard()->SquareSize().y + kRim;
    const float share = space.Size().y / Node().Rect()->Size().y;
    GameWorldMgr::SetCameraSize(Match3Engine::Match3LevelMgr::kCameraSize);
    camera->SetOrthographicSize(std::max(camera->OrthographicSize(), height / 2 / share));
}

// --- the bars ---

PlayingPanel_TargetGroup& PlayingPanel::GetTargetGroup() {
    if (!m_TargetGroup)
        m_TargetGroup = std::make_unique<PlayingPanel_TargetGroup>(m_TargetTemplate, this, m_TargetParent);
    return *m_TargetGroup;
}

bool PlayingPanel::IsCanClickBtn() {
    const auto level = LevelMgrExtend::S->GetLevelmanager();
    return !level || !level->IsLevelSuccess();
}

void PlayingPanel::InitItems(int count) {
    for (int i = 0; i < static_cast<int>(uIPropsItems.size()); ++i) {
        const auto& item = uIPropsItems[static_cast<size_t>(i)];
        item->Node().SetActive(i < count);
        if (i < count) item->UpdateUIBySelf(true);
    }
}

void PlayingPanel::CloseChoicePropsMaskPanel() {
    for (const auto& item : uIPropsItems) item->Close();
}

void PlayingPanel::OnFirstMove(int, Tovin::Args) { Match3Engine::PropMgr::S->SpendLevelUsedProp(); }

// --- skipping the bonus show ---

void PlayingPanel::OnLevelPrewin(int, Tovin::Args) {
    if (m_IsSkipTipShowed) return;
    m_IsSkipTipShowed = true;
    ShowSkipTip(true);
}

void PlayingPanel::OnLevelSuccess(int, Tovin::Args) { ShowSkipTip(false); }

void PlayingPanel::OnLevelPreparing(int, Tovin::Args) {
    m_IsSkipTipShowed = false;
    ShowSkipTip(false);
}

void PlayingPanel::ShowSkipTip(bool isShown) {
    m_IsShowingSkipTip = isShown;
    m_ClickToJump->Node().SetActive(isShown);
    m_SkipTipImage->Node().SetActive(isShown);
    m_Boosters->SetActive(!isShown); // in their place
}

void PlayingPanel::OnClickToJumpMethod() {
    ShowSkipTip(false);
    const auto level = LevelMgrExtend::S->GetLevelmanager();
    if (level && level->GetCurState() == LevelStateID::Prewin) level->SetGameState(LevelStateID::Win);
}

// --- guides ---

void PlayingPanel::OnClosePlayingPanelMask(int, Tovin::Args) {
    if (!UIPropsItems::IsTutorialUseSkill()) CloseChoicePropsMaskPanel();
}
void PlayingPanel::OnShowPlayingPanelMask(int, Tovin::Args) { m_BottomMask->SetActive(true); }
void PlayingPanel::OnHiddlePlayingPanelMask(int, Tovin::Args) { m_BottomMask->SetActive(false); }

} // namespace Corvanta::Game
