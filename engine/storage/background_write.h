#pragma once

#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/background.h"

namespace Engine {

// Writes files on a thread of its own, as a disk may take longer than a frame: one after the other, in the
// order given. For the main thread.
//
// Who answers for what is written waits until it lies on the disk:
//     m_Books = changed;
//     m_Writing.Start([text] { return Files::WriteKeepingOlder(file, text); }, [=](bool isOnDisk) { ... });
// and calls TellOfEnds in each frame. One that fails takes along all that were given before the failure was
// told, as these may build on it. They are told in the same go, so that the way back always leads to what was
// written last.
class BackgroundWrite {
public:
    // What still waits is written first.
    ~BackgroundWrite() { Finish(); }

    // Returns at once. The write is given all it needs, and says whether it succeeded.
    void Start(std::function<bool()> write, std::function<void(bool isOnDisk)> then = {});
    // Runs the callbacks of writes that are over, in order. Nothing else ever does.
    void TellOfEnds();
    // Waits until all is written. False when something failed, which is told once: here or by TellOfEnds.
    bool Finish();

private:
    struct Item {
        std::function<bool()> write;
        std::function<void(bool)> then;
        BackgroundWork work{"Saving"};
    };
    struct End {
        std::function<void(bool)> then;
        bool isOnDisk;
    };

    void WriteAll();

    std::mutex m_Lock; // guards all but the thread
    std::deque<Item> m_Waiting;
    std::vector<End> m_Ended; // of those with a callback
    bool m_IsWriting = false;
    bool m_HasFailed = false;
    std::jthread m_Thread;
};

} // namespace Engine
