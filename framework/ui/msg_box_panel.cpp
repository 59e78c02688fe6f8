/*
 * Shows the newest message in the one box and answers its clicks. Fill takes over the content, and
 * the style's flags decide which parts are seen. The OK and the centre button share one listener,
 * as just one of the two is shown at a time.
 */
#include "framework/ui/msg_box_panel.h"

#include "engine/flow/animated_element.h"
#include "engine/scene/scene_object.h"
#include "framework/core/log/e_runner.h"

namespace Tovin {

static const Engine::RegisterComponent<MsgBoxPanel> registeredMsgBoxPanel;

void MsgBoxPanel::OnUIInit() {
    m_OkButton->onClick.Add(Bind<&MsgBoxPanel::OnClickOk>(this));
    m_CenterButton->onClick.Add(Bind<&MsgBoxPanel::OnClickOk>(this));
    m_CancelButton->onClick.Add(Bind<&MsgBoxPanel::OnClickCancel>(this));
    // SetUIStyle skips a style that is already set, so the initial NONE has to be applied here,
    // which hides every part.
    UpdateStyle();
}

void MsgBoxPanel::OnOpen() {
    // By itself it only animates when it is new, not when it comes from the cache.
    if (const auto window = Node().GetInChildren<Engine::AnimatedElement>()) window->Show();
}

void MsgBoxPanel::OnClose() {
    // Lets go of whatever the callbacks hold, as the panel object may live on after closing.
    m_OkListener = {};
    m_CancelListener = {};
}

void MsgBoxPanel::Fill(const MsgBox::Content& content, MsgBoxUIStyle style, int64_t number) {
    // Numbers start at 1, so the initial 0 lets the first content in. If box 2 is filled before
    // the callback of box 1 comes, 1 < 2 drops the older one.
    if (number < m_ContentNumber) return;
    m_ContentNumber = number;
    SetUIStyle(style);
    SetTitle(content.m_Title);
    SetContext(content.m_Context);
    SetOkListener(content.m_OkListener);
    SetCancelListener(content.m_CancelListener);
    SetOkButtonTitle(content.m_OKButtonTitle);
    SetCancelButtonTitle(content.m_CancelButtonTitle);
    SetHideMask(content.m_IsModal ? PanelHideMask::UnInteractive : PanelHideMask::None);
}

void MsgBoxPanel::SetUIStyle(MsgBoxUIStyle style) {
    if (style == m_UIStyle) return;
    m_UIStyle = style;
    UpdateStyle();
}

void MsgBoxPanel::UpdateStyle() {
    const bool hasTwo = CheckEnable(MsgBoxUIStyle::ShowTwoButton);
    m_TitleRoot->SetActive(CheckEnable(MsgBoxUIStyle::ShowTitle));
    m_Context->Node().SetActive(CheckEnable(MsgBoxUIStyle::ShowContext));
    m_OkButton->Node().SetActive(hasTwo);
    m_CancelButton->Node().SetActive(hasTwo);
    // The pair wins: a style with both button flags, 4 | 8 = 12, leaves the centre button hidden.
    m_CenterButton->Node().SetActive(!hasTwo && CheckEnable(MsgBoxUIStyle::ShowOneButton));
}

void MsgBoxPanel::SetOkButtonTitle(const std::string& title) {
    const std::string shown = title.empty() ? "OK" : title;
    m_OkButtonText->SetText(shown);
    m_CenterButtonText->SetText(shown);
}

void MsgBoxPanel::SetCancelButtonTitle(const std::string& title) {
    m_CancelButtonText->SetText(title.empty() ? "Cancel" : title);
}

// The listener is a copy, since Fill or OnClose may replace the member while it runs. If it shows
// another message and Fill takes the number from 3 to 4, the box stays open for that one.
void MsgBoxPanel::Answer(Run<> listener) {
    const int64_t answered = m_ContentNumber;
    if (listener) ERunner::Run(listener);
    if (m_ContentNumber == answered) CloseSelfPanel();
}

} // namespace Tovin
