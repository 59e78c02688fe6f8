/*
 * Guide triggers are made by name from the factory, started and stopped, while the fixture records
 * the numbers of events 31 to 92 as they are sent. A trigger becomes ready through its own event,
 * and stopping it may send further events, at once or after a delay, that lead to the next guide.
 * Sent() empties the record on each call, so every check sees just what came since the one before.
 */
#include "guide/game_guide_trigger.h"

#include "engine/base/clock.h"
#include "framework/core/saves/data_record.h"
#include "framework/guide/guide_factories.h"
#include "framework/guide/guide_mgr.h"
#include "tests/support/game_test.h"

using namespace Corvanta::Game;
using Tovin::EventSystem;

class GameGuideTriggerTest : public GameTest {
protected:
    // The recorder is registered after the game has started, so events from the start itself are
    // not in the record.
    GameGuideTriggerTest() {
        StartGame();
        GameGuideTrigger::RegisterAll();
        for (int key = 31; key <= 92; ++key)
            EventSystem::S->Register(
                key, [this](int event, Tovin::Args) { m_Sent += std::to_string(event) + " "; });
    }
    // What is sent since the last time.
    std::string Sent() { return std::exchange(m_Sent, ""); }

    static std::unique_ptr<Tovin::ITrigger> Make(const std::string& name) {
        return Tovin::GuideTriggerFactory::S->Create(name);
    }

private:
    std::string m_Sent;
};

TEST_F(GameGuideTriggerTest, IsReadyFromItsEventUntilItIsStopped) {
    const auto trigger = Make("FirstLevelTrigger");
    int calls = 0;
    // Counts a call only if it says ready and names this very trigger as the sender.
    const auto listener = [&](bool isReady, Tovin::ITrigger* from) {
        calls += isReady && from == trigger.get();
    };
    // Before Start the trigger doesn't listen, so this event must not be remembered and make it
    // ready later.
    EventSystem::S->Send(EventID::OnFirstLevelTrigger); // too early
    trigger->Start(listener);
    EXPECT_FALSE(trigger->isReady());
    // The second event calls the listener again although the trigger is ready already.
    for (int i = 1; i <= 2; ++i) {
        EventSystem::S->Send(EventID::OnFirstLevelTrigger, 1);
        EXPECT_TRUE(trigger->isReady());
        EXPECT_EQ(calls, i);
    }
    trigger->Stop();
    EventSystem::S->Send(EventID::OnFirstLevelTrigger);
    EXPECT_FALSE(trigger->isReady());
    EXPECT_EQ(calls, 2);
}

TEST_F(GameGuideTriggerTest, HandsOverToTheNextOneOfItsChain) {
    // What Stop sends in the same call, how long to wait, and what follows then. Rows with an
    // empty last column check that nothing more comes.
    struct {
        const char* name;
        const char* atOnce;
        float seconds; // of real time
        const char* later;
    } constexpr kCases[] = {
        {"FirstLevelTrigger", "", 3, ""},
        {"ClickExplodeAreaTrigger", "54 32 ", 3, ""},
        {"ClickCrossClearTrigger", "54 38 ", 3, ""},
        {"ClickFreeMoveTrigger", "54 42 ", 3, ""},
        {"UseExplodeAreaTrigger", "33 55 ", 2, "52 "},
        {"UseCrossClearTrigger", "33 55 ", 2, "52 "},
        {"UseFreeMoveTrigger", "33 55 ", 1.5f, "52 "},
        {"GuideEnterMapTrigger", "", 0.5f, "48 "},
        {"GuideMapStoryShowExit3Trigger", "", 0.2f, "72 "},
        {"GuideClothesBackBtnTrigger", "", 0.3f, ""},
    };
    // With game time standing still, only delays that run on real time can end.
    Engine::Clock::SetTimeScale(0);
    for (const auto& [name, atOnce, seconds, later] : kCases) {
        const auto trigger = Make(name);
        ASSERT_TRUE(trigger) << name;
        trigger->Start([](bool, Tovin::ITrigger*) {});
        trigger->Stop();
        EXPECT_EQ(Sent(), atOnce) << name;
        // For a delay of 2 seconds this stops at 1.95, where nothing may have been sent yet. The
        // short steps below then carry the clock past 2.
        Step(1, seconds - 0.05);
        EXPECT_EQ(Sent(), "") << name;
        Step(2, 0.06);
        EXPECT_EQ(Sent(), later) << name;
    }
}

// With both guides recorded as done, the same trigger that sends nothing in the table above sends
// 43 and 45.
TEST_F(GameGuideTriggerTest, LeavesTheWardrobeForTheLevelsThatWereShown) {
    for (const char* guide : {"guide_9", "guide_11"}) Tovin::DataRecord::S->SetBool(guide, true);
    const auto trigger = Make("GuideClothesBackBtnTrigger");
    trigger->Start([](bool, Tovin::ITrigger*) {});
    trigger->Stop();
    Step(2, 0.31);
    EXPECT_EQ(Sent(), "43 45 ");
}

TEST_F(GameGuideTriggerTest, AwaitsTheStartPanelOnceEvenWithoutItsGuide) {
    auto trigger = Make("GuideEnterLevelTrigger");
    trigger->Start([](bool, Tovin::ITrigger*) {});
    trigger->Stop();
    // What Stop has begun to wait for must outlive the trigger, since it is destroyed before the
    // event comes.
    trigger.reset();
    PassSeconds(5);
    EXPECT_EQ(Sent(), "");
    // 92 is the panel's event itself, caught by the recorder. The 44 is the answer to it and comes
    // only the first time, so the wait ends with its first event.
    for (const char* sent : {"92 44 ", "92 "}) {
        EventSystem::S->Send(EventID::OnShowStartLevelPanelCompleted);
        EXPECT_EQ(Sent(), sent);
    }
}
