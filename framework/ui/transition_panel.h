#pragma once

#include <optional>

#include "framework/ui/abstract_panel.h"
#include "framework/ui/transition.h"

namespace Tovin {

// Not used by the game yet.
// Lies over everything while one panel gives way to the next, drives the cover and closes itself at the end.
// It is opened with a TransitionHelper::OpenParam. Where that names no cover the panel is its own: this one
// shows nothing, subclasses replace PrepareTransition, TransitionIn and TransitionOut.
class TransitionPanel : public AbstractPanel, public ITransitionHandler, public ITransitionAction {
public:
    Ref<AbstractPanel> transitionPanel() override { return this; }
    void OnTransitionPrepareFinish() override;
    void OnTransitionInFinish() override;
    void OnTransitionOutFinish() override;

    Ref<ITransitionHandler> transitionHandler() override { return this; }
    void SetTransitionHandler(const Ref<ITransitionHandler>&) override {}
    bool transitionSameTime() override { return false; }
    void PrepareTransition() override { OnTransitionPrepareFinish(); }
    void TransitionIn(const Ref<AbstractPanel>&) override { OnTransitionInFinish(); }
    void TransitionOut(const Ref<AbstractPanel>&) override { OnTransitionOutFinish(); }
    void OnTransitionDestroy() override {}
    void OnNextPanelReady() override {}

protected:
    void OnPanelOpen(Args args) override;
    void OnClose() override;
    void OnFrame() override;

private:
    ITransitionAction& Cover() { return m_OpenParam->action() ? *m_OpenParam->action() : *this; }
    bool LeadsToItself() const;
    void LoadNextPanel();
    void OpenNextPanel();
    void OnNextPanelOpen(const Ref<AbstractPanel>& panel);
    void EndTransition();

    std::optional<TransitionHelper::OpenParam> m_OpenParam; // while a transition runs
    Ref<ResLoader> m_NextPanelResLoader;
    Ref<AbstractPanel> m_NextPanel;
    bool m_IsNextPanelOnItsWay = false;
    // The last one reports its end from inside its own code, and has to live that long.
    std::shared_ptr<ITransitionAction> m_EndedCover;
};

} // namespace Tovin
