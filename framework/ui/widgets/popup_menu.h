#pragma once

#include <string_view>

#include "engine/flow/tweens.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// In seconds, at so many units a second. Without a speed things are there at once.
float TravelTime(Engine::Vec3 way, float speed);

enum class eState { kNone, kPull, kPop }; // collapsed and expanded

// A button out of which a row of others comes when it is clicked, and into which they go back. The others are
// the children of m_ContextRoot, the last one nearest to the button.
class AbstractPopupMenu : public Component {
public:
    // Both are always animated.
    void Pull(bool anim = true);
    void Pop(bool anim = true);
    eState currentState() const { return m_CurrentState; }

    template <class V> void Fields(V& v) {
        v("m_Direction", m_Direction);
        v("m_ContextRoot", m_ContextRoot);
        v("m_AnimSpeed", m_AnimSpeed);
        v("m_ControllerButton", m_ControllerButton);
    }

protected:
    // The gap before the first button, in units.
    explicit AbstractPopupMenu(float gap) : m_Gap(gap) {}
    void OnWake() override;
    // While the buttons move.
    virtual void OnTurn(float /*degrees*/, float /*seconds*/) {}

    // The i-th in use, counted from the controller.
    Ref<SceneObject> Button(int i) const { return m_ContextRoot->Child(m_ContextRoot->ChildCount() - 1 - i); }

    Ref<SceneObject> m_ContextRoot;
    Ref<Engine::Button> m_ControllerButton;
    int m_ButtonCount = 0; // in use

private:
    void OnClickController();

    const float m_Gap;
    Engine::Vec3 m_Direction{0, 1, 0};
    float m_AnimSpeed = 200;
    eState m_CurrentState = eState::kNone;
};

// Its buttons are put into use by code, as many as there are children. An arrow shows whether it is expanded.
class PopupMenu final : public AbstractPopupMenu {
public:
    PopupMenu() : AbstractPopupMenu(5) {}

    void ResetSubButtons() { m_ButtonCount = 0; }
    // False when all are in use.
    bool AddSubButton(std::string_view name, Run<> action);
    // For buttons without a caption: the button, or nothing when all are in use.
    Ref<SceneObject> AddCustomSubButton(Run<> action);
    void SetControllerButtonText(std::string_view text);

    template <class V> void Fields(V& v) {
        AbstractPopupMenu::Fields(v);
        v("m_DirImage", m_DirImage);
    }

protected:
    void OnTurn(float degrees, float seconds) override;

private:
    Ref<Engine::Image> m_DirImage;
    Engine::Tween m_Turning;
};

// Every child is a button in use.
class CustomPopopMeau final : public AbstractPopupMenu {
public:
    CustomPopopMeau() : AbstractPopupMenu(4) {}

protected:
    void OnWake() override;
};

} // namespace Tovin
