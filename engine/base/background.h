#pragma once

#include <string>

namespace Engine {

// Marks work that another thread does for the game, for as long as it exists. Make it on the main thread and
// move it into the task. A repeatable run waits for such work before each frame: its answer then always comes
// in the same one. The work must not wait for the main thread in turn.
class BackgroundWork {
public:
    // The name tells people which work it is.
    explicit BackgroundWork(std::string name);
    BackgroundWork(BackgroundWork&& other) noexcept;
    BackgroundWork& operator=(BackgroundWork&&) = delete;
    ~BackgroundWork();

    // Returns when none is going on. What takes longer than so many seconds probably waits for the main
    // thread: it is named in an error, and never waited for again.
    static void WaitForAll(double patience = 60);

private:
    int m_Id; // 0 once it was moved from
};

} // namespace Engine
