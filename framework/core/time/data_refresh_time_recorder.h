#pragma once

#include <limits>

#include "engine/base/clock.h"

namespace Tovin {

// Not used by the game yet.
// Keeps data from being asked for too often: tells when the last refresh is long enough ago, in real time.
class DataRefreshTimeRecorder {
public:
    explicit DataRefreshTimeRecorder(float minRefreshOffset) : m_MinRefreshOffset(minRefreshOffset) {}

    // Always due before the first refresh.
    bool needRefresh() const { return Engine::Clock::RealTime() - m_LastRefreshTime > m_MinRefreshOffset; }
    void RecordRefreshTime() { m_LastRefreshTime = Engine::Clock::RealTime(); }
    void Reset() { m_LastRefreshTime = kNever; }

private:
    static constexpr double kNever = std::numeric_limits<float>::lowest();

    float m_MinRefreshOffset;
    double m_LastRefreshTime = kNever;
};

} // namespace Tovin
