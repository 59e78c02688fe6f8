#pragma once

#include <memory>
#include <vector>

#include "framework/core/args.h"
#include "framework/core/types.h"
#include "framework/ui/panel_ids.h"

namespace Tovin {

class AbstractPanel;

// Not used by the game yet.
// Whom a cover tells how far it is: the transition panel it plays on.
class ITransitionHandler {
public:
    virtual ~ITransitionHandler() = default;
    virtual Ref<AbstractPanel> transitionPanel() = 0;
    virtual void OnTransitionPrepareFinish() = 0;
    virtual void OnTransitionInFinish() = 0;
    virtual void OnTransitionOutFinish() = 0;
};

// A cover: the animation that hides how one panel gives way to the next. It has to report the end of each of
// its three steps, also when something went wrong, or the transition never ends.
class ITransitionAction {
public:
    virtual ~ITransitionAction() = default;
    virtual Ref<ITransitionHandler> transitionHandler() = 0;
    virtual void SetTransitionHandler(const Ref<ITransitionHandler>& handler) = 0;
    // Whether it leaves the one panel while it uncovers the other. Else it covers all before the next one
    // opens.
    virtual bool transitionSameTime() = 0;
    virtual void PrepareTransition() = 0;
    virtual void TransitionIn(const Ref<AbstractPanel>& prePanel) = 0;
    virtual void TransitionOut(const Ref<AbstractPanel>& nextPanel) = 0;
    virtual void OnTransitionDestroy() = 0;
    virtual void OnNextPanelReady() = 0;
};

// Goes from one panel to another behind a cover:
//
//     TransitionHelper::CreateBuilder()
//         .SetPrePanel(this)
//         .SetNeedClosePrePanel(true)
//         .SetNextPanelUIID(UIID::MainGamePanel)
//         .SetTransitionAction(std::make_shared<FadeInOutAction>())
//         .Open();
class TransitionHelper {
public:
    class OpenParam {
    public:
        OpenParam& SetPrePanel(const Ref<AbstractPanel>& panel) { return m_PrePanel = panel, *this; }
        // None follows without it.
        OpenParam& SetNextPanelUIID(AnyUIID uiID) { return m_NextPanelUIID = uiID, *this; }
        // As soon as it is covered.
        OpenParam& SetNeedClosePrePanel(bool closes) { return m_NeedClosePrePanel = closes, *this; }
        // For the next panel.
        OpenParam& SetOpenParam(std::vector<Arg> args) { return m_Args = std::move(args), *this; }
        // Without one the transition panel is its own cover.
        OpenParam& SetTransitionAction(std::shared_ptr<ITransitionAction> action) {
            return m_Action = std::move(action), *this;
        }
        void Open() const;

        Ref<AbstractPanel> prePanel() const { return m_PrePanel; }
        int nextPanelUIID() const { return m_NextPanelUIID; }
        bool needClosePrePanel() const { return m_NeedClosePrePanel; }
        const std::vector<Arg>& args() const { return m_Args; }
        const std::shared_ptr<ITransitionAction>& action() const { return m_Action; }

    private:
        Ref<AbstractPanel> m_PrePanel;
        int m_NextPanelUIID = -1;
        bool m_NeedClosePrePanel = false;
        std::vector<Arg> m_Args;
        std::shared_ptr<ITransitionAction> m_Action;
    };

    static OpenParam CreateBuilder() { return {}; }
};

} // namespace Tovin
