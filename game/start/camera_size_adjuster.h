#pragma once

#include "engine/render/camera.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Lets a camera show the same width of the world on every screen.
class CameraSizeAdjuster final : public Engine::Component {
public:
    enum class MatchMode { Width, Height }; // with Height the camera stays as it is

    void Adjust();

    template <class V> void Fields(V& v) {
        v("m_ReferenceResolution", m_ReferenceResolution);
        v("m_MatchMode", m_MatchMode);
        v("m_Camera", m_Camera);
    }

private:
    Engine::Vec2 m_ReferenceResolution{750, 1334};
    MatchMode m_MatchMode = MatchMode::Height;
    Engine::Ref<Engine::Camera> m_Camera;
};

} // namespace Corvanta::Game
