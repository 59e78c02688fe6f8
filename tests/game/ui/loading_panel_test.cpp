/*
 * Opens the loading panel and checks how its bar fills with time, when it calls back and when it
 * closes. The bar moves by itself, progress events can only push it, and an optional check can
 * hold it back. Tests step through time and read the fill from the panel's own image.
 */
#include "game/ui/home/loading_panel.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "framework/ui/ui_mgr.h"
#include "game/start/ui_data_module.h"
#include "match3/play/event_id.h"
#include "tests/support/game_test.h"

using namespace Corvanta::Game;
using Tovin::UIID;
using Tovin::UIMgr;

namespace {

class Loading : public GameTest {
protected:
    Loading() { UIDataModule::RegisterStaticPanel(); }

    // The arguments go to the panel by position: first the callback, then the check for readiness.
    // Without any, the list is empty.
    template <class... Args> void Open(Args... args) {
        UIMgr::S->OpenTopPanel(UIID::LoadingPanel, {}, {args...});
    }
    void OpenWithCallback() {
        Open(Tovin::Run<>([this] { ++calls; }));
    }
    static bool IsOpen() { return bool(UIMgr::S->FindPanel(UIID::LoadingPanel)); }
    // Needs an open panel, as the result of FindPanel is used without a check.
    static float Shown() {
        return UIMgr::S->FindPanel(UIID::LoadingPanel)
            ->Node()
            .Find("Bar/Fill")
            ->Get<Engine::Image>()
            ->FillAmount();
    }
    static void Report(float progress) {
        Tovin::EventSystem::S->Send(EventID::OnUpdateLoadProgress, progress, true);
    }

    int calls = 0;
};

} // namespace

TEST_F(Loading, FillsByItselfCallsOnceAndCloses) {
    OpenWithCallback();
    StepSeconds(1.7);
    EXPECT_EQ(calls, 0);
    // The bar takes between 1.7 and 1.9 seconds. The callback comes first and the panel has closed
    // a frame later.
    StepSeconds(0.2);
    EXPECT_EQ(calls, 1);
    Step();
    EXPECT_FALSE(IsOpen());
    // A late report must not bring a second call.
    Report(1);
    StepSeconds(3);
    EXPECT_EQ(calls, 1);
}

TEST_F(Loading, TakesReportsAsTheLeastAndNeverJumps) {
    OpenWithCallback();
    StepSeconds(0.5);
    const float before = Shown();
    // Neither a low report nor one beyond 1 may make the bar jump, and it still ends in its usual
    // time: 0.5 + 1.4 is 1.9 seconds.
    Report(0.1f);
    Report(7);
    EXPECT_LT(Shown(), before + 0.05f);
    StepSeconds(1.4);
    EXPECT_EQ(calls, 1);
}

TEST_F(Loading, WaitsShortOfItsEndForWhatIsNotReady) {
    bool isReady = false;
    // The flag is captured by reference, so the panel sees the change below when it asks again.
    Open(Tovin::Run<>([this] { ++calls; }), Tovin::Delegate<bool()>([&isReady] { return isReady; }));
    Report(1);
    StepSeconds(20);
    EXPECT_EQ(calls, 0);
    // Even a report of 1 gets no further than 0.9 until the check agrees; the last tenth then
    // fills within 0.4 seconds.
    EXPECT_NEAR(Shown(), 0.9f, 0.01f);
    isReady = true;
    StepSeconds(0.4);
    EXPECT_EQ(calls, 1);
}

TEST_F(Loading, NeedsNobodyToCallBack) {
    Open();
    StepSeconds(2);
    EXPECT_FALSE(IsOpen());
}
