#pragma once

#include <memory>

#include "framework/core/actors/fsm_state_machine.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/elements/element_type.h"

namespace Match3Engine {

// Something that a piece can be doing. Each piece has its own six; they know it from Enter on.
class ElementState : public Tovin::FSMState<IElementStateHander> {
public:
    ElementStateID stateID = ElementStateID::None;
};

// What a piece is doing at present.
class ElementStateMachine final : public Tovin::FSMStateMachine<IElementStateHander> {
public:
    // Pieces come and go all the time, so the machine of one that is gone serves the next one, as good as
    // new.
    using Ptr = std::unique_ptr<ElementStateMachine, ElementStateMachineRecycler>;
    static Ptr For(IElementStateHander& piece);

    explicit ElementStateMachine(IElementStateHander& piece);

    ElementState* currentGameplayState() const { return static_cast<ElementState*>(currentState().get()); }
    ElementStateID currentStateID() const {
        const ElementState* const state = currentGameplayState();
        return state ? state->stateID : ElementStateID::None;
    }

private:
    void InitStateFactory();
};

} // namespace Match3Engine
