#pragma once

#include "ads/views/ad_banner_view.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"

namespace Tovin {

// For developers: moves a banner over the screen, as far as typed and by the share that a slider gives.
class NativeBannerTestPanel final : public AbstractPanel {
public:
    static constexpr const char* Banner_Name = "LeardBanner"; // the placement

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_LoadButton", m_LoadButton);
        v("m_HideButton", m_HideButton);
        v("m_CloseButton", m_CloseButton);
        v("m_XInput", m_XInput);
        v("m_YInput", m_YInput);
        v("m_XSlider", m_XSlider);
        v("m_YSlider", m_YSlider);
        v("m_ScreenState", m_ScreenState);
        v("m_NativeBannerView", m_NativeBannerView);
    }

protected:
    void OnUIInit() override;

private:
    void OnMoved(float);

    Ref<Engine::Button> m_LoadButton, m_HideButton, m_CloseButton;
    Ref<Engine::InputField> m_XInput, m_YInput;
    Ref<Engine::Slider> m_XSlider, m_YSlider;
    Ref<Engine::Text> m_ScreenState;
    Ref<AdBannerView> m_NativeBannerView;
};

} // namespace Tovin
