#pragma once

#include <memory>

#include "engine/render/shader.h"
#include "game/ui/level/hole_control.h"

namespace Corvanta::Game {

// A round hole in the dark that closes in on a target and breathes around it.
class CircleShaderControl final : public HoleControl {
public:
    void Init(const Tovin::Ref<Tovin::SceneObject>& target);
    // With another hole of the same size at a place on the canvas.
    void InitTwoTarget(const Tovin::Ref<Tovin::SceneObject>& target, Engine::Vec2 secondCenter);
    void EndGuide() override;
    // What stays light once the hole has closed in, on the canvas.
    Engine::Rect Lit() const;

    template <class V> void Fields(V& v) {
        v("m_GuideShader", m_GuideShader);
        v("m_MaskUI", m_MaskUI);
    }

protected:
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnGone() override;
    void OnClosing() override { ShowMaskUI(true); }
    void OnClosedIn() override { ShowMaskUI(false); }

private:
    void Begin(const Tovin::Ref<Tovin::SceneObject>& target);
    void ShowMaskUI(bool isShown) const;

    Tovin::Ref<Engine::Shader> m_GuideShader;
    Tovin::Ref<Tovin::SceneObject> m_MaskUI; // only while the hole closes in
    std::unique_ptr<Engine::Material> m_Material;
};

} // namespace Corvanta::Game
