/*
 * Runs the offers of boosts for ads, and the effects that follow, through simulated time. The
 * fixture turns offer, start and end events into one text, which the tests read and clear with
 * Heard after passing some seconds. PopAdMgr decides when an offer comes, AdTimeControl feeds it
 * by places, and AdEffectHandleMgr keeps the handlers whose remaining time has to survive a
 * restart. The last test opens the panel that presents a boost.
 */
#include "ads/offers/ad_effect_handle_mgr.h"
#include "ads/offers/ad_time_control.h"
#include "ads/offers/ads_mgr_extend.h"
#include "ads/offers/effect_active_panel.h"
#include "ads/offers/pop_ad_mgr.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/resources/res_mgr.h"
#include "framework/ui/ui_data.h"
#include "framework/ui/ui_mgr.h"
#include "match3/play/event_id.h"
#include "tests/support/game_test.h"

using namespace Corvanta::Game;
using Boost = Corvanta::Game::AdType;
using Tovin::Args;
using Tovin::EventSystem;

namespace {

// Boosts that players are offered for watching an ad.
class AdOffers : public GameTest {
protected:
    AdOffers() { Listen(); }

    // Has to run again after each restart, and before anything whose events a test wants to hear.
    void Listen() {
        TimeUpdateMgr::S->Start();
        for (const auto event : {EventID::OnShowPopAdUI, EventID::OnStartAdEffect, EventID::OnEndAdEffect}) {
            EventSystem::S->Register(event, [this](int key, Args args) {
                const char* const names[]{"offer ", "start ", "end "};
                // The distance from OnShowPopAdUI picks the word, so the three events must have
                // consecutive values in the order of the names.
                heard += names[key - static_cast<int>(EventID::OnShowPopAdUI)] +
                         std::string(Engine::EnumName(args.Get<Boost>(0))) + " ";
            });
        }
    }
    // Frame by frame, as offers count these.
    void Pass(int seconds) {
        // Twenty frames of 0.0501 s make 1.002 s, a little more than the second asked for, so that
        // rounding can't leave a timer just short.
        for (int i = 0; i < 20 * seconds; ++i) {
            Step(1, 0.0501);
            PopAdMgr::S->Update();
        }
    }
    std::string Heard() { return std::exchange(heard, {}); }

    std::string heard;
};

} // namespace

TEST_F(AdOffers, ComeOneByOneAndWaitForAnswers) {
    for (const Boost type : {Boost::Supply, Boost::InstantCoin, Boost::DoubleIncome})
        PopAdMgr::S->AwakePopAd(type, 10);
    Pass(9);
    EXPECT_EQ(Heard(), "");
    Pass(3);
    EXPECT_EQ(Heard(), "offer Supply ");
    Pass(2);
    EXPECT_EQ(Heard(), "");
    // Time enough for the third offer as well, but it waits while two are unanswered.
    // CompleteAdPop below makes room, and it comes within a second.
    Pass(30);
    EXPECT_EQ(Heard(), "offer InstantCoin ") << "two are open";
    PopAdMgr::S->CompleteAdPop();
    Pass(1);
    EXPECT_EQ(Heard(), "offer DoubleIncome ");
}

TEST_F(AdOffers, TakeTurnsAtTwoPlaces) {
    AdTimeControl::S->StartPopAd();
    Pass(38);
    EXPECT_EQ(Heard(), "");
    Pass(4);
    EXPECT_EQ(Heard(), "offer SummonGiant ");
    PopAdMgr::S->CompleteAdPop();
    Pass(20);
    EXPECT_EQ(Heard(), "offer PowerUp ");
    PopAdMgr::S->CompleteAdPop();

    AdTimeControl::S->AddPositionTime(3, 5);
    AdTimeControl::S->AddPositionTime(2, -10); // no shorter than 40
    AdTimeControl::S->AddPositionTime(1, 50);  // no longer than 120
    // From here the next offers come between 38 and 42 s and between 118 and 122 s, as the limits
    // of 40 and 120 demand.
    Pass(38);
    EXPECT_EQ(Heard(), "");
    Pass(4);
    EXPECT_EQ(Heard(), "offer SummonReinforcements ");
    PopAdMgr::S->CompleteAdPop();
    Pass(76);
    EXPECT_EQ(Heard(), "");
    Pass(4);
    EXPECT_EQ(Heard(), "offer SummonPowerUp ");
}

