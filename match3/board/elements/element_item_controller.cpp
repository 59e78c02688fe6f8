/*
 * Runs one piece of the board: it holds the piece's state machine, its link to the cell it is in
 * and its optional feature, and passes swaps, taps and hits on to them. Each update runs the
 * current state first, then the check for a body hidden too long, then the cell's followers.
 * States get their input through fields of the piece, such as the lock time, the swap data, the
 * last hit and the destroy delay, so these have to be written before SetState. Init must come
 * before anything that asks for the state, since the machine is created there.
 */
#include "match3/board/elements/element_item_controller.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/flow/tweens.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/pools/game_object_pool.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/elements/element_color_generator.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_state_machine.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/i_item_feature_handler.h"
#include "match3/play/targets/match3_target_mgr.h"

namespace Match3Engine {

using Tovin::GameObjectPoolMgr;

// Both are defined here because the header only declares IItemFeatureHandler, and the unique_ptr
// member needs the complete type to delete it.
ElementItemController::ElementItemController() = default;
ElementItemController::~ElementItemController() = default;

// The base goes first because the sorting layer needs the view, and the machine has to exist
// before SetState, which reads the current state without a null check.
void ElementItemController::Init(const Ref<ElementView>& view, const std::shared_ptr<ElementData>& record,
                                 const Ref<SquareController>& square) {
    ElementController::Init(view, record, square);
    m_StateMachine = ElementStateMachine::For(*this);
    SetState(ElementStateID::Idle);
    SetSortingLayer(Match3Define::LAYER_DEFAULT);
}

void ElementItemController::Update() {
    m_StateMachine->UpdateState(Engine::Clock::FrameTime());
    // A piece being destroyed has usually hidden its own body in OnClear, and its state decides
    // when it goes, so the time limit must not cut in.
    if (!IsDestroying()) CheckBody();
    // Checked again here because the state or CheckBody may have taken the piece out of its cell.
    if (m_SquareController) m_SquareController->MoveFollowers();
}

void ElementItemController::Release() {
    // The frame goes back to its pool, while the glow is merely let go of, since the new piece may
    // have taken it over.
    RecycleExchangeItemEffect();
    m_CombineLightEffect = nullptr;
    ElementController::Release();
}

// Hidden at second 10, a piece is still kept at 13, as the limit must be exceeded, and goes at the
// first update after that. The cell drops it before it is released, so that it doesn't hold on to
// a released piece.
void ElementItemController::CheckBody() {
    constexpr double kHideBodyMaxTime = 3;
    if (!m_ElementView || !m_ElementView->IsBodyHided()) return;
    if (Engine::Clock::Time() - m_HideBodyTime <= kHideBodyMaxTime) return;
    if (m_SquareController) m_SquareController->RemoveElement(this);
    Release();
}

// --- state ---

void ElementItemController::SetState(ElementStateID state) {
    // Asking for the current state again does nothing, so its Enter isn't run a second time.
    if (state != GetStateID() && !IsDestroying()) m_StateMachine->SetCurrentStateByID(state);
}

ElementStateID ElementItemController::GetStateID() const { return m_StateMachine->currentStateID(); }

void ElementItemController::SetLocked(float seconds) {
    // Written first, because the locked state reads it once, on entry.
    m_LockedTime = seconds;
    SetState(ElementStateID::Locked);
}

// --- kind ---

bool ElementItemController::IsBomb() const {
    switch (GetElementSubType()) {
        case ElementSubType::Item_SmallBomb:
        case ElementSubType::Item_BigBomb:
        case ElementSubType::Item_HorizontalStriped:
        case ElementSubType::Item_VerticalStriped:
            return true;
        default:
            return false;
    }
}

void ElementItemController::SetNextType(ElementSubType type) {
    // It counts for a target once, however often it is told.
    const bool isNews = IsNextTypeNone() && type != ElementSubType::None;
    // Overwritten only after isNews has looked at the old value. Going from None to a small bomb
    // sends the event; going on from there to a big bomb just replaces the type. The event carries
    // the present kind, not the next one.
    m_NextType = type;
    if (!isNews || !IsNormalItem() || !m_ElementView) return;
    const Ref<SceneObject> view = &m_ElementView->Node();
    Tovin::EventSystem::S->Send(Match3EventID::OnSetItemNextType, GetElementSubType(), GetSubId(), view,
                                this);
}

void ElementItemController::TurnInto(ElementSubType type) {
    SetNextType(type);
    SetCombineLightEffect(Match3EffectMgr::S->SpawnCombinationEndLightEffect(GetPosition()));
}

// --- place and looks ---

Vec3 ElementItemController::GetPosition() const {
    if (m_ElementView) return m_ElementView->Node().Position();
    // The origin returned here is also a valid place, so callers can't tell a missing view from
    // the result.
    Tovin::Log::e("Get element position but element view is null");
    return {0, 0, 0};
}

void ElementItemController::SetSortingLayer(const std::string& name) {
    if (m_ElementView) m_ElementView->SetBodyLayer(name);
}

bool ElementItemController::IsActive() const { return m_ElementView && !m_ElementView->IsBodyHided(); }

void ElementItemController::HideBody() {
    // Each call starts the 3 seconds of CheckBody anew. ShowBody needn't reset the time, because
    // it is looked at only while the body is hidden.
    m_HideBodyTime = Engine::Clock::Time();
    if (m_ElementView) m_ElementView->HideBody();
}

void ElementItemController::ShowBody() {
    if (m_ElementView) m_ElementView->ShowBody();
}

void ElementItemController::PlayStopAni() {
    if (m_ElementView) m_ElementView->PlayStopAni();
}

void ElementItemController::SetColor(int color) {
    m_ElelmentModel.SetColor(color);
    if (m_ElementView) m_ElementView->SetColor(color);
}

void ElementItemController::RandomColor() {
    if (m_SquareController) SetColor(ElementColorGenerator::GenColor(m_SquareController));
}

// --- moving ---

void ElementItemController::StartSwitching(const Ref<SquareController>& neighbor,
                                           const Ref<ElementItemController>& partner, Vec3 direction) {
    // The data must be in place before Switching is entered, which copies it at once. With both
    // pieces out of Idle, neither looks for a cell to fall into during the swap.
    m_ItemSwitchData = {neighbor, partner, direction};
    if (partner) partner->SetState(ElementStateID::Switched);
    SetState(ElementStateID::Switching);
}

void ElementItemController::HoldStill() {
    StopShakeAni();
    if (!m_ElementView) return;
    SceneObject& view = m_ElementView->Node();
    // A tween that is cut off leaves the scale wherever it had got to, hence the reset to 1.
    Engine::Tweens::KillAll(&view);
    view.SetLocalScale(1);
}

void ElementItemController::ReplaceCurrentSquare(const Ref<SquareController>& next) {
    // Without this the steps below would put the piece into its cell and then empty that same
    // cell.
    if (next == m_SquareController) return;
    const Ref<SquareController> left = m_SquareController;
    // The old cell hears of the move while it still holds the piece. It is emptied only after the
    // new one has taken the piece, and the piece's own link changes last. The piece must be in a
    // cell, and next must not be null.
    left->OnItemWillChangeSquare(next);
    next->SetItemController(this);
    left->SetItemController(nullptr);
    m_SquareController = next;
}

// To be called before ReplaceCurrentSquare, as it needs the entrance to be still the current cell.
// For an exit at y = 2, a reverse direction of (0, 1) and a cell height of 1, the piece starts at
// y = 3. The mask layer set here lasts until the falling state ends and puts the default one back.
void ElementItemController::SetNextSquareHigherSquareHeightPosition(const Ref<SquareController>& next) {
    const SquareController& square = *m_SquareController;
    if (!square.IsTeleportEnterPoint() || square.GetLinkedTeleportSquare() != next) return;
    ++m_TeleportCount;
    const float height = ElementConfigMgr::S->GetFieldBoardConfig()->squareHeight;
    SetSortingLayer(Match3Define::LAYER_ITEM_MASK);
    SetPosition(next->GetPosition() + Vec3(SquareUtil::GetReverseDirection(next) * height, 0));
}

bool ElementItemController::IsAtFieldBottom() const {
    if (!m_SquareController) return false;
    const Ref<SquareController>& next = m_SquareController->NextSquare();
    // A next cell that is missing or disabled ends the way just as a bottom cell does.
    return m_SquareController->IsBottomSquare() || !next || !next->IsSquareEnabled();
}

// --- what its feature does ---

void ElementItemController::SetFeatureHandler(std::unique_ptr<IItemFeatureHandler> feature) {
    m_ItemFeatureHandler = std::move(feature);
}

void ElementItemController::OnSwitched(const Ref<ElementItemController>& moving,
                                       const Ref<ElementItemController>& partner) {
    if (m_ItemFeatureHandler) m_ItemFeatureHandler->OnSwitched(moving, partner);
}

void ElementItemController::OnDoubleClicked() {
    if (m_ItemFeatureHandler) m_ItemFeatureHandler->OnDoubleClicked();
}

void ElementItemController::OnArriveFieldBottom() {
    if (m_ItemFeatureHandler) m_ItemFeatureHandler->OnArriveFieldBottom();
}

void ElementItemController::UseFunction(DestroyReason reason) {
    if (m_ItemFeatureHandler) m_ItemFeatureHandler->OnUseFunction(reason);
}

bool ElementItemController::ValidateMatchRangeClearColor(int color) {
    return m_ItemFeatureHandler && m_ItemFeatureHandler->ValidateMatchRangeClearColor(color);
}

bool ElementItemController::CanMatchRangeClearColor(int color) const {
    return m_ItemFeatureHandler && m_ItemFeatureHandler->CanMatchRangeClearColor(color);
}

// --- hits ---

void ElementItemController::OnClear(const Match3Engine::DestroyItem& hit) {
    const bool joinsBonus = MakesBonusItem(hit.reason);
    if (!joinsBonus) ElementController::OnClear(hit);
    if (m_ItemFeatureHandler) m_ItemFeatureHandler->OnSubLayered();
    // While layers are left the piece lives on: the hit isn't kept, the body stays and the state
    // doesn't change.
    if (SubLayerCount(1) > 0) return;

    m_DestroyItem = hit;
    RecycleExchangeItemEffect();
    if (joinsBonus || hit.reason == DestroyReason::Collected) {
        // Still to be seen, on its way.
        m_DestroyDelayTime = Match3Define::BONUS_COMBINE_DESTROY_DELAY_TIME;
    } else {
        // Worked out before the state is entered, which copies the delay on entry and reads the
        // stored hit when its time is up.
        m_DestroyDelayTime = DelayOfDestruction();
        HideBody();
    }
    SetState(ElementStateID::Destroying);
}

float ElementItemController::DelayOfDestruction() const {
    const ElementSubType type = GetElementSubType();
    // Goes before the kinds below, so a piece collected for a target gets this delay whatever it
    // is.
    if (Match3EngineMgr::S->Match3TargetMgr()->IsNormalTargetCollecting(type, GetSubId()))
        return Match3Define::NORMALTARGET_DESTROY_DELAY_TIME;
    // Each cell that it covers updates it, so its time runs that much faster.
    const size_t cells =
        m_SquareController ? std::max<size_t>(m_SquareController->GetLinkedSquareList().size(), 1) : 1;
    // For instance, a delay of 0.5 over 4 linked cells becomes 2; four updates a frame count 4
    // seconds in each real one, so it still takes 0.5 seconds. A piece without a cell or links
    // counts as one cell.
    switch (type) {
        case ElementSubType::Item_GoldfishBowl:
            return Match3Define::GOLDFISHBOWL_DESTROY_DELAY_TIME * static_cast<float>(cells);
        case ElementSubType::Item_VendingMachine:
            return Match3Define::VENDINGMACHINE_DESTROY_DELAY_TIME * static_cast<float>(cells);
        case ElementSubType::Item_PenContainer:
            return Match3Define::PENCONTAINER_DESTROY_DELAY_TIME;
        default:
            return Match3Define::NORMAL_DESTROY_DELAY_TIME;
    }
}

void ElementItemController::ResetVlaue() {
    ElementController::ResetVlaue();
    // Has no effect on a piece that is being destroyed, as SetState refuses it.
    SetState(ElementStateID::Idle);
    m_IsSelectedDontDestroy = false;
}

// --- effects that belong to it ---

void ElementItemController::SetExchangeItemEffect(const Ref<SceneObject>& effect) {
    // The former frame goes back first, or it would stay on the board with nothing holding it.
    RecycleExchangeItemEffect();
    m_ExchangeItemEffect = effect;
    if (m_ElementView) m_ElementView->PlayPressAni();
}

void ElementItemController::RecycleExchangeItemEffect() {
    if (m_ExchangeItemEffect) GameObjectPoolMgr::S->Recycle(m_ExchangeItemEffect);
    // Cleared so that a later call, such as Release after OnClear, doesn't hand the same object to
    // the pool twice.
    m_ExchangeItemEffect = nullptr;
}

} // namespace Match3Engine
