#pragma once

#include <vector>

#include "framework/resources/i_res.h"

namespace Tovin {

// Those who wait for one resource. Each is called once for each time it was added.
class ResListeners {
public:
    void Add(const ResListener& listener) { m_Listeners.push_back(listener); }
    // Takes out the most recently added equal one, also while the others are being called.
    void Remove(const ResListener& listener);
    void Clear();

    // Calls and forgets those added so far, in order. One added meanwhile waits for the next time. What a
    // listener throws is logged and the others still hear.
    void Call(bool result, const Ref<IRes>& res);

private:
    std::vector<ResListener> m_Listeners;
    size_t m_DueCount = 0; // how many, from the front, the running call still has to reach
};

} // namespace Tovin
