#pragma once

#include <map>

#include "ads/ad_handler.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/widgets/lists/u_simple_list_view.h"

namespace Tovin {

// Not used by the game yet.
// For developers: all units for rewarded videos, to be loaded and shown one by one, and how many of each
// service were shown since the panel was made.
class ADVideoPanel final : public AbstractPanel {
public:
    static constexpr const char* VIDEO = "Reward0"; // the slot

    void OnValueUpdate(const std::string& platform);
    void ShowProcessText();

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_ListView", m_ListView);
        v("m_ProcessText", m_ProcessText);
        v("m_ShowProcessButton", m_ShowProcessButton);
        v("m_BackButton", m_BackButton);
    }

protected:
    void OnUIInit() override;
    void OnPanelOpen(Args args) override;

private:
    void OnCellRenderer(const Ref<SceneObject>& root, int index);

    Ref<USimpleListView> m_ListView;
    Ref<Engine::Text> m_ProcessText;
    Ref<Engine::Button> m_ShowProcessButton, m_BackButton;
    std::vector<Ref<AdHandler>> m_Handlers;
    std::map<std::string, int> m_ProcessMap; // by platform
};

// One unit in that list.
class VideoItem final : public Component {
public:
    void DoInit(const Ref<AdHandler>& handler, const Ref<ADVideoPanel>& panel);

    template <class V> void Fields(V& v) {
        v("m_RequestButton", m_RequestButton);
        v("m_ShowButton", m_ShowButton);
        v("m_PlatformText", m_PlatformText);
        v("m_StateText", m_StateText);
    }

protected:
    void OnWake() override;
    void OnFrame() override;

private:
    void OnRequest();
    void OnShow();

    Ref<Engine::Button> m_RequestButton, m_ShowButton;
    Ref<Engine::Text> m_PlatformText, m_StateText;
    Ref<AdHandler> m_Handler;
    Ref<ADVideoPanel> m_Panel;
};

} // namespace Tovin
