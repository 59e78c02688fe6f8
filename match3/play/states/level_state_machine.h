#pragma once

#include <memory>

#include "match3/play/states/level_state.h"

namespace Match3Engine {

// Has one object of each state for as long as the level lasts.
class LevelStateFactory final : public Tovin::FSMStateFactory<Match3LevelMgr> {
public:
    LevelStateFactory();

private:
    void InitStateCreator();
    template <class State> void Register(LevelStateID id) { RegisterState(id, std::make_shared<State>(id)); }
};

class LevelStateMachine final : public Tovin::FSMStateMachine<Match3LevelMgr> {
public:
    explicit LevelStateMachine(Match3LevelMgr& owner);
    const LevelState* currentGameplayState() const;
    LevelStateID currentStateID() const; // None before the first state
};

} // namespace Match3Engine
