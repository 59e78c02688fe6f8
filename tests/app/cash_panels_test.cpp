/*
 * Plays whole games against a scripted cash service and checks the balance, the messages and the
 * way on to the next panel. A test sets a fate for a named call, or holds the answers back, before
 * the step that makes the call; ForgetScript or Hold(false) then lets things run on. Winning a
 * level leads to the reward panel, its claim button doubles the reward, and the game success panel
 * follows. The doubling is free as long as a setting is absent and costs a video afterwards, so
 * two tests write that setting first.
 */
#include "tests/app/cash_panels.h"

#include "cash/ui/reward_cash_panel.h"
#include "engine/assets/assets.h"
#include "engine/storage/files.h"
#include "game/game_services.h"
#include "game/play/gameplay_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/tutorial/match3_tutorial_panel.h"
#include "outside/ads/simulated_ad.h"
#include "outside/cash/cash_rates.h"
#include "tests/support/toasts.h"

using namespace Corvanta::Game;
using Match3Engine::Match3EventID;

namespace {

constexpr UIID kReward = UIID::RewardCashPanel;
constexpr const char* kClaim = "Window/Claim";

} // namespace

// --- the reward for a level ---

TEST_F(CashPanels, DoubleTheFirstRewardForNothingAndLaterOnesForAVideo) {
    GoHome();
    for (const bool isFirst : {true, false}) {
        const double before = Cash();
        WinLevel();
        Play(1.5);
        // With a reward of 0.12 the balance must rise by 0.12 here and by 0.24 in all once the
        // claim is through.
        const double reward = Cash() - before;
        ASSERT_GT(reward, 0);
        EXPECT_EQ(Part(kReward, "Window/Claim/Sign").IsActive(), !isFirst);
        Press(kReward, kClaim);
        if (!isFirst) {
            Play(1);
            EXPECT_DOUBLE_EQ(Cash(), before + reward) << "not watched yet";
            ASSERT_FALSE(videos.empty());
            // Loops over a copy, as a callback might ask for another video and so change the list.
            for (const auto& video : std::vector(videos)) video(true, true, false, "");
        }
        Play(2);
        EXPECT_NEAR(Cash(), before + 2 * reward, 1e-9);
        const auto settings = Engine::Files::ReadWhole(Engine::Application::DataFolder() + "/settings.json");
        EXPECT_TRUE(settings.value_or("").find("IsFirstOpenRewardCashPanel") != std::string::npos)
            << "should the game be killed";
        // Once doubled, the same button no longer pays but leads on; that is why the sum is
        // checked again below.
        Press(kReward, kClaim);
        Play(3);
        EXPECT_FALSE(IsOpen(kReward));
        EXPECT_TRUE(Shown(UIID::GameSuccessPanel));
        UIMgr::S->ClosePanelAsUIID(UIID::GameSuccessPanel);
        EXPECT_NEAR(Cash(), before + 2 * reward, 1e-9);
    }
}

TEST_F(CashPanels, KeepTheOldAmountWhenDoublingIsRefusedAndTryAgainWithoutASecondVideo) {
    GoHome();
    Engine::Settings::SetInt("IsFirstOpenRewardCashPanel", 0); // there, whatever its value
    WinLevel();
    Play(1.5);
    const std::string amount = TextOf(kReward, "Window/Reward/Sum");
    // Refuses the doubling alone; the reward has been paid by now, and its text is the amount that
    // has to come back.
    CashService::Decide("DoVariableMission", Fate::Refused);
    Press(kReward, kClaim, 1);
    videos.front()(true, true, false, "");
    Play(0.5);
    EXPECT_EQ(Toasts::Shown(), "Connection problem. Please check your network.");
    Play(1.5);
    EXPECT_EQ(TextOf(kReward, "Window/Reward/Sum"), amount);

    CashService::ForgetScript();
    const double before = Cash();
    Press(kReward, kClaim);
    Play(2);
    EXPECT_EQ(videos.size(), 1u);
    EXPECT_GT(Cash(), before);
    EXPECT_NE(TextOf(kReward, "Window/Reward/Sum"), amount);
}

