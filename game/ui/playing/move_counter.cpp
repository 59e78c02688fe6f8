#include "game/ui/playing/move_counter.h"

#include <algorithm>

#include "engine/scene/scene_object.h"
#include "framework/ui/abstract_panel.h"
#include "game/play/gameplay_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "match3/board/levels/level_data.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/event_id.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"

namespace Corvanta::Game {

using Engine::Seconds;
using Match3Engine::Match3EngineMgr;
using Match3Engine::Match3EventID;
using Tovin::Bind;

static const Engine::RegisterComponent<MoveCounter> registeredMoveCounter;

static constexpr int kFewMoves = 5;

// --- opening and closing ---

void MoveCounter::OnOpen() {
    RegisterEvent(Match3EventID::OnMoveCountChanged, Bind<&MoveCounter::OnMoveCountChanged>(this));
    RegisterEvent(Match3EventID::OnSpawnBonusTrailEffect, Bind<&MoveCounter::OnSpawnBonusTrailEffect>(this));
    RegisterEvent(Tovin::EngineEventID::OnApplicationQuit, Bind<&MoveCounter::OnApplicationQuit>(this));
}

void MoveCounter::OnParamUpdate() {
    StopAllRoutines();
    StopMoveCountUp();
    m_InsufficientStepsEffectObj->SetActive(false);
    const auto level = LevelMgrExtend::S->LoadDataNowWithOutOpenScene();
    ShowMoveCount(level ? level->maxMoveCount : 0);
}

void MoveCounter::OnClose() {
    StopAllRoutines();
    m_InsufficientStepsEffectObj->SetActive(false);
}

void MoveCounter::OnApplicationQuit(int, Tovin::Args) { UnRegisterAllEvent(); }

// --- the number ---

void MoveCounter::ShowMoveCount(int count) {
    constexpr Engine::Color kPlenty{1, 1, 1, 1}, kAlarm{1, 0.42f, 0.36f, 1};
    m_TxtMoveCount->SetText(std::to_string(count));
    m_TxtMoveCount->SetColor(count <= kFewMoves ? kAlarm : kPlenty);
}

void MoveCounter::OnMoveCountChanged(int, Tovin::Args args) {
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

// --- effects ---

void MoveCounter::ShowInsufficientStepsEffect() {
    if (m_InsufficientStepsEffectObj->IsActive()) return;
    m_InsufficientStepsEffectObj->SetActive(true);
    StartRoutine(WaitSecHiddleInsufficientStepEffectObj(m_InsufficientStepsEffectObj));
}

Engine::Routine MoveCounter::WaitSecHiddleInsufficientStepEffectObj(Object effect) {
    co_await Seconds(2);
    effect->SetActive(false);
}

Engine::Routine MoveCounter::OnBuyingMoveCount() {
    const int end = Match3EngineMgr::S->Match3InputMgr()->LeftMoveCount();
    m_MoveCountAnimator->SetBool("Start", true);
    for (int count = 1; count <= end; ++count) {
        ShowMoveCount(count);
        ShowBonusTrailEffect();
        co_await Seconds(0.1);
    }
    m_MoveCountAnimator->SetBool("Start", false);
}

// Who moves meanwhile has one less than it would count to.
void MoveCounter::StopMoveCountUp() {
    m_MoveCountUp.Stop();
    m_MoveCountAnimator->SetBool("Start", false);
}

void MoveCounter::OnSpawnBonusTrailEffect(int, Tovin::Args) { ShowBonusTrailEffect(); }

void MoveCounter::ShowBonusTrailEffect() {
    constexpr float kLifetime = 2;
    const Object effect = Engine::Instantiate(m_BonusTrialShowEffect, &parentPage()->Node());
    GameplayMgr::SetParticalSortOrder(effect, parentPage().As<Tovin::AbstractPanel>());
    effect->SetPosition(m_TxtMoveCount->Node().Position());
    Engine::Destroy(effect, kLifetime);
}

} // namespace Corvanta::Game