TEST_F(AdOffers, EffectsLastAddUpAndOutliveTheGame) {
    // A new run has no handler until this adds one. Adding it also takes up an effect that was
    // still running when the last run ended.
    const auto earn = [] {
        auto made = std::make_unique<DoubleIncomeAdHandler>();
        made->Init();
        AdEffectHandleMgr::S->Add(std::move(made));
    };
    const auto left = [] { return static_cast<int>(AdEffectHandleMgr::S->GetLeftTime(Boost::DoubleIncome)); };
    const auto closeFor = [&](double seconds) {
        Kill();
        // A static outlives the restart, so it is cleared by hand. Otherwise the check for true
        // after it would prove nothing about the new run.
        AdEffectParams::isInDoubleIncomeAdEnhance = false;
        Engine::Clock::Advance(seconds);
        Engine::Application::BeginRun();
        Listen();
        earn();
    };
    earn();
    EXPECT_EQ(left(), 0);
    AdEffectHandleMgr::S->Handle(Boost::DoubleIncome, {});
    EXPECT_EQ(Heard(), "start DoubleIncome ");
    Step(100, 1.001);
    // One use lasts 1800 s, and 100 steps of just over a second take 100 of them.
    EXPECT_EQ(left(), 1700);
    closeFor(200);
    EXPECT_EQ(Heard(), "start DoubleIncome ");
    EXPECT_TRUE(AdEffectParams::isInDoubleIncomeAdEnhance);
    // Time goes on while the game is closed: 1700 - 200 = 1500. The tolerance covers a second's
    // difference in rounding.
    EXPECT_NEAR(left(), 1500, 1);

    AdEffectHandleMgr::S->Handle(Boost::DoubleIncome, {});
    // A second use adds its 1800 s to the 1500 left instead of starting over. The 3200 s closed
    // afterwards leave 100.
    EXPECT_NEAR(left(), 3300, 1);
    closeFor(3200);
    EXPECT_NEAR(left(), 100, 1);
    Heard();
    Step(102, 1.001);
    EXPECT_EQ(Heard(), "end DoubleIncome ");
    EXPECT_FALSE(AdEffectParams::isInDoubleIncomeAdEnhance);
    closeFor(5);
    EXPECT_EQ(Heard(), "") << "it is over";

    // No handler was added for this type, so the request is logged and the time left reads -1,
    // unlike the 0 of an idle handler.
    AdEffectHandleMgr::S->Handle(Boost::Supply, {});
    EXPECT_TRUE(Logged("Ad handler can't be found: Supply"));
    EXPECT_EQ(AdEffectHandleMgr::S->GetLeftTime(Boost::Supply), -1);
}

TEST_F(AdOffers, AnEffectMayBeginAnewAsItEnds) {
    DoubleIncomeAdHandler effect;
    effect.Handle({});
    bool isFirst = true;
    // Starts the effect again from within its own end event. The exchange lets this happen once;
    // without it the effect would renew itself at every end.
    EventSystem::S->Register(EventID::OnEndAdEffect, [&](int, Args) {
        if (std::exchange(isFirst, false)) effect.Handle({});
    });
    Step(1801, 1.001);
    // The fixture's listener was registered first, so it notes the end before this one causes the
    // new start.
    EXPECT_EQ(Heard(), "start DoubleIncome end DoubleIncome start DoubleIncome ");
    EXPECT_TRUE(AdEffectParams::isInDoubleIncomeAdEnhance);
    Step(1801, 1.001);
    EXPECT_EQ(Heard(), "end DoubleIncome ");
    EXPECT_FALSE(AdEffectParams::isInDoubleIncomeAdEnhance);
    EXPECT_FALSE(Logged("This time observer can't be found"));
}

TEST_F(AdOffers, ABoostIsPresentedAndGoesByItself) {
    using Tovin::UIMgr;
    constexpr auto kPanel = static_cast<Tovin::UIID>(300);
    Tovin::ResMgr::S->InitResMgr();
    Tovin::UIDataTable::SetABMode(true);
    Tovin::UIDataTable::AddPanelData(kPanel, nullptr, "Ads/EffectActivePanel", true, 0);
    Tovin::UIDataTable::AddPanelData(Tovin::EngineUI::MaskPanel, nullptr, "Common/MaskPanel", true, 0);
    const auto open = [&] {
        const EffectActivePanelData data{.titleText = "Double income",
                                         .descriptionText = "For half an hour",
                                         .confirmCallback = [this] { heard += "confirmed "; },
                                         .closeCallback = [this] { heard += "closed "; }};
        UIMgr::S->OpenTopPanel(kPanel, {}, {data});
        StepSeconds(0.5);
        EXPECT_TRUE(EffectActivePanel::s_IsOpening);
    };
    open();
    // Half a second in open and these two are enough for the panel to close untouched, with its
    // close callback run.
    StepSeconds(2);
    EXPECT_EQ(Heard(), "closed ");
    EXPECT_FALSE(UIMgr::S->FindPanel(kPanel));
    EXPECT_FALSE(EffectActivePanel::s_IsOpening);
    open();
    UIMgr::S->FindPanel(kPanel)->Node().Find("Window/Confirm")->Get<Engine::Button>()->onClick();
    // Both callbacks run within the click, the confirmation first, while the panel itself may take
    // up to a second to go.
    EXPECT_EQ(Heard(), "confirmed closed ");
    StepSeconds(1);
    EXPECT_FALSE(UIMgr::S->FindPanel(kPanel));
}
