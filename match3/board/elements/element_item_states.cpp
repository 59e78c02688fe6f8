/*
 * Moves a piece through rest, falling, swapping, locking and destruction. Enter sets the state's
 * counters and takes what it needs from the piece, and Execute counts time or moves the piece at
 * each update. Idle looks for a free cell, claims it for the piece and hands over to Falling,
 * which goes on cell by cell and returns to Idle on landing. The cell is claimed before the piece
 * gets there, so a falling piece belongs to the cell it heads for, not the one it is seen in.
 * State objects are members of the factory and are entered again and again, so Enter has to clear
 * what the last use left.
 */
#include "match3/board/elements/element_item_states.h"

#include <cmath>
#include <utility>

#include "engine/base/clock.h"
#include "engine/flow/tweens.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/core/scene/custom_extensions_scene.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/elements/swap_routine.h"
#include "match3/board/global_state_mgr.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/i_item_feature_handler.h"
#include "match3/destruction/match3_audio_mgr.h"

namespace Match3Engine {

using Engine::Bind;
using Tovin::EventSystem;

static bool IsFallBlocked() { return Match3EngineMgr::S->GlobalStateMgr()->IsFallBlocked(); }

// --- at rest ---

void ElementItemStateIdle::Enter(IElementStateHander& piece) {
    piece.GetElementController().SetIdleStateTime(0);
}

void ElementItemStateIdle::Execute(IElementStateHander& piece, float dt) {
    constexpr float kLongEnough = 5;
    ElementItemController& item = piece.GetElementController();
    // Counting stops at the first value of 5 or more, so 4.99 plus a step of 0.02 stays at 5.01.
    if (item.IdleStateTime() < kLongEnough) item.SetIdleStateTime(item.IdleStateTime() + dt);
    // Asked at each update in which time passes, not just on landing, so a piece that came to the
    // bottom without falling is noticed too. The feature has to bear being told repeatedly.
    if (dt > 0 && item.IsCollectItem() && item.IsAtFieldBottom()) item.OnArriveFieldBottom();
    // Comes last, since the feature may just have locked or destroyed the piece; IsFallable then
    // says no.
    FallIfNeed(item);
}

void ElementItemStateIdle::FallIfNeed(ElementItemController& item) {
    // A copy, because StartFalling changes the piece's own link while this cell is still in use.
    const Ref<SquareController> square = item.GetSquareController();
    if (!square || IsFallBlocked() || !square->CanGoOut() || !item.IsFallable()) return;
    if (const Ref<SquareController> next = square->GetNextSquareToFallInto()) StartFalling(item, next);
}

// The order matters: running tweens would pull against the fall, the teleport check needs the old
// cell, and Falling takes its target from the new cell on entry.
void ElementItemStateIdle::StartFalling(ElementItemController& item, const Ref<SquareController>& next) {
    item.HoldStill();
    item.SetNextSquareHigherSquareHeightPosition(next);
    item.ReplaceCurrentSquare(next);
    item.SetState(ElementStateID::Falling);
    EventSystem::S->Send(Match3EventID::OnItemStartFalling);
}

// --- falling ---

void ElementItemStateFalling::Enter(IElementStateHander& piece) {
    Listen(true);
    m_FallTime = 0;
    SetDestPos(piece.GetElementController());
    // If the piece falls again before its landing sound has started, the sound is dropped.
    m_PlaySoundCoroutine.Stop();
}

void ElementItemStateFalling::Exit(IElementStateHander& piece) {
    // A teleport may have put the piece on the mask layer on its way.
    piece.GetElementController().SetSortingLayer(Match3Define::LAYER_DEFAULT);
    Listen(false);
}

void ElementItemStateFalling::Listen(bool listens) {
    // Keeps registering and unregistering in pairs, so Forget after Exit does nothing twice.
    if (listens == m_IsListening) return;
    m_IsListening = listens;
    const auto listener = Bind<&ElementItemStateFalling::FallBlockedCallBack>(this);
    if (listens) EventSystem::S->Register(Match3EventID::OnFallBlocked, listener);
    else EventSystem::S->UnRegister(Match3EventID::OnFallBlocked, listener);
}

void ElementItemStateFalling::Forget() {
    Listen(false);
    // Only the handle is let go of; the call goes on. Kept, it would be stopped by the next Enter,
    // when the state may serve another piece.
    m_PlaySoundCoroutine = {}; // that is still to be heard
}

// Has to follow each change of cell, since the target isn't updated by itself. A cell at (1, 2, 0)
// gives (1, 2, -0.2).
void ElementItemStateFalling::SetDestPos(const ElementItemController& item) {
    m_DestPos = item.GetSquareController()->GetPosition() + ElementItemController::kRestingDepth;
}

void ElementItemStateFalling::Execute(IElementStateHander& piece, float dt) {
    ElementItemController& item = piece.GetElementController();
    if (ElementController::IsPlayedInstantly()) {
        item.SetPosition(m_DestPos);
        // Goes one cell further per update, or lands if there is none to go to.
        return Arrive(item);
    }
    // A cell that it has come to in this frame updates it once more.
    if (std::exchange(m_Frame, Engine::Clock::FrameNumber()) == Engine::Clock::FrameNumber()) return;
    // While falling is blocked the time stays 0, so the piece moves at its starting speed and
    // gathers speed afresh afterwards. With an acceleration of 20, a starting speed of 2 and 0.1
    // seconds of fall, the speed is 4, which makes 0.08 in a step of 0.02.
    m_FallTime = IsFallBlocked() ? 0 : m_FallTime + dt;
    Fall(item,
         (m_FallTime * Match3Define::ITEM_FALL_ACCELERATION + Match3Define::ITEM_FALL_START_SPEED) * dt);
}

// So far along its way, through as many cells as that takes.
void ElementItemStateFalling::Fall(ElementItemController& item, float way) {
    constexpr float kMinDis = 0.2f;
    // With 0.5 to go and 0.3 to the target, the piece is put on the target, takes the next cell
    // and spends the remaining 0.2 towards it. Landing sets Idle, which ends the loop.
    while (item.IsFalling()) {
        const Vec3 position = item.GetPosition();
        const float distance = glm::distance(Vec2(position), Vec2(m_DestPos));
        // A blocked piece stops only level with a cell. Between two cells it moves on until it is,
        // and within kMinDis of its target it finishes the way.
        if (distance > kMinDis && IsFallBlocked() && IsInLineWithSquare(item))
            return item.SetJustCreatedItem(false);
        if (way < distance) {
            // Close enough to go on to the next cell without a stop in this one.
            const auto next = distance > kMinDis ? nullptr : GetNextSquare(item);
            // Here way is less than distance, so the two points differ and normalize has a length
            // to divide by.
            if (!next) return item.SetPosition(position + glm::normalize(m_DestPos - position) * way);
            GoOn(item, next);
            continue;
        }
        way -= distance;
        item.SetPosition(m_DestPos);
        // Stays in Falling on this spot and asks again next frame. Landing instead would play the
        // stop animation and lose the speed gathered so far.
        if (IsNextSquareBeingLeft(item)) return;
        Arrive(item);
    }
}

Ref<SquareController> ElementItemStateFalling::GetNextSquare(ElementItemController& item) {
    // Happens whether or not a cell is found: a new piece counts as on the board once it is this
    // close to its first cell.
    item.SetJustCreatedItem(false);
    return item.GetSquareController()->GetNextSquareToFallInto();
}

void ElementItemStateFalling::Arrive(ElementItemController& item) {
    if (const auto next = GetNextSquare(item)) GoOn(item, next);
    else Land(item);
}

// The piece ahead falls on, but has its turn only after this one.
bool ElementItemStateFalling::IsNextSquareBeingLeft(const ElementItemController& item) {
    const Ref<SquareController>& next = item.GetSquareController()->NextSquare();
    const Ref<ElementItemController> ahead = next ? next->ItemController() : nullptr;
    // Without space further on, the piece ahead is about to land where it is, and there is nothing
    // to wait for.
    return ahead && ahead->IsFalling() && !IsFallBlocked() && HaveFallSpace(next);
}

// As in StartFalling, but without leaving the state, so the fall time and with it the speed carry
// over.
void ElementItemStateFalling::GoOn(ElementItemController& item, const Ref<SquareController>& next) {
    item.SetNextSquareHigherSquareHeightPosition(next);
    item.ReplaceCurrentSquare(next);
    SetDestPos(item);
}

// Where a piece stops while falling is blocked.
bool ElementItemStateFalling::IsInLineWithSquare(const ElementItemController& item) {
    constexpr float kTolerance = 0.1f;
    const Vec3 position = item.GetPosition();
    const Ref<SquareController>& square = item.GetSquareController();
    Vec3 nearest = square->GetPosition();
    // The piece may still be nearer to the cell above than to its own. With its own cell at y = 0
    // and the upper one at 1, a piece at 0.95 is compared with 1 and counts as in line; at 0.5 it
    // doesn't.
    for (const auto& other : {SquareUtil::GetNeighborTop(square), SquareUtil::GetNeighborBottom(square)}) {
        if (other && glm::distance(position, other->GetPosition()) < glm::distance(position, nearest))
            nearest = other->GetPosition();
    }
    return std::abs(position.y - nearest.y) < kTolerance;
}

void ElementItemStateFalling::Land(ElementItemController& item) {
    constexpr float kSoundDelay = 0.258f;
    item.SetPosition(m_DestPos);
    // No sound where a cell further on can still take a piece, since this stop may be a short one.
    // The delayed call runs on the engine manager, so it doesn't depend on the piece.
    if (!HaveFallSpace(item.GetSquareController()->NextSquare())) {
        const Ref<Component> host = Match3EngineMgr::S.Get();
        m_PlaySoundCoroutine = Tovin::CustomExtensions::CallWithDelay(
            host, Bind<&Match3AudioMgr::PlayItemFallSound>(Match3AudioMgr::S.Get()), kSoundDelay);
    }
    // Idle is set before the feature hears of the arrival, so it can't overwrite a state that the
    // feature sets.
    item.SetState(ElementStateID::Idle);
    if (!ElementController::IsPlayedInstantly()) item.PlayStopAni();
    if (item.IsAtFieldBottom()) item.OnArriveFieldBottom();
}

bool ElementItemStateFalling::HaveFallSpace(Ref<SquareController> square) {
    for (; square; square = square->NextSquare()) {
        if (square->IsBottomSquare() && !square->IsEnterPoint()) return false;
        const Ref<ElementItemController> item = square->ItemController();
        // A full cell doesn't end the search, as its piece may move on and make room.
        if ((!item || item->IsDestroying()) && square->CanGoInto()) return true;
        // The fence lies beyond this cell, so it is checked only after the cell itself.
        if (square->IsHaveFenceWithNextSquare()) return false;
    }
    return false;
}

// --- swapped ---

// Where there was nothing to swap with. Else the swap itself ends it.
static constexpr float kLongestSwap = 3;

void ElementItemStateSwitching::Enter(IElementStateHander& piece) {
    ElementItemController& item = piece.GetElementController();
    m_EnterStateTime = 0;
    m_SwitchData = item.GetItemSwitchData();
    // Then no event is sent and no routine starts; the piece waits until the time limit in Execute
    // brings it back to Idle.
    if (m_SwitchData.switchDiretion == Vec3(0) || !m_SwitchData.switchedNeighborSquare) return;
    EventSystem::S->Send(Match3EventID::OnStartSwitchingItem);
    item.GetElementView()->StartRoutine(SwitchingCor(&item, m_SwitchData));
}

void ElementItemStateSwitching::Execute(IElementStateHander& piece, float dt) {
    m_EnterStateTime += dt;
    if (m_EnterStateTime > kLongestSwap) piece.GetElementController().SetState(ElementStateID::Idle);
}

// Starts nothing of its own: the routine is started by the other piece's Switching state.
void ElementItemStateSwitched::Enter(IElementStateHander&) { m_EnterStateTime = 0; }

void ElementItemStateSwitched::Execute(IElementStateHander& piece, float dt) {
    m_EnterStateTime += dt;
    if (m_EnterStateTime > kLongestSwap) piece.GetElementController().SetState(ElementStateID::Idle);
}

// --- on its way out ---

void ElementItemStateDestroying::Enter(IElementStateHander& piece) {
    // Copied, so changing the piece's delay after this has no effect on the destruction under way.
    m_DestroyDelayTime = piece.GetElementController().DestroyDelayTime();
    m_Time = 0;
    m_IsDestroyTriggered = false;
}

void ElementItemStateDestroying::Execute(IElementStateHander& piece, float dt) {
    m_Time += dt;
    if (m_Time > m_DestroyDelayTime) TriggerDestroy(piece.GetElementController());
}

// Leaving the state early still destroys the piece, and after the delay has run out this does
// nothing more.
void ElementItemStateDestroying::Exit(IElementStateHander& piece) {
    TriggerDestroy(piece.GetElementController());
}

void ElementItemStateDestroying::TriggerDestroy(ElementItemController& item) {
    if (m_IsDestroyTriggered) return;
    // Set before the calls below, so that if one of them makes the piece leave this state, Exit
    // doesn't destroy it again.
    m_IsDestroyTriggered = true;
    if (item.GetElementView()) Engine::Tweens::KillAll(&item.GetElementView()->Node());
    if (IItemFeatureHandler* const feature = item.ItemFeatureHandler()) feature->OnDestroyed();
    item.DestroyItem(item.GetDestroyItem());
}

// --- locked ---

void ElementItemStateLocked::Enter(IElementStateHander& piece) {
    m_LockedTime = piece.GetElementController().LockedTime();
    // A time of 0 or less means locked until someone sets another state.
    m_AutoChangeState = m_LockedTime > 0;
}

void ElementItemStateLocked::Execute(IElementStateHander& piece, float dt) {
    if (!m_AutoChangeState) return;
    // A lock of 0.5 with steps of 0.2 goes to 0.3, 0.1 and then below 0, so it ends at the third
    // update.
    m_LockedTime -= dt;
    if (m_LockedTime <= 0) piece.GetElementController().SetState(ElementStateID::Idle);
}

// --- the six of one piece ---

ElementItemStateFactory::ElementItemStateFactory(bool alwaysCreate) : FSMStateFactory(alwaysCreate) {
    InitStateCreator();
}

void ElementItemStateFactory::InitStateCreator() {
    RegisterPlayerState(ElementStateID::Idle, m_Idle);
    RegisterPlayerState(ElementStateID::Switching, m_Switching);
    RegisterPlayerState(ElementStateID::Switched, m_Switched);
    RegisterPlayerState(ElementStateID::Falling, m_Falling);
    RegisterPlayerState(ElementStateID::Destroying, m_Destroying);
    RegisterPlayerState(ElementStateID::Locked, m_Locked);
}

void ElementItemStateFactory::RegisterPlayerState(ElementStateID id, ElementState& state) {
    state.stateID = id;
    // The empty first pointer means that nothing is deleted when this one goes. It is valid only
    // as long as the factory lives.
    RegisterState(id, State(State(), &state)); // which the factory itself owns
}

} // namespace Match3Engine
