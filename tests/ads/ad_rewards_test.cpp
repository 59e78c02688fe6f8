/*
 * Plays the whole game with a scripted ad service and counts the hammers a player gets for videos.
 * AskForHammers opens the shop and presses its button, Tell then plays the service's side letter
 * by letter, and Hammers reads the stock. The tests vary the order of the news and what happens in
 * between; each reward told for a video has to arrive exactly once, and has to last.
 */
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "framework/ui/abstract_panel.h"
#include "game/game_services.h"
#include "match3/play/skills/boost_type.h"
#include "tests/ads/ads_test.h"
#include "tests/support/whole_game.h"

using namespace Corvanta::Game;
using Match3Engine::BoostType;
using Tovin::SDKUI;
using Tovin::UIID;
using Tovin::UIMgr;

namespace {

// A player earns hammers by a video, whose service tells what happens in any order, late or never.
class AdRewards : public WholeGameTest {
protected:
    static constexpr int kHammersForAVideo = 2;

    AdRewards() {
        // Both this and the source of ads have to be set before the game starts, since starting it
        // brings up the outside services.
        GameServices::StartOutsideServices = GameServices::StartAds;
        auto made = std::make_unique<ScriptedAds>();
        network = made.get();
        Outside::AdMediation::SetSource(std::move(made));
        StartAndGoHome();
        Play(4);
    }
    ~AdRewards() override {
        // The game ends first, as it may use the source of ads until then.
        Kill();
        Outside::AdMediation::SetSource(nullptr);
    }

    // The ad is loaded before the shop opens, so that its button has a video to show. Exactly one
    // show must follow. A failed ASSERT leaves just this helper, not the test that called it.
    void AskForHammers() {
        Ad().TellLoaded({Ad().Format(), 1, 1});
        UIMgr::S->OpenTopPanel(UIID::BoostBuyPanel, {}, {BoostType::ExplodeArea});
        Play(0.6);
        const size_t before = network->shows.size();
        Shown(UIID::BoostBuyPanel)->Node().Find("Window/Buy")->Get<Engine::Button>()->onClick();
        Play(0.1);
        ASSERT_EQ(network->shows.size(), before + 1);
    }
    Outside::MediatedAd& Ad() const { return *network->ads.at("reward_high"); }
    // s: the ad is shown, r: rewarded, c: closed.
    void Tell(char what) const {
        if (what == 's') Ad().TellShown();
        if (what == 'r') Ad().TellRewarded();
        if (what == 'c') Ad().TellClosed();
        // News reach the game in a later frame, so some time passes before a test looks at the
        // effect.
        Play(0.1);
    }

    static void TapTheScreen() {
        for (const auto phase : {Engine::Touch::Phase::Began, Engine::Touch::Phase::Ended}) {
            Engine::Input::Feed(phase, {300, 900}, 0);
            // A step for each phase, so that the finger goes down and up in different frames.
            Step();
        }
    }
    static void Wait(int seconds) { Step(10 * seconds, 0.1); }
    static void LeaveTheShop() {
        UIMgr::S->ClosePanelAsUIID(UIID::BoostBuyPanel);
        Play(0.1);
    }
    static void LoseAllPanels() {
        UIMgr::S->DestroyAllPanel();
        Play(0.1);
    }

    static int Hammers(PropsDbData& props) {
        // Stays -1 if the type isn't found, which can't be mistaken for an empty stock.
        int count = -1;
        props.GetCountFromType(BoostType::ExplodeArea, count);
        return count;
    }
    static int Hammers() { return Hammers(GameDataMgr::S->GetPropsDbData()); }
    // What a game finds that was killed in this moment.
    static int HammersInTheFile() {
        const auto saved = Tovin::SerializeHelper::DeserializeJson<GameData>(GameDataHandler::dataFilePath(),
                                                                             GameDataHandler::ENCRY);
        return saved ? Hammers(*saved->propsDbData) : -1;
    }

    ScriptedAds* network;
};

} // namespace

TEST_F(AdRewards, ComeOnceWhateverHappensMeanwhile) {
    const struct {
        const char* name;
        void (*happens)();
    } disturbances[]{{"nothing", [] {}},
                     {"a tap", [] { Play(0.6), TapTheScreen(); }},
                     {"a long silence", [] { Wait(70); }},
                     {"the shop closes", LeaveTheShop},
                     {"all panels close", LoseAllPanels}};
    // Each order is disturbed before its first notice, between notices and after its last one.
    // That makes 24 places with five disturbances each, 120 rounds in one running game.
    for (const std::string order : {"src", "scr", "rsc", "sc", "sr", "cr", "r", ""}) {
        for (size_t when = 0; when <= order.size(); ++when) {
            for (const auto& [name, happens] : disturbances) {
                SCOPED_TRACE("\"" + order + "\", and " + name + " after " + std::to_string(when));
                // Hammers pile up over the rounds, so each one compares with its own start.
                const int before = Hammers();
                AskForHammers();
                bool isGranted = false;
                // Goes one past the last letter, so that a disturbance can follow it: for "sc" and
                // 2 it happens after the close.
                for (size_t i = 0; i <= order.size(); ++i) {
                    if (i == when) happens();
                    if (i == order.size()) break;
                    Tell(order[i]);
                    isGranted |= order[i] == 'r';
                    EXPECT_EQ(Hammers(), before + isGranted * kHammersForAVideo);
                    if (isGranted) {
                        // The reward has to be on disk as soon as it is in the stock, or a game
                        // killed now would lose it.
                        EXPECT_EQ(HammersInTheFile(), Hammers());
                    }
                }
                // An ad that never says more is gone when a finger reaches the game, or soon gives up.
                Play(0.6);
                TapTheScreen();
                Wait(11);
                EXPECT_FALSE(UIMgr::S->FindPanel(SDKUI::AdDisplayer)) << "the player is stuck";
                // Some disturbances have closed the shop already.
                if (Shown(UIID::BoostBuyPanel)) LeaveTheShop();
                EXPECT_EQ(Hammers(), before + isGranted * kHammersForAVideo);
                // Orders such as "sr" lack the close, and an ad left open would reach into the
                // next round.
                Tell('c');
                // Later rounds build on the state this one leaves, so they would fail for its
                // reason.
                if (HasFailure()) return;
            }
        }
    }
}

// The service grants the first one only when the next video of the same unit is asked for or runs already.
TEST_F(AdRewards, ComeForBothOfTwoVideosInARow) {
    for (const std::string order : {"rsrc", "srrc", "srcr", "scrr"}) {
        SCOPED_TRACE(order);
        const int before = Hammers();
        AskForHammers();
        // The first video closes without its reward, which is still owed when the second is asked
        // for.
        Tell('s');
        Tell('c');
        LeaveTheShop();
        AskForHammers();
        int granted = 0;
        for (const char what : order) {
            Tell(what);
            granted += what == 'r';
            EXPECT_EQ(Hammers(), before + granted * kHammersForAVideo);
        }
        LeaveTheShop();
        // Each order holds two rewards already; a third notice must not give more hammers.
        Tell('r');
        EXPECT_EQ(Hammers(), before + 2 * kHammersForAVideo) << "two videos, two rewards";
    }
}

TEST_F(AdRewards, SurviveTheEndOfTheGame) {
    const int before = Hammers();
    AskForHammers();
    Tell('s');
    Tell('r');
    // Restarts after the reward, so the hammers counted below come from what was saved.
    Close();
    StartAgain();
    Play(3);
    EXPECT_EQ(Hammers(), before + kHammersForAVideo);
}
