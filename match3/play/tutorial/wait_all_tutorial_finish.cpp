/*
 * Listens for the events that answer a step and remembers that one came, for the panel's routine
 * to poll through keepWaiting.
 */
#include "match3/play/tutorial/wait_all_tutorial_finish.h"

#include "framework/core/events/event_system.h"
#include "match3/board/match3_event_id.h"

namespace Match3Engine {

using Engine::Bind;
using Tovin::EventSystem;

WaitAllTutorialFinish::WaitAllTutorialFinish(TutorialType type) {
    const auto await = [&](Match3EventID event) {
        EventSystem::S->Register(event, Bind<&WaitAllTutorialFinish::HandleEvent>(this));
    };
    if (type == TutorialType::DoubleTap) {
        await(Match3EventID::OnDoubleClickItem);
    } else if (type == TutorialType::Swap) {
        await(Match3EventID::OnMoveItem);
    } else {
        // With both, a tap on a square and one on an empty place each end the step.
        await(Match3EventID::OnClickItem);
        await(Match3EventID::OnTouchEmptyPlace);
    }
}

WaitAllTutorialFinish::~WaitAllTutorialFinish() {
    // The type isn't kept, so all four are unregistered, whichever of them were registered.
    for (const auto event : {Match3EventID::OnDoubleClickItem, Match3EventID::OnMoveItem,
                             Match3EventID::OnClickItem, Match3EventID::OnTouchEmptyPlace})
        EventSystem::S->UnRegister(event, Bind<&WaitAllTutorialFinish::HandleEvent>(this));
}

void WaitAllTutorialFinish::HandleEvent(int, Tovin::Args) { nextMove = true; }

} // namespace Match3Engine
