#pragma once

#include <vector>

#include "engine/render/material.h"
#include "engine/scene/component.h"
#include "engine/ui/graphic.h"
#include "framework/core/types.h"

namespace Match3Engine {

class SquareController;

// Beside the tutorial's dark picture: leaves cells of the board light, and lets touches through to them.
class Match3TutorialMask final : public Engine::Component, public Engine::IRaycastFilter {
public:
    using Squares = std::vector<Tovin::Ref<SquareController>>;
    void Show(Squares highlighted) { m_Highlighted = std::move(highlighted); }
    // What is light now, in units of the canvas.
    std::vector<Engine::Rect> Lit() const;
    // Tells the picture's material where they are now.
    void Place(Engine::Material& material) const;

    bool IsRaycastLocationValid(Engine::Vec2 screenPoint, const Tovin::Ref<Engine::Camera>& camera) override;

    // How the outline of all cells runs at the corners of one: top left, top right, bottom right, bottom
    // left. 1 turns outwards, -1 inwards.
    static Engine::Vec4 GetCorners(const SquareController& square, const Squares& highlighted);

    template <class V> void Fields(V&) {}

private:
    Squares m_Highlighted;
};

} // namespace Match3Engine
