/*
 * Exercises the worker thread together with the main thread. Work is posted to the worker, results
 * return as actions that run in Step, and BackgroundWork::WaitForAll lets a repeatable run pause
 * until the worker is idle. Promises and futures order the two threads where a test can't rely on
 * frames.
 */
#include <future>
#include <thread>

#include "engine/base/background.h"
#include "framework/core/threads/arrival_queue.h"
#include "framework/core/threads/thread_mgr.h"
#include "framework/core/threads/thread_tasks.h"
#include "tests/support/framework_test.h"

using namespace Tovin;

using WorkThreads = FrameworkTest;

TEST_F(WorkThreads, HandTheirResultBack) {
    struct Sum : CalculateResultTask {
        using CalculateResultTask::CalculateResultTask;
        bool Execute() override {
            if (++polls < 3) return false;
            for (int i = 1; i <= 100; ++i) sum += i;
            SendResult();
            // Signalled after SendResult, so once the main thread wakes up the result is surely on
            // its way and a single Step suffices.
            sent.set_value();
            return true;
        }
        // Runs on the main thread during Step, which the stored thread id proves. Until then
        // received keeps its zero, and afterwards it holds 1 + ... + 100 = 5050.
        void ProcessResult() override { received = {sum, std::this_thread::get_id()}; }
        int polls = 0, sum = 0;
        std::promise<void> sent;
        std::pair<int, std::thread::id> received;
    };
    const auto task = std::make_shared<Sum>(ThreadMgr::S->mainThread());
    ThreadMgr::S->workThread()->PostTask(task);
    task->sent.get_future().wait();
    EXPECT_EQ(task->received.first, 0);
    Step();
    EXPECT_EQ(task->received, std::pair(5050, std::this_thread::get_id()));
}

TEST_F(WorkThreads, SurviveWhatThrowsAndMissNoPost) {
    const auto worker = ThreadMgr::S->workThread();
    std::atomic<int> ran = 0;
    // An int isn't a std::exception, so the worker has to survive a throw of any type.
    worker->PostAction([] { throw 1; });
    for (int i = 0; i < 200; ++i) {
        // The promise lives for one round only and the action refers to it, so the round must wait
        // before it ends.
        std::promise<void> done;
        worker->PostAction([&] {
            ++ran;
            done.set_value();
        });
        done.get_future().wait(); // by now it may be asleep again, or not yet
    }
    EXPECT_EQ(ran, 200);
}

TEST_F(WorkThreads, AreWaitedForInARepeatableRun) {
    const auto worker = ThreadMgr::S->workThread();
    struct Polled : AbstractTask {
        explicit Polled(int& calls) : calls(calls) {}
        bool Execute() override { return ++calls == 1000; }
        int& calls;
    };
    for (int i = 0; i < 50; ++i) {
        int calls = 0;
        bool isBack = false;
        worker->PostTask(std::make_shared<Polled>(calls));
        worker->PostAction([&] { ThreadMgr::S->mainThread()->PostAction([&] { isBack = true; }); });
        // Has to last until the task was polled 1000 times and the action behind it has posted to
        // the main thread. One Step then runs that post.
        Engine::BackgroundWork::WaitForAll();
        EXPECT_EQ(calls, 1000);
        Step();
        EXPECT_TRUE(isBack);
    }
}

TEST_F(WorkThreads, HoldUpARepeatableRunOnlyForAWhile) {
    std::promise<void> answer, done;
    ThreadMgr::S->workThread()->PostAction([&] {
        ThreadMgr::S->mainThread()->PostAction([&] { answer.set_value(); });
        // The answer comes only from a main thread that steps, and that one is stuck in
        // WaitForAll: without a time limit both would wait for ever.
        answer.get_future().wait();
        done.set_value();
    });
    Engine::BackgroundWork::WaitForAll(0.01);
    EXPECT_TRUE(Logged("WorkThread: WorkThreads_HoldUpARepeatableRunOnlyForAWhile"));
    log.clear();
    // The worker is still held up, but it was given up on once and causes neither a second wait
    // nor a second entry.
    Engine::BackgroundWork::WaitForAll(); // not again
    EXPECT_TRUE(log.empty());
    auto isDone = done.get_future();
    // Each step lets the main thread run the answer. Asking the future with a zero wait keeps the
    // steps going meanwhile.
    EXPECT_TRUE(
        StepUntil([&] { return isDone.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }));
}

TEST_F(WorkThreads, AreStoppedWhenTheGameQuits) {
    const auto worker = ThreadMgr::S->workThread();
    std::promise<void> started;
    worker->PostTask([&] {
        struct Endless : AbstractTask {
            explicit Endless(std::promise<void>& p) : started(p) {}
            bool Execute() override {
                // A promise may be fulfilled only once; a second set_value would throw from the
                // next poll.
                if (!std::exchange(hasStarted, true)) started.set_value();
                return false;
            }
            std::promise<void>& started;
            bool hasStarted = false;
        };
        return std::make_shared<Endless>(started);
    }());
    started.get_future().wait();
    Engine::Application::AnnounceQuit();
    // After the quit a post is refused and logged, so the action must never run.
    worker->PostAction([] { FAIL() << "runs after the end"; });
    EXPECT_TRUE(Logged("Work Thread Not Start."));
    Engine::BackgroundWork::WaitForAll(); // nothing is left to wait for
}

TEST_F(WorkThreads, PostInAnOrderThatCanBeKept) {
    ArrivalQueue queue(ThreadMgr::S->mainThread());
    std::vector<std::vector<int>> seen(3);
    {
        // Leaving the block joins the threads, so all 150 posts are made before the last Step.
        std::vector<std::jthread> services;
        for (auto& own : seen) {
            services.emplace_back([&queue, &own] {
                // The main thread runs its posts newest first, so the queue must restore each
                // thread's own order. No order is expected between threads.
                for (int i = 0; i < 50; ++i) queue.PostAction([&own, i] { own.push_back(i); });
            });
        }
        Step(3); // some arrive while others are still on their way
    }
    Step();
    for (const auto& own : seen) {
        EXPECT_EQ(own.size(), 50u);
        EXPECT_TRUE(std::is_sorted(own.begin(), own.end()));
    }
}
