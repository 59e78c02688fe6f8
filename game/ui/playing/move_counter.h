#pragma once

#include "engine/flow/animator.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_page.h"

namespace Corvanta::Game {

// A part of the level's screen: the moves left. Warns of the last ones, counts bought ones up, and throws a
// light for each that becomes a bonus at the end.
class MoveCounter final : public Tovin::AbstractPage {
public:
    template <class V> void Fields(V& v) {
        AbstractPage::Fields(v);
        v("m_TxtMoveCount", m_TxtMoveCount);
        v("m_MoveCountAnimator", m_MoveCountAnimator);
        v("m_InsufficientStepsEffectObj", m_InsufficientStepsEffectObj);
        v("m_BonusTrialShowEffect", m_BonusTrialShowEffect);
    }

protected:
    void OnOpen() override;
    void OnParamUpdate() override;
    void OnClose() override;

private:
    using Object = Tovin::Ref<Tovin::SceneObject>;

    void ShowMoveCount(int count);
    void OnMoveCountChanged(int key, Tovin::Args args);
    void ShowInsufficientStepsEffect();
    Engine::Routine WaitSecHiddleInsufficientStepEffectObj(Object effect);
    Engine::Routine OnBuyingMoveCount();
    void StopMoveCountUp();
    void OnSpawnBonusTrailEffect(int key, Tovin::Args args);
    void ShowBonusTrailEffect();
    void OnApplicationQuit(int key, Tovin::Args args);

    Tovin::Ref<Engine::Text> m_TxtMoveCount;
    Tovin::Ref<Engine::Animator> m_MoveCountAnimator; // knows "Start"
    Object m_InsufficientStepsEffectObj;              // few moves are left
    Object m_BonusTrialShowEffect;                    // a template
    Engine::RoutineHandle m_MoveCountUp;              // bought moves come in
};

} // namespace Corvanta::Game
