/*
 * Shows the configuration of one application on a card, and on a click passes it to
 * RemoteConfigMgr to open the download address.
 */
#include "framework/ui/cross_extension_view.h"

#include "framework/tables/remote_config_mgr.h"

namespace Tovin {

static const Engine::RegisterComponent<CrossExtensionView> registeredCrossExtensionView;

void CrossExtensionView::OnWake() {
    if (m_DownloadButton) m_DownloadButton->onClick.Add(Bind<&CrossExtensionView::OnClickDownload>(this));
    if (m_AutoShow) SetIdentifyer(TDAppConfigTable::GetRandomExtensionConfig());
}

void CrossExtensionView::SetIdentifyer(const ConfigHandler* handler) {
    // The same one again may have other texts since the sheet was read anew.
    if (!handler) return;
    // A copy, so that a later click doesn't depend on the caller's handler still being there.
    m_ConfigHandler = *handler;
    if (m_IconImage) m_IconImage->SetImageUrl(handler->icon());
    if (m_PreviewImage) m_PreviewImage->SetImageUrl(handler->preview_image());
    if (m_DescLabel) m_DescLabel->SetText(handler->desc());
    if (m_NameLabel) m_NameLabel->SetText(handler->name());
}

void CrossExtensionView::OnClickDownload() {
    // Empty until a handler was set; a click before that does nothing.
    if (m_ConfigHandler) RemoteConfigMgr::S->OpenAppDownloadUrl(&*m_ConfigHandler);
}

} // namespace Tovin
