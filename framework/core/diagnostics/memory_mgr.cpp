/*
 * Draws three lines of memory and resource counts every late frame, and separately checks memory
 * against limits in megabytes. The drawing never runs the check: a caller has to use
 * MonitorMemorySize. Each limit has its own flag, which lets an excess be logged once instead of
 * at every call.
 */
#include "framework/core/diagnostics/memory_mgr.h"

#include "engine/input/input.h"
#include "framework/core/log/log.h"
#include "framework/resources/bundles/asset_bundle_res.h"
#include "framework/resources/res_loader.h"
#include "framework/resources/res_mgr.h"

namespace Tovin {

static const Engine::RegisterComponent<MemoryMgr> registeredMemoryMgr;

using Engine::Machine::MemoryUse;

void MemoryMgr::Init() { Log::i("InitMrmoryMgr"); }

void MemoryMgr::OnLateFrame() {
    if (!m_DisplayOnGUI) {
        // Runs each frame while the display is off; hiding a line that isn't there does nothing.
        for (OverlayText* const line : {&m_Total, &m_Heap, &m_Resources}) line->Hide();
        return;
    }
    if (!Engine::Input::AllowsAllKeys()) return; // nobody would see it
    const MemoryUse use = Engine::Machine::ReadMemoryUse();
    m_Total.Show(Format("Reserved：{0}M, TotalAllocated:{1}M", ByteToM(use.total), ByteToM(use.totalUsed)));
    m_Heap.Show(Format("Heap：{0}M, HeadUsed:{1}M", ByteToM(use.heap), ByteToM(use.heapUsed)));
    m_Resources.Show(Format("ResLoader:{0}, Res:{1}, AB:{2}", ResLoader::activeResLoaderCount(),
                            ResMgr::S->totalResCount(), AssetBundleRes::activeCount()));
}

// Near the limit an excess is looked for; only that tells whether the last one is over.
static void Check(int64_t near, int64_t measured, int limit, bool& hasWarned, const char* warning,
                  int64_t told) {
    // With a limit of 50 the check starts above 35 megabytes. At or below that the flag stays as
    // it is.
    if (MemoryMgr::ByteToM(near) <= 0.7f * static_cast<float>(limit)) return;
    const bool isOver = MemoryMgr::ByteToM(measured) > static_cast<float>(limit);
    if (isOver && !hasWarned) {
        Engine::Console::Error(warning + Format("{0}M", MemoryMgr::ByteToM(told)));
    }
    // For a limit of 50, readings of 51, 52, 45 and 51 log an error at the first and the last: 45
    // clears the flag.
    hasWarned = isOver;
}

void MemoryMgr::MonitorMemorySize(const MemoryUse& use) {
    Check(use.total, use.heap, m_MaxMemoryUse, m_HasWarned, "总内存超标告警 ！当前总内存使用量： ",
          use.totalUsed);
    // The heap uses one figure for the gate, the test and the message.
    Check(use.heapUsed, use.heapUsed, m_MaxHeapMemoryUse, m_HasWarnedOfHeap,
          "堆内存超标告警 ！当前堆内存使用量： ", use.heapUsed);
}

} // namespace Tovin
