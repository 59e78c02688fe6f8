#pragma once

#include <benchmark/benchmark.h>

#include "engine/base/application.h"
#include "engine/base/clock.h"
#include "engine/frame_loop.h"

// A game of its own whose time passes only by Step.
class Game {
public:
    Game() {
        Engine::Clock::DriveByHand(Engine::Clock::kUnixEpochTicks);
        Engine::Application::BeginRun();
    }
    ~Game() { Engine::FrameLoop::ShutDown(); }

    void Step(int frames = 1) {
        for (int i = 0; i < frames; ++i) {
            Engine::Clock::Advance(1.0 / 60);
            Engine::FrameLoop::Step();
        }
    }
};

// Counts memory allocations while it stands, as the benchmark's figure "allocations" per iteration.
class Allocations {
public:
    explicit Allocations(benchmark::State& state) : m_State(state), m_Before(Count()) {}
    ~Allocations() {
        m_State.counters["allocations"] =
            benchmark::Counter(static_cast<double>(Count() - m_Before), benchmark::Counter::kAvgIterations);
    }
    static size_t Count();

private:
    benchmark::State& m_State;
    size_t m_Before;
};
