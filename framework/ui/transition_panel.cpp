/*
 * Runs a transition as a chain of calls between this panel and its cover: prepare, cover, load and
 * open the next panel, uncover, close. A cover with transitionSameTime gets the next panel opened
 * first and then TransitionIn and TransitionOut in a row; otherwise TransitionIn has to finish
 * before loading starts. A step may run on to the end of the transition before it returns, so
 * m_OpenParam is checked again after such calls.
 */
#include "framework/ui/transition_panel.h"

#include "engine/scene/scene_object.h"
#include "framework/core/log/e_runner.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

static const Engine::RegisterComponent<TransitionPanel> registeredTransitionPanel;

void TransitionHelper::OpenParam::Open() const {
    UIMgr::S->OpenTopPanel(EngineUI::TransitionPanel, {}, {*this});
}

void TransitionPanel::OnPanelOpen(Args args) {
    // The panel may hear of an opening while a transition still runs; the old one is ended before
    // its parameters are replaced.
    EndTransition();
    try {
        m_OpenParam = args.Get<TransitionHelper::OpenParam>(0);
    } catch (const std::exception&) {
        return CloseSelfPanel(); // opened without one
    }
    Cover().SetTransitionHandler(this);
    Cover().PrepareTransition();
}

void TransitionPanel::OnTransitionPrepareFinish() {
    if (!m_OpenParam) return;
    if (Cover().transitionSameTime()) LoadNextPanel();
    else Cover().TransitionIn(m_OpenParam->prePanel());
}

void TransitionPanel::OnTransitionInFinish() {
    if (!m_OpenParam) return;
    const bool leavesOpen = !m_OpenParam->needClosePrePanel() || LeadsToItself();
    // Taken before LoadNextPanel, which may get as far as resetting m_OpenParam.
    const Ref<AbstractPanel> left = leavesOpen ? nullptr : m_OpenParam->prePanel();
    if (!Cover().transitionSameTime()) LoadNextPanel();
    if (left) UIMgr::S->ClosePanel(left);
}

// Opened again, the same instance serves.
bool TransitionPanel::LeadsToItself() const {
    const Ref<AbstractPanel> left = m_OpenParam->prePanel();
    const UIData* const next = UIDataTable::Get(m_OpenParam->nextPanelUIID());
    return left && next && next->m_IsSingleton && next->m_UIID == left->uiID();
}

void TransitionPanel::LoadNextPanel() {
    if (m_NextPanelResLoader) m_NextPanelResLoader->ReleaseAllRes();
    else m_NextPanelResLoader = ResLoader::Allocate("SwitchAnimPanel");
    const int uiID = m_OpenParam->nextPanelUIID();
    if (uiID < 0) return OpenNextPanel();
    const UIData* const data = UIDataTable::Get(uiID);
    // The manager tells what is wrong with it.
    if (!data) return OpenNextPanel();
    data->AddDynamicResources(*m_NextPanelResLoader, Args(m_OpenParam->args()));
    m_NextPanelResLoader->Add2Load(data->fullPath());
    m_NextPanelResLoader->LoadAsync(Bind<&TransitionPanel::OpenNextPanel>(this));
}

void TransitionPanel::OpenNextPanel() {
    const int uiID = m_OpenParam->nextPanelUIID();
    // Set before OpenPanel, whose callback may come at once. In that case the flag is already
    // false below, and m_NextPanel is left as the callback set it.
    m_IsNextPanelOnItsWay = true;
    if (uiID >= 0) {
        UIMgr::S->OpenPanel(uiID, PanelType::Auto, Bind<&TransitionPanel::OnNextPanelOpen>(this),
                            m_OpenParam->args());
        if (m_IsNextPanelOnItsWay) m_NextPanel = UIMgr::S->FindPanel(uiID);
    }
    if (m_OpenParam) Cover().OnNextPanelReady();
    OnFrame();
}

// Without a panel to wait for, the screen is uncovered all the same. It may also have closed itself while it
// opened.
void TransitionPanel::OnFrame() {
    if (m_IsNextPanelOnItsWay && !UIMgr::S->IsOpen(m_NextPanel)) OnNextPanelOpen({});
}

void TransitionPanel::OnNextPanelOpen(const Ref<AbstractPanel>& panel) {
    // A late callback for a different panel of an earlier transition must not use up the flag. The
    // exchange lets one call per opening through, and as EndTransition clears the flag too,
    // m_OpenParam is set beyond this check.
    const bool isOfFormer = m_OpenParam && panel && panel->uiID() != m_OpenParam->nextPanelUIID();
    if (isOfFormer || !std::exchange(m_IsNextPanelOnItsWay, false)) return;
    if (m_NextPanelResLoader) m_NextPanelResLoader->Recycle2Cache();
    m_NextPanelResLoader.Reset();
    m_NextPanel = panel;
    if (Cover().transitionSameTime()) Cover().TransitionIn(m_OpenParam->prePanel());
    if (m_OpenParam) Cover().TransitionOut(panel);
}

void TransitionPanel::OnTransitionOutFinish() {
    if (!m_OpenParam) return;
    // Told before closing, since EndTransition drops m_NextPanel.
    if (m_NextPanel) ERunner::Run([&] { m_NextPanel->OnTransitionFinish(1); });
    CloseSelfPanel();
}

void TransitionPanel::OnClose() { EndTransition(); }

void TransitionPanel::EndTransition() {
    if (m_OpenParam) {
        // Keeps the cover alive past the reset below, which may release the last other reference.
        m_EndedCover = m_OpenParam->action();
        Cover().OnTransitionDestroy();
    }
    m_OpenParam.reset();
    m_IsNextPanelOnItsWay = false;
    m_NextPanel.Reset();
    if (m_NextPanelResLoader) m_NextPanelResLoader->Recycle2Cache();
    m_NextPanelResLoader.Reset();
}

} // namespace Tovin
