#pragma once

#include "engine/scene/routine.h"
#include "framework/core/args.h"
#include "match3/board/elements/element_state_machine.h"

namespace Match3Engine {

// Rests in its cell until it can fall.
class ElementItemStateIdle final : public ElementState {
public:
    void Enter(IElementStateHander& piece) override;
    void Execute(IElementStateHander& piece, float dt) override;

private:
    static void FallIfNeed(ElementItemController& item);
    static void StartFalling(ElementItemController& item, const Ref<SquareController>& next);
};

// On its way to its cell, and on from there as far as it goes.
class ElementItemStateFalling final : public ElementState {
public:
    void Enter(IElementStateHander& piece) override;
    void Execute(IElementStateHander& piece, float dt) override;
    void Exit(IElementStateHander& piece) override;
    // The piece is gone, perhaps in the middle of its fall.
    void Forget();

private:
    void Listen(bool listens);
    // Every further block makes it begin slowly again.
    void FallBlockedCallBack(int /*key*/, Tovin::Args) { m_FallTime = 0; }
    void SetDestPos(const ElementItemController& item);
    void Fall(ElementItemController& item, float way);
    void Arrive(ElementItemController& item);
    void GoOn(ElementItemController& item, const Ref<SquareController>& next);
    void Land(ElementItemController& item);
    static Ref<SquareController> GetNextSquare(ElementItemController& item);
    static bool IsNextSquareBeingLeft(const ElementItemController& item);
    static bool IsInLineWithSquare(const ElementItemController& item);
    static bool HaveFallSpace(Ref<SquareController> square);

    float m_FallTime = 0;
    int64_t m_Frame = -1; // in which it last fell
    Vec3 m_DestPos{0, 0, 0};
    Engine::RoutineHandle m_PlaySoundCoroutine;
    bool m_IsListening = false;
};

// The dragged piece of a swap. Whatever happens to the swap, it comes back to rest.
class ElementItemStateSwitching final : public ElementState {
public:
    void Enter(IElementStateHander& piece) override;
    void Execute(IElementStateHander& piece, float dt) override;

private:
    ItemSwitchData m_SwitchData;
    float m_EnterStateTime = 0;
};

// The other piece of a swap.
class ElementItemStateSwitched final : public ElementState {
public:
    void Enter(IElementStateHander& piece) override;
    void Execute(IElementStateHander& piece, float dt) override;

private:
    float m_EnterStateTime = 0;
};

// Has lost its last layer and goes after a while.
class ElementItemStateDestroying final : public ElementState {
public:
    void Enter(IElementStateHander& piece) override;
    void Execute(IElementStateHander& piece, float dt) override;
    void Exit(IElementStateHander& piece) override;

private:
    void TriggerDestroy(ElementItemController& item);

    float m_DestroyDelayTime = 0;
    float m_Time = 0;
    bool m_IsDestroyTriggered = false;
};

// Held in place for a time or until released.
class ElementItemStateLocked final : public ElementState {
public:
    void Enter(IElementStateHander& piece) override;
    void Execute(IElementStateHander& piece, float dt) override;

private:
    float m_LockedTime = 0;
    bool m_AutoChangeState = false;
};

// Gives a piece's machine its six states.
class ElementItemStateFactory final : public Tovin::FSMStateFactory<IElementStateHander> {
public:
    explicit ElementItemStateFactory(bool alwaysCreate);
    // For the next piece.
    void Renew() { m_Falling.Forget(); }

private:
    void InitStateCreator();
    void RegisterPlayerState(ElementStateID id, ElementState& state);

    ElementItemStateIdle m_Idle;
    ElementItemStateSwitching m_Switching;
    ElementItemStateSwitched m_Switched;
    ElementItemStateFalling m_Falling;
    ElementItemStateDestroying m_Destroying;
    ElementItemStateLocked m_Locked;
};

} // namespace Match3Engine
