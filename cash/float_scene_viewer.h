#pragma once

#include "cash/scene_handlers.h"
#include "engine/scene/component_class.h"
#include "engine/ui/image.h"

namespace Tovin {

// Not used by the game yet.
// Keeps the place of a floating scene in a layout. Its own picture is only for whoever lays it out.
class FloatSceneViewer final : public Engine::Component {
public:
    // Only the first counts.
    void SetFloatSceenHandler(std::shared_ptr<FloatSceneHandler> handler) {
        if (!m_Handler) m_Handler = std::move(handler);
    }
    std::shared_ptr<FloatSceneHandler> GetSceneHandler() const { return m_Handler; }

    void SetPositionRelative(int rel, int px_x, int px_y) {
        if (m_Handler) m_Handler->SetPositionRelative(rel, px_x, px_y);
    }
    void Load() {
        if (m_Handler) m_Handler->Load();
    }
    void Show() {
        if (m_Handler) m_Handler->Show();
    }
    void Hide() {
        if (m_Handler) m_Handler->Hide();
    }

private:
    void OnFirstFrame() override;

    Engine::Ref<Engine::Image> m_IconImg;
    std::shared_ptr<FloatSceneHandler> m_Handler;
};

} // namespace Tovin
