#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/msg_box.h"

namespace Tovin {

// The box behind MsgBox. Each button runs its listener, then closes the box, unless the listener has shown
// another message in it.
class MsgBoxPanel final : public AbstractPanel {
public:
    // One with a lower number than what it already shows comes too late.
    void Fill(const MsgBox::Content& content, MsgBoxUIStyle style, int64_t number);

    MsgBoxUIStyle uiStyle() const { return m_UIStyle; }
    void SetUIStyle(MsgBoxUIStyle style);
    void SetTitle(const std::string& title) { m_Title->SetText(title); }
    void SetContext(const std::string& context) { m_Context->SetText(context); }
    // Empty ones become "OK" and "Cancel".
    void SetOkButtonTitle(const std::string& title);
    void SetCancelButtonTitle(const std::string& title);
    void SetOkListener(Run<> listener) { m_OkListener = std::move(listener); }
    void SetCancelListener(Run<> listener) { m_CancelListener = std::move(listener); }

    // Whether all of the mask's flags are set.
    bool CheckEnable(MsgBoxUIStyle mask) const { return CheckBit(m_UIStyle, mask); }
    static bool CheckBit(MsgBoxUIStyle value, MsgBoxUIStyle mask) {
        return (static_cast<int>(value) & static_cast<int>(mask)) == static_cast<int>(mask);
    }

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_Title", m_Title);
        v("m_TitleRoot", m_TitleRoot);
        v("m_Context", m_Context);
        v("m_OkButton", m_OkButton);
        v("m_CancelButton", m_CancelButton);
        v("m_CenterButton", m_CenterButton);
        v("m_OkButtonText", m_OkButtonText);
        v("m_CancelButtonText", m_CancelButtonText);
        v("m_CenterButtonText", m_CenterButtonText);
    }

protected:
    void OnUIInit() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void UpdateStyle();
    void OnClickOk() { Answer(m_OkListener); }
    void OnClickCancel() { Answer(m_CancelListener); }
    void Answer(Run<> listener);

    Ref<Engine::Text> m_Title;
    Ref<SceneObject> m_TitleRoot; // goes and comes with the title
    Ref<Engine::Text> m_Context;
    Ref<Engine::Button> m_OkButton;
    Ref<Engine::Button> m_CancelButton;
    Ref<Engine::Button> m_CenterButton;
    Ref<Engine::Text> m_OkButtonText;
    Ref<Engine::Text> m_CancelButtonText;
    Ref<Engine::Text> m_CenterButtonText;

    Run<> m_OkListener;
    Run<> m_CancelListener;
    MsgBoxUIStyle m_UIStyle = MsgBoxUIStyle::NONE;
    int64_t m_ContentNumber = 0;
};

} // namespace Tovin
