/*
 * Starts guides on game events and links them into chains. A trigger listens for one event between
 * Start and Stop and reports it to its listener; Stop then runs the trigger's follow-up, which
 * usually sends the event that the next trigger waits for, at once, after a pause or when a panel
 * has come. The follow-ups are built by small functions that capture plain values, and RegisterAll
 * pairs them with names and events in one table for the factory.
 */
#include "guide/game_guide_trigger.h"

#include "framework/core/events/event_system.h"
#include "framework/core/time/timer.h"
#include "framework/guide/guide_factories.h"
#include "framework/guide/guide_mgr.h"
#include "framework/ui/ui_mgr.h"
#include "match3/board/match3_define.h"

namespace Corvanta::Game {

using Tovin::EventSystem;
using After = GameGuideTrigger::Run;

void GameGuideTrigger::Start(Tovin::TriggerListener listener) {
    m_Listener = std::move(listener);
    EventSystem::S->Register(m_Event, Tovin::Bind<&GameGuideTrigger::OnEvent>(this));
}

// The follow-up comes last, when the trigger is already unhooked, so that no event it sends can
// come back to this trigger. It runs on each Stop, whether or not the event came.
void GameGuideTrigger::Stop() {
    m_CanStart = false;
    m_Listener = nullptr;
    EventSystem::S->UnRegister(m_Event, Tovin::Bind<&GameGuideTrigger::OnEvent>(this));
    if (m_AfterStop) m_AfterStop();
}

void GameGuideTrigger::OnEvent(int, Tovin::Args) {
    // Set before the listener is called, so that the listener already finds the trigger ready.
    m_CanStart = true;
    m_Listener(true, this);
}

// --- what happens after a trigger was stopped; its guide may be gone by then ---

static void SendAfterPause(EventID event, float seconds) {
    // Captures only the event's number, nothing of the trigger, which may not live as long as the
    // pause.
    Tovin::Timer::S->Post2Really([event](int) { EventSystem::S->Send(event); }, seconds);
}

// The booster was found: on to its use, while the other ones are out of reach.
static After ReleaseSkill(EventID use) {
    return [use] {
        // The mask is asked for first, so that it is requested before the next guide is set off.
        EventSystem::S->Send(EventID::OnShowPlayingPanelMask);
        EventSystem::S->Send(use);
    };
}

// The level goes on when the booster has done its work.
static After EndSkill(float seconds) {
    return [seconds] {
        EventSystem::S->Send(EventID::OnTutorialUseSkillFinished);
        EventSystem::S->Send(EventID::OnHiddlePlayingPanelMask);
        // Only this last event waits. After EndSkill(2) the mask is told to go at once, and the
        // guide counts as finished 2 seconds later.
        SendAfterPause(EventID::OnGameGuideFinished, seconds);
    };
}

static void Shield(float seconds) {
    // The length goes to the panel as its argument, as no code here closes it.
    Tovin::UIMgr::S->OpenTopPanel(Tovin::UIID::TopGuideMaskPanel, {}, {seconds});
}

// Nothing can be touched until then.
static After Pass(float seconds, EventID next) {
    // Shield and pause get the same length, so the player can't act between two guides. Pass(0.5f,
    // OnGuideMapRewardTrigger) shields for half a second and then sends that event.
    return [seconds, next] {
        Shield(seconds);
        SendAfterPause(next, seconds);
    };
}

// Once the awaited panel has come, however long that takes.
template <EventID kAwaited, EventID kNext> static void PassOn(int, Tovin::Args) {
    // Unhooks itself first, so it passes on one event for each Await. Otherwise every later
    // showing of the panel would set off the next guide again.
    EventSystem::S->UnRegister(kAwaited, Tovin::Bind<&PassOn<kAwaited, kNext>>());
    EventSystem::S->Send(kNext);
}
template <EventID kAwaited, EventID kNext> static void Await() {
    // Both events are template arguments, not captures, so registering and unregistering name the
    // same plain function and no object has to be kept for it. Only a panel that comes after this
    // point counts.
    EventSystem::S->Register(kAwaited, Tovin::Bind<&PassOn<kAwaited, kNext>>());
}

static void LeaveWardrobe() {
    constexpr float kPause = 0.3f;
    Shield(kPause);
    Tovin::Timer::S->Post2Really(
        [](int) {
            using namespace Match3Engine::Match3Define;
            // Asked after the pause, not before, so a guide that gets finished during it counts
            // too. The two tests are independent: with both guides finished, both events go out.
            const auto isDone = [](int guide) { return Tovin::GuideMgr::S->IsGuideFinish(guide); };
            if (isDone(TUTORIAL_ENTER_DRESS_PANEL_TRIGGER))
                EventSystem::S->Send(EventID::OnGuideEnterLevelTrigger);
            if (isDone(TUTORIAL_ENTER_SHOES_PANEL_TRIGGER))
                EventSystem::S->Send(EventID::OnGuideEnterLevel2Trigger);
        },
        kPause);
}

void GameGuideTrigger::RegisterAll() {
    using enum EventID;
    // The name is the key in the factory and need not match the event:
    // UseHorizontalAndVerticalBombTrigger listens to OnUseSmallBombTrigger. An empty follow-up
    // ends a chain here. As an example, when ClickExplodeAreaTrigger stops, it sends
    // OnUseExplodeAreaTrigger, for which UseExplodeAreaTrigger waits; when that one stops,
    // EndSkill(2) lifts the mask and reports the end 2 seconds later. Some events have two
    // senders, such as OnClickEmptyPlaceTrigger, reached from both the dress and the shoes chain.
    const struct {
        const char* name;
        EventID event;
        After afterStop;
    } kTriggers[] = {
        {"FirstLevelTrigger", OnFirstLevelTrigger, {}},

        // The three skills: first where they are, then their use.
        {"ClickExplodeAreaTrigger", OnClickExplodeAreaTrigger, ReleaseSkill(OnUseExplodeAreaTrigger)},
        {"ClickFreeMoveTrigger", OnClickFreeMoveTrigger, ReleaseSkill(OnUseFreeMoveTrigger)},
        {"ClickCrossClearTrigger", OnClickCrossClearTrigger, ReleaseSkill(OnUseCrossClearTrigger)},
        {"UseExplodeAreaTrigger", OnUseExplodeAreaTrigger, EndSkill(2)},
        {"UsePowerUmbrellaTrigger", OnUsePowerUmbrellaTrigger, {}},
        {"UseHorizontalAndVerticalBombTrigger", OnUseSmallBombTrigger, {}},
        {"UseBigBombTrigger", OnUseBigBombTrigger, {}},
        {"UsePowerUmbrellaItemTrigger", OnUsePowerUmbrellaItemTrigger, {}},
        {"UseCrossClearTrigger", OnUseCrossClearTrigger, EndSkill(2)},
        {"UseFreeMoveTrigger", OnUseFreeMoveTrigger, EndSkill(1.5f)},

        // From here on nothing sends the first event of any chain yet: home, map and wardrobe.
        {"GuideEnterLevelTrigger", OnGuideEnterLevelTrigger,
         Await<OnShowStartLevelPanelCompleted, OnGuideStartLevelTrigger>},
        {"GuideStartLevelTrigger", OnGuideStartLevelTrigger, {}},
        {"GuideEnterLevel2Trigger", OnGuideEnterLevel2Trigger,
         Await<OnShowStartLevelPanelCompleted, OnGuideStartLevel2Trigger>},
        {"GuideStartLevel2Trigger", OnGuideStartLevel2Trigger, {}},
        {"GuideEnterMapTrigger", OnGuideEnterMapTrigger, Pass(0.5f, OnGuideMapRewardTrigger)},
        {"GuideMapRewardTrigger", OnGuideMapRewardTrigger, Pass(0.3f, OnGuideRewardEmptyTrigger)},
        {"GuideRewardEmptyTrigger", OnGuideRewardEmptyTrigger, Pass(0.3f, OnGuideMapBackTrigger)},
        {"GuideMapBackTrigger", OnGuideMapBackTrigger, {}},
        {"GuideEnterDressPanelTrigger", OnGuideEnterDressPanelTrigger, Pass(1, OnGuideClickDressBtnTrigger)},
        {"GuideEnterShoesPanelTrigger", OnGuideEnterShoesPanelTrigger, Pass(1, OnGuideClickShoesBtnTrigger)},
        {"GuideClickDressBtnTrigger", OnGuideClickDressBtnTrigger, Pass(0.3f, OnGuideDressBtnTrigger)},
        {"GuideDressBtnTrigger", OnGuideDressBtnTrigger, Pass(0.3f, OnClickEmptyPlaceTrigger)},
        {"GuideClickEmptyPlaceTrigger", OnClickEmptyPlaceTrigger, Pass(0.3f, OnGuideShowClothesTrigger)},
        {"GuideClickShoesBtnTrigger", OnGuideClickShoesBtnTrigger, Pass(0.3f, OnGuideShoesBtnTrigger)},
        {"GuideShoesBtnTrigger", OnGuideShoesBtnTrigger, Pass(0.3f, OnClickEmptyPlaceTrigger)},
        {"GuideClothesBackBtnTrigger", OnGuideClothesBackBtnTrigger, LeaveWardrobe},
        {"GuideMapStoryShowEnterTrigger", OnGuideMapStoryShowEnterTrigger,
         Await<OnShowMapPanelCompleted, OnGuideMapStoryShowClickTrigger>},
        {"GuideMapStoryShowClickTrigger", OnGuideMapStoryShowClickTrigger, {}},
        {"GuideMapStoryShowExitTrigger", OnGuideMapStoryShowExitTrigger,
         Pass(0.2f, OnGuideEnterDressPanelTrigger)},
        {"GuideMapStoryShowEnter2Trigger", OnGuideMapStoryShowEnter2Trigger,
         Pass(1, OnGuideMapStoryShowClick2Trigger)},
        {"GuideMapStoryShowClick2Trigger", OnGuideMapStoryShowClick2Trigger, {}},
        {"GuideMapStoryShowExit2Trigger", OnGuideMapStoryShowExit2Trigger,
         Pass(0.2f, OnGuideEnterShoesPanelTrigger)},
        {"GuideShowClothesTrigger", OnGuideShowClothesTrigger, Pass(0.3f, OnGuideClothesBackBtnTrigger)},
        {"GuideMapStoryShowExit3Trigger", OnGuideMapStoryShowExit3Trigger,
         Pass(0.2f, OnGuideEnterClothesShopPanelTrigger)},
        {"GuideEnterClothesShopPanelTrigger", OnGuideEnterClothesShopPanelTrigger,
         Pass(1, OnGuideEnterClothesShopUnderwearTrigger)},
        {"GuideEnterClothesShopUnderwearTrigger", OnGuideEnterClothesShopUnderwearTrigger,
         Pass(0.3f, OnGuideEnterClothesShopUnderwearPieceTrigger)},
        {"GuideEnterClothesShopUnderwearPieceTrigger", OnGuideEnterClothesShopUnderwearPieceTrigger,
         Pass(0.2f, OnGuideEnterClothesShopBuyTrigger)},
        {"GuideEnterClothesShopBuyTrigger", OnGuideEnterClothesShopBuyTrigger,
         Pass(1, OnGuideEnterClothesShopBuyImmediatelyTrigger)},
        {"GuideEnterClothesShopBuyImmediatelyTrigger", OnGuideEnterClothesShopBuyImmediatelyTrigger, {}},
        {"GuideEnterClothesShopPantsTrigger", OnGuideEnterClothesShopPantsTrigger,
         Pass(0.3f, OnGuideEnterClothesShopPantsPieceTrigger)},
        {"GuideEnterClothesShopPantsPieceTrigger", OnGuideEnterClothesShopPantsPieceTrigger,
         Pass(0.2f, OnGuideEnterClothesShopBuyTrigger)},
        {"GuideExitClothesShopPanelTrigger", OnGuideExitClothesShopPanelTrigger, {}},
    };
    for (const auto& trigger : kTriggers) {
        // Event and follow-up are captured by value, because the table is local and gone when
        // RegisterAll returns, while the creators stay in the factory. Each call makes a new
        // trigger with its own copy of the follow-up.
        Tovin::GuideTriggerFactory::S->RegisterCreator(
            trigger.name, [event = trigger.event, after = trigger.afterStop] {
                return std::make_unique<GameGuideTrigger>(event, after);
            });
    }
}

} // namespace Corvanta::Game
