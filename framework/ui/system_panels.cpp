/*
 * Wires the buttons of the exit and disconnect dialogs and runs the blurred backdrop.
 * BlurMaskPanel builds a material at opening, lets the picture follow the panels below until they
 * settle, then holds it; closing undoes this in reverse.
 */
#include "framework/ui/system_panels.h"

#include "engine/base/application.h"
#include "engine/render/renderer.h"

namespace Tovin {

static const Engine::RegisterComponent<ExitPanel> exitRegistered;
static const Engine::RegisterComponent<DisconnectPanel> disconnectRegistered;
static const Engine::RegisterComponent<MaskPanel> maskRegistered;
static const Engine::RegisterComponent<BlurMaskPanel> blurRegistered;
static const Engine::RegisterComponent<UIParticalPanel> particlesRegistered;
static const Engine::RegisterComponent<LuaPanel> luaRegistered;

// --- leaving the game ---

void ExitPanel::OnUIInit() {
    m_OkButton->onClick.Add(Bind<&Engine::Application::Quit>());
    m_CancelButton->onClick.Add(Bind<&ExitPanel::CloseSelfPanel>(this));
}

void ExitPanel::OnPanelOpen(Args) { OpenDependPanel(EngineUI::MaskPanel, -1); }
void ExitPanel::OnOpen() { SendEvent(EngineEventID::OnNeedHideBanner); }
void ExitPanel::OnClose() { SendEvent(EngineEventID::OnNeedShowBanner); }

// Back acts like Cancel. The result is 2 | 1 = 3: the press counts as handled and panels further
// down aren't asked.
int ExitPanel::OnBackKeyDown() {
    CloseSelfPanel();
    return BackKey::kHandled | BackKey::kStop;
}

void DisconnectPanel::OnUIInit() {
    m_QuitButton->onClick.Add(Bind<&DisconnectPanel::CloseSelfPanel>(this));
    m_ResetButton->onClick.Add(Bind<&Engine::Application::Quit>());
}

// --- out of focus ---

void BlurMaskPanel::OnPanelOpen(Args args) {
    m_Material = std::make_unique<Engine::Material>(m_Shader);
    m_Material->SetFloat("_Size", 5);
    m_RawImage->SetMaterial(m_Material.get());
    // Without exactly one argument of type Color the image keeps the colour it has.
    if (args.Count() == 1 && args[0].Is<Engine::Color>()) m_RawImage->SetColor(args.Get<Engine::Color>(0));
    RegisterEvent(EngineEventID::OnPanelUpdate, [this](int, Args) { ShowAnew(); });
    ShowAnew();
}

// Each call restarts the wait: an update 0.4 s after opening moves the hold from 1 s to 1.4 s.
void BlurMaskPanel::ShowAnew() {
    m_Settling.Stop();
    Engine::Renderer::HoldBackdrop(*m_Material, false);
    m_Settling = StartRoutine(HoldOnceSettled(this));
}

Engine::Routine BlurMaskPanel::HoldOnceSettled(Ref<BlurMaskPanel> self) {
    constexpr double kLongestMotion = 1;
    co_await Engine::RealSeconds(kLongestMotion);
    Engine::Renderer::HoldBackdrop(*self->m_Material, true);
}

// The routine dereferences m_Material, so it is stopped first. The image lets go of the raw
// pointer before the material is destroyed.
void BlurMaskPanel::OnClose() {
    m_Settling.Stop();
    Engine::Renderer::HoldBackdrop(*m_Material, false);
    m_RawImage->SetMaterial({});
    m_Material.reset();
}

} // namespace Tovin
