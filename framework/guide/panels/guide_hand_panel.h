#pragma once

#include <optional>

#include "engine/ui/button.h"
#include "framework/ui/abstract_panel.h"

namespace Tovin {

// A hand that points at a node and follows it. Opened with the node and, if it is to stand beside that, an
// offset. Opened without arguments it shows a button in the middle of the screen and sends OnWorldHandBeClick
// when that is tapped.
class GuideHandPanel final : public AbstractPanel {
public:
    Engine::Vec3 GetHandPos() const;

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_HandImage", m_HandImage);
        v("m_Button", m_Button);
        v("m_MoveToPos", m_MoveToPos);
    }

protected:
    void OnUIInit() override;
    void OnPanelOpen(Args args) override;
    void OnFrame() override { Follow(); }

private:
    void Follow();
    void OnClick();

    Ref<SceneObject> m_HandImage;
    Ref<Engine::Button> m_Button;
    Engine::Vec3 m_MoveToPos{0, 15, 0}; // how far the hand goes up, again and again
    Engine::Vec3 m_OffsetPos{0, 0, 0};
    Ref<SceneObject> m_Target;
    std::optional<Engine::Vec3> m_OldPos; // of the target, when the hand was last placed
};

} // namespace Tovin
