#include "framework/ui/msg_box.h"

#include "framework/ui/msg_box_panel.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

void MsgBox::Show(const std::string& title, const std::string& context, bool modal, MsgBoxUIStyle style,
                  Run<> okCallback, Run<> cancelCallback, const std::string& okTitle,
                  const std::string& cancelTitle) {
    m_TempBuilder.SetTitle(title)
        .SetContext(context)
        .SetModal(modal)
        .SetUIStyle(style)
        .SetOkListener(std::move(okCallback))
        .SetCancelListener(std::move(cancelCallback))
        .SetOKButtonTitle(okTitle)
        .SetCancelButtonTitle(cancelTitle)
        .Show();
}

void MsgBox::MsgBoxBuilder::Show() {
    // The panel may hear of a first box only after a second one was shown: the number tells which is newer.
    static int64_t s_Number = 0;
    UIMgr::S->OpenTopPanel(EngineUI::MsgBoxPanel, [content = m_Content, style = m_UIStyle,
                                                   number = ++s_Number](const Ref<AbstractPanel>& panel) {
        if (const Ref<MsgBoxPanel> box = panel.As<MsgBoxPanel>()) box->Fill(content, style, number);
    });
    if (m_AutoReset) Reset();
}

} // namespace Tovin
