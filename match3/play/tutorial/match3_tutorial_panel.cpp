/*
 * Runs a level's lesson as a coroutine: it waits for the targets' window and a running game guide
 * to go, then shows the steps in order, each until the player's input ends it. A step sets up the
 * speaker, the mask and the hand, and tells Match3TutorialMgr which swipe is allowed. The late
 * frame places all of this again while the mask is active. Whether or not anything was shown, the
 * routine ends by setting the level to Playing and closing the panel.
 */
#include "match3/play/tutorial/match3_tutorial_panel.h"

#include <algorithm>
#include <utility>

#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "framework/core/config/app_config.h"
#include "framework/core/events/event_system.h"
#include "framework/core/text/helper_text.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/ui_mgr.h"
#include "framework/ui/widgets/place/speech_place.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/board/match3_utils.h"
#include "match3/play/event_id.h"
#include "match3/play/game_shell.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/skills/booster_debut.h"
#include "match3/play/tutorial/match3_tutorial_mask.h"
#include "match3/play/tutorial/match3_tutorial_mgr.h"
#include "match3/play/tutorial/tutorial_data.h"

namespace Match3Engine {

using Corvanta::Game::EventID;
using Engine::Settings;
using Engine::Vec2;
using Engine::Vec3;
using Tovin::EventSystem;
using Tovin::PanelRole;
using Tovin::UIID;

static const Engine::RegisterComponent<Match3TutorialPanel> registeredMatch3TutorialPanel;

static FieldBoardController& Board() { return *Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard(); }

void Match3TutorialPanel::OnOpen() {
    EventSystem::S->Register(EventID::OnGameGuideFinished,
                             Tovin::Bind<&Match3TutorialPanel::OnGameGuideFinishedMethod>(this));
}

void Match3TutorialPanel::OnClose() {
    EventSystem::S->UnRegister(EventID::OnGameGuideFinished,
                               Tovin::Bind<&Match3TutorialPanel::OnGameGuideFinishedMethod>(this));
    // The image lets go of the material first, as reset destroys it and would leave the image with
    // a dangling pointer.
    m_TutorialBlackImg->SetMaterial(nullptr);
    m_TutorialBlackImgMaterial.reset();
}

void Match3TutorialPanel::OnPanelOpen(Tovin::Args) {
    m_TutorialBlackImgMaterial = std::make_unique<Engine::Material>(m_MaskShader);
    m_TutorialBlackImg->SetMaterial(m_TutorialBlackImgMaterial.get());
    if (!isTutorialing) StartTutorial();
}

// The window may get another size, and the board another place.
void Match3TutorialPanel::OnLateFrame() {
    const bool hasBoard = Match3EngineMgr::S && Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
    if (hasOpen() && hasBoard && m_TutorialBlackImg->Node().IsActiveSelf()) PlaceStep();
}

// --- the whole ---

void Match3TutorialPanel::StartTutorial() {
    if (isShowAllTutorialFinish) return;
    m_TutorialIndex = 0;
    Match3TutorialMgr::S->Clear();
    StartRoutine(CheckTutorial());
}

Engine::Routine Match3TutorialPanel::CheckTutorial() {
    isTutorialing = true;
    // Asked before the first wait and kept in the member, so that IsWaitingForGuide answers true
    // throughout both waits.
    m_IsWaitingForGuide = CheckCurrentLevelIsExcutedGameGuide();
    // The window with the level's targets is still on its way out.
    const auto areTargetsGone = [] { return !Tovin::UIMgr::S->FindPanel(UIID::GameStartShowPanel); };
    if (!areTargetsGone()) co_await Engine::Until(areTargetsGone);
    if (m_IsWaitingForGuide) co_await Engine::Until([this] { return IsGuideOver(); });
    m_IsWaitingForGuide = false;

    const int level = Match3EngineMgr::S->Match3LevelMgr()->CurLevel();
    const std::shared_ptr<TutorialData> data = Board().GetTutorialData();
    if (data && data->isOpenTutorialData && IsSetTutorialData(*data) && !CheckIsShowedMatchGuide(level)) {
        const int count = static_cast<int>(data->dataList.size());
        // The index is a member because PlaceStep reads it for the head's position. Skipped steps
        // leave isFirst alone, so the pause comes only between steps that are shown: with steps 0
        // and 2 filled and 1 empty, there is one pause, before step 2.
        for (bool isFirst = true; m_TutorialIndex < count; ++m_TutorialIndex) {
            const TutorialDetailData& step = *data->GetTutorialDetailData(m_TutorialIndex);
            // Without cells there is nothing to show, and so nothing that the player could answer.
            if (step.MaskItemIndex.empty()) continue;
            if (!std::exchange(isFirst, false)) {
                HideStep();
                co_await Engine::Seconds(1);
            }
            ShowTutorialMaskAndHeadHandPos(step);
            // Made anew once each step is set up, so earlier input doesn't count. It lives in the
            // coroutine's frame across the wait, and its destructor takes the listeners off at the
            // end of the pass.
            const WaitAllTutorialFinish input(m_TutorialType);
            co_await Engine::Until([&input] { return !input.keepWaiting(); });
        }
        // Stored only after the last step, so a lesson that is broken off halfway is shown again
        // from its start.
        Settings::SetInt(GetGuideKeyByLevel(level), 1);
    }
    // Has to come before TutorialEnd, which returns without doing anything while this is false.
    isShowAllTutorialFinish = true;
    TutorialEnd();
}

void Match3TutorialPanel::TutorialEnd() {
    if (!isShowAllTutorialFinish) return;
    isTutorialing = false;
    LetLevelBegin();
    CloseSelfPanel();
}

void Match3TutorialPanel::LetLevelBegin() {
    Match3TutorialMgr::S->Clear();
    // The swipe is cleared and the state set before the event goes out, so its listeners find the
    // level in play.
    Match3EngineMgr::S->Match3LevelMgr()->SetGameState(LevelStateID::Playing);
    EventSystem::S->Send(Match3EventID::OnMatch3TutorialManagerFinished);
}

bool Match3TutorialPanel::CheckCurrentLevelIsExcutedGameGuide() {
    if (!Tovin::AppConfig::S || !Tovin::AppConfig::S->isGuideActive()) return false;
    auto debuts = DebutsAt(GameShell::S->GetLevelId(), BoosterDebut::Moment::BeforeLesson);
    return std::ranges::any_of(
        debuts, [](const BoosterDebut& debut) { return GameShell::S->IsGuiding(debut.guide); });
}

// Whatever keeps the guide from being seen must not keep the level from beginning.
bool Match3TutorialPanel::IsGuideOver() {
    constexpr float kPatience = 4; // no pause between its steps is as long
    // Its own panels, and the windows that it gives way to.
    const bool isToWait =
        Tovin::UIMgr::S->FindTopPanel({PanelRole::Guide, PanelRole::Window, PanelRole::Errand}) >= 0;
    // Any such panel sets the count back to zero, so only an unbroken stretch adds up: 3 seconds,
    // a panel, then 3 more is not over, but just above 4 in a row is.
    m_SecondsWithoutGuide = isToWait ? 0 : m_SecondsWithoutGuide + Engine::Clock::FrameTime();
    return isGameGuideFinished || m_SecondsWithoutGuide > kPatience;
}

// The flag stays set, so a guide that finishes while CheckTutorial still waits for the targets'
// window isn't missed.
void Match3TutorialPanel::OnGameGuideFinishedMethod(int, Tovin::Args) { isGameGuideFinished = true; }

std::string Match3TutorialPanel::GetGuideKeyByLevel(int level) {
    return "Match3Guide_" + std::to_string(level);
}
bool Match3TutorialPanel::CheckIsShowedMatchGuide(int level) {
    // -1 is the answer for a missing key, so any other stored value, 0 included, means shown.
    return Settings::GetInt(GetGuideKeyByLevel(level), -1) != -1;
}

bool Match3TutorialPanel::IsSetTutorialData(const TutorialData& data) {
    // A fresh TutorialData holds one empty step, so a single step counts only with mask cells. Two
    // or more count unseen; CheckTutorial passes over the empty ones.
    return data.dataList.size() > 1 || (data.dataList.size() == 1 && !data.dataList[0].MaskItemIndex.empty());
}

// --- one step ---

void Match3TutorialPanel::ShowTutorialMaskAndHeadHandPos(const TutorialDetailData& step) {
    UpdateHeadPosAndPromptStr(step);
    ShowMask(step);
    ShowHandMoveAni(step);
    // Comes last, because it reads the lit cells from the mask and m_PointedAt from the hand's
    // setup.
    PlaceStep();
}

void Match3TutorialPanel::PlaceStep() {
    const auto mask = m_TutorialBlackImg->Node().Get<Match3TutorialMask>();
    mask->Place(*m_TutorialBlackImgMaterial);
    std::vector<Engine::Rect> lit = mask->Lit();
    // The hand's area at each pointed-at cell joins the lit ones, so that the speaker gives way to
    // it too.
    for (const auto& square : m_PointedAt)
        lit.push_back(Tovin::SpeechPlace::Hand(Match3Utils::World2UIPos(square->GetPosition())));
    if (!m_PointedAt.empty())
        handSkeletonGraphic->Node().SetLocalPosition(
            Vec3(Match3Utils::World2UIPos(m_PointedAt[0]->GetPosition()), 0));
    const Vec2 wanted = Match3Utils::World2UIPos(Board().GetTutorialHeadPos(m_TutorialIndex));
    headTra->SetLocalPosition(
        Vec3(Tovin::SpeechPlace::Find(*headTra->Rect(), wanted, lit, Node().Rect()->LocalRect()), 0));
}

void Match3TutorialPanel::HideStep() {
    m_TutorialBlackImg->Node().SetActive(false);
    headTra->SetActive(false);
    handSkeletonGraphic->Node().SetActive(false);
    // Nothing may happen that the next step doesn't expect.
    Board().SetAllSquareCanDoubleClick(false);
    Board().SetAllSquareCanMove(false);
}

void Match3TutorialPanel::UpdateHeadPosAndPromptStr(const TutorialDetailData& step) {
    headTra->SetActive(true);
    promptText->SetText(Tovin::TDLanguageTable::Get(std::string(Tovin::Helper::Trim(step.TutorialStr))));
}

void Match3TutorialPanel::ShowMask(const TutorialDetailData& step) {
    m_TutorialBlackImg->Node().SetActive(true);
    Squares highlighted = GetSquares(step.MaskItemIndex);
    std::erase(highlighted, nullptr);
    m_TutorialBlackImg->Node().Get<Match3TutorialMask>()->Show(std::move(highlighted));
}

void Match3TutorialPanel::ShowHandMoveAni(const TutorialDetailData& step) {
    Board().SetAllSquareCanDoubleClick(false);
    Board().SetAllSquareCanMove(false);
    Squares forced = GetSquares(step.ForceSlipeHandMovePos);
    // What can't be done must not keep the level from beginning.
    if (std::erase(forced, nullptr) > 0) {
        Engine::Console::Error("Error:The tutorial asks for a move beside the board");
        // One missing cell drops the whole demand; otherwise a swap with one cell off the board
        // would shrink to a single cell and become a double tap. Empty, it makes a step that any
        // tap ends.
        forced.clear();
    }
    m_TutorialType = forced.size() == 1   ? TutorialType::DoubleTap
                     : forced.size() == 2 ? TutorialType::Swap
                                          : TutorialType::Tap;
    const Squares shown = m_TutorialType == TutorialType::Tap ? GetSquares(step.SlipeHandMovePos) : forced;
    m_TapOnText->SetText(Tovin::TDLanguageTable::Get("LessonTapOn"));
    m_TapOnText->Node().Parent()->SetActive(m_TutorialType == TutorialType::Tap);
    const bool hasHand = m_TutorialType != TutorialType::Tap || shown.size() == 2;
    handSkeletonGraphic->Node().SetActive(hasHand);
    // Emptied even if no hand follows, or PlaceStep would go on keeping the last step's cells
    // free.
    m_PointedAt.clear();
    if (hasHand) SetHandMoveAni(shown);
    if (m_TutorialType == TutorialType::DoubleTap) forced[0]->SetTutorialControllerDoubleClick(true);
    if (m_TutorialType == TutorialType::Swap) forced[0]->SetTutorialControllerMove(true);
}

void Match3TutorialPanel::SetHandMoveAni(const Squares& squares) {
    if (std::find(squares.begin(), squares.end(), nullptr) != squares.end()) {
        Engine::Console::Error("Error:The tutorial's hand points beside the board");
        return handSkeletonGraphic->Node().SetActive(false);
    }
    const Vec3 direction = GetHandDir(squares);
    m_PointedAt = squares;
    Match3TutorialMgr::S->SetTipSquare(squares[0]);
    // For a double tap there is one square and so a zero direction, which makes IsDragValid refuse
    // drags.
    Match3TutorialMgr::S->SetHandMoveDir(direction);
    if (const char* const animation = GetHandSkeletonName(direction))
        handSkeletonGraphic->SetAnimation(0, animation, true);
}

Vec3 Match3TutorialPanel::GetHandDir(const Squares& squares) {
    if (squares.size() < 2) return {0, 0, 0};
    // The clamp leaves only the signs, and y is turned because rows count from the top. From
    // column 3, row 4 to column 3, row 5, back is (0, -1) and the result (0, 1, 0), for which
    // GetHandSkeletonName gives "down".
    const Tovin::Vector2Int back = squares[0]->GetCoord() - squares[1]->GetCoord();
    return {std::clamp(back.x, -1, 1), -std::clamp(back.y, -1, 1), 0};
}

const char* Match3TutorialPanel::GetHandSkeletonName(Vec3 direction) const {
    if (m_TutorialType == TutorialType::DoubleTap) return "dblclick";
    // The direction points back to the piece, so the animation is named for the opposite side:
    // positive x gives "left". x is asked first, so a diagonal shows as a sideways swipe.
    if (direction.x != 0) return direction.x > 0 ? "left" : "right";
    if (direction.y != 0) return direction.y > 0 ? "down" : "up";
    return nullptr;
}

Match3TutorialPanel::Squares Match3TutorialPanel::GetSquares(const std::vector<Vec2>& cells) {
    // Cells are (row, column), but GetSquare is given the column first: (2, 5) becomes
    // GetSquare(5, 2). Nulls stay in the list, so that callers can tell that a cell was missing.
    Squares squares;
    for (const Vec2 cell : cells)
        squares.push_back(Board().GetSquare(static_cast<int>(cell.y), static_cast<int>(cell.x)));
    return squares;
}

} // namespace Match3Engine
