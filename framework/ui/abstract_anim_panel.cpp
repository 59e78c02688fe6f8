#include "framework/ui/abstract_anim_panel.h"

#include "framework/core/log/log.h"

namespace Tovin {

void AbstractAnimPanel::OnUIInit() {
    m_Element = Node().Get<Element>();
    if (m_Element) {
        m_Element->InStarted().Add(Bind<&AbstractAnimPanel::OnPanelShowBegin>(this));
        m_Element->InFinished().Add(Bind<&AbstractAnimPanel::OnPanelShowComplete>(this));
        m_Element->OutStarted().Add(Bind<&AbstractAnimPanel::OnPanelHideBegin>(this));
        m_Element->OutFinished().Add(Bind<&AbstractAnimPanel::OnPanelHideComplete>(this));
    }
    for (const auto& element : Node().GetAllInChildren<Element>()) {
        element->SetStartHidden(true);
        element->SetAnimateAtStart(false);
        element->Initialize();
    }
}

void AbstractAnimPanel::BeforDestroy() {
    AbstractPanel::BeforDestroy();
    if (m_Element) {
        m_Element->InStarted().Remove(Bind<&AbstractAnimPanel::OnPanelShowBegin>(this));
        m_Element->InFinished().Remove(Bind<&AbstractAnimPanel::OnPanelShowComplete>(this));
        m_Element->OutStarted().Remove(Bind<&AbstractAnimPanel::OnPanelHideBegin>(this));
        m_Element->OutFinished().Remove(Bind<&AbstractAnimPanel::OnPanelHideComplete>(this));
    }
    m_ShowSubElementCalls.clear();
    m_HideSubElementCalls.clear();
}

void AbstractAnimPanel::OnOpen() { Element::ShowAll(uiName()); }

void AbstractAnimPanel::OnReopen() {
    // Else the end of its going would close the new opening.
    if (m_Element && m_Element->IsHiding()) m_Element->Show();
}

void AbstractAnimPanel::HideSelfWithAnim() { Element::HideAll(uiName()); }

void AbstractAnimPanel::OnPanelShowBegin() { Log::i(uiName() + " show in"); }
void AbstractAnimPanel::OnPanelShowComplete() { Log::i(uiName() + " end in"); }
void AbstractAnimPanel::OnPanelHideBegin() { Log::i(uiName() + " show out"); }
void AbstractAnimPanel::OnPanelHideComplete() { Log::i(uiName() + " end out"); }

// --- elements on the panel ---

void AbstractAnimPanel::ShowSubElements(const std::string& elementName, Run<> callback) {
    if (ListenToSubElements(elementName, callback, m_ShowSubElementCalls, false, &Element::InFinished))
        Element::ShowAll(elementName);
}

void AbstractAnimPanel::HideSubElements(const std::string& elementName, Run<> callback) {
    if (ListenToSubElements(elementName, callback, m_HideSubElementCalls, true, &Element::OutFinished))
        Element::HideAll(elementName);
}

bool AbstractAnimPanel::ListenToSubElements(const std::string& elementName, const Run<>& callback,
                                            Calls& calls, bool isVisible,
                                            Engine::Signal<>& (Element::*finished)()) {
    if (elementName == uiName()) return false;
    bool hasAny = false;
    const Run<> former = calls[elementName];
    for (const auto& element : Node().GetAllInChildren<Element>()) {
        if (element == m_Element || element->ElementName() != elementName ||
            element->IsVisible() != isVisible)
            continue;
        hasAny = true;
        Engine::Signal<>& signal = ((*element).*finished)();
        signal.Remove(former);
        if (callback) signal.Add(callback);
    }
    if (hasAny) calls[elementName] = callback;
    return hasAny;
}

} // namespace Tovin
