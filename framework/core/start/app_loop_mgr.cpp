/*
 * Calls registered callbacks once per frame over a snapshot of the list. Add and Remove copy the
 * list under the lock and swap in the copy, so a round in progress keeps iterating over the old
 * one without holding the lock.
 */
#include "framework/core/start/app_loop_mgr.h"

#include <algorithm>

#include "framework/core/log/e_runner.h"

namespace Tovin {

void AppLoopMgr::UpdateList::Add(Run<> callback) {
    const std::lock_guard guard(m_Lock);
    auto changed = std::make_shared<List>(*m_List);
    changed->push_back(std::move(callback));
    m_List = std::move(changed);
}

void AppLoopMgr::UpdateList::Remove(const Run<>& callback) {
    const std::lock_guard guard(m_Lock);
    const auto last = std::find(m_List->rbegin(), m_List->rend(), callback);
    if (last == m_List->rend()) return;
    auto changed = std::make_shared<List>(*m_List);
    // Turns the reverse iterator into an index: with a match at index 1 of 3 entries, rend() -
    // last is 2, less 1 gives 1.
    changed->erase(changed->begin() + (m_List->rend() - last - 1));
    m_List = std::move(changed);
}

std::shared_ptr<const AppLoopMgr::UpdateList::List> AppLoopMgr::UpdateList::Current() const {
    const std::lock_guard guard(m_Lock);
    return m_List;
}

void AppLoopMgr::OnFrame() {
    const auto callbacks = onUpdate.Current();
    ERunner::Run([&] {
        for (const Run<>& callback : *callbacks) callback();
    });
}

} // namespace Tovin
