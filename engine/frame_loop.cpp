/*
 * Plays a frame as one fixed chain of static calls and keeps no state of its own. Input is taken
 * in first, then come fixed steps, frames, tweens and animations, and late frames, so the late
 * ones see what the tweens have moved. Objects queued for destruction go before the frame is
 * drawn.
 */
#include "engine/frame_loop.h"

#include "engine/base/application.h"
#include "engine/base/clock.h"
#include "engine/flow/animations.h"
#include "engine/flow/tweens.h"
#include "engine/input/input.h"
#include "engine/net/web_request.h"
#include "engine/render/renderer.h"
#include "engine/scene/lifecycle.h"
#include "engine/scene/routine.h"
#include "engine/scene/scenes.h"
#include "engine/storage/kept_file.h"
#include "engine/ui/pointer_events.h"

namespace Engine {

void FrameLoop::Step() {
    Clock::BeginFrame();
    Input::BeginFrame();
    PointerEvents::Dispatch();
    // May run several times in a frame or not at all. Input::BeginFrame isn't called in between,
    // so a press stays a press in each of these steps.
    while (Clock::BeginFixedStep()) {
        Lifecycle::RunFixedStep();
        Routines::ResumeAfterFixedStep();
    }
    Clock::EndFixedSteps();
    Lifecycle::RunFirstFrames();
    Lifecycle::RunFrames();
    Routines::ResumeAfterUpdates();
    WebRequest::DeliverAnswers();
    Tweens::Update();
    Animations::Update();
    Lifecycle::RunLateFrames();
    Scenes::FinishRequests();
    Lifecycle::RunDestroyQueue();
    Renderer::DrawFrame();
    Routines::ResumeAtEndOfFrame();
}

void FrameLoop::ShutDown() {
    Application::AnnounceQuit();
    Lifecycle::RunDestroyQueue();
    Scenes::Clear();
    Lifecycle::Clear();
    Tweens::Clear();
    Animations::Clear();
    WebRequest::Clear();
    PointerEvents::Clear();
    Input::Clear();
    Renderer::Clear();
    SaveTroubles::Clear();
}

} // namespace Engine
