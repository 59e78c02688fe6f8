#pragma once

#include "engine/scene/component_class.h"
#include "engine/ui/graphic.h"
#include "framework/core/types.h"

namespace Corvanta::Game {

// Beside a picture that lies over the whole screen: touches go through it to the target, and nowhere else.
class ChooseShaderControl final : public Engine::Component, public Engine::IRaycastFilter {
public:
    void Init(const Tovin::Ref<Tovin::SceneObject>& target) { m_target = target; }

    bool IsRaycastLocationValid(Engine::Vec2 screenPoint, const Tovin::Ref<Engine::Camera>& camera) override;

    template <class V> void Fields(V&) {}

private:
    Tovin::Ref<Tovin::SceneObject> m_target;
};

} // namespace Corvanta::Game
