#include "engine/base/background.h"

#include <atomic>
#include <utility>

namespace Engine {
namespace {
std::atomic<int> s_Running = 0;
}

BackgroundWork::BackgroundWork() { ++s_Running; }
BackgroundWork::BackgroundWork(BackgroundWork&& other) noexcept
    : m_Counts(std::exchange(other.m_Counts, false)) {}
BackgroundWork::~BackgroundWork() {
    if (m_Counts && --s_Running == 0) s_Running.notify_all();
}

void BackgroundWork::WaitForAll() {
    while (const int running = s_Running) s_Running.wait(running);
}

} // namespace Engine
