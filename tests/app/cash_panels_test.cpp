#include "cash/small_payment_mgr.h"
#include "cash/ui/cashout/smallpayment_panel.h"
#include "cash/ui/reward_cash_panel.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "framework/core/config/sdk_config.h"
#include "framework/core/platform/services_above.h"
#include "game/game_services.h"
#include "game/play/gameplay_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/event_id.h"
#include "match3/play/tutorial/match3_tutorial_panel.h"
#include "outside/cash/cash_ledger.h"
#include "outside/cash/cash_service.h"
#include "tests/support/toasts.h"
#include "tests/support/whole_game.h"

using namespace Corvanta::Game;
using Outside::CashService;
using Fate = CashService::Fate;
using Tovin::EventSystem;
using Tovin::SDKUI;
using Tovin::UIID;
using Tovin::UIMgr;

namespace {

// What the player sees and gets where there is play money, on good days and bad ones of the service.
class CashPanels : public WholeGameTest {
protected:
    struct Ads final : Tovin::IAdService {
        bool IsAdReady(const std::string&) override { return true; }
        bool IsPlacementReady(const std::string&) override { return true; }
        void Show(const std::string&, const std::string&, Tovin::AdShowResultDelegate result,
                  Tovin::Run<>) override {
            videos.push_back(std::move(result));
        }
    };

    CashPanels() {
        videos.clear();
        s_HasCashRewards = true;
    }
    ~CashPanels() override {
        s_HasCashRewards = false;
        CashService::ForgetScript();
        Tovin::ServicesAbove::Install(std::unique_ptr<Tovin::IAdService>());
    }

    static void GoHome(const char* country = "US") {
        CashService::SetCountry(country);
        StartAndGoHome();
        Play(2);
        Tovin::ServicesAbove::Install(std::make_unique<Ads>());
    }
    // Passes the level and opens the panel that follows.
    static void WinLevel() {
        GameDataMgr::S->GetLevelInfoData().PassLevel();
        Play(1);
        UIMgr::S->OpenTopPanel(UIID::RewardCashPanel, {}, {RewardCashType::Level});
        Play(0.5);
    }

    static const Tovin::SceneObject& Part(Tovin::AnyUIID panel, const char* path) {
        const auto open = UIMgr::S->FindPanel(panel);
        const auto part = open ? open->Node().Find(path) : nullptr;
        if (!part) throw std::runtime_error(std::string("no ") + path);
        return *part;
    }
    static std::string TextOf(Tovin::AnyUIID panel, const char* path) {
        return Part(panel, path).Get<Engine::Text>()->GetText();
    }
    // As often as a nervous finger does, where the button answers at all.
    static void Press(Tovin::AnyUIID panel, const char* path, int times = 3) {
        const auto button = Part(panel, path).Get<Engine::Button>();
        for (int i = 0; i < times; ++i)
            if (button && button->IsInteractable()) button->onClick();
    }
    static bool IsOpen(Tovin::AnyUIID panel) { return bool(UIMgr::S->FindPanel(panel)); }
    static double Cash() { return GameDataMgr::S->GetPlayerInfoData().sumPlayerCash; }

    static inline std::vector<Tovin::AdShowResultDelegate> videos;
};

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
        const double reward = Cash() - before;
        ASSERT_GT(reward, 0);
        EXPECT_EQ(Part(kReward, "Window/Claim/Sign").IsActive(), !isFirst);
        Press(kReward, kClaim);
        if (!isFirst) {
            Play(1);
            EXPECT_DOUBLE_EQ(Cash(), before + reward) << "not watched yet";
            ASSERT_FALSE(videos.empty());
            for (const auto& video : std::vector(videos)) video(true, true, false, "");
        }
        Play(2);
        EXPECT_NEAR(Cash(), before + 2 * reward, 1e-9);
        const auto settings = Engine::Files::ReadWhole(Engine::Application::DataFolder() + "/settings.json");
        EXPECT_TRUE(settings.value_or("").find("IsFirstOpenRewardCashPanel") != std::string::npos)
            << "should the game be killed";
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
    CashService::Hold(true);
    UIMgr::S->OpenTopPanel(kReward, {}, {RewardCashType::Level});
    Play(1);
    EXPECT_TRUE(Part(kReward, "Window/Reward/Wait").IsActive());
    Press(kReward, kClaim);
    Press(kReward, "Window/Leave");
    Play(1);
    EXPECT_EQ(Toasts::Shown(), "No answer yet. If it still comes, your balance will show it.");
    EXPECT_TRUE(Shown(UIID::GameSuccessPanel));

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
    CashService::Hold(true);
    Press(kReward, kClaim);
    Press(kReward, "Window/Leave");
    Play(3);
    ASSERT_FALSE(IsOpen(kReward));
    CashService::Hold(false);
    Play(0.5);
    EXPECT_EQ(Toasts::Shown(), "Connection problem. Please check your network.");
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
