#pragma once

#include <memory>
#include <string>

#include "match3/board/elements/element_controller.h"
#include "match3/board/elements/item_switch_data.h"

namespace Match3Engine {

class ElementItemController;
class ElementStateMachine;
class IItemFeatureHandler;

// Whom the states of a piece belong to.
class IElementStateHander {
public:
    virtual ~IElementStateHander() = default;
    virtual ElementItemController& GetElementController() = 0;
};

// Keeps the machines of pieces that are gone for those that come.
struct ElementStateMachineRecycler {
    void operator()(ElementStateMachine* machine) const;
};

// A piece: what falls, is swapped and is matched. What is special about its kind is its feature's.
class ElementItemController final : public ElementController, public IElementStateHander {
public:
    ElementItemController();
    ~ElementItemController() override;

    using ElementController::Init;
    void Init(const Ref<ElementView>& view, const std::shared_ptr<ElementData>& record,
              const Ref<SquareController>& square) override;
    void Update() override;
    void Release() override;
    ElementItemController& GetElementController() override { return *this; }

    // --- state ---

    // A piece that is being destroyed stays so.
    void SetState(ElementStateID state);
    ElementStateID GetStateID() const;
    bool IsIdle() const { return GetStateID() == ElementStateID::Idle; }
    bool IsFalling() const { return GetStateID() == ElementStateID::Falling; }
    bool IsSwitching() const { return GetStateID() == ElementStateID::Switching; }
    bool IsSwitched() const { return GetStateID() == ElementStateID::Switched; }
    bool IsDestroying() const { return GetStateID() == ElementStateID::Destroying; }
    bool IsLocked() const { return GetStateID() == ElementStateID::Locked; }
    // In its own cell. A new piece may still wait outside the board.
    bool IsAtRest() const { return IsIdle() && !m_JustCreatedItem && !m_IsInSwap; }
    // For so many seconds; with 0 or less until another state is set.
    void SetLocked(float seconds);
    float LockedTime() const { return m_LockedTime; }
    // How long it has rested, up to some 5 seconds.
    float IdleStateTime() const { return m_IdleStateTime; }
    void SetIdleStateTime(float seconds) { m_IdleStateTime = seconds; }

    // --- kind ---

    bool IsNormalItem() const { return GetElementSubType() == ElementSubType::Item_Normal; }
    bool IsCollectItem() const { return GetElementSubType() == ElementSubType::Item_Drinks; }
    bool IsUmbrella() const { return GetElementSubType() == ElementSubType::Item_Umbrella; }
    // Striped pieces too.
    bool IsBomb() const;
    // Now, and in general.
    bool IsFallable() const { return m_IsFallable && !IsHeld(); }
    bool IsSwitchable() const { return m_IsSwitchable && !IsHeld() && !m_JustCreatedItem; }
    // For a moment: it may fall again once whoever has it lets go.
    bool IsHeld() const { return IsLocked() || IsDestroying() || m_IsInSwap; }
    bool IsConfigFallable() const { return m_IsFallable; }
    bool IsConfigSwitchable() const { return m_IsSwitchable; }
    void SetFallable(bool is) { m_IsFallable = is; }
    void SetSwitchable(bool is) { m_IsSwitchable = is; }
    // Its cell replaces it by a piece of that kind at its next update.
    void SetNextType(ElementSubType type);
    // The same with a glow, which goes over to the new piece.
    void TurnInto(ElementSubType type);
    ElementSubType NextType() const { return m_NextType; }
    bool IsNextTypeNone() const { return m_NextType == ElementSubType::None; }

    // --- place and looks ---

    // From the cell's own place towards the camera.
    static constexpr Vec3 kRestingDepth{0, 0, -0.2f};
    Vec3 GetPosition() const;
    void SetSortingLayer(const std::string& name);
    // Whether it can be seen.
    bool IsActive() const;
    // A piece that stays hidden for 3 seconds leaves the board, unless it is being destroyed.
    void HideBody();
    void ShowBody();
    void PlayStopAni();
    void SetColor(int color);
    void RandomColor();

    // --- moving ---

