/*
 * Polls each registered key once a frame and compares it with the state of the frame before to
 * choose the begin, press or end callback. While disabled nothing is polled and the stored states
 * stand still, so a key let go in that time gets its end callback after enabling.
 */
#include "framework/core/input/keyboard_inputter.h"

namespace Tovin {

void KeyboardInputter::RegisterKeyCodeMonitor(Engine::Key code, Run<> begin, Run<> end, Run<> press) {
    m_MonitorList.push_back({code, std::move(begin), std::move(end), std::move(press)});
}

void KeyboardInputter::LateUpdate() {
    if (!m_IsEnable) return;
    // From the last to the first. Callbacks may add monitors and drop all.
    for (size_t i = m_MonitorList.size(); i-- > 0;) {
        // A callback may have emptied the list, which leaves the index behind its end.
        if (i >= m_MonitorList.size()) continue;
        KeyCodeMonitor& monitor = m_MonitorList[i];
        const bool wasHeld = monitor.m_IsPrecessing;
        const bool isHeld = monitor.m_IsPrecessing = Engine::Input::KeyIsDown(monitor.m_KeyCode);
        if (!wasHeld && !isHeld) continue;
        // Copied, as the callback may move or destroy the monitor it came from.
        const Run<> callback = !wasHeld ? monitor.m_BeginDelegate
                               : isHeld ? monitor.m_PrecessingDelegate
                                        : monitor.m_EndDelegate;
        if (callback) callback();
    }
}

} // namespace Tovin
