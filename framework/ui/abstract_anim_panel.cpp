/*
 * Ties the opening and closing of a panel to the animation of an Element on its own node.
 * ConnectElement finds that element and subscribes four handlers; opening and closing then call
 * Show and Hide, and the element's signals report each start and end back. Other elements below
 * the panel are shown and hidden by name, with one callback remembered per name and direction.
 */
#include "framework/ui/abstract_anim_panel.h"

#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"

namespace Tovin {

void AbstractAnimPanel::ConnectElement() {
    // Both OnUIInit and HideSelfWithAnim come here, in either order; this test keeps the handlers
    // from being subscribed twice.
    if (m_Element) return;
    m_Element = Node().Get<Element>();
    if (!m_Element) return;
    m_Element->InStarted().Add(Bind<&AbstractAnimPanel::OnPanelShowBegin>(this));
    m_Element->InFinished().Add(Bind<&AbstractAnimPanel::OnPanelShowComplete>(this));
    m_Element->OutStarted().Add(Bind<&AbstractAnimPanel::OnPanelHideBegin>(this));
    m_Element->OutFinished().Add(Bind<&AbstractAnimPanel::OnPanelHideComplete>(this));
}

void AbstractAnimPanel::OnUIInit() {
    ConnectElement();
    for (const auto& element : Node().GetAllInChildren<Element>()) {
        // Both settings come before Initialize, so that they are in place when it runs and the
        // elements wait for a Show.
        element->SetStartHidden(true);
        element->SetAnimateAtStart(false);
        element->Initialize();
    }
}

void AbstractAnimPanel::BeforDestroy() {
    AbstractPanel::BeforDestroy();
    if (m_Element) {
        // Remove goes by method and object, so a Bind made anew matches the one that was added.
        m_Element->InStarted().Remove(Bind<&AbstractAnimPanel::OnPanelShowBegin>(this));
        m_Element->InFinished().Remove(Bind<&AbstractAnimPanel::OnPanelShowComplete>(this));
        m_Element->OutStarted().Remove(Bind<&AbstractAnimPanel::OnPanelHideBegin>(this));
        m_Element->OutFinished().Remove(Bind<&AbstractAnimPanel::OnPanelHideComplete>(this));
    }
    m_ShowSubElementCalls.clear();
    m_HideSubElementCalls.clear();
}

void AbstractAnimPanel::OnOpen() {
    // Whoever hid it before it woke is still to hear that it has gone.
    if (m_Element && !m_Element->IsHiding()) m_Element->Show();
}

void AbstractAnimPanel::OnReopen() {
    // Else the end of its going would close the new opening.
    if (m_Element && m_Element->IsHiding()) m_Element->Show();
}

void AbstractAnimPanel::HideSelfWithAnim() {
    // It may not have woken yet, as below a panel that hides all others.
    ConnectElement();
    if (m_Element) m_Element->Hide();
    // Elements that carry the panel's name go along with it.
    Element::HideAll(uiName());
}

void AbstractAnimPanel::OnPanelShowBegin() { Log::i(uiName() + " show in"); }
void AbstractAnimPanel::OnPanelShowComplete() { Log::i(uiName() + " end in"); }
void AbstractAnimPanel::OnPanelHideBegin() { Log::i(uiName() + " show out"); }
void AbstractAnimPanel::OnPanelHideComplete() { Log::i(uiName() + " end out"); }

// --- elements on the panel ---

void AbstractAnimPanel::ShowSubElements(const std::string& elementName, Run<> callback) {
    // Takes the hidden ones. All have their callback before the first is shown, so an end that
    // comes at once is heard too.
    for (const Ref<Element>& element :
         ListenToSubElements(elementName, callback, m_ShowSubElementCalls, false, &Element::InFinished))
        if (element) element->Show();
}

void AbstractAnimPanel::HideSubElements(const std::string& elementName, Run<> callback) {
    // Takes the visible ones and has a map of its own, so a callback for hiding doesn't push out
    // one for showing under the same name.
    for (const Ref<Element>& element :
         ListenToSubElements(elementName, callback, m_HideSubElementCalls, true, &Element::OutFinished))
        if (element) element->Hide();
}

std::vector<Engine::Ref<AbstractAnimPanel::Element>> AbstractAnimPanel::ListenToSubElements(
    const std::string& elementName, const Run<>& callback, Calls& calls, bool isVisible,
    Engine::Signal<>& (Element::*finished)()) {
    // The panel's own name is left to HideSelfWithAnim.
    if (elementName == uiName()) return {};
    auto elements = Node().GetAllInChildren<Element>();
    std::erase_if(elements, [&](const Ref<Element>& element) {
        return element == m_Element || element->ElementName() != elementName ||
               element->IsVisible() != isVisible;
    });
    // With nothing to animate the new callback isn't kept or run, and the one remembered earlier
    // stays.
    if (elements.empty()) return {};
    // The former callback is taken off each signal before the new one goes on, so two calls in a
    // row don't leave two subscriptions on an element. With three matching elements the callback
    // sits on three signals and runs for each of them, not once when all have ended.
    const Run<> former = std::exchange(calls[elementName], callback);
    for (const Ref<Element>& element : elements) {
        Engine::Signal<>& signal = ((*element).*finished)();
        signal.Remove(former);
        if (callback) signal.Add(callback);
    }
    return elements;
}

} // namespace Tovin
