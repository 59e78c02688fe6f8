/*
 * Drives the main thread's handler frame by frame. Actions and tasks are posted, Step runs a
 * frame, and the notes gathered in ran show what was executed and in which order. A task is polled
 * once a frame until Execute returns true or throws.
 */
#include "framework/core/threads/thread_mgr.h"
#include "engine/scene/scene_object.h"

#include "framework/core/threads/thread_tasks.h"
#include "tests/support/framework_test.h"

using namespace Tovin;

namespace {

class MainThreadTest : public FrameworkTest {
protected:
    IThreadHandler::Action Note(std::string name) {
        return [this, name] { ran += name; };
    }
    std::string StepOnce() {
        ran.clear();
        Step();
        return ran;
    }

    std::string ran;
    std::shared_ptr<IThreadHandler> mainThread = ThreadMgr::S->mainThread();
};

// The counter belongs to the test and outlives the task. A count of 0 is never met, as the first
// call already makes it 1, so such a task throws at once.
struct Poll : AbstractTask {
    explicit Poll(int count, int& calls) : count(count), calls(calls) {}
    bool Execute() override {
        if (++calls == count) return true;
        if (calls > count) throw std::runtime_error("should be gone");
        return false;
    }
    int count;
    int& calls;
};

} // namespace

TEST_F(MainThreadTest, RunsThePostedActionsNewestFirst) {
    for (const char* name : {"a", "b", "c"}) mainThread->PostAction(Note(name));
    EXPECT_EQ(StepOnce(), "cba");
    mainThread->PostAction([this] {
        ran += "x";
        // Posted from inside a running action, this waits for the next frame.
        mainThread->PostAction(Note("y"));
    });
    EXPECT_EQ(StepOnce(), "x");
    EXPECT_EQ(StepOnce(), "y");
    EXPECT_EQ(MainThreadHandler::S->Node().Parent()->Name(), "[App]");
}

TEST_F(MainThreadTest, LeavesWhatIsPostedDuringAFrameToTheNext) {
    TaskLoop loop;
    loop.PostAction(Note("a"));
    // The loop compares frame numbers: in the frame of the post nothing is run and the result is
    // false.
    EXPECT_FALSE(loop.OnceLoop(Engine::Clock::FrameNumber()));
    Step();
    EXPECT_TRUE(loop.OnceLoop(Engine::Clock::FrameNumber()));
    EXPECT_EQ(ran, "a");
}

TEST_F(MainThreadTest, DropsWhatThrowsAndRunsTheRest) {
    int calls = 0;
    mainThread->PostAction(Note("a"));
    mainThread->PostAction([] { throw std::runtime_error("first"); });
    // Newest first, so this throws before "first" does, and "a" still runs after both.
    mainThread->PostTask(std::make_shared<Poll>(0, calls));
    EXPECT_EQ(StepOnce(), "a");
    EXPECT_TRUE(Logged("first"));
    Step(3);
    EXPECT_EQ(calls, 1);
}

TEST_F(MainThreadTest, PollsATaskUntilItIsFinished) {
    int calls = 0;
    mainThread->PostTask(std::make_shared<Poll>(3, calls));
    Step(2);
    EXPECT_EQ(calls, 2);
    Step(5);
    EXPECT_EQ(calls, 3);
}
