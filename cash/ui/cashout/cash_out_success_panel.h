/*
 * Puts a SuccessBox into a panel of its own, handing it the "EN_" prefix and ClosePanel as its
 * callback, so that the box can close the whole panel.
 */
#pragma once

#include "cash/ui/success_box.h"
#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// A cash-out to a linked wallet went through.
class CashOutSuccessPanel final : public Tovin::AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        m_Box.Fields(v);
    }

protected:
    void OnUIInit() override { m_Box.Init("EN_", Tovin::Bind<&CashOutSuccessPanel::ClosePanel>(this)); }

private:
    void ClosePanel() { CloseSelfPanel(); }

    SuccessBox m_Box;
};

} // namespace Corvanta::Game
