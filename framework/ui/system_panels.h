#pragma once

#include <memory>
#include <string>

#include "engine/render/material.h"
#include "engine/render/shader.h"
#include "engine/ui/button.h"
#include "engine/ui/raw_image.h"
#include "framework/ui/abstract_anim_panel.h"

namespace Tovin {

// Asks whether the player wants to leave the game. Banners are hidden meanwhile.
class ExitPanel final : public AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_OkButton", m_OkButton);
        v("m_CancelButton", m_CancelButton);
    }

protected:
    void OnUIInit() override;
    void OnPanelOpen(Args args) override;
    void OnOpen() override;
    void OnClose() override;
    int OnBackKeyDown() override;

private:
    Ref<Engine::Button> m_OkButton;
    Ref<Engine::Button> m_CancelButton;
};

// Tells that the server can't be reached: the player goes on without it, or leaves.
class DisconnectPanel final : public AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_QuitButton", m_QuitButton);
        v("m_ResetButton", m_ResetButton);
    }

protected:
    void OnUIInit() override;

private:
    Ref<Engine::Button> m_QuitButton;  // closes the panel
    Ref<Engine::Button> m_ResetButton; // leaves the game
};

// Darkens and blocks what lies below. Dialogs open it as their dependent with offset -1.
class MaskPanel final : public AbstractPanel {};

// Shows what lies below out of focus, in the colour it may be opened with. Whoever opens it sets its sorting
// order, 5 below that of the popup, and hides it with its animation.
class BlurMaskPanel final : public AbstractAnimPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_RawImage", m_RawImage);
        v("m_Shader", m_Shader);
    }

protected:
    void OnPanelOpen(Args args) override;
    void OnPanelHideComplete() override { CloseSelfPanel(); }
    void OnClose() override;

private:
    // Panels below may still come and go. Once they have, the picture stays as it is.
    void ShowAnew();
    static Engine::Routine HoldOnceSettled(Ref<BlurMaskPanel> self);

    Engine::RoutineHandle m_Settling;
    Ref<Engine::RawImage> m_RawImage;
    Ref<Engine::Shader> m_Shader;
    std::unique_ptr<Engine::Material> m_Material; // while it is open
};

// An empty canvas for effects.
class UIParticalPanel final : public AbstractPanel {};

// Base of screens that a script fills. The game has none.
class LuaPanel : public AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_LuaSciptName", m_LuaSciptName);
    }

protected:
    virtual void InitLuaBind() {}

private:
    std::string m_LuaSciptName;
};

} // namespace Tovin
