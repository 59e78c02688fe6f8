/*
 * Ties a command's visible work to the opening of its step and gives up when the task can't be
 * done. OnStart hooks the opening event and the frame loop, StartCommand calls OnOpened, and
 * OnFinish takes both hooks away again.
 */
#include "guide/commands/opened_command.h"

#include "engine/base/clock.h"
#include "framework/core/events/event_system.h"
#include "framework/core/helper_args.h"
#include "framework/core/log/log.h"
#include "framework/core/start/app_loop_mgr.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::AppLoopMgr;
using Tovin::Bind;
using Tovin::EventSystem;

void OpenedCommand::OnStart() {
    m_IsOpen = false;
    m_SecondsImpossible = 0;
    EventSystem::S->Register(EventID::GuideDelayStart, Bind<&OpenedCommand::StartCommand>(this));
    AppLoopMgr::S->onUpdate.Add(Bind<&OpenedCommand::OnUpdate>(this));
}

void OpenedCommand::OnFinish(bool) {
    AppLoopMgr::S->onUpdate.Remove(Bind<&OpenedCommand::OnUpdate>(this));
    EventSystem::S->UnRegister(EventID::GuideDelayStart, Bind<&OpenedCommand::StartCommand>(this));
}

void OpenedCommand::StartCommand(int, Tovin::Args args) {
    if (!OpensWithAnyStep() && Tovin::Helper::QueryIntArgs(args, 0) != stepID())
        return Tovin::Log::e("不满足条件无法开启{0}", stepID());
    // The delay of an earlier start, which was suspended, may run out now.
    if (!std::exchange(m_IsOpen, true)) OnOpened();
}

void OpenedCommand::OnUpdate() {
    constexpr float kPatience = 2; // pieces may still be falling
    if (isRunning()) OnFrame();
    // OnFrame may have ended the step, which must not be ended twice.
    if (!isRunning()) return;
    // Any possible frame resets the count. At 0.5 seconds a frame, four bad frames make 2.0 and
    // the fifth, 2.5, ends the step.
    m_SecondsImpossible = IsPossible() ? 0 : m_SecondsImpossible + Engine::Clock::FrameTime();
    if (m_SecondsImpossible > kPatience) FinishStep();
}

} // namespace Corvanta::Game
