/*
 * Waits until the player has been idle for a while, then shows a possible move by pulsing its
 * pieces, or has the board dealt anew when there is none. OnUpdate drives this once StartTip was
 * called: it hides a hint that can't stay, restarts the wait while pieces move and calls ShowTip
 * when the wait is over. ShowTip keeps the move in m_TipCombine and its animations in
 * m_TipTweenList, and ClearTip needs both to undo them. Without a move, RegenCheckCor lets the
 * board settle and looks again before it sets the Regen state.
 */
#include "match3/play/match3_move_tip_mgr.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/input/input.h"
#include "engine/render/material.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/ui/ui_mgr.h"
#include "match3/board/elements/element_body.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/field_board_view.h"
#include "match3/board/global_state_mgr.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/play/autoplay/auto_play_strategy.h"
#include "match3/play/board_waits.h"
#include "match3/play/event_id.h"
#include "match3/play/game_shell.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/skills/skill_mgr.h"

namespace Match3Engine {

using Corvanta::Game::EventID;
using Engine::Ref;
using Engine::SceneObject;
using Engine::Sequence;
using Engine::Tween;
using Engine::Tweens;
using Engine::Vec3;
using Tovin::EventSystem;
using Tovin::Log;
using Tovin::PanelRole;

namespace {

constexpr float kShowTipInterval = 3;
constexpr float kRest = 1; // between two pulses

// The events come from two enums, so the callable must accept both types, as the generic lambdas
// in Init and Destroy do. Sharing the list keeps registering and unregistering in step.
template <class Use> void ForEachListenedEvent(Use&& use) {
    use(Match3EventID::OnElementDestroyed);
    use(Match3EventID::OnRegenStateFinished);
    // These announce themselves. The hint goes at once, not only in the next frame.
    for (const EventID opening :
         {EventID::OnOpenPlayingPanelSetting, EventID::OnOpenGameNoLimitPanel, EventID::OnOpenChooseMaskPanel,
          EventID::OnOpenTargetFinishedTipPanel, EventID::OnOpenPausePanel})
        use(opening);
}

Ref<SceneObject> ViewOf(const Ref<ElementItemController>& item) {
    // Null when the item is gone or has no view, which lets callers skip such pieces with a single
    // check.
    return item && item->GetElementView() ? &item->GetElementView()->Node() : nullptr;
}

// The part of a piece that may be moved without moving the piece.
Ref<SceneObject> BodyOf(const Ref<ElementItemController>& item) {
    const auto view = ViewOf(item);
    return view && view->ChildCount() > 0 ? view->Child(0) : nullptr;
}

ElementSpriteBody* SpriteOf(const Ref<ElementItemController>& item) {
    // The cast gives null for a body that isn't a sprite, and such a piece gets no light material.
    return ViewOf(item) ? dynamic_cast<ElementSpriteBody*>(item->GetElementView()->GetElementBody())
                        : nullptr;
}

Sequence PulseLight(const Ref<Engine::Material>& material) {
    constexpr float kLight = 0.05f;
    const auto fade = [&](float from, float to) {
        // The tween outlives this function, so it holds the material by value and checks on each
        // step that it is still there.
        return Tweens::Value(from, to, 0.3f, [material](float light) {
            if (material) material->SetFloat("_LightIntensity", light);
        });
    };
    return Tweens::Sequence()
        .Append(fade(0, kLight))
        .Append(fade(kLight, 0))
        .Append(fade(0, kLight))
        .Append(fade(kLight, 0));
}

Sequence PulseSize(const Ref<SceneObject>& view) {
    return Tweens::Sequence()
        .Append(Tweens::Scale(view, 1.1f, 0.3f))
        .Append(Tweens::Scale(view, 1, 0.3f))
        .Append(Tweens::Scale(view, 1.1f, 0.3f))
        .Append(Tweens::Scale(view, 1, 0.3f));
}

// The moves are relative and add up to zero, 0.2 - 0.1 + 0.1 - 0.2, so the body ends where it
// began and doesn't drift when the sequence is repeated.
Sequence Nudge(const Ref<SceneObject>& body, Vec3 way) {
    const auto move = [&](float distance, float seconds) {
        return Tweens::LocalMove(body, way * distance, seconds).SetRelative();
    };
    return Tweens::Sequence()
        .Append(move(0.2f, 0.4f))
        .Append(move(-0.1f, 0.2f))
        .Append(move(0.1f, 0.2f))
        .Append(move(-0.2f, 0.4f));
}

} // namespace

void Match3MoveTipMgr::Init() {
    m_WaitStartTime = Engine::Clock::Time();
    m_TipCombine.reset();
    m_IsShowingTip = false;
    ForEachListenedEvent([&](auto event) {
        EventSystem::S->Register(event, Engine::Bind<&Match3MoveTipMgr::HandleEvents>(this));
    });
}

void Match3MoveTipMgr::Destroy() {
    // Cleared first, so that a later OnUpdate can't start a new hint after this one is gone.
    m_StartTip = false;
    HideTip();
    ForEachListenedEvent([&](auto event) {
        EventSystem::S->UnRegister(event, Engine::Bind<&Match3MoveTipMgr::HandleEvents>(this));
    });
}

void Match3MoveTipMgr::StartTip() {
    m_StartTip = true;
    m_WaitStartTime = Engine::Clock::Time();
}

void Match3MoveTipMgr::OnUpdate() {
    const auto level = Match3EngineMgr::S->Match3LevelMgr();
    const auto global = Match3EngineMgr::S->GlobalStateMgr();
    // HideTip also restarts the wait, so the idle time counts only from the moment when play is
    // free again.
    if (!level->IsLevelPlaying() || global->IsFallBlocked() || !global->IsGlobalInputEnabled() ||
        Match3EngineMgr::S->SkillMgr()->IsUsingSkill()) {
        return HideTip();
    }
    if (!m_StartTip) return;
    // What moves may take the shown move away. The bot makes it so without a touch.
    const bool isOutdated = (m_IsShowingTip && !CanShowTip()) || (m_TipCombine && !level->IsBoardStill());
    if (Match3InputMgr::IsTouching() || isOutdated) HideTip();
    if (m_IsShowingTip) return;
    const double now = Engine::Clock::Time();
    // The wait begins anew in each frame with a locked or falling piece. If the last one is seen
    // at 10.0, the hint comes in the first frame after 13.0.
    if (level->HaveAnyItemLocked() || level->HaveAnyItemFalling()) m_WaitStartTime = now;
    if (now - m_WaitStartTime > kShowTipInterval && CanShowTip()) {
        // Stays set when ShowTip finds no move, so OnUpdate returns early and doesn't start a
        // second RegenCheckCor beside the first.
        m_IsShowingTip = true;
        ShowTip();
    }
    if (Engine::Input::KeyWentDown(Engine::Key::Z)) level->SetGameState(LevelStateID::Regen);
}

bool Match3MoveTipMgr::CanShowTip() const {
    const LevelStateID state = Match3EngineMgr::S->Match3LevelMgr()->GetCurState();
    if (state == LevelStateID::Prewin || state == LevelStateID::Tutorial) return false;
    if (GameShell::S->IsSettingBtnClick()) return false;
    return Tovin::UIMgr::S->FindTopPanel({PanelRole::Window, PanelRole::Errand, PanelRole::Board}) < 0;
}

// --- the move ---

std::optional<AutoPlayCombine> Match3MoveTipMgr::GetNextCombine() {
    return AutoPlayDefaultStrategy().GetNextAutoPlayCombine();
}

void Match3MoveTipMgr::ShowTip() {
    Log::i("Match3 move tip mgr show tip ----------------------");
    m_TipTweenList.clear();
    m_TipCombine = GetNextCombine();
    if (!m_TipCombine) {
        StartRoutine(RegenCheckCor());
        return;
    }

    const auto repeat = [&](const Ref<SceneObject>& moved, Sequence pulse) {
        // Light, size and nudge each last 1.2 seconds, for example 0.4 + 0.2 + 0.2 + 0.4, so with
        // the same rest of 1 they all repeat every 2.2 seconds and stay in step.
        pulse.AppendInterval(kRest).SetLoops(Tween::kEndless);
        m_TipTweenList.emplace_back(moved, pulse);
    };
    const auto& board = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
    repeat(nullptr, PulseLight(board->GetFieldBoardView()->LightMaterial()));
    for (const auto& item : m_TipCombine->combineItems) {
        if (ElementSpriteBody* const sprite = SpriteOf(item)) sprite->SetLightMaterial();
        if (const auto view = ViewOf(item)) repeat(view, PulseSize(view));
    }
    const auto& moving = m_TipCombine->nextSwitchingItem;
    // A move with no direction has nowhere to nudge, so only its light and size pulses are shown.
    if (const auto body = BodyOf(moving); body && m_TipCombine->switchDir != Vec3(0))
        repeat(body, Nudge(body, m_TipCombine->switchDir));
}

void Match3MoveTipMgr::HideTip() {
    // The wait restarts even when no hint is shown, which is how a touch puts off the next one.
    // The exchange lets ClearTip run once per hint.
    m_WaitStartTime = Engine::Clock::Time();
    if (std::exchange(m_IsShowingTip, false)) ClearTip();
}

void Match3MoveTipMgr::ClearTip() {
    Log::i("Match3 move tip mgr hide tip ----------------------");
    // The tweens loop without end and must be stopped before scale and position are put back, or
    // their next step would overwrite both.
    for (auto& [moved, tween] : m_TipTweenList) tween.Kill();
    m_TipTweenList.clear();
    // No move was found, so no piece was changed.
    if (!m_TipCombine) return;
    for (const auto& item : m_TipCombine->combineItems) {
        if (ElementSpriteBody* const sprite = SpriteOf(item)) sprite->SetNormalMaterial();
        // A tween stopped halfway may leave the view at 1.05, for example.
        if (const auto view = ViewOf(item)) view->SetLocalScale(1);
    }
    if (const auto body = BodyOf(m_TipCombine->nextSwitchingItem)) body->SetLocalPosition({0, 0, 0});
    m_TipCombine.reset();
}

// --- no move ---

Engine::Routine Match3MoveTipMgr::RegenCheckCor() {
    co_await Engine::Seconds(1);
    co_await WaitFor(WaitWhileLocked());
    co_await WaitFor(WaitWhileFall());
    // The board is judged afresh after the waits, since pieces that have landed meanwhile may have
    // made a move possible.
    const auto level = Match3EngineMgr::S->Match3LevelMgr();
    // A skill may be changing the board.
    const bool isBusy = Match3EngineMgr::S->GlobalStateMgr()->IsFallBlocked() ||
                        level->HaveAnyItem(&ElementItemController::IsSwitching);
    // Else nobody would look for a move again before the next touch.
    if (isBusy || GetNextCombine()) co_return HideTip();
    Log::e("没有可移动的item了");
    Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_NoMatch);
    // The level may have left Playing during the waits, and a finished level must not be dealt
    // anew.
    if (level->IsLevelPlaying()) level->SetGameState(LevelStateID::Regen);
}

void Match3MoveTipMgr::HandleEvents(int key, Tovin::Args args) {
    // Pieces are destroyed all the time, so this event ends the hint only when it concerns one of
    // its pieces. The other events end it outright.
    if (key == static_cast<int>(Match3EventID::OnElementDestroyed))
        HideTipWhenItemDestroyed(args.Get<Ref<SceneObject>>(2));
    else HideTip();
}

void Match3MoveTipMgr::HideTipWhenItemDestroyed(const Ref<SceneObject>& view) {
    // A null view is refused because ViewOf gives null for a piece that is gone, and the two would
    // match below.
    if (!m_TipCombine || !view) return;
    const auto& items = m_TipCombine->combineItems;
    if (std::any_of(items.begin(), items.end(), [&](const auto& item) { return ViewOf(item) == view; }))
        HideTip();
}

} // namespace Match3Engine
