/*
 * Reads the pointer frame by frame and keeps the count of moves that decides when a level runs
 * out. A press picks a piece, the recognizer follows the finger, and both a drag and a second tap
 * on a neighbour end in DragItem, which checks the swap and starts it. The selected piece is held
 * apart from the finger's state, so it outlasts the release between two taps. Steps within a frame
 * depend on their order: press, movement, drag, release.
 */
#include "match3/play/match3_input_mgr.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/flow/tweens.h"
#include "engine/input/input.h"
#include "engine/physics/collider.h"
#include "engine/scene/layers.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/raycaster.h"
#include "framework/core/events/event_system.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/cells/square_view.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/global_state_mgr.h"
#include "match3/board/levels/level_data.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/play/difficulty_adjust_mgr.h"
#include "match3/play/event_id.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/skills/skill_mgr.h"
#include "match3/play/targets/match3_target_mgr.h"
#include "match3/play/tutorial/match3_tutorial_mgr.h"

namespace Match3Engine {

using Engine::Clock;
using Engine::Input;
using Engine::Ref;
using Engine::Vec2;
using Engine::Vec3;
using Tovin::EventSystem;
using Square = Ref<SquareController>;

namespace {

// Between two presses that may drag.
constexpr float kDragInterval = 0.3f;

// The collider may belong to a part of the view.
template <class View> Ref<View> ViewUnder(Vec3 pointer, int layer) {
    // Null when no collider of that layer lies under the point, so callers must test the result.
    const auto collider = Engine::Physics::OverlapPoint(Vec2(pointer), layer);
    return collider ? collider->Node().template GetInParents<View>() : nullptr;
}

struct Way {
    Vec3 direction{0, 0, 0}; // from the neighbour back to the piece
    Square neighbor;
};

// Where the finger wants a piece to go, by the way back to where it started. Nowhere on an exact diagonal.
Way WayOfDrag(const Square& square, Vec3 back) {
    // The longer axis wins. A finger that goes from (0, 0) to (0.5, 0.2) gives back = (-0.5,
    // -0.2): x is longer and negative, so the result is the right neighbour with direction (-1, 0,
    // 0).
    if (std::abs(back.x) > std::abs(back.y)) {
        if (back.x > 0) return {{1, 0, 0}, SquareUtil::GetNeighborLeft(square)};
        return {{-1, 0, 0}, SquareUtil::GetNeighborRight(square)};
    }
    if (std::abs(back.y) > std::abs(back.x)) {
        if (back.y > 0) return {{0, 1, 0}, SquareUtil::GetNeighborBottom(square)};
        return {{0, -1, 0}, SquareUtil::GetNeighborTop(square)};
    }
    return {};
}

} // namespace

// --- life ---

void Match3InputMgr::Init() {
    m_MainCamera = Engine::Camera::Main();
    // The level's data must be there by now. The limit for auto play isn't used here; it comes in
    // with the first counted move, through GetMaxMoveCount.
    m_RemainMoveCount = Level()->LevelData()->maxMoveCount;
}

void Match3InputMgr::Destroy() {
    m_CurMoveCount = 0;
    m_Finger.Cancel();
}

void Match3InputMgr::OnUpdate() {
    const auto level = Level();
    // Where the finger left while nobody listened, a mouse that hovers must not go on dragging. Nor does
    // anyone want to drag what got another colour under the finger.
    const bool hasLeftUnheard = m_Finger.IsDown() && !Input::PointerIsDown() && !IsTouchingUp();
    if (hasLeftUnheard || level->IsLevelRegen()) m_Finger.Cancel();

    const bool isOver = level->IsLevelSuccess() || level->IsLevelFailed();
    if (isOver && m_ClickItemController) SetClickItemController(nullptr);
    // A skill costs no move, and is reached for when there is none left.
    const bool canAct = m_RemainMoveCount > 0 || Match3EngineMgr::S->SkillMgr()->IsUsingSkill();
    if (isOver || !canAct || !Match3EngineMgr::S->GlobalStateMgr()->IsGlobalInputEnabled()) {
        // A drag that has begun may go on afterwards.
        if (!m_IsDragging || !m_Finger.IsDown()) m_Finger.Cancel();
        return;
    }
    if (level->IsAutoMode()) {
        if (!m_IsAutoPlaying && level->IsLevelPlaying()) {
            // Set before the routine starts, so that later frames don't start a second bot.
            // Touches are ignored in auto mode.
            m_IsAutoPlaying = true;
            StartRoutine(AutoPlayCor());
        }
        return;
    }

    // This timer runs whether or not anything is pressed. With frames of 0.125 s the third one
    // brings it to 0.375, past the interval, and a new drag is allowed until HandleDrag uses that
    // up.
    m_HandleTouchTime += Clock::FrameTime();
    if (m_HandleTouchTime > kDragInterval) {
        m_HandleTouchTime = 0;
        m_HandleDrag = true;
    }
    // The press must come first, so that the recognizer has a piece to move. The release comes
    // last, so that a quick flick ending in this frame can still become a swap before Lift is
    // called.
    if (IsTouchingDown()) HandleTouch();
    m_Finger.Move(GetMousePosition());
    HandleDrag();
    if (IsTouchingUp()) HandleTouchEnd();
    HandleDeveloperKeys();
}

// --- moves ---

int Match3InputMgr::GetMaxMoveCount() const {
    const auto level = Level();
    // In auto mode neither the level's own limit nor extra moves matter.
    return level->IsAutoMode() ? Match3Define::AUTO_PLAY_MAX_MOVE_COUNT
                               : level->LevelData()->maxMoveCount + m_ExtraMoveCount;
}

void Match3InputMgr::AddMoveCount() {
    if (!Match3EngineMgr::S->SkillMgr()->IsUsingFreeMove()) CountMove();
}

void Match3InputMgr::CountMove() {
    if (++m_CurMoveCount == 1) EventSystem::S->Send(Match3EventID::OnFirstMove);
    m_RemainMoveCount = std::max(0, GetMaxMoveCount() - m_CurMoveCount);
    // Sent once both counters are set, so listeners who ask for them get the new values.
    EventSystem::S->Send(Match3EventID::OnMoveCountChanged, Corvanta::Game::AddMoveCountType::Normal);
    if (m_RemainMoveCount == 0) {
        // Played instantly, the level is judged on the spot. Otherwise a routine waits for the
        // board to settle, as the last move may still bring a target.
        if (Level()->CurPlayMode() != PlayMode::AutoInstantly) StartRoutine(CheckLevelState());
        else if (!Match3EngineMgr::S->Match3TargetMgr()->IsAllTargetFinished())
            Level()->SetGameState(LevelStateID::Failed);
    }
    Match3EngineMgr::S->DifficultyAdujstMgr()->OnMove(m_CurMoveCount);
}

void Match3InputMgr::AddExtraMoveCount(int delta) {
    m_ExtraMoveCount += delta;
    // With 20 moves in the level and all of them made, a delta of 5 leaves 20 + 5 - 20 = 5. A
    // pending CheckLevelState then finds moves left and doesn't fail the level.
    m_RemainMoveCount = std::max(0, Level()->LevelData()->maxMoveCount + m_ExtraMoveCount - m_CurMoveCount);
}

void Match3InputMgr::SetMoveCountMax() {
    // The made moves are raised too, not just the rest set to 0, so that later extra moves count
    // from here: at 25 of 25, 3 more leave 28 - 25 = 3.
    m_CurMoveCount = Level()->LevelData()->maxMoveCount + m_ExtraMoveCount;
    m_RemainMoveCount = 0;
}

// --- the finger ---

bool Match3InputMgr::IsTouchingDown() { return Input::PointerWentDown(); }
bool Match3InputMgr::IsTouchingUp() { return Input::PointerWentUp(); }
bool Match3InputMgr::IsPointerOverUIObject(int touch) { return Engine::PointerEvents::IsOverUi(touch); }
// Another finger may rest on a button meanwhile.
bool Match3InputMgr::IsTouchUI() { return IsPointerOverUIObject(0); }
bool Match3InputMgr::IsTouching() { return Input::PointerIsDown() && !IsTouchUI(); }

Vec3 Match3InputMgr::GetMousePosition() const {
    return m_MainCamera->ScreenToWorld(Vec3(Input::PointerPosition(), 0));
}

// A panel may have opened above a drag.
bool Match3InputMgr::IsCovered(Vec3 place) const {
    std::vector<Engine::RaycastHit> hits;
    // The place is given in the world, while the raycaster wants a point of the screen.
    Engine::Raycaster::RaycastAll(Vec2(m_MainCamera->WorldToScreen(place)), hits);
    return !hits.empty();
}

bool Match3InputMgr::ItemCanDrag(const Item& item) const {
    const Square square = item ? item->GetSquareController() : nullptr;
    return square && square->CanMove() && SquareUtil::CanItemBeSwapped(square);
}

bool Match3InputMgr::HaveJustCreatedItem() const {
    return Level()->HaveAnyItem(&ElementItemController::JustCreatedItem);
}

void Match3InputMgr::SetClickItemController(const Item& item) {
    // The old effect must go first. When the same piece is selected again, the other order would
    // take away the effect it has just got. A null item merely clears the selection.
    if (m_ClickItemController) m_ClickItemController->RecycleExchangeItemEffect();
    ShowClickSwitchItemEffect(item);
    m_ClickItemController = item;
}

void Match3InputMgr::ShowClickSwitchItemEffect(const Item& item) {
    if (!item || !item->GetElementView()) return;
    item->SetExchangeItemEffect(Match3EffectMgr::S->SpawnExchangeItemEffect(&item->GetElementView()->Node()));
}

void Match3InputMgr::HandleTouch() {
    m_IsDragging = false;
    const Vec3 pointer = GetMousePosition();
    const bool isOnBoard = !IsTouchUI();
    bool hasSwapped = false;
    if (m_ClickItemController) {
        const auto cell = isOnBoard ? ViewUnder<SquareView>(pointer, Engine::Layers::kSquare) : nullptr;
        // A tap on the screen's UI or beside the board gives no cell, which drops the selection.
        hasSwapped = HandleSecondTap(cell ? cell->GetController() : nullptr);
    }

    const auto view = isOnBoard ? ViewUnder<ElementView>(pointer, Engine::Layers::kItem) : nullptr;
    const Item item = view ? view->GetController().As<ElementItemController>() : nullptr;
    m_TouchedItemController = item;
    if (!item) {
        m_Finger.Cancel();
        SetClickItemController(nullptr);
        // Listeners get the place on the screen here, not the one in the world that was used for
        // the search.
        EventSystem::S->Send(Match3EventID::OnTouchEmptyPlace, Vec3(Input::PointerPosition(), 0));
        return;
    }
    const Square& square = item->GetSquareController();
    // Remembered at the press, because by the release the piece may have moved to another cell.
    m_TouchMaxElementController = square ? square->GetPriorityMaxElement() : nullptr;

    const auto skills = Match3EngineMgr::S->SkillMgr();
    if (skills->IsUsingTapSkill()) {
        // A tap skill takes the whole press, so the finger is let go and can't start a drag as
        // well. Outside of play the press has no further effect.
        m_Finger.Cancel();
        if (Level()->IsLevelPlaying()) skills->OnClickItem(item);
        return;
    }
    m_Finger.Press(item, pointer);
    // This press has already made its swap, so it must not drag or select the piece it landed on.
    if (hasSwapped) m_Finger.EndDrag();
    else if (ItemCanDrag(item)) Select(item);
    EventSystem::S->Send(Match3EventID::OnClickItem);
}

bool Match3InputMgr::HandleSecondTap(const Square& square) {
    // A copy, since the member is cleared below while the piece is still needed for the answer.
    const Item selected = m_ClickItemController;
    const Square own = selected->GetSquareController();
    // A second tap on the same cell keeps the selection and leaves the press to be handled as
    // usual, perhaps as a double tap.
    if (square && own && square->Equals(*own)) return false;
    const auto& view = selected->GetElementView();
    // The tap is treated as a drag from the piece to the pointer. For a piece at x = 1 and a tap
    // at x = 2.1 on the same height, the way back is -1.1, which means the right neighbour.
    if (own && view && view->Node().IsActive() && SquareUtil::IsItemNeighborSquare(square, own))
        DragItem(selected, selected->GetPosition(), GetMousePosition());
    // DragItem can give up before it clears the selection, so that is made sure of here.
    SetClickItemController(nullptr);
    return selected && selected->IsSwitching();
}

void Match3InputMgr::HandleTouchEnd() {
    const auto tap = m_Finger.Lift();
    // A double tap goes on to OnPressed as well, after its own handling.
    if (tap == TapDragRecognizer::Tap::Double) HandleDoubleClick(m_TouchedItemController);
    if (tap != TapDragRecognizer::Tap::None && m_TouchMaxElementController)
        m_TouchMaxElementController->OnPressed();
    m_TouchMaxElementController.Reset();
}

void Match3InputMgr::HandleDoubleClick(const Item& item) {
    const Square square = item ? item->GetSquareController() : nullptr;
    // OnUpdate lets touches through without moves left while a skill is in use, so the count has
    // to be checked again here.
    if (m_RemainMoveCount <= 0 || !square || !item->IsIdle() || !square->CanDoubleClick() ||
        !square->IsItemMaxElement()) {
        return;
    }
    // Asked beforehand, since the double click may change the piece. Only a bomb costs a move, and
    // it does so even while the free move is armed, because CountMove doesn't look at that.
    const bool isMove = item->IsBomb();
    item->OnDoubleClicked();
    if (isMove) CountMove();
    EventSystem::S->Send(Match3EventID::OnDoubleClickItem);
}

// --- dragging ---

void Match3InputMgr::Select(const Item& item) {
    // Selecting the same piece again would needlessly replace its effect.
    if (item != m_ClickItemController) SetClickItemController(item);
}

// A finger may be a little early: it gets hold of its piece as soon as that can be moved.
void Match3InputMgr::HandleDrag() {
    const Item item = m_Finger.DraggedItem();
    if (!item) return;
    if (!m_IsDragging) {
        if (!m_HandleDrag || !ItemCanDrag(item)) return;
        m_HandleDrag = false;
        m_IsDragging = true;
        Select(item);
    }
    if (m_Finger.IsDrag()) DragItem(item, m_Finger.From(), m_Finger.To());
}

void Match3InputMgr::DragItem(const Item& item, Vec3 from, Vec3 to) {
    // What could be dragged when it was pressed may have been hit, covered or set falling since.
    if (!ItemCanDrag(item) || Match3EngineMgr::S->SkillMgr()->IsUsingTapSkill()) return;
    // From here on the press has had its one try: a covered start or a refused swap isn't repeated
    // in the next frame. The return above comes earlier, so a piece that can't move yet keeps its
    // chance.
    m_Finger.EndDrag();
    if (IsCovered(from)) return;
    SetClickItemController(nullptr);

    const Square square = item->GetSquareController();
    const auto [direction, neighbor] = WayOfDrag(square, from - to);
    // In the tutorial a wrong swap gets only the sound, since no piece is passed on to be shaken.
    if (Level()->IsLevelTutorial() && !Match3TutorialMgr::S->IsDragValid(direction, square))
        return ResetDrag(nullptr, direction);
    if (!SquareUtil::CanChangePlaces(square, neighbor)) return ResetDrag(item, direction);

    item->StartSwitching(neighbor, neighbor->ItemController(), direction);
    EventSystem::S->Send(Match3EventID::OnMoveItem);
}

void Match3InputMgr::ResetDrag(const Item& shaken, Vec3 direction) {
    Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_SwitchFailed);
    // An exact diagonal has a zero direction, so there is no way to shake the piece and the sound
    // is all that happens.
    if (shaken && direction != Vec3(0, 0, 0)) {
        // From where it belongs, though it may still shake from the last time.
        shaken->HoldStill();
        shaken->SetPosition(shaken->GetSquareController()->GetPosition() +
                            ElementItemController::kRestingDepth);
        const Ref<Engine::SceneObject> view = &shaken->GetElementView()->Node();
        const auto move = [&](float distance) {
            return Engine::Tweens::LocalMove(view, direction * distance, 0.1f).SetRelative();
        };
        // The direction points back from the neighbour, so the negative step leads towards it.
        // Dragged to the right, with direction (-1, 0, 0), the view goes 0.1 to the right and then
        // 0.1 back, ending where it began.
        Engine::Tweens::Sequence().Append(move(-0.1f)).Append(move(0.1f));
    }
}

