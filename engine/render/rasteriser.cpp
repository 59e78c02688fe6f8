/*
 * Wraps each drawing in a job that a worker or the caller of Finish runs, whoever comes first.
 */
#include "engine/render/rasteriser.h"

#include <algorithm>
#include <atomic>
#include <future>
#include <thread>

#include "engine/base/workers.h"
#include "engine/render/texture_backing.h"

namespace Engine {

struct Rasteriser::Job {
    std::packaged_task<Pixels()> task;
    std::future<Pixels> result = task.get_future();
    std::atomic_flag isTaken = {};

    // The flag lets the task run once, as a second run of a packaged task throws.
    void Run() {
        if (!isTaken.test_and_set()) task();
    }
};

namespace {

Workers& Drawers() {
    // With 8 hardware threads this gives 4 workers, with 1 or an unknown number 1.
    static auto* drawers =
        new Workers(static_cast<int>(std::clamp(std::thread::hardware_concurrency(), 2u, 5u)) - 1);
    return *drawers;
}

} // namespace

Rasteriser::Handle Rasteriser::Start(std::shared_ptr<const Pictures::Drawing> drawing, float scale) {
    const auto job = std::make_shared<Job>(std::packaged_task<Pixels()>(
        [drawing = std::move(drawing), scale] { return ForCard(Pictures::Rasterise(*drawing, scale)); }));
    Drawers().Add([job] { job->Run(); });
    return job;
}

bool Rasteriser::IsDone(const Job& job) {
    return job.result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

Pixels Rasteriser::Finish(Job& job) {
    job.Run();
    // Gives the result away, so a job can be finished once.
    return job.result.get();
}

} // namespace Engine