TEST_F(CashPanels, OfferNothingToDoubleBeforeTheAmountIsThereAndLetThePlayerGoOn) {
    GoHome();
    GameDataMgr::S->GetLevelInfoData().PassLevel();
    Play(1);
    // Held from here and not earlier, so that the reward's own request is the one left waiting.
    CashService::Hold(true);
    UIMgr::S->OpenTopPanel(kReward, {}, {RewardCashType::Level});
    Play(1);
    EXPECT_TRUE(Part(kReward, "Window/Reward/Wait").IsActive());
    Press(kReward, kClaim);
    EXPECT_EQ(CashService::Held().size(), 1u) << "only the reward is asked for";
    Press(kReward, "Window/Leave");
    Play(1);
    EXPECT_EQ(Toasts::Shown(), "No answer yet. If it still comes, your balance will show it.");
    EXPECT_TRUE(Shown(UIID::GameSuccessPanel));
    EXPECT_TRUE(Engine::Settings::Has("IsFirstOpenRewardCashPanel"))
        << "the free doubling is gone, used or not";

    // The answer counts, though nobody waits for it any more.
    const double before = Cash();
    CashService::Hold(false);
    Play(1);
    EXPECT_GT(Cash(), before);
}

TEST_F(CashPanels, TellThatDoublingFailedEvenWhenThePanelIsGone) {
    GoHome();
    WinLevel();
    Play(1.5);
    CashService::Decide("DoVariableMission", Fate::Refused);
    // The refusal is fixed above and its arrival put off here, until the panel has closed.
    CashService::Hold(true);
    Press(kReward, kClaim);
    Press(kReward, "Window/Leave");
    Play(6);
    ASSERT_FALSE(IsOpen(kReward));
    CashService::Hold(false);
    Play(0.5);
    EXPECT_EQ(Toasts::Shown(), "Connection problem. Please check your network.");
}

TEST_F(CashPanels, LeadOnToTheNextLevelWhateverTheServiceDoes) {
    KnowTheWay();
    GoHome();
    for (const Fate fate : {Fate::LostCall, Fate::LostAnswer, Fate::Refused, Fate::Answered}) {
        for (const bool isDoubled : {false, true}) {
            SCOPED_TRACE(std::to_string(static_cast<int>(fate)) + (isDoubled ? " doubled" : ""));
            GameDataMgr::S->GetLevelInfoData().PassLevel();
            Play(5);
            // The fate strikes one call per pass: the reward itself, or the doubling after a
            // reward that went well.
            CashService::Decide(isDoubled ? "DoVariableMission" : "DoCustomRulesMission", fate);
            EventSystem::S->Send(Match3EventID::OnLevelSuccess);
            Play(2);
            if (isDoubled) {
                Press(kReward, kClaim);
                // Takes the callbacks out of the list, so that the next pass can't answer them a
                // second time; an empty list does no harm.
                for (const auto& video : std::exchange(videos, {})) video(true, true, false, "");
                Step();
            }
            Press(kReward, "Window/Leave");
            Press(kReward, kClaim);
            std::string told;
            // Looks at the messages in each of 360 frames, because one may come and go within the
            // six seconds. Any text will do: only an answered call may pass in silence.
            for (int i = 0; i < 6 * 60; ++i) {
                Play(1.0 / 60);
                told += Toasts::Shown();
            }
            EXPECT_EQ(told.empty(), fate == Fate::Answered);
            EXPECT_FALSE(IsOpen(kReward));
            ASSERT_TRUE(Shown(UIID::GameSuccessPanel));
            UIMgr::S->ClosePanelAsUIID(UIID::GameSuccessPanel);
            CashService::ForgetScript();
            Play(5);
        }
    }
}

// The service grants it at the call.
TEST_F(CashPanels, PayEachLevelOnceWhereverTheGameIsKilled) {
    KnowTheWay();
    GoHome();
    const auto rates = Engine::Assets::Load<Outside::CashRates>("Config/CashRates");
    const double unit = rates->Find(Tovin::SDKConfig::S->richOXConfig.strategyId)->unit;
    double earned = 0;
    const auto win = [&] {
        LevelInfoData& levels = GameDataMgr::S->GetLevelInfoData();
        // Counts the level about to be passed, so this has to come before PassLevel.
        earned += rates->ForLevel(levels.currentLevel) * unit;
        levels.PassLevel();
        // Saved at once, so the won level is kept even by a kill after 0 frames.
        GameDataMgr::S->Save();
        EventSystem::S->Send(Match3EventID::OnLevelSuccess);
    };
    // Each pass wins two levels, one cut short after so many frames and one left in peace. The sum
    // runs on through all six passes, so a payment lost or made twice shows at once.
    for (const int frames : {0, 1, 2, 5, 30, 120}) {
        SCOPED_TRACE(frames);
        win();
        Step(frames);
        Kill();
        StartAgain();
        Play(5);
        win();
        Play(3);
        EXPECT_NEAR(Cash(), earned, 1e-9);
        Press(kReward, "Window/Leave");
        Play(4);
        ASSERT_TRUE(Shown(UIID::GameSuccessPanel));
    }
}

