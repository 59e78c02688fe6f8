/*
 * Slides a set of items between two places and turns their direction images along, switched by a
 * button. OnWake asks for the popped state, and each click goes to the other one through Move.
 */
#include "framework/ui/widgets/motion/popup_action.h"

#include "engine/scene/scene_object.h"

namespace Tovin {

using Engine::Tweens;

static const Engine::RegisterComponent<PopupAction> registeredPopupAction;

void PopupAction::OnWake() {
    if (m_ControlButton) m_ControlButton->onClick.Add(Bind<&PopupAction::OnClickController>(this));
    Pop();
}

void PopupAction::OnClickController() {
    if (m_CurrentState == eState::kPop) Pull();
    else Pop();
}

void PopupAction::Pull(bool) {
    // The exchange sets the new state and tests the old one, so a repeated Pull does nothing. With
    // no items the state isn't touched.
    if (m_PopItemArray.empty() || std::exchange(m_CurrentState, eState::kPull) == eState::kPull) return;
    for (PopItem& item : m_PopItemArray) Move(item, item.m_EndPos, 0);
}

void PopupAction::Pop(bool) {
    if (std::exchange(m_CurrentState, eState::kPop) == eState::kPop) return;
    for (PopItem& item : m_PopItemArray) Move(item, item.m_StartPos, 180);
}

void PopupAction::Move(PopItem& item, Engine::Vec3 to, float degrees) {
    if (!item.m_ContextRoot) return;
    Tweens::KillAll(item.m_ContextRoot);
    // The turn runs on the image's object, not on the root, so it has to be ended separately.
    item.m_Turning.Kill();
    // Measured from where the item is now, so one that is turned back halfway needs time only for
    // the way left.
    const float seconds = TravelTime(to - item.m_ContextRoot->LocalPosition(), item.m_AnimSpeed);
    Tweens::LocalMove(item.m_ContextRoot, to, seconds);
    if (item.m_DirImage) item.m_Turning = Tweens::Rotate(&item.m_DirImage->Node(), {0, 0, degrees}, seconds);
}

} // namespace Tovin
