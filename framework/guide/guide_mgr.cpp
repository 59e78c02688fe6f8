/*
 * Decides which guides are tracked and keeps their progress in DataRecord. StartGuideTrack sorts
 * unfinished guides into those that can wait for their triggers now and those that need another
 * guide first. When a guide ends, Drop saves it as finished and ReCheckUnTrackGuide starts those
 * it held back. Starting one may finish it at once and come back into these methods, so the loops
 * go by index and look at the size again.
 */
#include "framework/guide/guide_mgr.h"

#include <algorithm>

#include "framework/core/saves/data_record.h"
#include "framework/guide/commands/button_command.h"
#include "framework/guide/commands/button_hack_command.h"
#include "framework/guide/commands/delay_command.h"
#include "framework/guide/commands/event_pause_command.h"
#include "framework/guide/commands/guide_hand_command.h"
#include "framework/guide/commands/highlight_ui_command.h"
#include "framework/guide/commands/mono_func_call.h"
#include "framework/guide/commands/open_panel_command.h"
#include "framework/guide/commands/play_audio_command.h"
#include "framework/guide/guide_names.h"
#include "framework/guide/triggers/empty_trigger.h"
#include "framework/guide/triggers/event_trigger.h"
#include "framework/guide/triggers/panel_triggers.h"
#include "framework/guide/ui_node_finder.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

// --- progress ---

bool GuideMgr::IsGuideFinish(int guideID) const {
    return DataRecord::S->GetBool(GetGuideKey(guideID), false);
}

void GuideMgr::SaveFinishGuideID(int guideID) {
    DataRecord::S->SetBool(GetGuideKey(guideID), true);
    DataRecord::S->Save();
}

int GuideMgr::GetGuideLastStep(int guideID) const {
    // Zero stands for no saved key step. If the first step is 101, the result is then 100, and
    // Guide, which builds the steps above this number, begins with 101.
    const int keyStep = DataRecord::S->GetInt(GetLastKeyStepKey(guideID), 0);
    if (keyStep > 0) return keyStep;
    const auto first = TDGuideStepTable::GetGuideFirstStep(guideID);
    return first ? first->id - 1 : -1;
}

void GuideMgr::FinishStep(const GuideStep& step) {
    const int guideID = step.guide()->guideID();
    const int saved = DataRecord::S->GetInt(GetLastKeyStepKey(guideID), 0);
    // Starting from the saved id means progress never falls. With steps 1 to 4, of which 2 and 4
    // are key steps, finishing 3 stores 2, so a guide cut short there goes on with 3.
    int reached = saved;
    for (const auto& row : TDGuideStepTable::GetDataAsGuideID(guideID))
        if (row->keyFrame && row->id <= step.stepID()) reached = std::max(reached, row->id);
    if (reached == saved) return;
    DataRecord::S->SetInt(GetLastKeyStepKey(guideID), reached);
    DataRecord::S->Save();
}

// --- tracking ---

// All of these are called again from within, as soon as a guide is over the moment it begins.

void GuideMgr::StartGuideTrack() {
    for (const auto& row : TDGuideTable::dataList()) {
        if (IsGuideFinish(row->id)) continue;
        if (IsWaitingForAnother(*row)) m_UnTrackingGuide.push_back(row);
        else AddTrackingGuide(std::make_unique<Guide>(row->id));
    }
    bool isAnyDone = false;
    // All guides are in the lists before the first one starts, so one that ends at once finds
    // those that wait for it. Going backwards keeps the places still to come unchanged when the
    // current guide is dropped.
    for (size_t i = m_TrackingGuideList.size(); i-- > 0;) {
        if (i >= m_TrackingGuideList.size()) continue;
        Guide& guide = *m_TrackingGuideList[i];
        if (guide.StartTrack()) continue;
        Drop(guide);
        isAnyDone = true;
    }
    // A guide that had nothing to do is saved as finished too, and may be what others wait for.
    if (isAnyDone) ReCheckUnTrackGuide();
}

void GuideMgr::FinishGuide(Guide& guide) {
    Drop(guide);
    ReCheckUnTrackGuide();
    // A step may leave these to the next one, but there is none any more.
    const auto& tracked = m_TrackingGuideList;
    // Asked after the recheck, because a guide that has just begun there may already be using
    // these panels.
    if (std::any_of(tracked.begin(), tracked.end(), [](const auto& other) { return other->IsActive(); }))
        return;
    for (const EngineUI left : {EngineUI::HighlightMaskPanel, EngineUI::GuideHandPanel})
        UIMgr::S->ClosePanelAsUIID(left);
}

