#pragma once

#include <vector>

#include "engine/input/input.h"
#include "framework/core/types.h"

namespace Tovin {

class IInputter {
public:
    virtual ~IInputter() = default;
    virtual bool isEnabled() const = 0;
    virtual void SetIsEnabled(bool isEnabled) = 0;
    // Each callback may be empty: when the key goes down, when it goes up, and every frame in between.
    virtual void RegisterKeyCodeMonitor(Engine::Key code, Run<> begin, Run<> end, Run<> press) = 0;
    // Drops all monitors.
    virtual void Release() = 0;
    // Once a frame, after all updates.
    virtual void LateUpdate() = 0;
};

// Callbacks for keys. A key may have several.
class KeyboardInputter final : public IInputter {
public:
    bool isEnabled() const override { return m_IsEnable; }
    void SetIsEnabled(bool isEnabled) override { m_IsEnable = isEnabled; }
    void RegisterKeyCodeMonitor(Engine::Key code, Run<> begin, Run<> end, Run<> press) override;
    void Release() override { m_MonitorList.clear(); }
    void LateUpdate() override;

private:
    struct KeyCodeMonitor {
        Engine::Key m_KeyCode;
        Run<> m_BeginDelegate;
        Run<> m_EndDelegate;
        Run<> m_PrecessingDelegate;
        bool m_IsPrecessing = false; // the key is held
    };

    std::vector<KeyCodeMonitor> m_MonitorList;
    bool m_IsEnable = true;
};

} // namespace Tovin
