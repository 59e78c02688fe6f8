#pragma once

#include <vector>

#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "game/ui/popup_panel.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Asks for one to five stars. Who gives four or more is led to the store's rating page.
class RatePanel final : public PopupPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_StarToggles", m_StarToggles);
        v("m_CloseBt", m_CloseBt);
    }

protected:
    void OnWake() override;
    void OnPanelOpen(Tovin::Args args) override;

private:
    void ShowStar(int index);
    void OnStarsShown(int count);
    void ClosePanel();

    std::vector<Tovin::Ref<Engine::Toggle>> m_StarToggles;
    Tovin::Ref<Engine::Button> m_CloseBt;
    int m_StarIndex = -1; // of the highest one given
    bool m_IsLightingUp = false;
};

} // namespace Corvanta::Game
