/*
 * Turns a click beside the tip into closing its panel or calling a listener. On waking it
 * registers for the panel's own events, which switch it on and off, and for the general panel
 * update, whose frame it records; OnGone takes both back. OnClickEmptyArea acts only if
 * IsListening accepts the current frame and the state of the panel.
 */
#include "framework/ui/widgets/tips_panel.h"

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "framework/ui/abstract_anim_panel.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

static const Engine::RegisterComponent<TipsPanel> registeredTipsPanel;

void TipsPanel::OnWake() {
    // The base class collects the raycasters and lists this node, without which no tap would be
    // noticed.
    TipsBehaviour::OnWake();
    if (!m_Panel) m_Panel = Node().GetInParents<AbstractPanel>();
    // Kept apart from the panel, so that OnGone can unregister with the same key even if the
    // reference is empty by then.
    if (m_Panel) m_PanelID = m_Panel->panelID();
    if (m_PanelID > 0) UIMgr::S->uiEventSystem()->Register(m_PanelID, Bind<&TipsPanel::OnViewEvent>(this));
    EventSystem::S->Register(EngineEventID::OnPanelUpdate, Bind<&TipsPanel::OnPanelUpdate>(this));
}

void TipsPanel::OnGone() {
    if (MonoSingleton::isApplicationQuit()) return;
    if (m_PanelID > 0) UIMgr::S->uiEventSystem()->UnRegister(m_PanelID, Bind<&TipsPanel::OnViewEvent>(this));
    EventSystem::S->UnRegister(EngineEventID::OnPanelUpdate, Bind<&TipsPanel::OnPanelUpdate>(this));
}

void TipsPanel::OnViewEvent(int, Args args) {
    if (args.Count() == 0) return;
    const auto event = args.Get<ViewEvent>(0);
    if (event == ViewEvent::OnPanelOpen) SetEnabled(true);
    else if (event == ViewEvent::OnPanelClose) SetEnabled(false);
}

void TipsPanel::OnPanelUpdate(int, Args) { m_PanelEventFrame = Engine::Clock::FrameNumber(); }

bool TipsPanel::IsListening() const {
    // The tap that opened a panel or closed another one isn't meant for this one.
    const int64_t frame = Engine::Clock::FrameNumber();
    // A panel opened in frame 100 listens from frame 101 on, and a panel update silences just the
    // frame it comes in.
    if (m_PanelEventFrame == frame || !m_Panel || !m_Panel->hasOpen() || m_Panel->lastOpenFrame() >= frame)
        return false;
    return !m_CheckOnlyTop || UIMgr::S->FindTopPanel() == m_Panel->uiID();
}

void TipsPanel::OnClickEmptyArea() {
    if (!IsListening()) return;
    if (m_Listener) return m_Listener();
    // A panel that isn't an AbstractAnimPanel gives an empty reference here and is closed without
    // the animation.
    const auto animated = m_UseAnimHide ? m_Panel.As<AbstractAnimPanel>() : nullptr;
    if (animated) animated->HideSelfWithAnim();
    else UIMgr::S->ClosePanel(m_Panel);
}

} // namespace Tovin
