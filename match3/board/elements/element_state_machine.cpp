/*
 * Hands out state machines and takes them back for reuse. Letting go of a Ptr runs the recycler,
 * which puts the machine into s_Free, and For builds a new one only when that list is empty.
 */
#include "match3/board/elements/element_state_machine.h"

#include <vector>

#include "match3/board/elements/element_item_states.h"

namespace Match3Engine {

// Those of pieces that are gone.
static std::vector<std::unique_ptr<ElementStateMachine>> s_Free;

ElementStateMachine::Ptr ElementStateMachine::For(IElementStateHander& piece) {
    if (s_Free.empty()) return Ptr(new ElementStateMachine(piece));
    Ptr machine(s_Free.back().release());
    s_Free.pop_back();
    // Its own factory is passed back in, so the six states are reused too.
    machine->ResetStateMachine(piece, machine->stateFactory());
    return machine;
}

void ElementStateMachineRecycler::operator()(ElementStateMachine* machine) const {
    // The falling state must forget the old piece before the machine waits for another.
    static_cast<ElementItemStateFactory&>(*machine->stateFactory()).Renew();
    s_Free.emplace_back(machine);
}

ElementStateMachine::ElementStateMachine(IElementStateHander& piece) : FSMStateMachine(piece) {
    InitStateFactory();
}

void ElementStateMachine::InitStateFactory() {
    SetStateFactory(std::make_shared<ElementItemStateFactory>(false));
}

} // namespace Match3Engine
