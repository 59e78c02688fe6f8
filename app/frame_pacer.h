#pragma once

// Spaces the frames. A display that is waited for does so by itself; this steps in where none is, or where it
// is much faster than the game means to run.
class FramePacer {
public:
    // How long to rest, now that a frame is done. Both in seconds.
    double RestAfterFrame(double now, double frameTime);

private:
    double m_Due = 0;
    double m_Last = 0;
    double m_Average = 0; // of the time from frame to frame
    bool m_IsDisplayPacing = true;
};