void GuideMgr::ReCheckUnTrackGuide() {
    // A guide dropped at once can free one that this pass has already gone by. If place 1 waits
    // for the guide in place 0, the pass sees place 1 first and leaves it; once place 0 is
    // dropped, a second pass picks it up.
    for (bool isAnyDone = true; isAnyDone;) {
        isAnyDone = false;
        for (size_t i = m_UnTrackingGuide.size(); i-- > 0;) {
            if (i >= m_UnTrackingGuide.size() || IsWaitingForAnother(*m_UnTrackingGuide[i])) continue;
            AddTrackingGuide(std::make_unique<Guide>(m_UnTrackingGuide[i]->id));
            // Taken out before StartTrack, which may lead back here and would otherwise find the
            // same row and track it twice.
            m_UnTrackingGuide.erase(m_UnTrackingGuide.begin() + static_cast<ptrdiff_t>(i));
            Guide& guide = *m_TrackingGuideList.back();
            if (guide.StartTrack()) continue;
            Drop(guide);
            isAnyDone = true;
        }
    }
}

bool GuideMgr::IsWaitingForAnother(const TDGuide& row) {
    // An id of zero or less means that no other guide is required.
    return row.requireGuideId > 0 && !S->IsGuideFinish(row.requireGuideId);
}

void GuideMgr::AddTrackingGuide(std::unique_ptr<Guide> guide) {
    if (guide) m_TrackingGuideList.push_back(std::move(guide));
}

// Nothing is left to do for it. The object stays for a while, since this may be called from one of its
// commands.
void GuideMgr::Drop(const Guide& guide) {
    const auto found = std::find_if(m_TrackingGuideList.begin(), m_TrackingGuideList.end(),
                                    [&](const auto& tracked) { return tracked.get() == &guide; });
    if (found != m_TrackingGuideList.end()) {
        m_DoneGuides.push_back(std::move(*found));
        m_TrackingGuideList.erase(found);
    }
    // The reference still holds, since only the pointer to the guide has moved between the lists,
    // not the guide itself.
    SaveFinishGuideID(guide.guideID());
}

bool GuideMgr::IsGuiding(int guideID) const {
    const auto found = std::find_if(m_TrackingGuideList.begin(), m_TrackingGuideList.end(),
                                    [&](const auto& guide) { return guide->guideID() == guideID; });
    return found != m_TrackingGuideList.end() && (*found)->IsActive();
}

void GuideMgr::OnFrame() {
    // Cleared before the targets are checked, so a guide that ends in the loop below lives on
    // until the next call.
    m_DoneGuides.clear();
    for (size_t i = 0; i < m_TrackingGuideList.size(); ++i) m_TrackingGuideList[i]->CheckTargets();
}

// --- the framework's own classes ---

void GuideMgr::OnSingletonInit() {
    // The first creator of a name stays, so a class registered later under the same short name
    // doesn't replace one of these.
    InitGuideCommandFactory();
    InitGuideTriggerFactory();
    InitRuntimeParamFactory();
    GuideNames::S->AllowEvents<EngineEventID>();
    GuideNames::S->AllowPanels<EngineUI>();
}

void GuideMgr::InitGuideCommandFactory() {
    RegisterGuideCommand<ButtonHackCommand>();
    RegisterGuideCommand<DelayCommand>();
    RegisterGuideCommand<HighlightUICommand>();
    RegisterGuideCommand<GuideHandCommand>();
    RegisterGuideCommand<PlayAudioCommand>();
    RegisterGuideCommand<EventPauseCommand>();
    RegisterGuideCommand<MonoFuncCall>();
    RegisterGuideCommand<OpenPanelCommand>();
    RegisterGuideCommand<ButtonCommand>();
}

void GuideMgr::InitGuideTriggerFactory() {
    RegisterGuideTrigger<TopPanelTrigger>();
    RegisterGuideTrigger<UINodeVisibleTrigger>();
    RegisterGuideTrigger<EventTrigger>();
    RegisterGuideTrigger<EmptyTrigger>();
}

void GuideMgr::InitRuntimeParamFactory() {
    RegisterRuntimeParam<UINodeFinder>();
    // Also registered as a command, so the same name works in a command cell and among the shared
    // parameters, each time as an object of its own.
    RegisterRuntimeParam<MonoFuncCall>();
}

} // namespace Tovin
