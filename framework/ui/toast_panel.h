#pragma once

#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"

namespace Tovin {

// Not used by the game yet.
// Shows the text it is opened with for a second.
class ToastPanel final : public AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_Content", m_Content);
    }

protected:
    void OnPanelOpen(Args args) override;
    void OnClose() override;
    void OnFrame() override;

private:
    Ref<Engine::Text> m_Content;
    bool m_IsInit = false; // has a text
    float m_Time = 0;      // since then
};

} // namespace Tovin
