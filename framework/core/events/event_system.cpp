/*
 * Delivers events to the listeners registered under a key, and lets them register, remove and send
 * while a delivery is under way. Each SendArgs puts a Walk at the head of the key's chain. Until
 * that chain is empty, removed listeners are only emptied in place, so the index of every walk
 * stays right. EventRegisterHelper records one owner's registrations and takes them back through
 * the same bus.
 */
#include "framework/core/events/event_system.h"

#include "framework/core/log/log.h"

namespace Tovin {

// One send of an event through its list.
struct EventSystem::Walk {
    ListenerWrap& wrap;
    Walk* const outer;
    size_t at = 0;
    std::vector<OnEvent> removed{}; // that have heard it

    explicit Walk(ListenerWrap& w) : wrap(w), outer(std::exchange(w.walk, this)) {}
    ~Walk() {
        wrap.walk = outer;
        // Comes after the walk has left the chain, so only the end of the outermost send compacts
        // the list.
        wrap.DropRemoved();
    }
};

void EventSystem::ListenerWrap::DropRemoved() {
    if (!walk) std::erase_if(m_EventList, [](const OnEvent& listener) { return !listener; });
}

bool EventSystem::Add(int key, OnEvent listener) {
    if (!listener) return false;
    ListenerWrap& wrap = m_AllListenerMap[key];
    for (OnEvent& other : wrap.m_EventList) {
        if (other == listener) return false;
        // Owners that were destroyed without unregistering would else pile up.
        if (other.IsExpired()) other = nullptr;
    }
    wrap.DropRemoved();
    wrap.m_EventList.push_back(std::move(listener));
    return true;
}

void EventSystem::Remove(int key, const OnEvent& listener) {
    const auto found = m_AllListenerMap.find(key);
    if (found == m_AllListenerMap.end() || !listener) return;
    ListenerWrap& wrap = found->second;
    const auto registered = std::find(wrap.m_EventList.begin(), wrap.m_EventList.end(), listener);
    if (registered == wrap.m_EventList.end()) return;
    const auto place = static_cast<size_t>(registered - wrap.m_EventList.begin());
    // A send that has reached this listener must skip it if it registers again, as it would then
    // stand at the end of the list. With a send at index 2, removing index 1 is noted; removing
    // index 3 isn't, so that one may still hear the event after registering anew.
    for (Walk* walk = wrap.walk; walk; walk = walk->outer)
        if (place <= walk->at) walk->removed.push_back(listener);
    *registered = nullptr;
    wrap.DropRemoved();
}

bool EventSystem::SendArgs(int key, Args args) {
    const auto found = m_AllListenerMap.find(key);
    if (found == m_AllListenerMap.end()) return false;

    // By index, as the list may grow while listeners run.
    Walk walk(found->second);
    const std::vector<OnEvent>& listeners = walk.wrap.m_EventList;
    for (; walk.at < listeners.size(); ++walk.at) {
        // A copy, as the callback may grow the list and move its storage, or remove itself and
        // empty this slot.
        const OnEvent listener = listeners[walk.at];
        const auto& heard = walk.removed;
        if (std::find(heard.begin(), heard.end(), listener) == heard.end()) listener(key, args);
    }
    return true;
}

void EventSystem::OnCacheReset() {
    for (auto& [key, wrap] : m_AllListenerMap)
        std::fill(wrap.m_EventList.begin(), wrap.m_EventList.end(), nullptr);
    // A key with a send under way keeps its entry, which its Walk refers to.
    std::erase_if(m_AllListenerMap, [](const auto& entry) { return !entry.second.walk; });
}

void EventSystem::WarnOfSameListener(const std::string& key) { Log::w("Already Register Same Event:" + key); }

void EventRegisterHelper::UnRegisterAll() {
    while (!m_DataList.empty()) {
        const EventRegisterUnit unit = std::move(m_DataList.back());
        m_DataList.pop_back();
        if (m_EventSystem) m_EventSystem->UnRegister(unit.m_Key, unit.m_Listener);
    }
}

void EventRegisterHelper::Reset() {
    // Must come first, as it needs the bus to unregister from.
    UnRegisterAll();
    m_EventSystem.Reset();
}

} // namespace Tovin
