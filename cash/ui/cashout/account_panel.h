#pragma once

#include "cash/rich_ox_mgr.h"
#include "cash/ui/success_box.h"
#include "engine/ui/input_field.h"
#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// A form for the account that a cash-out goes to. What the player types leaves the form only with the
// request, is written nowhere, and is forgotten as soon as the form closes or has done its work.
class AccountPanel : public Tovin::AbstractPanel {
public:
    // Back to the form.
    void CloseSuccessGo();

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_InputId", m_InputId);
        v("m_InputIdAgain", m_InputIdAgain);
        v("m_BtnBg", m_BtnBg);
        v("m_CashOutSucGo", m_CashOutSucGo);
        m_SuccessBox.Fields(v);
    }

protected:
    // The panel's texts have keys of their own, which begin with the prefix.
    explicit AccountPanel(std::string prefix) : languagePrefix(std::move(prefix)) {}

    virtual void OnBtnCashOutClick() = 0;
    virtual std::vector<Tovin::Ref<Engine::InputField>> Inputs() const { return {m_InputId, m_InputIdAgain}; }

    std::string TextOf(const char* key) const;
    void Tell(const char* key) const;
    // The key of what is wrong with the account; nothing when it can be one.
    const char* FaultOfAccount(bool (*isAccount)(std::string_view)) const;
    void Send(const std::string& channel, const std::string& name, const std::string& remark = "");
    void ClosePanel() { CloseSelfPanel(); }

    void OnUIInit() override;
    void OnOpen() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnFrame() override;
    void OnClose() override { Forget(); }

    const std::string languagePrefix;
    std::string m_WithdrawID;
    Tovin::Ref<Engine::InputField> m_InputId, m_InputIdAgain;
    Tovin::Ref<Engine::Button> m_BtnSend;

private:
    void OnWithDrawTaskSuccess(int key, Tovin::Args args);
    void Forget();

    Tovin::Ref<Engine::Button> m_BtnBg;            // all around the window
    Tovin::Ref<Tovin::SceneObject> m_CashOutSucGo; // the success box
    SuccessBox m_SuccessBox;
};

} // namespace Corvanta::Game
