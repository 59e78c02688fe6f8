#include "app/frame_pacer.h"

#include <algorithm>

double FramePacer::RestAfterFrame(double now, double frameTime) {
    if (m_IsDisplayPacing) {
        const double taken = std::min(now - m_Last, 2 * frameTime);
        m_Last = now;
        m_Average = m_Average == 0 ? frameTime : m_Average + 0.1 * (taken - m_Average);
        // A 75 Hz display may lead; twice as fast and more is heat without a gain.
        m_IsDisplayPacing = m_Average > 0.7 * frameTime;
        m_Due = now;
        return 0;
    }
    // Counted from when the frame was due, so that small delays don't add up; long ones aren't made up for.
    m_Due = std::max(m_Due + frameTime, now - frameTime);
    return std::max(m_Due - now, 0.0);
}
