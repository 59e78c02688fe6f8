#pragma once

#include "framework/core/events/event_system.h"
#include "framework/guide/i_trigger.h"

namespace Tovin {

// Base of triggers that depend on what panels are open. They report whenever that has changed.
class PanelUpdateTrigger : public ITrigger {
public:
    void Start(TriggerListener listener) override;
    void Stop() override;

protected:
    void Report();

private:
    void OnPanelUpdate(int key, Args args);

    TriggerListener m_Listener;
};

// Ready while a panel is the topmost one: "TopPanelTrigger:PlayingPanel". What guides themselves lay over it,
// the highlight mask and the hand, doesn't count. A guide's other panels do: a step that opens one would
// suspend itself.
class TopPanelTrigger final : public PanelUpdateTrigger {
public:
    bool isReady() const override;
    void SetParam(const GuideParams& params) override;

private:
    int m_UIID = 0;
};

// Ready while the finder finds its node.
class UINodeVisibleTrigger final : public PanelUpdateTrigger {
public:
    bool isReady() const override { return m_Finder && m_Finder->FindNode(true); }
    void SetParam(const GuideParams& params) override { m_Finder = params.Finder(0); }
    // Also reports at once.
    void Start(TriggerListener listener) override;

private:
    std::shared_ptr<IUINodeFinder> m_Finder;
};

// Ready while it doesn't. Not for the sheets.
class UINodeInvisibleTrigger final : public PanelUpdateTrigger {
public:
    bool isReady() const override { return !m_Finder || !m_Finder->FindNode(true); }
    void SetParam(const GuideParams& params) override { m_Finder = params.Finder(0); }

private:
    std::shared_ptr<IUINodeFinder> m_Finder;
};

} // namespace Tovin