    void StartSwitching(const Ref<SquareController>& neighbor, const Ref<ElementItemController>& partner,
                        Vec3 direction);
    const ItemSwitchData& GetItemSwitchData() const { return m_ItemSwitchData; }
    // Whatever becomes of it meanwhile, it stays in the cell that the swap gave it until the swap is over.
    bool IsInSwap() const { return m_IsInSwap; }
    void SetIsInSwap(bool is) { m_IsInSwap = is; }
    // Ends what else moves the piece.
    void HoldStill();
    void ReplaceCurrentSquare(const Ref<SquareController>& next);
    // Through a teleport it comes out from above the exit.
    void SetNextSquareHigherSquareHeightPosition(const Ref<SquareController>& next);
    // One that slides back to the entrance each time would go round for ever, so it stops there after a
    // while.
    bool CanGoThroughTeleport() const { return m_TeleportCount < 8; }
    // Whether it has come to the end of its way down.
    bool IsAtFieldBottom() const;

    // --- what its feature does ---

    void SetFeatureHandler(std::unique_ptr<IItemFeatureHandler> feature);
    // Nothing for kinds without one.
    IItemFeatureHandler* ItemFeatureHandler() const { return m_ItemFeatureHandler.get(); }
    void OnSwitched(const Ref<ElementItemController>& moving, const Ref<ElementItemController>& partner);
    void OnDoubleClicked();
    void OnArriveFieldBottom();
    void UseFunction(DestroyReason reason) override;
    bool ValidateMatchRangeClearColor(int color) override;
    bool CanMatchRangeClearColor(int color) const override;

    // --- hits ---

    void OnClear(const Match3Engine::DestroyItem& hit) override;
    float DestroyDelayTime() const { return m_DestroyDelayTime; }
    void SetDestroyDelayTime(float seconds) { m_DestroyDelayTime = seconds; }
    // The hit that took its last layer.
    const Match3Engine::DestroyItem& GetDestroyItem() const { return m_DestroyItem; }
    void SetDestroyReason(const Match3Engine::DestroyItem& hit) { m_DestroyItem = hit; }
    // Hits pass it by: it was just made by a match, it is held for something else, or it hasn't arrived on
    // the board.
    bool IgnoreDestroy() const { return m_IgnoreDestroy; }
    void SetIgnoreDestroy(bool is) { m_IgnoreDestroy = is; }
    bool IsSelectedDontDestroy() const { return m_IsSelectedDontDestroy; }
    void SetIsSelectedDontDestroy(bool is) { m_IsSelectedDontDestroy = is; }
    bool JustCreatedItem() const { return m_JustCreatedItem; }
    void SetJustCreatedItem(bool is) { m_JustCreatedItem = is; }
    // Its special function has been fired.
    bool IsFunctionTriggered() const { return m_IsFunctionTriggered; }
    void SetIsFunctionTriggered(bool is) { m_IsFunctionTriggered = is; }
    void ResetVlaue() override;

    // --- effects that belong to it ---

    // The glow of a piece that turns into a bonus piece.
    const Ref<SceneObject>& CombineLightEffect() const { return m_CombineLightEffect; }
    void SetCombineLightEffect(const Ref<SceneObject>& effect) { m_CombineLightEffect = effect; }
    // The frame of a piece picked by a tap.
    void SetExchangeItemEffect(const Ref<SceneObject>& effect);
    void RecycleExchangeItemEffect();

private:
    void CheckBody();
    float DelayOfDestruction() const;

    std::unique_ptr<ElementStateMachine, ElementStateMachineRecycler> m_StateMachine;
    std::unique_ptr<IItemFeatureHandler> m_ItemFeatureHandler;
    ItemSwitchData m_ItemSwitchData;
    bool m_IsInSwap = false;
    int m_TeleportCount = 0; // it has gone through
    ElementSubType m_NextType = ElementSubType::None;
    bool m_IsSwitchable = true;
    bool m_IsFallable = true;
    float m_LockedTime = 0;
    float m_DestroyDelayTime = 0;
    bool m_IgnoreDestroy = false;
    bool m_IsSelectedDontDestroy = false;
    float m_IdleStateTime = 0;
    Match3Engine::DestroyItem m_DestroyItem;
    bool m_IsFunctionTriggered = false;
    double m_HideBodyTime = 0;
    Ref<SceneObject> m_CombineLightEffect;
    bool m_JustCreatedItem = false;
    Ref<SceneObject> m_ExchangeItemEffect;
};

} // namespace Match3Engine
