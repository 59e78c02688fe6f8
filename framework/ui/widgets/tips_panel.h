#pragma once

#include "framework/ui/abstract_panel.h"
#include "framework/ui/widgets/tips_behaviour.h"

namespace Tovin {

// Not used by the game yet.
// Closes its panel when the player taps beside it.
class TipsPanel : public TipsBehaviour {
public:
    // To be called in place of closing.
    void SetOnClickEmptyListener(Run<> listener) { m_Listener = std::move(listener); }

    template <class V> void Fields(V& v) {
        TipsBehaviour::Fields(v);
        v("m_Panel", m_Panel);
        v("m_CheckOnlyTop", m_CheckOnlyTop);
        v("m_UseAnimHide", m_UseAnimHide);
    }

protected:
    void OnWake() override;
    void OnGone() override;
    void OnClickEmptyArea() override;
    // Whether a tap in this frame counts.
    virtual bool IsListening() const;

private:
    void OnViewEvent(int key, Args args);
    void OnPanelUpdate(int key, Args args);

    Ref<AbstractPanel> m_Panel; // by default the one it stands on
    bool m_CheckOnlyTop = true; // only while no other panel lies above
    bool m_UseAnimHide = false; // with the panel's hide animation
    Run<> m_Listener;
    int m_PanelID = -1;
    int64_t m_PanelEventFrame = -1; // when panels were last sorted anew
};

} // namespace Tovin
