/*
 * Checks how news of an ad, told from a service's own thread, reach the game. One test tells a
 * whole ad life from a worker thread and finds it unheard until the next Step, which delivers it
 * in order on the main thread. The other keeps a thread telling while the frame loop and the
 * singletons go down.
 */
#include <atomic>
#include <thread>

#include "framework/core/events/event_system.h"
#include "tests/ads/ads_test.h"

using namespace Tovin;
using Outside::AdFormat;

namespace {

class AdsOnThreads : public AdsTest {
protected:
    AdsOnThreads() {
        TDAdConfigTable::RefreshDataList({Unit("V", AdType::RewardedVideo, "Reward0", 9)});
        StartAds();
        Step(1, 3.1);
    }

    const TestPackage package{{{"assets/resources/Config/SDKConfig.json", R"({"class": "SDKConfig"})"}}};

    // Joins before it returns, so the action may capture locals by reference and has told
    // everything when the test goes on.
    template <class Action> static void OnThread(Action action) { std::jthread(std::move(action)).join(); }
};

// Hears in which order an ad's news come, and on which thread.
class Listener final : public Object, public IAdInterfaceEventListener {
public:
    std::string heard;

private:
    void OnAdLoadEvent() override { Note("loaded "); }
    void OnAdLoadFailedEvent() override { Note("failed "); }
    void OnAdRewardEvent() override { Note("rewarded "); }
    void OnAdCloseEvent() override { Note("closed "); }
    void OnOffwallCloseEvent(const std::string&, double) override {}
    void OnAdClickEvent() override { Note("clicked "); }
    std::string adPlacementID() const override { return ""; }
    void Note(const char* what) {
        EXPECT_EQ(std::this_thread::get_id(), m_Main);
        heard += what;
    }
    // Taken at construction, so the listener has to be made on the main thread.
    const std::thread::id m_Main = std::this_thread::get_id();
};

} // namespace

TEST_F(AdsOnThreads, NewsArriveOnTheMainThreadInTheirOrder) {
    Listener listener;
    float earned = 0;
    EventSystem::S->Register(SDKEventID::OnAdECPM,
                             OnEvent([&](int, Args args) { earned += args.Get<float>(0); }));
    Slot("Reward0")->SetAdEventListener(&listener);
    OnThread([this] {
        Ad("V").TellLoaded(Served(AdFormat::RewardedVideo, 20));
        Ad("V").TellShown();
        Ad("V").TellClicked();
        Ad("V").TellRewarded();
        Ad("V").TellClosed();
        Ad("V").TellFailed({3, "Time-out"});
    });
    EXPECT_EQ(listener.heard, "");
    EXPECT_EQ(earned, 0);
    Step();
    // Six calls give five words, since the listener has no note for an ad being shown.
    EXPECT_EQ(listener.heard, "loaded clicked rewarded closed failed ");
    EXPECT_EQ(earned, 20);
}

TEST_F(AdsOnThreads, AServiceMayGoOnTellingWhenTheGameEnds) {
    const auto ad = network->ads["V"];
    std::atomic<bool> isOver = false;
    std::jthread service([&] {
        while (!isOver) {
            ad->TellLoaded(Served(AdFormat::RewardedVideo));
            ad->TellRewarded();
            ad->TellClosed();
        }
    });
    Step(10);
    Engine::FrameLoop::ShutDown();
    Singletons::Reset();
    // Set after the teardown, so the thread tells all through it. The jthread is declared after
    // the flag and is therefore joined before the flag goes.
    isOver = true;
}
