#pragma once

#include <vector>

#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// Comes once, before the first cash-out, and asks for stars. Whatever the player does here, the cash-out goes
// on when it closes.
class ReviewPanel final : public Tovin::AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_StarToggles", m_StarToggles);
        v("m_BtnClose", m_BtnClose);
        v("m_BtnSure", m_BtnSure);
    }

protected:
    void OnUIInit() override;
    void OnOpen() override;
    int OnBackKeyDown() override;
    void OnClose() override;

private:
    void ClickOk();
    void ClosePanel() { CloseSelfPanel(); }
    // Stars are lit from the first one on without a gap.
    void OnStarChanged(size_t star, bool isOn);

    std::vector<Tovin::Ref<Engine::Toggle>> m_StarToggles;
    Tovin::Ref<Engine::Button> m_BtnClose, m_BtnSure;
};

} // namespace Corvanta::Game
