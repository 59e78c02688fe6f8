/*
 * Fills the panel from the data it is opened with and starts a 1.5 s timer that hides it, as the
 * confirm button does too. The close callback runs when hiding begins, also after a confirm, and
 * the panel closes itself once hiding is complete. OnClose then clears both callbacks and
 * s_IsOpening, the shared flag that OnPanelOpen sets.
 */
#include "ads/offers/effect_active_panel.h"

#include "engine/scene/scene_object.h"
#include "framework/core/text/i18_mgr.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<EffectActivePanel> registeredEffectActivePanel;

void EffectActivePanel::OnUIInit() {
    AbstractAnimPanel::OnUIInit();
    m_ConfirmBtn->onClick.Add(Engine::Bind<&EffectActivePanel::OnConfirm>(this));
    // How much room a language needs.
    const Tovin::SystemLanguage language = Tovin::I18Mgr::S->language();
    if (language == Tovin::SystemLanguage::German) m_DetailText->SetFontSize(30);
    if (language == Tovin::SystemLanguage::English) m_DetailText->SetFontSize(35);
}

void EffectActivePanel::OnPanelOpen(Tovin::Args args) {
    AbstractAnimPanel::OnPanelOpen(args);
    OpenDependPanel(Tovin::EngineUI::MaskPanel, -1);
    // The scale has to be set before Show, which applies it to the picture. With fewer than four
    // arguments it stays as it was, at first 1, 1, 1.
    if (args.Count() >= 4) m_IconScale = {args.Get<float>(1), args.Get<float>(2), args.Get<float>(3)};
    if (args.Count() > 0) Show(args.Get<EffectActivePanelData>(0));
    s_IsOpening = true;
    // A timer left from an earlier opening would hide the new content too soon.
    StopAllRoutines();
    StartRoutine(HideLater());
}

void EffectActivePanel::Show(const EffectActivePanelData& data) {
    if (!data.contentImageName.empty()) {
        m_ContentImage->SetSprite(FindSprite(data.contentImageName, true));
        m_ContentImage->SetNativeSize();
        m_ContentImage->Node().SetLocalScale(m_IconScale);
    }
    m_TitleText->SetText(data.titleText);
    m_DetailText->SetText(data.descriptionText);
    m_ConfirmAction = data.confirmCallback;
    m_ClostAction = data.closeCallback;
}

Engine::Routine EffectActivePanel::HideLater() {
    co_await Engine::Seconds(1.5f);
    HideSelfWithAnim();
}

void EffectActivePanel::OnConfirm() {
    // The exchange empties the member before the call, so a second press can't run the callback
    // again.
    if (const auto confirm = std::exchange(m_ConfirmAction, nullptr)) confirm();
    HideSelfWithAnim();
}

void EffectActivePanel::OnPanelHideBegin() {
    AbstractAnimPanel::OnPanelHideBegin();
    if (const auto close = std::exchange(m_ClostAction, nullptr)) close();
}

void EffectActivePanel::OnPanelHideComplete() {
    AbstractAnimPanel::OnPanelHideComplete();
    CloseSelfPanel();
}

void EffectActivePanel::OnClose() {
    AbstractAnimPanel::OnClose();
    m_ConfirmAction = m_ClostAction = nullptr;
    s_IsOpening = false;
}

} // namespace Corvanta::Game
