#include "engine/render/rasteriser.h"

#include <deque>
#include <future>
#include <mutex>
#include <thread>

namespace Engine {

struct Rasteriser::Job {
    std::packaged_task<Pixels()> task;
    std::future<Pixels> result = task.get_future();
    std::atomic_flag isTaken = {};

    void Run() {
        if (!isTaken.test_and_set()) task();
    }
};

namespace {

struct Queue {
    std::mutex lock;
    std::condition_variable filled;
    std::deque<Rasteriser::Handle> jobs;
};

// Never destroyed, as the threads run to the very end.
Queue& TheQueue() {
    static Queue* queue = [] {
        auto* made = new Queue;
        const unsigned cores = std::thread::hardware_concurrency();
        for (unsigned i = 0; i < std::clamp(cores, 2u, 5u) - 1; ++i) {
            std::thread([made] {
                for (;;) {
                    std::unique_lock guard(made->lock);
                    made->filled.wait(guard, [made] { return !made->jobs.empty(); });
                    const Rasteriser::Handle job = std::move(made->jobs.front());
                    made->jobs.pop_front();
                    guard.unlock();
                    job->Run();
                }
            }).detach();
        }
        return made;
    }();
    return *queue;
}

} // namespace

Rasteriser::Handle Rasteriser::Start(std::shared_ptr<const Pictures::Drawing> drawing, float scale) {
    const auto job = std::make_shared<Job>(std::packaged_task<Pixels()>(
        [drawing = std::move(drawing), scale] { return Pictures::Rasterise(*drawing, scale); }));
    Queue& queue = TheQueue();
    {
        const std::lock_guard guard(queue.lock);
        queue.jobs.push_back(job);
    }
    queue.filled.notify_one();
    return job;
}

bool Rasteriser::IsDone(const Job& job) {
    return job.result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

Pixels Rasteriser::Finish(Job& job) {
    job.Run();
    return job.result.get();
}

} // namespace Engine
