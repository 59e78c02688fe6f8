#include "match3/board/global_state_mgr.h"

#include "framework/core/events/event_system.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"

namespace Match3Engine {

void GlobalStateMgr::Init() {}

void GlobalStateMgr::Destroy() {}

void GlobalStateMgr::AddFallBlockLockCount(int delta) {
    m_FallBlockLockCount += delta;
    m_IsFallBlocked = m_FallBlockLockCount > 0;
    if (m_IsFallBlocked) Tovin::EventSystem::S->Send(Match3EventID::OnFallBlocked);
}

void GlobalStateMgr::AddGlobalInputLockCount(int delta) {
    m_GlobalInputLockCount += delta;
    m_IsGlobalInputEnabled = m_GlobalInputLockCount <= 0;
}

void GlobalStateMgr::HandleEvent(int, Tovin::Args) {}

} // namespace Match3Engine
