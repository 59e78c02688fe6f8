#pragma once

#include "ads/views/native_ad_view.h"
#include "framework/ui/abstract_panel.h"

namespace Tovin {

// A native ad as a screen of its own: opened with the ad's name and, if it is there already, false.
class NativeAdPanel final : public AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_NativeAdView", m_NativeAdView);
    }

protected:
    void OnPanelOpen(Args args) override;
    int OnBackKeyDown() override { return BackKey::kStop | BackKey::kHandled; }

private:
    Ref<NativeAdView> m_NativeAdView;
};

// Where native handlers stand, beside the panels.
class NativeAdHandlerPanel {
public:
    static inline Ref<SceneObject> adRoot;
    // Makes it, once.
    static void Open();
};

} // namespace Tovin