// The service may take so long to start that a level is won meanwhile.
TEST_F(CashPanels, ShowTheRewardOfALevelThatWasWonBeforeTheServiceWasReady) {
    KnowTheWay();
    CashService::Decide("Fetch", Fate::LostCall);
    GoHome();
    Engine::Settings::SetInt(Match3Engine::Match3TutorialPanel::GetGuideKeyByLevel(1), 1);
    GameplayMgr::S->StartLevel();
    Play(8);
    // The targets are met while the service is still silent; the success that leads to the panel
    // is sent only after it has been asked again.
    EventSystem::S->Send(Match3EventID::OnAllTargetFinished);
    CashService::ForgetScript();
    Tovin::RichOXMgr::S->GetWithdrawTasks(); // asks again
    Play(1);
    EventSystem::S->Send(Match3EventID::OnLevelSuccess);
    Play(2);
    EXPECT_EQ(TextOf(kReward, "Window/Reward/Sum"), "+$0.12");
    EXPECT_DOUBLE_EQ(Cash(), 0.12);
}

TEST_F(CashPanels, PayForAVideoThatWasWatchedToItsEnd) {
    KnowTheWay();
    StartAndGoHome(); // with the game's own videos
    Play(5);
    Engine::Settings::SetInt("IsFirstOpenRewardCashPanel", 1);
    struct {
        double seconds;
        bool isLeft; // the panel, by another finger
    } constexpr kCases[]{{2, false}, {6, false}, {6, true}};
    for (const auto& [seconds, isLeft] : kCases) {
        SCOPED_TRACE(seconds);
        double before = Cash();
        WinLevel();
        Play(2);
        const double reward = Cash() - before;
        before = Cash();
        for (int i = 0; i < 2; ++i) Tap(Part(kReward, kClaim));
        if (isLeft) Press(kReward, "Window/Leave");
        const auto ad = Engine::FindComponent<Outside::SimulatedAd>();
        ASSERT_TRUE(ad);
        Play(seconds);
        EXPECT_EQ(Toasts::Shown(), "");
        // Looked at while the ad is still open: after 2 seconds nothing may have come, after 6
        // about the whole reward. With a reward of 0.12 the bar is 0.1188, which leaves room for
        // rounding.
        EXPECT_EQ(Cash() - before > 0.99 * reward, seconds > 5);
        ad->Node().Find("Canvas/Close")->Get<Engine::Button>()->onClick();
        Play(1);
        // A panel that was paid goes on by the claim button; without payment that button still
        // stands for the doubling, so the player leaves.
        if (!isLeft) Press(kReward, seconds > 5 ? kClaim : "Window/Leave");
        Play(4);
        ASSERT_TRUE(Shown(UIID::GameSuccessPanel));
        UIMgr::S->ClosePanelAsUIID(UIID::GameSuccessPanel);
        Play(5);
    }
}

TEST_F(CashPanels, LetNotesScatterAndTidyThemAway) {
    GoHome();
    WinLevel();
    const auto& flights = Part(kReward, "Flights");
    UIMgr::S->FindPanel<RewardCashPanel>(kReward)->FlyCash();
    Play(0.3);
    EXPECT_EQ(flights.ChildCount(), 40);
    Play(2.5);
    EXPECT_EQ(flights.ChildCount(), 0);
}

// --- days without the service ---

TEST_F(CashPanels, StayAwayWhileTheServiceIsOffOrDoesNotStart) {
    for (const bool isOff : {true, false}) {
        SCOPED_TRACE(isOff ? "off" : "fails");
        s_HasCashRewards = !isOff;
        // Set in both passes: with the cash rewards off, even a refused start must bring no
        // message.
        CashService::Decide("Start", Fate::Refused);
        if (isOff) Start();
        else StartAgain();
        int told = 0; // frames
        for (int i = 0; i < 6 * 60; ++i) {
            Play(1.0 / 60);
            const std::string toasts = Toasts::Shown();
            EXPECT_TRUE(toasts.empty() || toasts == "Please check your network!") << toasts;
            told += !toasts.empty();
        }
        // A start that fails has to be told; a service that is switched off has to stay silent.
        EXPECT_EQ(told > 0, !isOff);
        EXPECT_FALSE(GameServices::IsCashOutActive());
        for (const char* button : {"CashoutBtn", "BtnDiamond", "BtnPiggyBank"})
            EXPECT_FALSE(Part(UIID::MainGamePanel, button).IsActive()) << button;
        EXPECT_FALSE(Part(UIID::TopPartPanel, "Cash").IsActive());
        EventSystem::S->Send(Match3Engine::Match3EventID::OnLevelSuccess);
        Play(1);
        EXPECT_FALSE(IsOpen(kReward));
        EXPECT_TRUE(Shown(UIID::GameSuccessPanel)) << "a won level goes on";
        if (isOff) Close();
    }
}
