#pragma once

#include "engine/flow/tweens.h"
#include "engine/ui/raw_image.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Covers the screen by a circle that closes, and uncovers it again.
class SwitchAnimShaderEffect final : public Component {
public:
    // The callback runs once the screen is covered, or free.
    void FadeIn(Run<> callback);
    void FadeOut(Run<> callback);

    template <class V> void Fields(V& v) {
        v("m_Image", m_Image);
        v("m_Material", m_Material);
        v("m_FadeInDuration", m_FadeInDuration);
        v("m_FadeOutDuration", m_FadeOutDuration);
        v("m_Radium", m_Radium);
    }

protected:
    void OnWake() override;
    void OnFrame() override { Show(); }

private:
    void Show();
    Engine::Tween Fade(float from, float to, float seconds, Run<> callback);

    Ref<Engine::RawImage> m_Image; // by default the one on the same object
    Ref<Engine::Material> m_Material;
    float m_FadeInDuration = 1;
    float m_FadeOutDuration = 1;
    float m_Radium = 0.5f; // of the circle
    Engine::Tween m_Fading;
};

} // namespace Tovin
