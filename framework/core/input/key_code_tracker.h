#pragma once

#include <optional>

#include "framework/core/types.h"

namespace Tovin {

// Goes with BackKeyDown: whoever handles the press marks it.
class KeyCodeEventInfo {
public:
    void Process() { m_IsProcess = true; }
    bool IsProcess() const { return m_IsProcess; }
    void Reset() { m_IsProcess = false; }

private:
    bool m_IsProcess = false;
};

// Offers each press of the back key to all who listen for BackKeyDown. One that nobody handles runs the
// default listener, which should say that another will quit, and quits the game if it follows within 2
// seconds.
class KeyCodeTracker {
public:
    void SetDefaultProcessListener(Run<> listener) { m_DefaultProcessListener = std::move(listener); }

    // Once a frame, after all updates.
    void LateUpdate();
    // One press.
    void ProcessKeyDown();

private:
    struct PressKeyRecord {
        double m_PressTime; // real seconds
    };

    KeyCodeEventInfo m_BackKeyDownInfo;
    Run<> m_DefaultProcessListener;
    std::optional<PressKeyRecord> m_CurPressKeyRecord; // a first press that nobody handled
};

} // namespace Tovin
