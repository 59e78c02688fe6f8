/*
 * Turns the active list into the picture on screen. A pass sorts the records, numbers their panels
 * from the bottom up, settles visibility from the top down and then delivers the openings,
 * starting over as long as those change something. Around it, each frame first lets go of retired
 * records and at last looks for a newly selected control. The back key walks down the same list.
 */
#include <algorithm>
#include <cstdlib>

#include "engine/flow/tweens.h"
#include "engine/input/input.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/text.h"
#include "framework/core/input/key_code_tracker.h"
#include "framework/core/log/e_runner.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/panel_info.h"
#include "framework/ui/ui_mgr.h"

// Once a frame, and again at its end if need be: what is open becomes what the player sees.

namespace Tovin {

void UIMgr::OnFrame() {
    // Comes before UpdateOrder, whose panel code can retire further records; those wait for the
    // next frame.
    for (const Ref<PanelInfo>& info : m_RetiredPanelList) ObjectPool<PanelInfo>::S->Recycle(info.Get());
    m_RetiredPanelList.clear();
    for (const int panelID : m_RetiredPanelIDs) m_UIEventSystem->Forget(panelID);
    m_RetiredPanelIDs.clear();
    UpdateOrder();
    UpdateTopMaskPanel();
}

void UIMgr::OnLateFrame() { UpdateOrder(); }

void UIMgr::UpdateOrder() {
    if (m_PanelSortingOrderDirty || m_IsPanelInfoListChange) ReSortPanel();
}

void UIMgr::ReSortPanel() {
    do {
        // Cleared before the work, so a change made during the round raises the flags again and
        // brings another round.
        m_PanelSortingOrderDirty = false;
        m_IsPanelInfoListChange = false;
        SortActivePanelInfo();
        ApplyVisibility();
    } while (!DeliverOpenings());
    EventSystem::S->Send(EngineEventID::OnPanelUpdate);
}

// Below, panels run code of their own, which may open and close panels: hence the walks by index, and another
// round after a change.

void UIMgr::SortActivePanelInfo() {
    // Stable, so panels with equal indices keep the order they already had.
    std::stable_sort(
        m_ActivePanelInfoList.begin(), m_ActivePanelInfoList.end(),
        [](const Ref<PanelInfo>& a, const Ref<PanelInfo>& b) { return a->sortIndex() < b->sortIndex(); });
    int siblingIndex = 0;
    int sortingOrder = 0;
    for (size_t i = 0; i < m_ActivePanelInfoList.size(); ++i) {
        const Ref<AbstractPanel> panel = m_ActivePanelInfoList[i]->m_Panel;
        // The blurred backdrop is put below its popup by whoever opens that.
        if (!panel || m_ActivePanelInfoList[i]->m_UIID == static_cast<int>(UIID::BlurMaskPanel)) continue;
        // Each panel is numbered from the highest order of the one below it, so their canvases
        // don't mix.
        panel->SetSiblingIndexAndSortingOrder(siblingIndex++, sortingOrder);
        if (panel) sortingOrder = panel->maxSortingOrder();
    }
}

// A panel's mask is added after its own turn and so touches only those below. If the middle one of
// three has Hide, it and the top one stay visible and the lowest doesn't. A negative index hides a
// panel and keeps its mask out.
void UIMgr::ApplyVisibility() {
    PanelHideMask mask = m_TopPanelHideMask;
    for (size_t i = m_ActivePanelInfoList.size(); i-- > 0;) {
        if (i >= m_ActivePanelInfoList.size()) continue;
        const Ref<PanelInfo> info = m_ActivePanelInfoList[i];
        if (info->sortIndex() < 0) {
            info->SetActive(false, false);
            continue;
        }
        const bool isVisible = !Has(mask, PanelHideMask::Hide);
        info->SetActive(isVisible, isVisible && !Has(mask, PanelHideMask::UnInteractive));
        mask = mask | info->hideMask();
    }
}

// False when that changed something.
bool UIMgr::DeliverOpenings() {
    for (size_t i = 0; i < m_ActivePanelInfoList.size(); ++i) {
        // A copy, as the listeners called in there may change the list. After the first change the
        // walk stops, so later openings are delivered in a freshly sorted stack.
        Ref<PanelInfo>(m_ActivePanelInfoList[i])->OpenPanel();
        if (m_IsPanelInfoListChange || m_PanelSortingOrderDirty) return false;
    }
    return true;
}

void UIMgr::UpdateTopMaskPanel() {
    if (!Engine::Input::PointerWentUp()) return;
    const Ref<SceneObject> selected = Engine::PointerEvents::Selected();
    // A control selected twice running opens the mask once, until ResetCurrentSelectedObj forgets
    // it.
    if (!selected || selected == m_CurrentSelectedObj) return;
    m_CurrentSelectedObj = selected;
    OpenTopPanel(UIID::TopMaskPanel);
}

void UIMgr::OnBackKeyDownEvent(int, Args args) {
    if (args.Count() == 0 || !args[0].Is<KeyCodeEventInfo*>()) return;
    for (size_t i = m_ActivePanelInfoList.size(); i-- > 0;) {
        if (i >= m_ActivePanelInfoList.size()) continue;
        const Ref<AbstractPanel> panel = m_ActivePanelInfoList[i]->m_Panel;
        if (!panel) continue;
        int answer = BackKey::kNotHandled;
        ERunner::Run([&] { answer = panel->OnBackKeyDown(); });
        // The two bits are separate: without kStop the panels below are asked as well, even if
        // this one has handled the key.
        if (answer & BackKey::kHandled) args.Get<KeyCodeEventInfo*>(0)->Process();
        if (answer & BackKey::kStop) return;
    }
}

// --- a number that rolls ---

static Engine::Routine JumpNumber(Ref<Engine::Text> text, int start, int end) {
    // From 0 to 25 takes 10 steps of 2, showing 2 up to 20, and the last line sets 25. From 3 to 8
    // takes 5 steps of 1. Counting down gives a negative number of steps, so the end value appears
    // at once.
    const int steps = std::min(end - start, 10);
    const int delta = steps == 0 ? 0 : (end - start) / steps;
    for (int i = 0; i < steps; ++i) {
        start += delta;
        text->SetText(std::to_string(start));
        co_await Engine::Seconds(0.05);
    }
    text->SetText(std::to_string(end));
}

void UIMgr::RefreshTextAndImage(const Ref<SceneObject>& object, const Ref<Engine::Text>& text, int count) {
    // Text that doesn't begin with a number counts as 0.
    const int shown = std::atoi(text->GetText().c_str());
    if (shown == count) return;
    const Engine::Vec3 place = object->LocalPosition();
    Engine::Tweens::Sequence()
        .Append(Engine::Tweens::LocalMove(object, {place.x, 15, place.z}, 0.1f))
        .Append(Engine::Tweens::LocalMove(object, {place.x, 0, place.z}, 0.1f))
        .SetLoops(4);
    StartRoutine(JumpNumber(text, shown, count));
}

} // namespace Tovin
