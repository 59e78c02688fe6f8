#pragma once

#include <memory>

#include "engine/render/camera.h"
#include "engine/scene/component_class.h"
#include "engine/ui/canvas.h"

namespace Outside {

class MediatedAd;

// An ad for a game of ours that leaves the game in sight: a banner, or a card of texts and pictures. It
// stands in front of everything, where the game has placed it, and comes into sight once it is loaded.
class SimulatedBanner final : public Engine::Component {
public:
    static void Show(const std::shared_ptr<MediatedAd>& ad);
    static void Hide(const std::shared_ptr<MediatedAd>& ad);

    // On the screen, in pixels from the bottom left; empty while it isn't in sight.
    Engine::Rect Area() const;

    template <class V> void Fields(V& v) {
        v("m_Frame", m_Frame);
        v("m_Strip", m_Strip);
        v("m_Card", m_Card);
    }

private:
    void OnFrame() override;
    void Begin(const std::shared_ptr<MediatedAd>& ad);
    void ListenToTouches(const Engine::SceneObject& arrangement, const MediatedAd& ad);
    void OnTouch();
    // In dp, from the top left.
    Engine::Rect Place(const MediatedAd& ad) const;
    static Engine::Ref<SimulatedBanner> Find(const MediatedAd& ad);

    Engine::Ref<Engine::SceneObject> m_Frame;
    Engine::Ref<Engine::SceneObject> m_Strip; // its parts side by side
    Engine::Ref<Engine::SceneObject> m_Card;  // and one below the other, for an ad that is no strip
    std::weak_ptr<MediatedAd> m_Ad;           // the game may drop it
};

} // namespace Outside
