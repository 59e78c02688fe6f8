#pragma once

#include "engine/ui/graphic.h"
#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// Unseen, above everything and gone after a moment: so that the second of two quick taps doesn't hit what the
// first one brought up or uncovered. What lay beside the tapped control all the time can be used at once.
class TopMaskPanel final : public Tovin::AbstractPanel, public Engine::IRaycastFilter {
public:
    bool IsRaycastLocationValid(Engine::Vec2 screenPoint, const Tovin::Ref<Engine::Camera>& camera) override;

protected:
    // May name the seconds.
    void OnPanelOpen(Tovin::Args args) override;

private:
    void Finish();

    float m_CloseDelayTime = 0.5f;
    Tovin::Ref<Tovin::SceneObject> m_Tapped;
    Tovin::Ref<Tovin::AbstractPanel> m_TappedPanel;
    bool m_IsLookingBelow = false;
};

} // namespace Corvanta::Game
