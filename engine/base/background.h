#pragma once

namespace Engine {

// Marks work that another thread does for the game, for as long as it exists. Make it on the main thread and
// move it into the task. A repeatable run waits for such work before each frame: its answer then always comes
// in the same one. The work must not wait for the main thread in turn.
class BackgroundWork {
public:
    BackgroundWork();
    BackgroundWork(BackgroundWork&& other) noexcept;
    BackgroundWork& operator=(BackgroundWork&&) = delete;
    ~BackgroundWork();

    // Returns when none is going on.
    static void WaitForAll();

private:
    bool m_Counts = true;
};

} // namespace Engine
