#pragma once

#include <vector>

#include "cash/ui/hud/hud_button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "framework/tables/sheets/td_cashout_tables.h"

namespace Corvanta::Game {

// How far the player is toward the next sum that can be cashed out, and the way there.
// Gone once all sums were cashed out.
class CashoutBtn final : public HudButton {
public:
    // The progress with that condition of the next sum; `none` when it can be cashed out.
    void UpdateIconShow(Tovin::SmallCashoutTaskKind kind);

    template <class V> void Fields(V& v) {
        v("m_ProgressBar", m_ProgressBar);
        v("m_ProgressText", m_ProgressText);
        v("m_IconGroup", m_IconGroup);
        v("m_Btn", m_Btn);
        v("m_ObjRedpoint", m_ObjRedpoint);
        v("m_Cashicon", m_Cashicon);
    }

protected:
    void OnWake() override;

private:
    void OnIsControlChanged(int key, Tovin::Args args);
    void UpdateCashoutBtnShow(int key, Tovin::Args args);
    void OnBtnClick();

    Tovin::Ref<Engine::Image> m_ProgressBar;
    Tovin::Ref<Engine::Text> m_ProgressText;
    std::vector<Tovin::Ref<Tovin::SceneObject>> m_IconGroup; // named after the kinds of conditions
    Tovin::Ref<Engine::Button> m_Btn;
    Tovin::Ref<Tovin::SceneObject> m_ObjRedpoint; // it can be cashed out
    Tovin::Ref<Engine::Image> m_Cashicon;
};

} // namespace Corvanta::Game
