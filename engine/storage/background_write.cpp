#include "engine/storage/background_write.h"

#include <utility>

#include "engine/base/background.h"

namespace Engine {

void BackgroundWrite::Start(std::function<bool()> write) {
    if (m_Thread.joinable()) m_Thread.join();
    m_Thread = std::jthread([this, write = std::move(write), work = BackgroundWork("Saving")] {
        m_Succeeded = write() && m_Succeeded;
    });
}

bool BackgroundWrite::Finish() {
    if (m_Thread.joinable()) m_Thread.join();
    return std::exchange(m_Succeeded, true);
}

} // namespace Engine
