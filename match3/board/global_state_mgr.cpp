/*
 * Turns the start and end events of long effects into two counts, one that holds falling pieces
 * and one that locks input. Init and Destroy register and unregister one handler for every event
 * in kHeard, and HandleEvent raises or lowers the counts. The flags that others read are worked
 * out again at each change of a count, so overlapping effects hold the board until the last has
 * ended.
 */
#include "match3/board/global_state_mgr.h"

#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

using Tovin::EventSystem;

// Both registering and unregistering walk this list, so the two cannot drift apart. An event with
// a case in HandleEvent but no entry here would not arrive. OnLevelPrewin and OnStartSwitchingItem
// are heard but change nothing.
static constexpr Match3EventID kHeard[]{
    Match3EventID::OnLevelStart,
    Match3EventID::OnLevelPrewin,
    Match3EventID::OnStartSwitchingItem,
    Match3EventID::OnStartPlayingClearEffect,
    Match3EventID::OnEndPlayingClearEffect,
    Match3EventID::OnMonkeyMissileStart,
    Match3EventID::OnAllMonkeyMissileReached,
    Match3EventID::OnLaunchUmbrellaStart,
    Match3EventID::OnLaunchUmbrellaEnd,
    Match3EventID::OnVendingMachineStartSpawnDrinks,
    Match3EventID::OnVendingMachineEndSpawnDrinks,
    Match3EventID::OnAllTargetFinished,
    Match3EventID::OnClearAllStart,
    Match3EventID::OnClearAllEnd,
    Match3EventID::OnStartUseCrossClearEffect,
    Match3EventID::OnEndUseCrossClearEffect,
};

void GlobalStateMgr::Init() {
    // Only the counts are reset. The input flag starts as false and is switched on by
    // OnLevelStart.
    m_FallBlockLockCount = m_GlobalInputLockCount = 0;
    for (const Match3EventID id : kHeard)
        EventSystem::S->Register(id, Bind<&GlobalStateMgr::HandleEvent>(this));
}

void GlobalStateMgr::Destroy() {
    for (const Match3EventID id : kHeard)
        EventSystem::S->UnRegister(id, Bind<&GlobalStateMgr::HandleEvent>(this));
}

void GlobalStateMgr::AddFallBlockLockCount(int delta) {
    m_FallBlockLockCount += delta;
    // With two effects running the count goes 1, 2, 1, 0, and falling is free again only at the 0.
    m_IsFallBlocked = m_FallBlockLockCount > 0;
    if (m_IsFallBlocked) EventSystem::S->Send(Match3EventID::OnFallBlocked);
}

void GlobalStateMgr::AddGlobalInputLockCount(int delta) {
    m_GlobalInputLockCount += delta;
    m_IsGlobalInputEnabled = m_GlobalInputLockCount <= 0;
}

void GlobalStateMgr::HandleEvent(int key, Tovin::Args) {
    switch (static_cast<Match3EventID>(key)) {
        case Match3EventID::OnLevelStart:
            m_IsGlobalInputEnabled = true;
            break;
        case Match3EventID::OnAllTargetFinished:
            // No event here takes this lock back: an effect still running brings the count from 2
            // to 1, and input stays off.
            AddGlobalInputLockCount(1);
            break;

        case Match3EventID::OnStartPlayingClearEffect:
            // At the end of a won level bombs go off while pieces fall.
            if (!Match3EngineMgr::S->Match3LevelMgr()->IsLevelSuccess()) AddFallBlockLockCount(1);
            break;
        case Match3EventID::OnEndPlayingClearEffect:
            AddFallBlockLockCount(-1);
            break;

        case Match3EventID::OnClearAllStart:
        case Match3EventID::OnMonkeyMissileStart:
        case Match3EventID::OnLaunchUmbrellaStart:
        case Match3EventID::OnVendingMachineStartSpawnDrinks:
        case Match3EventID::OnStartUseCrossClearEffect:
            // Each start event in this group has its end event in the next one. A new effect needs
            // both, or its locks would stay.
            AddFallBlockLockCount(1);
            AddGlobalInputLockCount(1);
            break;
        case Match3EventID::OnClearAllEnd:
        case Match3EventID::OnAllMonkeyMissileReached:
        case Match3EventID::OnLaunchUmbrellaEnd:
        case Match3EventID::OnVendingMachineEndSpawnDrinks:
        case Match3EventID::OnEndUseCrossClearEffect:
            AddGlobalInputLockCount(-1);
            AddFallBlockLockCount(-1);
            break;
        default:
            break;
    }
}

} // namespace Match3Engine
