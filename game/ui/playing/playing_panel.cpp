#include "game/ui/playing/playing_panel.h"

#include "engine/base/clock.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "framework/core/time/timer.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/tables/sheets/td_levels_table.h"
#include "framework/ui/ui_mgr.h"
#include "game/play/gameplay_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "game/start/game_world_mgr.h"
#include "game/ui/playing/playing_panel_target_group.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/level_data.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/event_id.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/prop_mgr.h"

namespace Corvanta::Game {

using Match3Engine::LevelStateID;
using Match3Engine::Match3EngineMgr;
using Match3Engine::Match3EventID;
using Tovin::Bind;
using Tovin::UIMgrExtend;

static const Engine::RegisterComponent<PlayingPanel> registeredPlayingPanel;

static constexpr int kFewMoves = 5;

PlayingPanel::PlayingPanel() = default;
PlayingPanel::~PlayingPanel() = default;

// --- opening and closing ---

void PlayingPanel::OnWake() {
    AbstractAnimPanel::OnWake();
    const auto forward = [](auto& heard, auto& signal) {
        heard.Add(Bind<&std::remove_reference_t<decltype(signal)>::operator()>(&signal));
    };
    forward(m_BtnSetting->onClick, onClickBtnSetting);
    forward(m_BtnSettingBack->onClick, onClickBtnSettingBack);
    forward(m_BtnQuit->onClick, onClickBtnQuit);
    forward(m_BtnSpecial->onClick, onClickBtnSpecial);
    forward(m_ToggleMusicBg->onValueChanged, onValueChangedToggleMusicBg);
    forward(m_ToggleSoundBg->onValueChanged, onValueChangedToggleSoundBg);
}

void PlayingPanel::OnUIInit() {
    AbstractAnimPanel::OnUIInit();
    GetTargetGroup();
    m_Effect_TrailInitPosition = m_Effect_Trail->LocalPosition();
    m_ClickToJump->onClick.Add(Bind<&PlayingPanel::OnClickToJumpMethod>(this));
    InitSettings();
    OnIsControlChanged(0, {});
}

void PlayingPanel::OnOpen() {
    AbstractAnimPanel::OnOpen();
    ShowSubElements("Hud");
    RegisterEvents();
}

void PlayingPanel::RegisterEvents() {
    RegisterEvent(Match3EventID::OnLevelPrewin, Bind<&PlayingPanel::OnLevelPrewin>(this));
    RegisterEvent(Match3EventID::OnLevelSuccess, Bind<&PlayingPanel::OnLevelSuccess>(this));
    RegisterEvent(Match3EventID::OnMoveCountChanged, Bind<&PlayingPanel::OnMoveCountChanged>(this));
    RegisterEvent(Tovin::EngineEventID::OnApplicationQuit, Bind<&PlayingPanel::OnApplicationQuit>(this));
    RegisterEvent(Match3EventID::OnElementDestroyed, Bind<&PlayingPanel::OnElementDestroyed>(this));
    RegisterEvent(Match3EventID::OnLevelPreparing, Bind<&PlayingPanel::OnLevelPreparing>(this));
    RegisterEvent(Match3EventID::OnItemEffectMoveToPowerUmbrellaFinished,
                  Bind<&PlayingPanel::OnItemEffectMoveToPowerUmbrellaFinished>(this));
    RegisterEvent(EventID::OnClosePlayingPanelMask, Bind<&PlayingPanel::OnClosePlayingPanelMask>(this));
    RegisterEvent(Match3EventID::OnLaunchUmbrellaEnd, Bind<&PlayingPanel::OnLaunchUmbrellaEnd>(this));
    RegisterEvent(Match3EventID::OnSpawnBonusTrailEffect, Bind<&PlayingPanel::OnSpawnBonusTrailEffect>(this));
    RegisterEvent(Match3EventID::OnFirstMove, Bind<&PlayingPanel::OnFirstMove>(this));
    RegisterEvent(EventID::OnShowPlayingPanelMask, Bind<&PlayingPanel::OnShowPlayingPanelMask>(this));
    RegisterEvent(EventID::OnHiddlePlayingPanelMask, Bind<&PlayingPanel::OnHiddlePlayingPanelMask>(this));
    RegisterEvent(Tovin::SDKEventID::OnIsControlChanged, Bind<&PlayingPanel::OnIsControlChanged>(this));
}

// Everything that an earlier attempt may have left on the screen starts anew: a restart doesn't close the
// panel.
void PlayingPanel::OnPanelOpen(Tovin::Args) {
    StopAllRoutines();
    for (const auto& item : uIPropsItems) item->Close();
    ResetSettings();
    for (const auto& particles : particleSystemArr)
        GameplayMgr::SetParticalSortOrder(&particles->Node(), this);
    m_IsSkipTipShowed = false;
    ShowSkipTip(false);
    UIMgrExtend::ShowLanguageSprite(m_SkipTipImage, "PlayingPanel_JumpAnimation");
    m_SkipTipImage->SetNativeSize();
    ShowLevel();
    InitItems(3);
    GetTargetGroup().Init();
    ResetUmbrella();
    LevelMgrExtend::S->SetIsPlayingMatch3(true);
}

void PlayingPanel::ShowLevel() {
    const int level = LevelMgrExtend::S->GetLevelId();
    m_TxtLevel->SetText(Tovin::TDLanguageTable::Get("关卡 : ") + Tovin::TDLevelsTable::NameOf(level));
    const auto data = LevelMgrExtend::S->LoadDataNowWithOutOpenScene();
    ShowMoveCount(data ? data->maxMoveCount : 0);
}

void PlayingPanel::OnPanelHideBegin() {
    AbstractAnimPanel::OnPanelHideBegin();
    HideSubElements("Hud");
}
void PlayingPanel::OnPanelHideComplete() { CloseSelfPanel(); }

void PlayingPanel::OnClose() {
    // Else an umbrella that was about to start would fly over the home screen.
    StopAllRoutines();
    CloseChoicePropsMaskPanel();
    GetTargetGroup().Close();
    m_Effect_Trail->SetActive(false);
    m_InsufficientStepsEffectObj->SetActive(false);
    LevelMgrExtend::S->SetIsPlayingMatch3(false);
    m_IsFirstMove = false;
}

void PlayingPanel::OnGone() {
    if (m_CashTimer && Tovin::Timer::S) Tovin::Timer::S->Cancel(m_CashTimer);
    m_TargetGroup.reset();
    AbstractAnimPanel::OnGone();
}

// The closed panel stands by for the next level, and there may still be a board behind the home screen.
void PlayingPanel::OnFrame() {
    if (!hasOpen()) return;
    if (m_IsShowingSkipTip && Engine::Input::PointerWentDown()) {
        Tovin::Log::i("m_IsShowingSkipTip is clicked");
        OnClickToJumpMethod();
    }
    TryReleaseUmbrella();
    constexpr float kMuchEnergy = 45;
    if (Engine::Input::KeyWentDown(Engine::KeyOf('M'))) UpdateFillPercent(kMuchEnergy);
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
    UIMgrExtend::S->OpenChooseMaskPanel({}, {}, false);
    for (const auto& item : uIPropsItems) item->Close();
}

void PlayingPanel::ShowMoveCount(int count) {
    constexpr Engine::Color kPlenty{1, 1, 1, 1}, kAlarm{1, 0.42f, 0.36f, 1};
    m_TxtMoveCount->SetText(std::to_string(count));
    m_TxtMoveCount->SetColor(count <= kFewMoves ? kAlarm : kPlenty);
}

void PlayingPanel::OnMoveCountChanged(int, Tovin::Args args) {
    if (args.Count() == 0) return;
    const int left = std::max(0, Match3EngineMgr::S->Match3InputMgr()->LeftMoveCount());
    switch (args.Get<AddMoveCountType>(0)) {
        case AddMoveCountType::Normal:
            StopMoveCountUp();
            ShowMoveCount(left);
            if (left <= kFewMoves && Match3EngineMgr::S->Match3LevelMgr()->IsLevelPlaying())
                ShowInsufficientStepsEffect();
            return;
        case AddMoveCountType::Buying:
            StopMoveCountUp();
            m_MoveCountUp = StartRoutine(OnBuyingMoveCount());
            return;
        default:
            return;
    }
}

void PlayingPanel::OnFirstMove(int, Tovin::Args) {
    m_IsFirstMove = true;
    Match3Engine::PropMgr::S->SpendLevelUsedProp();
}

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
}

void PlayingPanel::OnClickToJumpMethod() {
    ShowSkipTip(false);
    const auto level = LevelMgrExtend::S->GetLevelmanager();
    if (level && level->GetCurState() == LevelStateID::Prewin) level->SetGameState(LevelStateID::Win);
}

// --- guides, and the end of the game ---

void PlayingPanel::OnClosePlayingPanelMask(int, Tovin::Args) {
    if (!UIPropsItems::IsTutorialUseSkill()) CloseChoicePropsMaskPanel();
}
void PlayingPanel::OnShowPlayingPanelMask(int, Tovin::Args) { m_BottomMask->SetActive(true); }
void PlayingPanel::OnHiddlePlayingPanelMask(int, Tovin::Args) { m_BottomMask->SetActive(false); }

// What the board still tells while it is taken down is nobody's business.
void PlayingPanel::OnApplicationQuit(int, Tovin::Args) { UnRegisterAllEvent(); }

} // namespace Corvanta::Game
