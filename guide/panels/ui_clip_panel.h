#pragma once

#include <memory>

#include "engine/render/material.h"
#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Stands beside a picture that darkens the screen: a circle as large as the screen closes in on a node.
class UIClipImage final : public Engine::Component {
public:
    // The circle is as large as the node, but no smaller than the radius.
    void ShowClip(const Tovin::SceneObject& target, float radius, Engine::Vec3 offset);

    template <class V> void Fields(V&) {}

protected:
    void OnWake() override;
    void OnFrame() override;

private:
    std::unique_ptr<Engine::Material> m_Material;
    float m_Diameter = 0; // the radius in the end
    float m_Current = 0;
    float m_VelocityY = 0;
};

// Opened with the node, the least radius and an offset. Not registered.
class UIClipPanel final : public Tovin::AbstractPanel {
protected:
    void OnUIInit() override;
    void OnPanelOpen(Tovin::Args args) override;

private:
    Tovin::Ref<UIClipImage> m_ClipImage;
};

} // namespace Corvanta::Game
