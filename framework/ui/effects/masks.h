#pragma once

#include "engine/render/material.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "framework/core/diagnostics/overlay_text.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Keeps the particles on its object and below it inside its rectangle, where their material can clip.
class EffectMask final : public Component {
public:
    template <class V> void Fields(V&) {}

protected:
    void OnLateFrame() override;

private:
    // Of the rectangle, in units of the root canvas from its middle.
    float minX = 0, maxX = 0, minY = 0, maxY = 0;
};

// A dark cover with a hole that closes in from the whole screen onto a target. Stands on the cover's image.
class UIClipMask final : public Component {
public:
    template <class V> void Fields(V& v) { v("target", target); }

protected:
    void OnWake() override;
    void OnFrame() override;

private:
    void Aim();
    Engine::Vec2 ToCanvas(Engine::Vec3 world) const;

    Ref<Engine::Image> target;
    Ref<Engine::Canvas> canvas;
    Ref<Engine::Material> material;
    float diameter = 0; // what the hole closes to, from its middle
    float current = 0;
    float yVelocity = 0;
    OverlayText m_Test{OverlayText::Corner::TopLeft, {8, -100}, 36};
};

// Makes its graphic the fainter the more siblings come after it, as in a trail.
class AlphaGradient final : public Component {
public:
    template <class V> void Fields(V& v) {
        v("m_Target", m_Target);
        v("m_MaxStep", m_MaxStep);
    }

protected:
    void OnWake() override;
    void OnFrame() override;

private:
    Ref<Engine::Graphic> m_Target; // by default the one on the same object
    float m_MaxStep = 0.2f;
};

} // namespace Tovin
