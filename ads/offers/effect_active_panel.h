#pragma once

#include <string>

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_anim_panel.h"

namespace Corvanta::Game {

// Not used by the game yet.
// What EffectActivePanel shows. Callbacks may be missing.
struct EffectActivePanelData {
    std::string bgImageName; // not shown
    std::string titleText, descriptionText;
    std::string contentImageName; // empty: the authored one
    Tovin::Run<> confirmCallback, closeCallback;
};

// Presents a boost that has just begun, and goes by itself after a moment. Opened with its data and perhaps
// three floats: the picture's scale.
class EffectActivePanel final : public Tovin::AbstractAnimPanel {
public:
    static inline bool s_IsOpening = false;

    template <class V> void Fields(V& v) {
        AbstractAnimPanel::Fields(v);
        v("m_TitleText", m_TitleText);
        v("m_DetailText", m_DetailText);
        v("m_ContentImage", m_ContentImage);
        v("m_ConfirmBtn", m_ConfirmBtn);
    }

protected:
    void OnUIInit() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnPanelHideBegin() override;
    void OnPanelHideComplete() override;
    void OnClose() override;

private:
    void Show(const EffectActivePanelData& data);
    void OnConfirm();
    Engine::Routine HideLater();

    Tovin::Ref<Engine::Text> m_TitleText, m_DetailText;
    Tovin::Ref<Engine::Image> m_ContentImage;
    Tovin::Ref<Engine::Button> m_ConfirmBtn;
    Engine::Vec3 m_IconScale{1, 1, 1};
    Tovin::Run<> m_ConfirmAction, m_ClostAction;
};

} // namespace Corvanta::Game
