#pragma once

#include <string>

#include "framework/core/actors/singleton.h"

namespace Tovin {

// What a message box shows, as flags.
enum class MsgBoxUIStyle : int {
    NONE = 0,
    ShowTitle = 1,
    ShowContext = 2,
    ShowOneButton = 4,
    ShowTwoButton = 8,
    S_Title_Ok = ShowTitle | ShowOneButton,
    S_Title_YesNo = ShowTitle | ShowTwoButton,
    S_Context_OK = ShowContext | ShowOneButton,
    S_Context_YesNo = ShowContext | ShowTwoButton,
    S_Title_Context_OK = ShowTitle | ShowContext | ShowOneButton,
    Default = ShowTitle | ShowContext | ShowTwoButton,
};

// Asks or tells the player something:
//
//     MsgBox::S->CreateBuilder()
//         .SetContext("Give up this level?")
//         .SetUIStyle(MsgBoxUIStyle::S_Context_YesNo)
//         .SetOkListener(Bind<&PausePanel::GiveUp>(this))
//         .Show();
//
// There is one box: what is shown last takes the place of what was there.
class MsgBox : public TSingleton<MsgBox> {
public:
    struct Content {
        std::string m_Title;
        std::string m_Context;
        bool m_IsModal = false; // nothing below the box takes input
        Run<> m_OkListener;     // also that of a single button
        Run<> m_CancelListener;
        std::string m_OKButtonTitle;     // empty: "OK"
        std::string m_CancelButtonTitle; // empty: "Cancel"
    };

    class MsgBoxBuilder {
    public:
        // With automatic reset, the content is gone once it was shown.
        explicit MsgBoxBuilder(bool autoReset = false) : m_AutoReset(autoReset) {}

        // clang-format off
        MsgBoxBuilder& SetTitle(std::string title) { m_Content.m_Title = std::move(title); return *this; }
        MsgBoxBuilder& SetContext(std::string text) { m_Content.m_Context = std::move(text); return *this; }
        MsgBoxBuilder& SetModal(bool isModal) { m_Content.m_IsModal = isModal; return *this; }
        MsgBoxBuilder& SetOkListener(Run<> ok) { m_Content.m_OkListener = std::move(ok); return *this; }
        MsgBoxBuilder& SetCancelListener(Run<> cancel) { m_Content.m_CancelListener = std::move(cancel); return *this; }
        MsgBoxBuilder& SetOKButtonTitle(std::string title) { m_Content.m_OKButtonTitle = std::move(title); return *this; }
        MsgBoxBuilder& SetCancelButtonTitle(std::string title) { m_Content.m_CancelButtonTitle = std::move(title); return *this; }
        MsgBoxBuilder& SetUIStyle(MsgBoxUIStyle style) { m_UIStyle = style; return *this; }
        // clang-format on

        // Clears all but the style.
        void Reset() { m_Content = {}; }
        // The content as it is now; the builder may be changed and shown again.
        void Show();

    private:
        Content m_Content;
        MsgBoxUIStyle m_UIStyle = MsgBoxUIStyle::NONE;
        bool m_AutoReset;
    };

    void Show(const std::string& title, const std::string& context, bool modal, MsgBoxUIStyle style,
              Run<> okCallback = {}, Run<> cancelCallback = {}, const std::string& okTitle = "",
              const std::string& cancelTitle = "");
    MsgBoxBuilder CreateBuilder() { return MsgBoxBuilder(); }

private:
    MsgBoxBuilder m_TempBuilder{true};
};

} // namespace Tovin
