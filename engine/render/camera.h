#pragma once

#include <optional>

#include "engine/render/camera.h"
#include "engine/render/texture.h"
#include "engine/scene/component.h"
#include "engine/scene/layers.h"

namespace Engine {

class RectTransform;
class RenderTexture;

// Shows a part of the world on the screen, looking along z. Several cameras draw over each other, the lowest
// depth first; that one also fills the screen with its background colour.
//
// Three spaces beside the world's: screen, in pixels from the bottom left; viewport, the same from 0 to 1;
// each with the distance from the camera as z.
class Camera final : public Component {
public:
    // The first active one tagged "MainCamera", else the one that draws first.
    static Ref<Camera> Main();
    // All active ones, in the order they draw in.
    static std::span<Camera* const> All();

    // Half the height of what it shows, in units of the world.
    float OrthographicSize() const { return m_OrthographicSize; }
    void SetOrthographicSize(float size) { m_OrthographicSize = size; }
    float Depth() const { return m_Depth; }
    void SetDepth(float depth) { m_Depth = depth; }
    // One bit for each layer that it sees.
    uint32_t LayerMask() const { return m_LayerMask; }
    void SetLayerMask(uint32_t mask) { m_LayerMask = mask; }
    bool Sees(int layer) const {
        return layer >= 0 && layer < 32 && (m_LayerMask >> layer & 1) &&
               (layer == Layers::kBeside) == m_CoversWindow;
    }
    Color Background() const { return m_Background; }
    void SetBackground(Color color) { m_Background = color; }
    // Shows what lies beside the game where the window is wider or higher than that can fill, and draws
    // before all others.
    bool CoversWindow() const { return m_CoversWindow; }
    void SetCoversWindow(bool covers) { m_CoversWindow = covers; }

    // Width to height.
    float Aspect() const;
    Vec3 WorldToViewport(Vec3 world) const;
    Vec3 ViewportToWorld(Vec3 viewport) const;
    Vec3 WorldToScreen(Vec3 world) const;
    Vec3 ScreenToWorld(Vec3 screen) const;
    Vec3 ScreenToViewport(Vec3 screen) const;
    Vec3 ViewportToScreen(Vec3 viewport) const;
    float DistanceTo(Vec3 world) const;
    // To -1 to 1 from the bottom left to the top right, and the distance as z.
    Mat4 WorldToView() const;

    // What it draws into in place of the screen.
    Ref<RenderTexture> Target() const { return m_Target; }
    void SetTarget(const Ref<RenderTexture>& target) { m_Target = target; }
    // Draws into its target now, also while the component is switched off.
    void Render();

    template <class V> void Fields(V& v) {
        v("m_OrthographicSize", m_OrthographicSize);
        v("m_Depth", m_Depth);
        v("m_LayerMask", m_LayerMask);
        v("m_Background", m_Background);
        v("m_CoversWindow", m_CoversWindow);
    }

private:
    void OnEnabled() override;
    void OnDisabled() override;

    Vec2 PixelSize() const;
    float m_OrthographicSize = 5;
    float m_Depth = 0;
    uint32_t m_LayerMask = ~(1u << Layers::kHidden);
    Color m_Background{0.1f, 0.1f, 0.15f, 1};
    bool m_CoversWindow = false;
    Ref<RenderTexture> m_Target;
};

// Where a point of the world is seen, in pixels from the screen's bottom left. Without a camera the world is
// the screen.
Vec2 ToScreen(Vec3 world, const Ref<Camera>& camera);
// Where a point of the rectangle's own space is seen, with what effects do to it.
Vec2 ToScreen(const RectTransform& rect, Vec2 local, const Ref<Camera>& camera);
// And back: the point of the rectangle's plane that is seen at a point of the screen, in the rectangle's own
// space. Nothing where it is seen edge-on or scaled to nothing.
std::optional<Vec2> FromScreen(const RectTransform& rect, Vec2 screenPoint, const Ref<Camera>& camera);

} // namespace Engine
