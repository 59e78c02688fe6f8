#pragma once

#include <map>
#include <string>

#include "engine/flow/animated_element.h"
#include "framework/ui/abstract_panel.h"

namespace Tovin {

// A panel that comes and goes with an animation. Its object also carries an AnimatedElement that is named
// like the panel in the registry.
//
// To go, it calls HideSelfWithAnim and closes itself in OnPanelHideComplete. Opened again meanwhile, it comes
// back instead.
class AbstractAnimPanel : public AbstractPanel {
public:
    void HideSelfWithAnim();

    // Animated elements of that name below the panel, where they aren't shown (hidden) yet. The callback runs
    // whenever one has come (gone), until the next call for that name.
    void ShowSubElements(const std::string& elementName, Run<> callback = {});
    void HideSubElements(const std::string& elementName, Run<> callback = {});

protected:
    void OnUIInit() override;
    void OnOpen() override;
    void BeforDestroy() override;
    void OnReopen() override;

    virtual void OnPanelShowBegin();
    virtual void OnPanelShowComplete();
    virtual void OnPanelHideBegin();
    virtual void OnPanelHideComplete();

private:
    using Element = Engine::AnimatedElement;
    using Calls = std::map<std::string, Run<>>;

    void ConnectElement();
    // Those that aren't in the wanted state yet; the callback hears when they are.
    std::vector<Ref<Element>> ListenToSubElements(const std::string& elementName, const Run<>& callback,
                                                  Calls& calls, bool isVisible,
                                                  Engine::Signal<>& (Element::*finished)());

    Ref<Element> m_Element;
    Calls m_ShowSubElementCalls;
    Calls m_HideSubElementCalls;
};

} // namespace Tovin
