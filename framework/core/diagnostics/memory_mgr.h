#pragma once

#include "engine/backend/machine.h"
#include "framework/core/actors/mono_singleton.h"
#include "framework/core/diagnostics/overlay_text.h"

namespace Tovin {

// Not used by the game yet.
// Shows how much memory the game uses, and warns in the log where MonitorMemorySize finds too much.
class MemoryMgr final : public TMonoSingleton<MemoryMgr> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[App]/MemoryMgr"};

    void Init();

    bool displayOnGUI() const { return m_DisplayOnGUI; }
    void SetDisplayOnGUI(bool display) { m_DisplayOnGUI = display; }
    // Each excess is told once until it is over.
    void MonitorMemorySize() { MonitorMemorySize(Engine::Machine::ReadMemoryUse()); }
    void MonitorMemorySize(const Engine::Machine::MemoryUse& use);

    static float ByteToM(int64_t bytes) { return static_cast<float>(bytes) / (1 << 20); }

    template <class V> void Fields(V& v) {
        v("m_DisplayOnGUI", m_DisplayOnGUI);
        v("m_MaxMemoryUse", m_MaxMemoryUse);
        v("m_MaxHeapMemoryUse", m_MaxHeapMemoryUse);
    }

protected:
    void OnLateFrame() override;

private:
    bool m_DisplayOnGUI = true;
    int m_MaxMemoryUse = 170; // in megabytes
    int m_MaxHeapMemoryUse = 50;
    bool m_HasWarned = false;
    bool m_HasWarnedOfHeap = false;
    OverlayText m_Total{OverlayText::Corner::TopLeft, {8, -4}, 24};
    OverlayText m_Heap{OverlayText::Corner::TopLeft, {8, -34}, 24};
    OverlayText m_Resources{OverlayText::Corner::TopLeft, {8, -64}, 24};
};

} // namespace Tovin
