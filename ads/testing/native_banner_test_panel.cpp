/*
 * Wires a developer's screen to one banner view: buttons show, hide and close, and a change of
 * either slider moves the view's object, which a view with a dynamic position then follows with
 * its banner.
 */
#include "ads/testing/native_banner_test_panel.h"

#include "engine/render/renderer.h"
#include "engine/scene/scene_object.h"
#include "framework/core/platform/display_metrics.h"
#include "framework/core/text/helper_text.h"

namespace Tovin {

static const Engine::RegisterComponent<NativeBannerTestPanel> registeredNativeBannerTestPanel;

void NativeBannerTestPanel::OnUIInit() {
    AbstractPanel::OnUIInit();
    m_LoadButton->onClick.Add([this] { m_NativeBannerView->ShowAd(Banner_Name); });
    m_HideButton->onClick.Add(Bind<&AdBannerView::HideAd>(m_NativeBannerView.Get()));
    m_CloseButton->onClick.Add([this] { CloseSelfPanel(); });
    for (const auto& slider : {m_XSlider, m_YSlider})
        slider->onValueChanged.Add(Bind<&NativeBannerTestPanel::OnMoved>(this));

    const Engine::Vec2 screen = Engine::Renderer::ScreenSize();
    m_ScreenState->SetText(Format("Dpi:{0},ResolutionW:{1}-{2}, W-H:{3}-{4}", DisplayMetricsUtil::GetDPI(),
                                  screen.x, screen.y, screen.x, screen.y));
}

void NativeBannerTestPanel::OnMoved(float) {
    // The typed number is the reach and the slider the share of it: 400 typed with the slider at
    // 0.5 gives 200. Typing alone moves nothing, as the fields are read when a slider changes.
    const auto place = [](const auto& input, const auto& slider) {
        return static_cast<float>(Helper::String2Int(input->GetText())) * slider->Value();
    };
    m_NativeBannerView->Node().SetLocalPosition({place(m_XInput, m_XSlider), place(m_YInput, m_YSlider), 0});
}

} // namespace Tovin