// --- for developers ---

void Match3InputMgr::HandleDeveloperKeys() {
    const auto isPressed = [](char key) { return Input::KeyWentDown(Engine::KeyOf(key)); };
    // The keys in this block act on the piece under the last press and do nothing if that press
    // hit none. Those further down need no piece.
    if (const Item& item = m_TouchedItemController) {
        for (int color = 1; color <= Match3Define::ITEM_MAX_COLOR; ++color)
            if (isPressed(static_cast<char>('0' + color))) item->SetColor(color);
        if (isPressed('6')) item->SetNextType(ElementSubType::Item_BigBomb);
        if (isPressed('7')) item->SetNextType(ElementSubType::Item_SmallBomb);
        if (isPressed('8')) item->SetNextType(ElementSubType::Item_HorizontalStriped);
        if (isPressed('9')) item->SetNextType(ElementSubType::Item_VerticalStriped);
        if (Input::KeyWentDown(Engine::Key::F1)) item->SetNextType(ElementSubType::Item_Umbrella);
    }
    if (isPressed('U')) Match3EngineMgr::S->GlobalStateMgr()->SetFallBlocked(true);
    if (isPressed('I')) Match3EngineMgr::S->GlobalStateMgr()->SetFallBlocked(false);
    if (isPressed('P')) Level()->SetGameState(LevelStateID::Prewin);
    // Kept last, so that no later step here works on a released level.
    if (isPressed('R')) Level()->Release();
}

} // namespace Match3Engine
