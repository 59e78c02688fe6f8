/*
 * Calls waiting listeners from the front of a list that may change while they run, and counts how
 * many the running call still owes.
 */
#include "framework/resources/res_listeners.h"

#include "framework/core/log/e_runner.h"

namespace Tovin {

void ResListeners::Remove(const ResListener& listener) {
    for (size_t i = m_Listeners.size(); i-- > 0;) {
        if (!(m_Listeners[i] == listener)) continue;
        m_Listeners.erase(m_Listeners.begin() + static_cast<std::ptrdiff_t>(i));
        // The removed one was still due. With B and C due and D added meanwhile, taking out B
        // leaves a count of 1, so C is called and D waits.
        if (i < m_DueCount) --m_DueCount;
        return;
    }
}

void ResListeners::Clear() {
    m_Listeners.clear();
    m_DueCount = 0;
}

void ResListeners::Call(bool result, const Ref<IRes>& res) {
    m_DueCount = m_Listeners.size();
    while (m_DueCount > 0) {
        --m_DueCount;
        // Taken out before it runs, as the listener may itself add, remove or clear.
        const ResListener listener = std::move(m_Listeners.front());
        m_Listeners.erase(m_Listeners.begin());
        ERunner::Run(listener, result, res);
    }
}

} // namespace Tovin
