#pragma once

#include "engine/scene/component_class.h"
#include "game/ui/level/hole_control.h"

namespace Corvanta::Game {

// A hole as wide as the target, of the shape that the template says.
class ChooseShaderControl final : public HoleControl {
public:
    enum class ChooseType { Circle, Rectangle, None };

    void Init(const Tovin::Ref<Tovin::SceneObject>& target);
    void InitWithRectangle(const Tovin::Ref<Tovin::SceneObject>& target);
    void InitWithCircle(const Tovin::Ref<Tovin::SceneObject>& target);
    void EndGuide() override;

    template <class V> void Fields(V& v) { v("m_ChooseType", m_ChooseType); }

private:
    ChooseType m_ChooseType = ChooseType::Rectangle;
};

} // namespace Corvanta::Game
