/*
 * Holds several independent step commands: one skips a guide or a step by button, one waits for
 * events, one shows words and one waits for a touch. Each sets up its panel or hooks in OnStart
 * and takes them away in OnFinish, so nothing it registered reacts after the step.
 */
#include "guide/commands/unregistered_commands.h"

#include "engine/input/input.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/start/app_loop_mgr.h"
#include "framework/guide/guide.h"
#include "framework/guide/guide_names.h"
#include "framework/guide/ui_node_finder.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/ui_mgr.h"
#include "game/ui/ui_mgr_extend.h"

using Tovin::Bind;
using Tovin::EventSystem;
using Tovin::UIID;
using Tovin::UIMgr;
using Tovin::UIMgrExtend;

// --- skipping ---

void SkipGuideCommand::OnStart() {
    // Its buttons are there once it has opened.
    UIMgr::S->OpenTopPanel(UIID::SkipGuidePanel, Bind<&SkipGuideCommand::OnPanelOpened>(this));
    // If no panel can be found right after the call, the lookup runs at once. OnPanelOpened
    // repeats it should the panel open while the step runs.
    if (!UIMgr::S->FindPanel(UIID::SkipGuidePanel)) SetNodeFinder();
}

void SkipGuideCommand::OnPanelOpened(const Tovin::Ref<Tovin::AbstractPanel>&) {
    // If the step ended in the meantime, OnFinish has already unblocked, and a block set now would
    // stay.
    if (isRunning()) SetNodeFinder();
}

void SkipGuideCommand::SetNodeFinder() {
    const auto find = [](const char* button) {
        return Tovin::UINodeFinder::FindTransformInPanel("SkipGuidePanel", button);
    };
    m_BgBtn = find("BgButton");
    const auto skip = find("SkipButton");
    if (!skip) Tovin::Log::w("=======skipguide uinode is null=======");
    Block(skip);
}

void SkipGuideCommand::OnFinish(bool) {
    Unblock();
    UIMgrExtend::S->TryClosePanel(UIID::SkipGuidePanel);
}

bool SkipGuideCommand::IsHitWhiteObject(const Tovin::SceneObject& hit) {
    // Only the button itself sets the mark. A child or the background may pass the test below, but
    // leaves the choice at skipping the step.
    if (&hit == target()) m_FinishGuide = true;
    return TapTargetCommand::IsHitWhiteObject(hit) || (m_NeedBg && &hit == m_BgBtn);
}

void SkipGuideCommand::OnClickUpOnTarget() {
    const auto step = guideStep();
    // Without a step or a guide to tell, a hit on the button ends just the step.
    if (m_FinishGuide && step && step->guide()) step->guide()->OnStepFinish(*step, true);
    else FinishStep();
    ClickTarget();
}

// --- events ---

void EventCommand::SetParam(const Tovin::GuideParams& params) {
    // An odd count is refused as a whole: with three values not even the first pair is read.
    if (params.Count() == 0 || params.Count() % 2 != 0)
        return Tovin::Log::w("=========event command params erro=========");
    // Four values make two pairs, read at slots 0 and 2.
    for (int slot = 0; slot < params.Count(); slot += 2) {
        try {
            m_EventList.push_back(Tovin::GuideNames::S->Event(params.Text(slot), params.Text(slot + 1)));
        } catch (const std::exception& error) {
            // A pair whose names can't be resolved is left out, while the later ones are still
            // read.
            Tovin::Log::e(error);
        }
    }
}

void EventCommand::OnStart() {
    for (const int event : m_EventList)
        EventSystem::S->Register(event, Bind<&EventCommand::HandleEvent>(this));
}

void EventCommand::OnFinish(bool) {
    // Walks the same list as OnStart, so it must not change while the step runs.
    for (const int event : m_EventList)
        EventSystem::S->UnRegister(event, Bind<&EventCommand::HandleEvent>(this));
}

void EventCommand::HandleEvent(int, Tovin::Args) { FinishStep(); }

namespace Corvanta::Game {

// --- words ---

void CharaWordsCommand::SetParam(const Tovin::GuideParams& params) {
    if (params.Count() == 0) Tovin::Log::w("CharaWordsCommand Init With Invalid Param.");
    else m_Params = params.ToArgs();
}

void CharaWordsCommand::OnStart() { UIMgr::S->OpenTopPanel(UIID::GuideWordsPanel, {}, m_Params); }
void CharaWordsCommand::OnFinish(bool) { UIMgrExtend::S->TryClosePanel(UIID::GuideWordsPanel); }

// --- touches ---

void ScreenTouchCommand::OnStart() {
    Tovin::AppLoopMgr::S->onUpdate.Add(Bind<&ScreenTouchCommand::OnUpdate>(this));
}
void ScreenTouchCommand::OnFinish(bool) {
    Tovin::AppLoopMgr::S->onUpdate.Remove(Bind<&ScreenTouchCommand::OnUpdate>(this));
}

void ScreenTouchCommand::OnUpdate() {
    // Fingers that were already down don't count. The return keeps two fingers landing in the same
    // frame from ending the step twice.
    for (const Engine::Touch& touch : Engine::Input::Touches())
        if (touch.phase == Engine::Touch::Phase::Began) return FinishStep();
}

} // namespace Corvanta::Game
