/*
 * Slides the child buttons of a menu out along a direction and back to the origin of their root.
 * Pop and Pull both walk the children through Button, which counts from the last child, and end
 * running tweens first, so that a click can reverse a movement halfway. m_ButtonCount parts the
 * children in use from the rest, which both keep inactive. PopupMenu raises it with each button
 * added, and a button added while the menu is out gets its place at the next Pop.
 */
#include "framework/ui/widgets/popup_menu.h"

#include "engine/scene/rect_transform.h"
#include "engine/ui/text.h"
#include "framework/ui/widgets/ui_finder.h"

namespace Tovin {

using Engine::Tweens;
using Engine::Vec3;

static const Engine::RegisterComponent<PopupMenu> registeredPopupMenu;
static const Engine::RegisterComponent<CustomPopopMeau> customRegistered;

// A way of 300 at speed 200 takes 1.5 seconds. The test also keeps a speed of 0 from being a
// divisor.
float TravelTime(Vec3 way, float speed) { return speed > 0 ? glm::length(way) / speed : 0; }

void AbstractPopupMenu::OnWake() {
    if (m_ControllerButton)
        m_ControllerButton->onClick.Add(Bind<&AbstractPopupMenu::OnClickController>(this));
    Pull();
}

void AbstractPopupMenu::OnClickController() {
    if (m_CurrentState == eState::kPop) Pull();
    else Pop();
}

void AbstractPopupMenu::Pop(bool) {
    if (!m_ContextRoot) return;
    m_CurrentState = eState::kPop;
    Vec3 place = Vec3(m_Direction.x, m_Direction.y, 0) * m_Gap;
    float seconds = 0;
    for (int i = 0; i < m_ContextRoot->ChildCount(); ++i) {
        const Ref<SceneObject> button = Button(i);
        // A Pull still under way would deactivate the button on completion, after it has been
        // popped out again.
        Tweens::KillAll(button);
        button->SetActive(i < m_ButtonCount);
        if (i >= m_ButtonCount) continue;
        const Engine::Vec2 size = button->Rect()->Size();
        // The place adds up over the loop: with direction (0, 1), a gap of 5 and buttons 40 high
        // they go to 45, 85, 125.
        place += Vec3(size.x * m_Direction.x, size.y * m_Direction.y, 0);
        seconds = TravelTime(place - button->LocalPosition(), m_AnimSpeed);
        Tweens::LocalMove(button, place, seconds);
    }
    // By now this is the time of the last button in use, or 0 without one.
    OnTurn(180, seconds);
}

void AbstractPopupMenu::Pull(bool) {
    if (!m_ContextRoot) return;
    m_CurrentState = eState::kPull;
    float seconds = 0;
    for (int i = 0; i < m_ContextRoot->ChildCount(); ++i) {
        const Ref<SceneObject> button = Button(i);
        Tweens::KillAll(button);
        if (i >= m_ButtonCount) {
            button->SetActive(false);
            continue;
        }
        seconds = TravelTime(button->LocalPosition(), m_AnimSpeed);
        // The button stays active until it is back, so that its way home can be seen. The lambda
        // copies the reference, as the local one ends with this pass of the loop.
        Tweens::LocalMove(button, {0, 0, 0}, seconds).OnComplete([=] { button->SetActive(false); });
    }
    OnTurn(0, seconds);
}

void PopupMenu::OnTurn(float degrees, float seconds) {
    m_Turning.Kill();
    if (m_DirImage) m_Turning = Tweens::Rotate(&m_DirImage->Node(), {0, 0, degrees}, seconds);
}

bool PopupMenu::AddSubButton(std::string_view name, Run<> action) {
    const Ref<SceneObject> button = AddCustomSubButton(std::move(action));
    if (!button) return false;
    if (const auto text = UIFinder::Find<Engine::Text>(button, "Text")) text->SetText(name);
    return true;
}

Ref<SceneObject> PopupMenu::AddCustomSubButton(Run<> action) {
    if (!m_ContextRoot || m_ButtonCount >= m_ContextRoot->ChildCount()) return {};
    const Ref<SceneObject> object = Button(m_ButtonCount++);
    const auto button = object->Get<Engine::Button>();
    // ResetSubButtons only sets the count back, so the button may still carry the action of its
    // former use.
    button->onClick.Clear();
    if (action) button->onClick.Add(std::move(action));
    return object;
}

void PopupMenu::SetControllerButtonText(std::string_view text) {
    if (const auto label = UIFinder::Find<Engine::Text>(&m_ControllerButton->Node(), "Text"))
        label->SetText(text);
}

void CustomPopopMeau::OnWake() {
    // Must come before the base class wakes, as its Pull would otherwise take all children for
    // unused ones.
    if (m_ContextRoot) m_ButtonCount = m_ContextRoot->ChildCount();
    AbstractPopupMenu::OnWake();
}

} // namespace Tovin
