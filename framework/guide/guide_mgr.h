#pragma once

#include <string>
#include <vector>

#include "framework/core/actors/mono_singleton.h"
#include "framework/guide/guide.h"
#include "framework/guide/guide_factories.h"

namespace Tovin {

// Runs the guides of the two guide sheets. A guide waits until all its triggers are ready. Then its steps do,
// each for its own; what a step does is told by its commands. Finished guides never come back, and one that
// was cut short goes on behind its last key step.
//
// Who brings triggers and commands of their own registers them before the start:
//     GuideMgr::S->RegisterGuideTrigger<FirstLevelTrigger>();
//     GuideMgr::S->RegisterGuideCommand<GuideButtonCommand>();
//     GuideNames::S->AllowEvents<EventID>();  events, panels and methods that the sheets may name
//     GuideMgr::S->StartGuideTrack();
class GuideMgr final : public TMonoSingleton<GuideMgr> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[Game]/GuideMgr"};

    // Once, with the sheets and the player's progress loaded.
    void StartGuideTrack();

    // Completed, skipped, or not able to start. Remembered for good.
    bool IsGuideFinish(int guideID) const;
    // Whether it runs now.
    bool IsGuiding(int guideID) const;

    // Under their short class names; the first one of a name stays.
    template <class T> void RegisterGuideTrigger() { GuideTriggerFactory::S->Register<T>(); }
    template <class T> void RegisterGuideCommand() { GuideCommandFactory::S->Register<T>(); }
    template <class T> void RegisterRuntimeParam() { RuntimeParamFactory::S->Register<T>(); }

    // --- for guides ---

    // The step behind which a guide goes on; -1 for one without steps.
    int GetGuideLastStep(int guideID) const;
    // Remembers the last key step up to this one.
    void FinishStep(const GuideStep& step);
    void FinishGuide(Guide& guide);
    void AddTrackingGuide(std::unique_ptr<Guide> guide);
    void SaveFinishGuideID(int guideID);
    // Begins with guides that waited for another one to be finished.
    void ReCheckUnTrackGuide();

    static std::string GetGuideKey(int guideID) { return "guide_" + std::to_string(guideID); }
    static std::string GetLastKeyStepKey(int guideID) { return "guidekey_" + std::to_string(guideID); }

protected:
    void OnSingletonInit() override;
    void OnFrame() override;

private:
    void InitGuideCommandFactory();
    void InitGuideTriggerFactory();
    void InitRuntimeParamFactory();

    static bool IsWaitingForAnother(const TDGuide& row);
    void Drop(const Guide& guide);

    std::vector<std::unique_ptr<Guide>> m_TrackingGuideList;
    std::vector<TDGuideTable::RowPtr> m_UnTrackingGuide; // another guide has to be finished first
    std::vector<std::unique_ptr<Guide>> m_DoneGuides;    // until the next frame, as they may still be at work
};

} // namespace Tovin
