#pragma once

#include <functional>
#include <thread>

namespace Engine {

// Writes a file on a thread of its own, as a disk may take longer than a frame. One at a time: what was given
// last stands there in the end.
class BackgroundWrite {
public:
    // Waits for the one before.
    void Start(std::function<bool()> write);
    // Waits until it is done. False when it failed, which is told once.
    bool Finish();

private:
    bool m_Succeeded = true;
    std::jthread m_Thread; // last: it uses the other until it has ended
};

} // namespace Engine
