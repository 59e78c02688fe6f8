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
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/global_state_mgr.h"
#include "match3/board/level_data.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/board/square_controller.h"
#include "match3/board/square_util.h"
#include "match3/board/square_view.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/play/difficulty_adjust_mgr.h"
#include "match3/play/event_id.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/match3_target_mgr.h"
#include "match3/play/match3_tutorial_mgr.h"
#include "match3/play/skill_mgr.h"

namespace Match3Engine {

using Engine::Clock;
using Engine::Input;
using Engine::Ref;
using Engine::Vec2;
using Engine::Vec3;
using Tovin::EventSystem;
using Square = Ref<SquareController>;

namespace {

constexpr double kDoubleClickSeconds = 0.4;
// Between two presses that may drag.
constexpr float kDragInterval = 0.3f;
// How far the finger moves before it is clear where to.
constexpr float kDragDistance = 0.1f;

// The collider may belong to a part of the view.
template <class View> Ref<View> ViewUnder(Vec3 pointer, int layer) {
    const auto collider = Engine::Physics::OverlapPoint(Vec2(pointer), layer);
    return collider ? collider->Node().template GetInParents<View>() : nullptr;
}

struct Way {
    Vec3 direction{0, 0, 0}; // from the neighbour back to the piece
    Square neighbor;
};

// Where the finger wants a piece to go, by the way back to where it started. Nowhere on an exact diagonal.
Way WayOfDrag(const Square& square, Vec3 back) {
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

// Whether a piece may come there from the cell beside it.
bool CanSwitchInto(const Square& square, const Square& from) {
    if (!square || SquareUtil::HasFenceBetweenSquares(square, from)) return false;
    const auto& item = square->ItemController();
    if (!item) return square->IsSquareEnabled();
    return item->IsActive() && item->IsIdle() && item->IsSwitchable() && square->CanGoOut() &&
           square->CanSwitch();
}

} // namespace

// --- life ---

void Match3InputMgr::Init() {
    m_MainCamera = Engine::Camera::Main();
    m_RemainMoveCount = Level()->LevelData()->maxMoveCount;
}

void Match3InputMgr::Destroy() {
    m_CurMoveCount = 0;
    EndDrag();
    m_DragStartMousePos = {0, 0, 0};
}

void Match3InputMgr::OnUpdate() {
    const auto level = Level();
    // Where the finger left while nobody listened, a mouse that hovers must not go on dragging. Nor does
    // anyone want to drag what got another colour under the finger.
    if ((!Input::PointerIsDown() && !IsTouchingUp()) || level->IsLevelRegen()) EndDrag();

    const bool isOver = level->IsLevelSuccess() || level->IsLevelFailed();
    if (isOver && m_ClickItemController) SetClickItemController(nullptr);
    // A skill costs no move, and is reached for when there is none left.
    const bool canAct = m_RemainMoveCount > 0 || Match3EngineMgr::S->SkillMgr()->IsUsingSkill();
    if (isOver || !canAct || !Match3EngineMgr::S->GlobalStateMgr()->IsGlobalInputEnabled()) {
        m_EarlyPress = {};
        return;
    }
    if (level->IsAutoMode()) {
        if (!m_IsAutoPlaying && level->IsLevelPlaying()) {
            m_IsAutoPlaying = true;
            StartRoutine(AutoPlayCor());
        }
        return;
    }

    if (m_IsCheckingDoubleClick && Clock::Time() - m_LastClickTime > kDoubleClickSeconds) {
        m_IsCheckingDoubleClick = false;
        m_LastClickedItem.Reset();
    }
    m_HandleTouchTime += Clock::FrameTime();
    if (m_HandleTouchTime > kDragInterval) {
        m_HandleTouchTime = 0;
        m_HandleDrag = true;
    }
    if (IsTouchingDown()) HandleTouch();
    if (IsTouchingUp()) HandleTouchEnd();
    HandleEarlyPress();
    if (m_IsDragingItem && !m_IsSwitchItemTriggered)
        HandleDragItem(m_TouchedItemController, GetMousePosition());
    HandleDeveloperKeys();
}

// --- moves ---

int Match3InputMgr::GetMaxMoveCount() const {
    const auto level = Level();
    return level->IsAutoMode() ? Match3Define::AUTO_PLAY_MAX_MOVE_COUNT
                               : level->LevelData()->maxMoveCount + m_ExtraMoveCount;
}

void Match3InputMgr::AddMoveCount() {
    if (!Match3EngineMgr::S->SkillMgr()->IsUsingFreeMove()) CountMove();
}

void Match3InputMgr::CountMove() {
    if (++m_CurMoveCount == 1) EventSystem::S->Send(Match3EventID::OnFirstMove);
    m_RemainMoveCount = std::max(0, GetMaxMoveCount() - m_CurMoveCount);
    EventSystem::S->Send(Match3EventID::OnMoveCountChanged, Corvanta::Game::AddMoveCountType::Normal);
    if (m_RemainMoveCount == 0) {
        if (Level()->CurPlayMode() != PlayMode::AutoInstantly) StartRoutine(CheckLevelState());
        else if (!Match3EngineMgr::S->Match3TargetMgr()->IsAllTargetFinished())
            Level()->SetGameState(LevelStateID::Failed);
    }
    Match3EngineMgr::S->DifficultyAdujstMgr()->OnMove(m_CurMoveCount);
}

void Match3InputMgr::AddExtraMoveCount(int delta) {
    m_ExtraMoveCount += delta;
    m_RemainMoveCount = std::max(0, Level()->LevelData()->maxMoveCount + m_ExtraMoveCount - m_CurMoveCount);
}

void Match3InputMgr::SetMoveCountMax() {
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
    Engine::Raycaster::RaycastAll(Vec2(m_MainCamera->WorldToScreen(place)), hits);
    return !hits.empty();
}

bool Match3InputMgr::ItemCanDrag(const Item& item) const {
    if (!item || !item->IsActive() || !item->GetSquareController()) return false;
    const Square& square = item->GetSquareController();
    return square->CanGoOut() && square->CanSwitch() && square->CanMove() && item->IsSwitchable() &&
           item->IsIdle() && !item->IsFunctionTriggered();
}

bool Match3InputMgr::HaveJustCreatedItem() const {
    return Level()->HaveAnyItem(&ElementItemController::JustCreatedItem);
}

void Match3InputMgr::SetClickItemController(const Item& item) {
    if (m_ClickItemController) m_ClickItemController->RecycleExchangeItemEffect();
    ShowClickSwitchItemEffect(item);
    m_ClickItemController = item;
}

void Match3InputMgr::ShowClickSwitchItemEffect(const Item& item) {
    if (!item || !item->GetElementView()) return;
    item->SetExchangeItemEffect(Match3EffectMgr::S->SpawnExchangeItemEffect(&item->GetElementView()->Node()));
}

void Match3InputMgr::HandleTouch() {
    const bool canDrag = std::exchange(m_HandleDrag, false);
    m_EarlyPress = {};
    const Vec3 pointer = GetMousePosition();
    const bool isOnBoard = !IsTouchUI();
    bool hasSwapped = false;
    if (m_ClickItemController) {
        const auto cell = isOnBoard ? ViewUnder<SquareView>(pointer, Engine::Layers::kSquare) : nullptr;
        hasSwapped = HandleSecondTap(cell ? cell->GetController() : nullptr);
    }

    const auto view = isOnBoard ? ViewUnder<ElementView>(pointer, Engine::Layers::kItem) : nullptr;
    const Item item = view ? view->GetController().As<ElementItemController>() : nullptr;
    if (!item) {
        SetClickItemController(nullptr);
        EventSystem::S->Send(Match3EventID::OnTouchEmptyPlace, Vec3(Input::PointerPosition(), 0));
        return;
    }
    const Square& square = item->GetSquareController();
    m_TouchMaxElementController = square ? square->GetPriorityMaxElement() : nullptr;
    m_TouchItemPos = pointer;
    // Those that change places are known already.
    if (!hasSwapped) m_TouchedItemController = item;

    const auto skills = Match3EngineMgr::S->SkillMgr();
    if (skills->IsUsingTapSkill()) {
        if (Level()->IsLevelPlaying()) skills->OnClickItem(item);
        return;
    }
    if (!hasSwapped) {
        const bool isFree = ItemCanDrag(item);
        if (isFree) Select(item);
        if (isFree && canDrag) BeginDrag(item, pointer);
        else m_EarlyPress = {item, pointer, pointer};
    }
    HandleDoubleClick(item);
    EventSystem::S->Send(Match3EventID::OnClickItem);
}

bool Match3InputMgr::HandleSecondTap(const Square& square) {
    const Item selected = m_ClickItemController;
    const Square own = selected->GetSquareController();
    if (square && own && square->Equals(*own)) return false;
    const auto& view = selected->GetElementView();
    if (own && view && view->Node().IsActive() && SquareUtil::IsItemNeighborSquare(square, own)) {
        m_DragStartMousePos = selected->GetPosition();
        HandleDragItem(selected, GetMousePosition());
    }
    SetClickItemController(nullptr);
    return selected && selected->IsSwitching();
}

void Match3InputMgr::HandleDoubleClick(const Item& item) {
    if (!m_IsCheckingDoubleClick) {
        m_IsCheckingDoubleClick = true;
        m_LastClickTime = Clock::Time();
        m_LastClickedItem = item;
        return;
    }
    const Square& square = item->GetSquareController();
    if (m_RemainMoveCount <= 0 || Clock::Time() - m_LastClickTime >= kDoubleClickSeconds ||
        item != m_LastClickedItem || !item->IsIdle() || !square || !square->CanDoubleClick() ||
        !square->IsItemMaxElement()) {
        return;
    }
    const bool isMove = item->IsBomb();
    item->OnDoubleClicked();
    if (isMove) CountMove();
    EventSystem::S->Send(Match3EventID::OnDoubleClickItem);
}

void Match3InputMgr::HandleTouchEnd() {
    EndDrag();
    const Vec3 way = GetMousePosition() - m_TouchItemPos;
    if (m_TouchMaxElementController && glm::dot(way, way) < 1e-10f) m_TouchMaxElementController->OnPressed();
    m_TouchMaxElementController.Reset();
    m_TouchItemPos = {0, 0, 0};
}

// --- dragging ---

void Match3InputMgr::Select(const Item& item) {
    if (item != m_ClickItemController) SetClickItemController(item);
}

void Match3InputMgr::BeginDrag(const Item& item, Vec3 from) {
    Select(item);
    m_TouchedItemController = item;
    m_IsDragingItem = true;
    m_DragStartMousePos = from;
}

void Match3InputMgr::HandleEarlyPress() {
    if (!m_EarlyPress.item) return;
    const bool isDown = Input::PointerIsDown();
    if (isDown || IsTouchingUp()) m_EarlyPress.to = GetMousePosition();
    else m_EarlyPress.timeSinceLift += Clock::FrameTime();
    if (m_EarlyPress.timeSinceLift > kDragInterval) {
        m_EarlyPress = {};
        return;
    }
    if (!m_HandleDrag || !ItemCanDrag(m_EarlyPress.item)) return;

    m_HandleDrag = false;
    const EarlyPress press = std::exchange(m_EarlyPress, {});
    BeginDrag(press.item, press.from);
    if (isDown) return;
    HandleDragItem(press.item, press.to);
    EndDrag();
}

void Match3InputMgr::HandleDragItem(const Item& item, Vec3 pointer) {
    const Vec3 back = m_DragStartMousePos - pointer;
    // What could be dragged when it was pressed may have been hit, covered or set falling since.
    if (glm::length(Vec2(back)) <= kDragDistance || !ItemCanDrag(item)) return;
    if (Match3EngineMgr::S->SkillMgr()->IsUsingTapSkill()) return;
    if (IsCovered(m_DragStartMousePos)) return EndDrag();
    SetClickItemController(nullptr);

    const Square square = item->GetSquareController();
    const auto [direction, neighbor] = WayOfDrag(square, back);
    if (Level()->IsLevelTutorial() && !Match3TutorialMgr::S->IsDragValid(direction, square))
        return ResetDrag(nullptr, direction);
    if (!CanSwitchInto(neighbor, square)) return ResetDrag(item, direction);

    const Item partner = neighbor->ItemController();
    m_TouchedItemController = item;
    m_SwitchedItemController = partner;
    item->StartSwitching(neighbor, partner, direction);
    m_IsSwitchItemTriggered = true;
    EventSystem::S->Send(Match3EventID::OnMoveItem);
}

void Match3InputMgr::ResetDrag(const Item& shaken, Vec3 direction) {
    Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_SwitchFailed);
    if (shaken && direction != Vec3(0, 0, 0)) {
        // From where it belongs, though it may still shake from the last time.
        shaken->HoldStill();
        shaken->SetPosition(shaken->GetSquareController()->GetPosition() +
                            ElementItemController::kRestingDepth);
        const Ref<Engine::SceneObject> view = &shaken->GetElementView()->Node();
        const auto move = [&](float distance) {
            return Engine::Tweens::LocalMove(view, direction * distance, 0.1f).SetRelative();
        };
        Engine::Tweens::Sequence().Append(move(-0.1f)).Append(move(0.1f));
    }
    m_IsDragingItem = false;
    m_DragStartMousePos = {0, 0, 0};
    SetClickItemController(nullptr);
}

// --- for developers ---

void Match3InputMgr::HandleDeveloperKeys() {
    const auto isPressed = [](char key) { return Input::KeyWentDown(Engine::KeyOf(key)); };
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
    if (isPressed('R')) Level()->Release();
}

} // namespace Match3Engine
