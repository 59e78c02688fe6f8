/*
 * Runs tutorial steps that point at one control of the UI and wait for the player to use it.
 * OnOpened finds the node, has the subclass listen on it and opens the guide panel. OnFinish takes
 * this back: first the listener, then the panels, then the components lent to the node. Subclasses
 * share FindOrAdd, which puts a control on a node that has none and notes it in m_Added for that
 * clean-up.
 */
#include "guide/commands/guide_control_command.h"

#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/raycaster.h"
#include "framework/core/log/log.h"
#include "framework/ui/ui_mgr.h"
#include "game/helpers/game_extensions.h"
#include "game/ui/ui_mgr_extend.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::SceneObject;
using Tovin::UIID;
using Tovin::UIMgr;
using Tovin::UIMgrExtend;

void GuideControlCommand::SetParam(const Tovin::GuideParams& params) {
    if (params.Count() > 0) m_Finder = params.Finder(0);
    if (params.Count() > 2) m_NeedShowWorldGuidePanel = params.Bool(2);
    if (params.Count() > 3) m_UIChangeOffset = params.Vector(3);
    if (params.Count() > 4) m_MerhodName = params.Text(4);
}

void GuideControlCommand::OnOpened() {
    if (m_NeedShowWorldGuidePanel) UIMgr::S->OpenPanel(UIID::WorldGuideClickPanel, {m_MerhodName});
    m_Node = m_Finder ? m_Finder->FindNode(false) : nullptr;
    if (!m_Node || !m_Node->Rect()) {
        Tovin::Log::e("引导按钮为空{0}", stepID());
        // Without a target there is nothing the player could use to end the step, so it ends
        // itself.
        return FinishStep();
    }
    WatchTarget(m_Node);
    Listen(*m_Node);
    if (m_NeedShowWorldGuidePanel && m_UIChangeOffset != Engine::Vec3(0, 0, 0)) PlaceOnScene(*m_Node);
    UIMgrExtend::S->OpenMyGuidePanel(m_Node, stepID(), !IsAside());
}

bool GuideControlCommand::IsPossible() const {
    const auto canvas = m_Node ? m_Node->GetInParents<Engine::Canvas>() : nullptr;
    const auto raycaster = m_Node ? m_Node->GetInParents<Engine::Raycaster>() : nullptr;
    // A target that no raycaster covers can't be tested and counts as possible, and so does a step
    // that is aside.
    if (!canvas || !raycaster || IsAside()) return true;
    const auto control = m_Node->Get<Engine::Control>();
    const Engine::RectTransform& rect = *m_Node->Rect();
    std::vector<Engine::RaycastHit> hits;
    raycaster->Raycast(ToScreen(rect, rect.LocalRect().Center(), canvas->GetCamera()), hits);
    // The front hit at the middle must be the target or something inside it. A panel lying over it
    // would be hit first and make this false.
    return control && control->IsInteractable() && !hits.empty() && hits.front().Node().IsInside(*m_Node);
}

void GuideControlCommand::PlaceOnScene(SceneObject& node) const {
    const auto camera = Engine::Camera::Main();
    const auto uiCamera = UIMgr::S->uiRoot()->uiCamera();
    // Where the UI has no camera of its own, the main one serves for both.
    GameExtensions::ScenePosition2UIPosition(camera, uiCamera ? uiCamera : camera, m_UIChangeOffset, &node);
}

void GuideControlCommand::OnFinish(bool forceClean) {
    // Has to come before the components go, since one of them may hold the listener.
    StopListening();
    if (m_NeedShowWorldGuidePanel) UIMgrExtend::S->TryClosePanel(UIID::WorldGuideClickPanel);
    UIMgrExtend::S->TryClosePanel(UIID::MyGuidePanel);
    for (const auto& component : m_Added) Engine::Destroy(component);
    m_Added.clear();
    m_Node.Reset();
    OpenedCommand::OnFinish(forceClean);
}

template <class Control> Tovin::Ref<Control> GuideControlCommand::FindOrAdd(SceneObject& node) {
    // A control the node already had isn't noted in m_Added and so outlives the step.
    if (const auto control = node.Get<Control>()) return control;
    if (!node.Get<Engine::Graphic>()) m_Added.emplace_back(node.Add<Engine::Graphic>());
    const auto control = node.Add<Control>();
    m_Added.emplace_back(control);
    return control;
}

// --- buttons ---

void GuideButtonCommand::SetParam(const Tovin::GuideParams& params) {
    GuideControlCommand::SetParam(params);
    if (params.Count() > 1) m_NeedClickTime = params.Int(1);
}

void GuideButtonCommand::OnFrame() {
    // Zero clicks wanted means that a press anywhere will do, which is why Listen then leaves the
    // node alone.
    if (m_NeedClickTime == 0 && Engine::Input::PointerWentDown()) FinishStep();
}

void GuideButtonCommand::Listen(SceneObject& node) {
    if (m_NeedClickTime == 0) return;
    m_GuideBtn = FindOrAdd<Engine::Button>(node);
    m_GuideBtn->onClick.Add(Bind<&GuideButtonCommand::OnClick>(this));
}

void GuideButtonCommand::OnClick() {
    // With 2 wanted, the first click makes the count 1 and the second ends the step.
    if (++m_ClickTime >= m_NeedClickTime) FinishStep();
}

void GuideButtonCommand::StopListening() {
    if (m_GuideBtn) m_GuideBtn->onClick.Remove(Bind<&GuideButtonCommand::OnClick>(this));
    m_GuideBtn.Reset();
}

void GuideButtonCommand::OnFinish(bool forceClean) {
    GuideControlCommand::OnFinish(forceClean);
    // Back to zero, so that a further run of the same command counts from the start.
    m_ClickTime = 0;
}

// --- toggles ---

void GuideToggleCommand::Listen(SceneObject& node) {
    m_GuideToggle = FindOrAdd<Engine::Toggle>(node);
    m_GuideToggle->onValueChanged.Add(Bind<&GuideToggleCommand::OnSwitch>(this));
}

void GuideToggleCommand::StopListening() {
    if (m_GuideToggle) m_GuideToggle->onValueChanged.Remove(Bind<&GuideToggleCommand::OnSwitch>(this));
    m_GuideToggle.Reset();
}

} // namespace Corvanta::Game
