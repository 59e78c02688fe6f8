#pragma once

#include "framework/core/actors/singleton.h"
#include "framework/core/log/log.h"
#include "tests/support/engine_test.h"

// A game of its own per test, with fresh singletons of both kinds.
class FrameworkTest : public EngineTest {
protected:
    ~FrameworkTest() override {
        Engine::FrameLoop::ShutDown(); // scene objects first: their last words go through plain singletons
        Tovin::Singletons::Reset();
        Tovin::Log::SetLevel(Tovin::LogLevel::Normal);
    }
};
