/*
 * Fetches the handlers anew at every opening and tells the list their number; the list then has
 * OnCellRenderer fill each cell by its index.
 */
#include "framework/ui/cross_extension_panel.h"

#include "framework/ui/cross_extension_view.h"

namespace Tovin {

static const Engine::RegisterComponent<CrossExtensionPanel> registeredCrossExtensionPanel;

void CrossExtensionPanel::OnUIInit() {
    AbstractPanel::OnUIInit();
    m_ListView->SetCellRenderer(Bind<&CrossExtensionPanel::OnCellRenderer>(this));
}

void CrossExtensionPanel::OnPanelOpen(Args) {
    // Stored before the count is set, because OnCellRenderer reads from this list.
    m_HandlerList = TDAppConfigTable::GetConfigHandlerList();
    m_ListView->SetDataCount(static_cast<int>(m_HandlerList.size()));
}

void CrossExtensionPanel::OnCellRenderer(const Ref<SceneObject>& root, int index) {
    if (const auto card = root->Get<CrossExtensionView>()) {
        card->SetIdentifyer(&m_HandlerList.at(static_cast<size_t>(index)));
    }
}

} // namespace Tovin
