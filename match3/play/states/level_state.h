/*
 * Gives the level states a common base that remembers its id, and declares those that need little
 * more than an event on entry. The level manager is handed to each Enter and Exit, so a state
 * doesn't have to store it.
 */
#pragma once

#include "engine/scene/routine.h"
#include "framework/core/actors/fsm_state_machine.h"
#include "match3/play/states/level_state_id.h"

namespace Match3Engine {

// level_state_prewin.h names this type too and gets the declaration from here.
class ElementItemController;
class Match3LevelMgr;

// What happens when a level comes to a state and leaves it.
class LevelState : public Tovin::FSMState<Match3LevelMgr> {
public:
    // The states inherit this constructor, because the factory makes each of them from nothing but
    // its id.
    explicit LevelState(LevelStateID id) : m_StateID(id) {}
    LevelStateID stateID() const { return m_StateID; }

private:
    // Set once; LevelStateMachine reads it to tell which state is current.
    LevelStateID m_StateID;
};

class LevelStateNone final : public LevelState {
public:
    using LevelState::LevelState;
    void Enter(Match3LevelMgr& owner) override;
};

class LevelStatePrepare final : public LevelState {
public:
    using LevelState::LevelState;
    void Enter(Match3LevelMgr& owner) override;
    void Exit(Match3LevelMgr& owner) override;
};

class LevelStateTutorial final : public LevelState {
public:
    using LevelState::LevelState;
    void Enter(Match3LevelMgr& owner) override;
};

class LevelStatePlaying final : public LevelState {
public:
    using LevelState::LevelState;
    void Enter(Match3LevelMgr& owner) override;
};

class LevelStateWin final : public LevelState {
public:
    using LevelState::LevelState;
    void Enter(Match3LevelMgr& owner) override;
};

class LevelStateFailed final : public LevelState {
public:
    using LevelState::LevelState;
    void Enter(Match3LevelMgr& owner) override;
};

} // namespace Match3Engine
