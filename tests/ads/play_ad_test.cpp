/*
 * Plays the game's rewarded ads and interstitials as a player meets them, with a SimulatedAd
 * standing in the scene. The fixture starts the game with its ads and goes home; a test then asks
 * for an ad through CustomExtensions, lets time pass and touches what the ad shows. What was
 * earned gathers in `rewards`, one word for each callback, so a missing, doubled or early reward
 * changes the text.
 */
#include "engine/audio/mixer.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "framework/core/platform/custom_extensions_services.h"
#include "framework/ui/abstract_panel.h"
#include "game/game_services.h"
#include "outside/ads/ad_mediation.h"
#include "outside/ads/simulated_ad.h"
#include "tests/support/whole_game.h"

using namespace Tovin;
using Corvanta::Game::GameServices;

namespace {

// The game's ad buttons, with the ads that players of this build see.
class PlayAd : public WholeGameTest {
protected:
    PlayAd() {
        GameServices::StartOutsideServices = GameServices::StartAds;
        Outside::AdMediation::SetSource(nullptr);
        Engine::Mixer::SetHeard(true);
        StartAndGoHome();
        Play(5);
    }
    // SetHeard is a static switch, so it is turned back for the tests that run later in the same
    // process.
    ~PlayAd() override { Engine::Mixer::SetHeard(false); }

    void Watch() {
        CustomExtensions::PlayAd("AddMoves",
                                 [this](bool isClicked) { rewards += isClicked ? "clicked " : "got it "; });
        Play(0.5);
    }
    static Engine::Ref<Outside::SimulatedAd> Shown() { return Engine::FindComponent<Outside::SimulatedAd>(); }
    // The place comes from the ad's own camera, not from that of the game's UI. An ad must be
    // showing, since Shown() is dereferenced unchecked.
    static void Press(const char* button) {
        const Engine::SceneObject& node = *Shown()->Node().Find(button);
        const auto camera = Shown()->Node().Find("Camera")->Get<Engine::Camera>();
        TapAt(ToScreen(*node.Rect(), node.Rect()->LocalRect().Center(), camera));
    }
    static void TapAt(Engine::Vec2 place) {
        Engine::Input::Feed(Engine::Touch::Phase::Began, place, 0);
        Step();
        Engine::Input::Feed(Engine::Touch::Phase::Ended, place, 0);
        Step();
    }
    // One nonzero sample in the second half of the buffer counts as sound, so music that fades out
    // within the first half counts as silence.
    static bool IsHeard() {
        Engine::Samples moment(2 * Engine::Mixer::kRate); // in the first half of which the music may fade
        Engine::Mixer::Mix(moment);
        return std::any_of(moment.begin() + moment.size() / 2, moment.end(),
                           [](int16_t s) { return s != 0; });
    }

    std::string rewards;
};

} // namespace

TEST_F(PlayAd, RewardsWhoWatchesToTheEnd) {
    Watch();
    ASSERT_TRUE(Shown());
    // With the half second in Watch, the ad has run for 5.5 seconds when it is closed. The test
    // below closes it after 3.5 and earns nothing.
    Play(5);
    EXPECT_EQ(rewards, "") << "it comes when the ad is closed";
    Press("Canvas/Close");
    Play(0.2);
    EXPECT_EQ(rewards, "got it ");
    EXPECT_FALSE(Shown());
    EXPECT_FALSE(UIMgr::S->FindPanel(SDKUI::AdDisplayer));

    // The next one is loaded by itself.
    Play(5);
    Watch();
    Press("Canvas/Card/More");
    Play(5);
    Press("Canvas/Close");
    Play(0.2);
    EXPECT_EQ(rewards, "got it clicked ");
}

TEST_F(PlayAd, GivesNothingToWhoClosesEarly) {
    Watch();
    Play(3);
    Press("Canvas/Close");
    Play(10);
    EXPECT_EQ(rewards, "");
    EXPECT_FALSE(Shown());
}

TEST_F(PlayAd, KeepsTheGameBehindItAsleepAndSilent) {
    // The place is worked out before the ad opens, so the tap under the ad lands where the
    // settings button lies.
    const auto play = UIMgr::S->FindPanel(UIID::MainGamePanel)->Node().Find("Buttons/Settings");
    const Engine::Vec2 place =
        ToScreen(*play->Rect(), play->Rect()->LocalRect().Center(), UIMgr::S->uiRoot()->uiCamera());
    EXPECT_TRUE(IsHeard());
    int backs = 0;
    EventSystem::S->Register(EngineEventID::BackKeyDown, OnEvent([&](int, Args) { ++backs; }));

    Watch();
    const int panel = UIMgr::S->FindTopPanel();
    EXPECT_FALSE(IsHeard());
    TapAt(place);
    Engine::Input::FeedKey(Engine::Key::Escape, true);
    Step();
    Engine::Input::FeedKey(Engine::Key::Escape, false);
    Step(3);
    EXPECT_EQ(backs, 0);
    EXPECT_EQ(UIMgr::S->FindTopPanel(), panel);
    EXPECT_FALSE(Engine::Application::WantsToQuit());

    Press("Canvas/Close");
    Step(3);
    EXPECT_TRUE(IsHeard());
    // The same key gets through once the ad is gone, which shows that the zero above was the ad's
    // doing.
    Engine::Input::FeedKey(Engine::Key::Escape, true);
    Step();
    EXPECT_EQ(backs, 1);
}

TEST_F(PlayAd, InterstitialsComeAtTheirPaceAndGoByThemselves) {
    int shown = 0;
    const auto levelEnds = [&] { CustomExtensions::PlayInterAd("LevelEnd", [&](bool) { ++shown; }); };
    levelEnds();
    Play(1);
    EXPECT_FALSE(Shown()) << "too early";
    Play(190);
    levelEnds();
    Play(1);
    ASSERT_TRUE(Shown());
    EXPECT_FALSE(Shown()->Node().Find("Canvas/Close")->IsActive());
    Play(20);
    EXPECT_FALSE(Shown());
    // The refused first request has not called back, so only the ad that was shown counts.
    EXPECT_EQ(shown, 1);
    levelEnds();
    Play(1);
    EXPECT_FALSE(Shown()) << "too early again";
}
