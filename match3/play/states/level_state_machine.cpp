/*
 * Ties each LevelStateID to the class that handles it and lets the machine say which one is
 * current. The machine gets its factory while it is constructed, so the states are registered
 * before it can be asked to change.
 */
#include "match3/play/states/level_state_machine.h"

#include "match3/play/states/level_state_prewin.h"
#include "match3/play/states/level_state_regen.h"

namespace Match3Engine {

LevelStateFactory::LevelStateFactory() : FSMStateFactory(false) { InitStateCreator(); }

// A new LevelStateID needs its line here. Register passes the id on to the object, so key and
// stateID() agree.
void LevelStateFactory::InitStateCreator() {
    Register<LevelStateNone>(LevelStateID::None);
    Register<LevelStatePrepare>(LevelStateID::Prepare);
    Register<LevelStateTutorial>(LevelStateID::Tutorial);
    Register<LevelStatePlaying>(LevelStateID::Playing);
    Register<LevelStateRegen>(LevelStateID::Regen);
    Register<LevelStatePrewin>(LevelStateID::Prewin);
    Register<LevelStateWin>(LevelStateID::Win);
    Register<LevelStateFailed>(LevelStateID::Failed);
}

LevelStateMachine::LevelStateMachine(Match3LevelMgr& owner) : FSMStateMachine(owner) {
    SetStateFactory(std::make_shared<LevelStateFactory>());
}

const LevelState* LevelStateMachine::currentGameplayState() const {
    // Gives null when there is no state yet, which currentStateID turns into None.
    return dynamic_cast<const LevelState*>(currentState().get());
}

LevelStateID LevelStateMachine::currentStateID() const {
    const LevelState* const state = currentGameplayState();
    return state ? state->stateID() : LevelStateID::None;
}

} // namespace Match3Engine
