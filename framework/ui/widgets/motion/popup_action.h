#pragma once

#include <vector>

#include "framework/ui/widgets/popup_menu.h"

namespace Tovin {

// Not used by the game yet.
// A button that moves things between two places: in at its first click, out at the next.
class PopupAction final : public Component {
public:
    struct PopItem {
        Engine::Vec3 m_StartPos{0, 0, 0}; // expanded
        Engine::Vec3 m_EndPos{0, 0, 0};   // collapsed
        Ref<SceneObject> m_ContextRoot;
        float m_AnimSpeed = 200;
        Ref<Engine::Image> m_DirImage; // an arrow that turns with it, if any
        Engine::Tween m_Turning;

        template <class V> void Fields(V& v) {
            v("m_StartPos", m_StartPos);
            v("m_EndPos", m_EndPos);
            v("m_ContextRoot", m_ContextRoot);
            v("m_AnimSpeed", m_AnimSpeed);
            v("m_DirImage", m_DirImage);
        }
    };

    // Both are always animated.
    void Pull(bool anim = true);
    void Pop(bool anim = true);

    template <class V> void Fields(V& v) {
        v("m_PopItemArray", m_PopItemArray);
        v("m_ControlButton", m_ControlButton);
    }

protected:
    void OnWake() override;

private:
    void OnClickController();
    static void Move(PopItem& item, Engine::Vec3 to, float degrees);

    std::vector<PopItem> m_PopItemArray;
    Ref<Engine::Button> m_ControlButton;
    eState m_CurrentState = eState::kNone;
};

} // namespace Tovin
