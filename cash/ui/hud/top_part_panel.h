#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// What the player owns, along the top of the screen.
class TopPartPanel final : public Tovin::AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_TxtCoins", m_TxtCoins);
        v("m_BCashObj", m_BCashObj);
        v("m_BCashImg", m_BCashImg);
        v("m_CashText", m_CashText);
    }

protected:
    void OnOpen() override;

private:
    void OnCoinsRefresh(int key, Tovin::Args args);
    void OnCashRefresh(int key, Tovin::Args args);
    void OnIsControlChanged(int key, Tovin::Args args);

    Tovin::Ref<Engine::Text> m_TxtCoins;
    Tovin::Ref<Tovin::SceneObject> m_BCashObj; // only where cash can be paid out
    Tovin::Ref<Engine::Image> m_BCashImg;
    Tovin::Ref<Engine::Text> m_CashText;
};

} // namespace Corvanta::Game
