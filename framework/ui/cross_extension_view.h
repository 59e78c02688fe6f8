#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "framework/tables/sheets/td_app_config_table.h"
#include "framework/ui/widgets/net_image_view.h"

namespace Tovin {

// Not used by the game yet.
// A card that recommends another application and leads to its page.
class CrossExtensionView final : public Component {
public:
    using ConfigHandler = TDAppConfigTable::ConfigHandler;

    void SetIdentifyer(const ConfigHandler* handler);
    void SetIdentifyer(std::string_view appIdentifier) {
        SetIdentifyer(TDAppConfigTable::GetConfigHandler(appIdentifier));
    }

    template <class V> void Fields(V& v) {
        v("m_IconImage", m_IconImage);
        v("m_PreviewImage", m_PreviewImage);
        v("m_DescLabel", m_DescLabel);
        v("m_NameLabel", m_NameLabel);
        v("m_DownloadButton", m_DownloadButton);
        v("m_AutoShow", m_AutoShow);
    }

protected:
    void OnWake() override;

private:
    void OnClickDownload();

    // Each may be missing.
    Ref<NetImageView> m_IconImage;
    Ref<NetImageView> m_PreviewImage;
    Ref<Engine::Text> m_DescLabel;
    Ref<Engine::Text> m_NameLabel;
    Ref<Engine::Button> m_DownloadButton;
    bool m_AutoShow = false; // any other application, as soon as it wakes
    std::optional<ConfigHandler> m_ConfigHandler;
};

} // namespace Tovin
