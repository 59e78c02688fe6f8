#pragma once

#include <memory>

#include "engine/render/material.h"
#include "engine/scene/component_class.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Lets a band of light pass over the picture on the same object from time to time.
class UIBlinkImage final : public Engine::Component {
public:
    // At once.
    void StartBlink();
    // From 2, with the band about to come in, to 1, when it has left.
    void SetOffset(float offset) const;
    void ResetOffset() const { SetOffset(1); }

    template <class V> void Fields(V& v) {
        v("m_Speed", m_Speed);
        v("m_StartOffset_x", m_StartOffset_x);
        v("m_StartDelayTime", m_StartDelayTime);
        v("m_BlinkInterval", m_BlinkInterval);
    }

protected:
    void OnWake() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnGone() override;

private:
    float m_Speed = 1;         // passes a second
    float m_StartOffset_x = 1; // moves the whole way of the band
    float m_StartDelayTime = 1, m_BlinkInterval = 3;

    std::unique_ptr<Engine::Material> m_Mat;
    bool m_StartBlink = false; // the first one has begun
    bool m_IsBlinking = false;
    float m_CurOffset = 1;
    float m_CurrentDelayTime = 0, m_CurrentIntervalTime = 0;
};

} // namespace Corvanta::Game
