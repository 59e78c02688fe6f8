#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>

#include "engine/base/enum_name.h"
#include "engine/base/type_name.h"
#include "framework/core/args.h"
#include "framework/core/log/log.h"

namespace Tovin {

// What an entity does while it is in one state. Holds nothing of a single entity where several share it.
template <class T> class FSMState {
public:
    virtual ~FSMState() = default;
    virtual std::string stateName() const { return Engine::ShortTypeNameOf(*this); }
    virtual void Enter(T&) {}
    virtual void Execute(T&, float /*dt*/) {}
    virtual void Exit(T&) {}
    virtual void OnMsg(T&, int /*key*/, Args) {}
};

// Gives states by key, an enumeration's member or an integer: one object per key that all its machines share,
// or a new one each time.
template <class T> class FSMStateFactory {
public:
    using State = std::shared_ptr<FSMState<T>>;
    using StateCreator = std::function<State()>;

    explicit FSMStateFactory(bool alwaysCreate) : m_AlwaysCreate(alwaysCreate) {}
    virtual ~FSMStateFactory() = default;

    template <class Key> void RegisterCreator(Key key, StateCreator creator) {
        if (creator) m_CreatorMap[static_cast<int>(key)] = std::move(creator);
        else Log::e("Can not register null State Creator.");
    }
    template <class Key> void UnRegisterCreator(Key key) { m_CreatorMap.erase(static_cast<int>(key)); }
    // A ready state; the first one of a key stays.
    template <class Key> void RegisterState(Key key, State state) {
        if (state) m_StateCache.try_emplace(static_cast<int>(key), std::move(state));
    }

    // Nothing for an unknown key.
    template <class Key> State GetState(Key key, bool forceCreate = false) {
        const bool mayCache = !forceCreate && !m_AlwaysCreate;
        if (mayCache) {
            if (const auto cached = m_StateCache.find(static_cast<int>(key)); cached != m_StateCache.end()) {
                return cached->second;
            }
        }
        if (m_CreatorMap.empty()) return nullptr;
        const auto creator = m_CreatorMap.find(static_cast<int>(key));
        if (creator == m_CreatorMap.end()) {
            Log::w("Not Find State Creator For: " + Engine::EnumName(key));
            return nullptr;
        }
        State state = creator->second();
        if (mayCache) m_StateCache[static_cast<int>(key)] = state;
        return state;
    }

private:
    bool m_AlwaysCreate;
    std::unordered_map<int, State> m_StateCache;
    std::unordered_map<int, StateCreator> m_CreatorMap;
};

// The states of one entity: the current one, the one before it, and a global one that runs beside it.
template <class T> class FSMStateMachine {
public:
    using State = std::shared_ptr<FSMState<T>>;
    using Factory = std::shared_ptr<FSMStateFactory<T>>;

    // The entity owns the machine or outlives it.
    explicit FSMStateMachine(T& entity) : m_Entity(&entity) {}
    virtual ~FSMStateMachine() = default;
    // Forgets all states without leaving them.
    void ResetStateMachine(T& entity, Factory factory) {
        m_Entity = &entity;
        m_CurrentState = m_PreviousState = m_GlobalState = nullptr;
        m_StateFactory = std::move(factory);
    }

    const State& currentState() const { return m_CurrentState; }
    const State& previousState() const { return m_PreviousState; }
    const State& globalState() const { return m_GlobalState; }
    const Factory& stateFactory() const { return m_StateFactory; }
    void SetStateFactory(Factory factory) { m_StateFactory = std::move(factory); }
    // One that doesn't run keeps its states but doesn't update them.
    bool isRunning() const { return m_IsRunning; }
    void SetIsRunning(bool isRunning) { m_IsRunning = isRunning; }

    // Leaves the current state and enters this one, or none. The state it is in already is neither left nor
    // entered.
    void SetCurrentState(State state) {
        if (state == m_CurrentState) {
            Log::i("Change To SameState!");
            return;
        }
        if (m_CurrentState) {
            const State left = m_CurrentState;
            left->Exit(*m_Entity);
            m_PreviousState = left;
        }
        m_CurrentState = state;
        if (state) state->Enter(*m_Entity);
        OnCurrentStateChange();
        OnPreviousStateChange();
    }
    void RevertToPreviousState() { SetCurrentState(m_PreviousState); }
    void SetGlobalState(State state) {
        if (const State left = m_GlobalState) left->Exit(*m_Entity);
        m_GlobalState = state;
        if (state) state->Enter(*m_Entity);
        OnGlobalStateChange();
    }

    template <class Key> State GetStateFromFactory(Key key, bool forceCreate = false) const {
        return m_StateFactory ? m_StateFactory->GetState(key, forceCreate) : nullptr;
    }
    template <class Key> void SetCurrentStateByID(Key key, bool forceCreate = false) {
        if (State state = GetStateFromFactory(key, forceCreate)) SetCurrentState(std::move(state));
        else Log::w("Not Find State By ID:" + Engine::EnumName(key));
    }
    template <class Key> void SetGlobalStateByID(Key key, bool forceCreate = false) {
        if (State state = GetStateFromFactory(key, forceCreate)) SetGlobalState(std::move(state));
    }

    void UpdateState(float dt) {
        if (!m_IsRunning) return;
        // Held, as a state that changes to another may be the last to hold itself.
        if (const State state = m_GlobalState) state->Execute(*m_Entity, dt);
        if (const State state = m_CurrentState) state->Execute(*m_Entity, dt);
    }

    virtual void SendMsg(int /*key*/, Args) {}

protected:
    virtual void OnGlobalStateChange() {}
    virtual void OnCurrentStateChange() {}
    virtual void OnPreviousStateChange() {}

private:
    T* m_Entity;
    State m_CurrentState;
    State m_PreviousState;
    State m_GlobalState;
    Factory m_StateFactory;
    bool m_IsRunning = true;
};

// A way from one state to another, by name.
template <class T> class FSMStateTransition {
public:
    FSMStateTransition(std::string source, std::string target)
        : m_SourceStateName(std::move(source)), m_TargetStateName(std::move(target)) {}
    const std::string& sourceStateName() const { return m_SourceStateName; }
    const std::string& targetStateName() const { return m_TargetStateName; }

private:
    std::string m_SourceStateName;
    std::string m_TargetStateName;
};

} // namespace Tovin
