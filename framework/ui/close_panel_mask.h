#pragma once

#include "framework/ui/widgets/tips_panel.h"

namespace Tovin {

// Not used by the game yet.
// Closes its panel when the player taps beside it, but not while it has only just come.
class ClosePanelMask final : public TipsPanel {
public:
    template <class V> void Fields(V& v) {
        TipsPanel::Fields(v);
        v("m_Delay", m_Delay);
    }

protected:
    void OnFirstFrame() override;
    bool IsListening() const override;

private:
    float m_Delay = 1; // real seconds
    double m_StartTime = 0;
};

} // namespace Tovin
