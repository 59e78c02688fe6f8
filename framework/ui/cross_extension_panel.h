#pragma once

#include "framework/tables/sheets/td_app_config_table.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/widgets/lists/u_list_view.h"

namespace Tovin {

// Not used by the game yet.
// Lists all applications that the configuration recommends, each on a CrossExtensionView.
class CrossExtensionPanel final : public AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_ListView", m_ListView);
    }

protected:
    void OnUIInit() override;
    void OnPanelOpen(Args args) override;

private:
    void OnCellRenderer(const Ref<SceneObject>& root, int index);

    Ref<IUListView> m_ListView;
    TDAppConfigTable::ConfigHandlers m_HandlerList;
};

} // namespace Tovin
