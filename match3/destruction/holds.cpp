/*
 * Constructors take a lock and destructors return it, so a hold lasts as long as its variable. The
 * board's lock is a pair of events, the player's a count, and a piece's a mark together with a
 * locked state.
 */
#include "match3/destruction/holds.h"

#include "framework/core/events/event_system.h"
#include "framework/core/log/e_runner.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/global_state_mgr.h"
#include "match3/board/match3_engine_mgr.h"

namespace Match3Engine {

BoardHold::BoardHold(Match3EventID start, Match3EventID end) : m_End(end), m_Level(Match3EngineMgr::S.Get()) {
    Tovin::EventSystem::S->Send(start);
}

BoardHold::~BoardHold() {
    // A level that goes takes its locks along, and the next one must not hear of them.
    if (!m_Level || m_Level->IsDestroying()) return;
    Tovin::ERunner::Run([this] { Tovin::EventSystem::S->Send(m_End); });
}

// Counted, so holds may overlap: two of them add 2, and the end of one still leaves 1.
InputHold::InputHold() : m_State(Match3EngineMgr::S->GlobalStateMgr()) {
    m_State->AddGlobalInputLockCount(1);
}

InputHold::~InputHold() {
    if (m_State) m_State->AddGlobalInputLockCount(-1);
}

void ItemHold::Add(const Ref<ElementItemController>& item) {
    item->SetIsSelectedDontDestroy(true);
    item->SetLocked(-1);
    m_Items.push_back(item);
}

void ItemHold::Expose() {
    // The destructor calls this again, and must not clear a mark that something else has set
    // since.
    if (m_IsExposed) return;
    m_IsExposed = true;
    for (const Ref<ElementItemController>& item : m_Items)
        if (item) item->SetIsSelectedDontDestroy(false);
}

ItemHold::~ItemHold() {
    // Our own marks go first, or the test below would take them for another's and leave the pieces
    // locked.
    Expose();
    for (const Ref<ElementItemController>& item : m_Items)
        // Unless something else has taken it since.
        if (item && item->IsLocked() && !item->IsSelectedDontDestroy()) item->SetState(ElementStateID::Idle);
}

} // namespace Match3Engine
