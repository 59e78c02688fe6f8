#pragma once

#include "framework/ui/abstract_page.h"

namespace Corvanta::Game {

// A part of the level's screen: the ways to the player's cash and diamonds. Where both are offered, they take
// turns in one place. Cash misses its turns once all sums were cashed out.
class CashButtons final : public Tovin::AbstractPage {
public:
    template <class V> void Fields(V& v) {
        AbstractPage::Fields(v);
        v("m_CashoutBtn", m_CashoutBtn);
        v("m_DiamondBtn", m_DiamondBtn);
    }

protected:
    void OnUIInit() override;
    void OnOpen() override;
    void OnGone() override;

private:
    void OnIsControlChanged(int key, Tovin::Args args);
    void SwitchCashButtons(int tick);

    Tovin::Ref<Tovin::SceneObject> m_CashoutBtn, m_DiamondBtn;
    int m_CashTimer = 0;
    bool m_Changeflag = true; // which of the two is next
};

} // namespace Corvanta::Game
