#pragma once

#include "cash/ui/cashout/account_panel.h"
#include "engine/ui/toggle.h"

namespace Corvanta::Game {

// Asks Indonesian players for their account at one of two wallets.
class CashoutPanelDanaOvo final : public AccountPanel {
public:
    CashoutPanelDanaOvo() : AccountPanel("ID_") {}

    template <class V> void Fields(V& v) {
        AccountPanel::Fields(v);
        v("m_BtnCashOut", m_BtnSend);
        v("m_TxtTitle", m_TxtTitle);
        v("m_TxtDesc", m_TxtDesc);
        v("m_TxtChannel", m_TxtChannel);
        v("m_TxtInputNameNotice", m_TxtInputNameNotice);
        v("m_TxtInputIdNotice", m_TxtInputIdNotice);
        v("m_TxtInputIdNoticeAgain", m_TxtInputIdNoticeAgain);
        v("m_TxtBtnCashOut", m_TxtBtnCashOut);
        v("m_ChannelToggleList", m_ChannelToggleList);
        v("m_InputName", m_InputName);
        v("m_InputNameGo", m_InputNameGo);
        v("m_Window", m_Window);
        v("m_BtnClose", m_BtnClose);
    }

protected:
    void OnUIInit() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnBtnCashOutClick() override;
    std::vector<Tovin::Ref<Engine::InputField>> Inputs() const override;

private:
    // In the order of the toggles.
    enum class Channel { None = -1, Dana, Ovo };
    Channel Chosen() const;
    void OnToggle1Change(bool isOn);

    Tovin::Ref<Engine::Text> m_TxtTitle, m_TxtDesc, m_TxtChannel, m_TxtInputNameNotice, m_TxtInputIdNotice,
        m_TxtInputIdNoticeAgain, m_TxtBtnCashOut;
    std::vector<Tovin::Ref<Engine::Toggle>> m_ChannelToggleList;
    Tovin::Ref<Engine::InputField> m_InputName;
    Tovin::Ref<Tovin::SceneObject> m_InputNameGo; // the name and its notice; DANA needs none
    Tovin::Ref<Tovin::SceneObject> m_Window;      // has room for the name only while it is asked for
    Tovin::Ref<Engine::Button> m_BtnClose;
};

} // namespace Corvanta::Game
