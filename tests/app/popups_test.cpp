/*
 * Runs a whole game and presses the buttons of its popup windows, then checks moves, coins,
 * boosters, settings and reported events. The fixture goes to the home screen first; Open installs
 * a fake ad service and a fake analytics service before it brings up a panel. The fake ads put
 * their answer callbacks into videos, so a test decides when and how often a video answers.
 * Analytics events pile up as text in reports. Play lets time pass between the steps, so the waits
 * are part of what is checked.
 */
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "framework/core/platform/services_above.h"
#include "framework/resources/audio/audio_mgr.h"
#include "game/audio/music_mgr.h"
#include "game/play/gameplay_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "game/play/target_mgr.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/board/levels/level_data.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/targets/target_data.h"
#include "tests/support/toasts.h"
#include "tests/support/whole_game.h"

using namespace Corvanta::Game;
using Match3Engine::BoostType;
using Match3Engine::LevelStateID;
using Match3Engine::Match3EngineMgr;
using Tovin::UIID;
using Tovin::UIMgr;

namespace {

// The windows over the home screen and over levels, with videos that answer when the test wants.
class Popups : public WholeGameTest {
protected:
    // Show stores the result callback and returns without calling it. Both readiness questions get
    // a yes, so nothing here holds a video back.
    struct Ads final : Tovin::IAdService {
        explicit Ads(std::vector<Tovin::AdShowResultDelegate>& s) : shown(s) {}
        bool IsAdReady(const std::string&) override { return true; }
        bool IsPlacementReady(const std::string&) override { return true; }
        void Show(const std::string&, const std::string&, Tovin::AdShowResultDelegate result,
                  Tovin::Run<>) override {
            shown.push_back(std::move(result));
        }
        std::vector<Tovin::AdShowResultDelegate>& shown;
    };
    // Joins the events into one text: the id, then EndType and PropID if present, each after a
    // colon, then a space, as in "LevelEnd:out_of_move ". Events sent through CustomEvent are
    // dropped.
    struct Reports final : Tovin::IDataAnalysis {
        explicit Reports(std::string& h) : heard(h) {}
        void CustomEvent(const std::string&, const std::string&) override {}
        void CustomEventDic(const std::string& id, const std::map<std::string, Tovin::Arg>& values) override {
            heard += id;
            for (const char* detail : {"EndType", "PropID"})
                if (values.contains(detail)) heard += ":" + values.at(detail).Get<std::string>();
            heard += " ";
        }
        std::string& heard;
    };

    Popups() { StartAndGoHome(); }
    // The installed services hold references to videos and reports, so they are taken out before
    // those members are destroyed.
    ~Popups() override {
        Tovin::ServicesAbove::Install(std::unique_ptr<Tovin::IAdService>());
        Tovin::ServicesAbove::Install(std::unique_ptr<Tovin::IDataAnalysis>());
    }
    void Listen() {
        Tovin::ServicesAbove::Install(std::make_unique<Ads>(videos));
        Tovin::ServicesAbove::Install(std::make_unique<Reports>(reports));
    }

    void Open(UIID panel, std::vector<Tovin::Arg> args = {}) {
        // New services each time, but they write to the same members, so indexes into videos and
        // the text in reports carry on between panels.
        Listen();
        UIMgr::S->OpenTopPanel(panel, {}, std::move(args));
        Play(0.6);
        // A failed assertion leaves only this function; the test that called it goes on.
        ASSERT_TRUE(UIMgr::S->FindPanel(panel));
    }
    void OpenInLevel(UIID panel) {
        GameplayMgr::S->StartLevel();
        Play(8);
        if (panel == UIID::GameOverNoLimitsPanel) Level()->SetGameState(LevelStateID::Failed);
        Open(panel);
    }

    static Tovin::Ref<Match3Engine::Match3LevelMgr> Level() { return LevelMgrExtend::S->GetLevelmanager(); }
    static int MovesLeft() { return Match3EngineMgr::S->Match3InputMgr()->LeftMoveCount(); }
    static PlayerInfoData& Player() { return GameDataMgr::S->GetPlayerInfoData(); }
    // Adds the difference to the present balance: with 1000 coins, GiveCoins(499) adds -501.
    static void GiveCoins(int coins) { Player().AddCoinNum(coins - Player().GetCoinNum()); }

    static const Tovin::SceneObject& Part(UIID panel, const char* path) {
        // The panel must be open, since the result of FindPanel is used unchecked. An unknown path
        // throws and so ends the test.
        const auto part = UIMgr::S->FindPanel(panel)->Node().Find(path);
        if (!part) throw std::runtime_error(std::string("no ") + path);
        return *part;
    }
    static std::string TextOf(UIID panel, const char* path) {
        return Part(panel, path).Get<Engine::Text>()->GetText();
    }
    // As often as a nervous finger does, faster than the shield after each tap.
    static void Press(UIID panel, const char* path, int times = 2) {
        // Calls the click handler directly, with no frame between the clicks, so the window itself
        // must ignore repeats. A Press without a count therefore also tests for doubled effects.
        const auto button = Part(panel, path).Get<Engine::Button>();
        for (int i = 0; i < times; ++i)
            if (button) button->onClick();
    }
    static bool IsOpen(UIID panel) { return bool(UIMgr::S->FindPanel(panel)); }
    // The second flag stands for a video watched to its end; answers with false there must give
    // nothing.
    static void Reward(const Tovin::AdShowResultDelegate& video) { video(true, true, false, ""); }

    std::vector<Tovin::AdShowResultDelegate> videos;
    std::string reports;
};

constexpr UIID kOver = UIID::GameOverNoLimitsPanel;

} // namespace

// --- out of moves ---

TEST_F(Popups, SellMovesOnceForExactlyTheirPrice) {
    OpenInLevel(kOver);
    const int moves = MovesLeft();
    GiveCoins(499);
    Press(kOver, "Window/Coins/Buy", 1);
    Play(0.3);
    EXPECT_EQ(Toasts::Shown(), "Not enough coins");
    EXPECT_TRUE(Level()->IsLevelFailed());

    GiveCoins(1000);
    // 1000 coins would pay for two sales at 500, so the 500 left prove that the extra clicks
    // bought nothing.
    Press(kOver, "Window/Coins/Buy", 3);
    EXPECT_TRUE(Level()->IsLevelPlaying());
    EXPECT_EQ(MovesLeft(), moves + 5);
    EXPECT_EQ(Player().GetCoinNum(), 500);
    EXPECT_EQ(reports, "BuyHeart AddMove BuyHeart ");
    Play(0.5);
    EXPECT_FALSE(IsOpen(kOver));
    EXPECT_FALSE(IsOpen(UIID::BlurMaskPanel));
    EXPECT_FALSE(IsOpen(UIID::TopPartPanel));
}

// Three videos start here: videos[0] is broken off, videos[1] stays unanswered and videos[2] is
// rewarded. Only the last may add moves, and the silent one must not block the next press.
TEST_F(Popups, GiveMovesForAVideoAndWaitForNone) {
    OpenInLevel(kOver);
    const int moves = MovesLeft();
    Press(kOver, "Window/Video/Watch", 1);
    videos.back()(true, false, false, ""); // left before its end
    Press(kOver, "Window/Video/Watch", 1); // this one never answers
    Play(5);
    EXPECT_EQ(MovesLeft(), moves);
    // One below the limit of 500: the next reward reaches it, and the press in the reopened window
    // starts no fourth video.
    Player().SetPlayAdCount(499);
    Press(kOver, "Window/Video/Watch", 1);
    Reward(videos.back());
    // The same answer twice pays once: 10 moves, not 20.
    Reward(videos.back());
    EXPECT_EQ(MovesLeft(), moves + 10);
    EXPECT_EQ(Player().GetPlayAdCount(), 500);
    EXPECT_TRUE(Level()->IsLevelPlaying());
    Play(0.5);

    Open(kOver);
    Press(kOver, "Window/Video/Watch", 1);
    EXPECT_EQ(videos.size(), 3u); // enough for today
    Press(kOver, "Window/GiveUp");
    Play(1);
    EXPECT_FALSE(IsOpen(kOver));
    EXPECT_TRUE(IsOpen(UIID::LevelOverPanel));
    EXPECT_EQ(reports, "AddMove LevelEnd:out_of_move ");
    Reward(videos[1]); // much too late
    EXPECT_EQ(MovesLeft(), moves + 10);
}

// Pieces of the last move may arrive when the level is lost already.
TEST_F(Popups, ShowWhatIsStillToBeCollectedAfterMovesWereBought) {
    OpenInLevel(kOver);
    const auto isNumberShown = [] {
        return Part(UIID::PlayingPanel, "Top/Targets/TargetUI1/TargetUIText")
            .Get<Engine::Text>()
            ->IsEnabled();
    };
    // The event comes while the level is failed, and the number must be hidden. Buying moves has
    // to bring it back by itself, as the test sends no second event.
    Tovin::EventSystem::S->Send(Match3Engine::Match3EventID::OnTargetCountChanged);
    EXPECT_FALSE(isNumberShown());
    GiveCoins(500);
    Press(kOver, "Window/Coins/Buy", 1);
    EXPECT_TRUE(isNumberShown());
}

// --- pause ---

TEST_F(Popups, PauseALevelAndLeaveIt) {
    OpenInLevel(UIID::PausePanel);
    const auto targets = [] {
        int count = 0;
        for (const auto* target : Part(UIID::PausePanel, "Window/Targets/Row").Children())
            count += !target->IsGone();
        return count;
    };
    const size_t all = TargetMgr::S->GetTargetInfoListNow().size();
    EXPECT_EQ(targets(), static_cast<int>(all));
    Press(UIID::PausePanel, "Window/Continue");
    Play(0.5);
    EXPECT_FALSE(IsOpen(UIID::PausePanel));
    EXPECT_TRUE(Shown(UIID::PlayingPanel));

    // Leaves nothing to collect for the first target before the window opens again. The entry must
    // stay, so the total is unchanged, but a check mark replaces the count.
    LevelMgrExtend::S->LoadDataNowWithOutOpenScene()->targetData->targetItemList[0].targetCount = 0;
    Open(UIID::PausePanel);
    EXPECT_EQ(targets(), static_cast<int>(all));
    EXPECT_FALSE(Part(UIID::PausePanel, "Window/Targets/Row/TargetEntry/Count").IsActive());
    EXPECT_TRUE(Part(UIID::PausePanel, "Window/Targets/Row/TargetEntry/Check").IsActive());
    Press(UIID::PausePanel, "Window/GiveUp");
    Play(0.5);
    EXPECT_EQ(reports, "LevelEnd:manual_quit ");
    EXPECT_TRUE(Shown(UIID::MainGamePanel));
    EXPECT_FALSE(IsOpen(UIID::BlurMaskPanel));
}

// --- boosters ---

TEST_F(Popups, SellABoosterForAVideo) {
    PropsDbData& props = GameDataMgr::S->GetPropsDbData();
    const auto hammers = [&] {
        // Starts at -1 so that a lookup that writes nothing can't pass for zero.
        int count = -1;
        props.GetCountFromType(BoostType::ExplodeArea, count);
        return count;
    };
    const int before = hammers();
    constexpr UIID kBuy = UIID::BoostBuyPanel;
    Open(kBuy, {BoostType::ExplodeArea});
    EXPECT_EQ(TextOf(kBuy, "Window/Buy/Caption"), "1");
    Press(kBuy, "Window/Buy", 1);
    videos.back()(false, false, false, "");
    Play(1);
    EXPECT_EQ(hammers(), before);
    EXPECT_EQ(reports, "");
    ASSERT_TRUE(IsOpen(kBuy));

    Press(kBuy, "Window/Buy", 1);
    Reward(videos.back());
    EXPECT_EQ(hammers(), before + 2);
    EXPECT_EQ(reports, "BuyInnerItem:Hammer ");

    // Opened again while it is on its way out, it comes back whole.
    Play(0.1);
    // The window is still closing after 0.1 seconds. It must take over the new argument: the next
    // report names Bottle_b, not a second Hammer.
    UIMgr::S->OpenTopPanel(kBuy, {}, {BoostType::Item_BigBomb});
    Play(1);
    ASSERT_TRUE(Shown(kBuy));
    ASSERT_TRUE(Shown(UIID::BlurMaskPanel));
    Press(kBuy, "Window/Buy", 1);
    Reward(videos.back());
    EXPECT_EQ(reports, "BuyInnerItem:Hammer BuyPreItem:Bottle_b ");
    Play(1);
    EXPECT_FALSE(IsOpen(kBuy));
    EXPECT_FALSE(IsOpen(UIID::BlurMaskPanel));
}

// --- music and sounds ---

TEST_F(Popups, SwitchMusicAndSoundForGood) {
    constexpr UIID kSet = UIID::SettingPanel;
    using Tovin::AudioMgr;
    const auto isOn = [](const char* path) { return Part(kSet, path).IsActive(); };
    const auto flip = [](const char* path) { Tap(Part(kSet, path)); };
    const auto music = [] { return AudioMgr::S->Node().GetAll<Engine::AudioSource>().front(); };

    Open(kSet);
    EXPECT_TRUE(isOn("Window/Music/Switch/On"));
    flip("Window/Music/Switch");
    EXPECT_FALSE(AudioMgr::S->isMusicEnable());
    EXPECT_TRUE(isOn("Window/Music/Switch/Off"));
    // The stored value is -80 for off and 1 for on, as the end of this test shows.
    EXPECT_EQ(Engine::Settings::GetInt("Music"), -80);
    EXPECT_TRUE(AudioMgr::S->isSoundEnable());
    Play(1);
    flip("Window/Sound/Switch");
    EXPECT_FALSE(AudioMgr::S->isSoundEnable());
    Close();
    StartAgain();
    Play(3);
    EXPECT_FALSE(AudioMgr::S->isMusicEnable());
    EXPECT_FALSE(AudioMgr::S->isSoundEnable());

    // Through a level, and on again with the first tap.
    GameplayMgr::S->StartLevel();
    Play(8);
    LevelMgrExtend::S->GoToHome();
    Play(1);
    Open(kSet);
    EXPECT_FALSE(isOn("Window/Music/Switch/On"));
    flip("Window/Music/Switch");
    EXPECT_TRUE(AudioMgr::S->isMusicEnable());
    EXPECT_EQ(Engine::Settings::GetInt("Music"), 1);
    Play(0.5);
    // The single tap must leave the source playing, not just change the setting.
    EXPECT_TRUE(music()->IsPlaying());
}

TEST_F(Popups, BeginTheirMusicUnheard) {
    MusicMgr::S->PlayBgMusic();
    Play(0.5);
    const auto music = Tovin::AudioMgr::S->Node().GetAll<Engine::AudioSource>().front();
    EXPECT_TRUE(music->IsPlaying());
    // Checked together with IsPlaying, because a volume of 0 alone would also fit music that never
    // started.
    EXPECT_EQ(music->Volume(), 0);
}

// --- lives ---

TEST_F(Popups, FillUpLives) {
    constexpr UIID kLives = UIID::FillUpLifePanel;
    struct Case {
        int lives, coins;
        const char* message;
        int coinsLeft;
    };
    // Each missing life costs 100, so the button shows 0 at 5 lives and 400 at 1 life. With 350
    // coins the sale is refused and nothing is taken; with exactly 400 it leaves 0.
    for (const auto& [lives, coins, message, coinsLeft] : {Case{5, 900, "Your lives are already full", 900},
                                                           {1, 350, "Not enough coins", 350},
                                                           {1, 400, "Your lives are full again!", 0}}) {
        GameDataMgr::S->GetLifeInfoData().life = lives;
        GiveCoins(coins);
        Open(kLives);
        EXPECT_EQ(TextOf(kLives, "Window/Coins/Buy/Caption"), std::to_string((5 - lives) * 100));
        Press(kLives, "Window/Coins/Buy", 1);
        Play(0.3);
        EXPECT_EQ(Toasts::Shown(), message);
        EXPECT_EQ(Player().GetCoinNum(), coinsLeft);
        if (IsOpen(kLives)) Press(kLives, "Window/Close");
        Play(4);
        EXPECT_FALSE(IsOpen(kLives));
    }
    EXPECT_EQ(GameDataMgr::S->GetLifeInfoData().GetLifeCount(), 5);
}

// --- stars ---

TEST_F(Popups, LeadHappyPlayersToTheStoreOnce) {
    constexpr auto kRate = static_cast<UIID>(200);
    Tovin::UIDataTable::SetABMode(true);
    Tovin::UIDataTable::AddPanelData(kRate, nullptr, "RatePanel", true, 0);
    static int visits = 0;
    // A static keeps its value when the test is repeated in one process, so it is reset by hand.
    visits = 0;
    const auto before = std::exchange(Tovin::ServicesAbove::OpenMarketRatePage, [] { ++visits; });
    // Visits add up over both rounds: three stars lead to none, four stars to the first.
    for (const auto& [star, expected] : {std::pair{"Window/Stars/Star3", 0}, {"Window/Stars/Star4", 1}}) {
        Open(kRate);
        Part(kRate, star).Get<Engine::Toggle>()->SetIsOn(true);
        EXPECT_TRUE(Part(kRate, "Window/Stars/Star1").Get<Engine::Toggle>()->IsOn());
        Play(1);
        EXPECT_EQ(visits, expected) << star;
        EXPECT_FALSE(IsOpen(kRate));
    }
    EXPECT_EQ(Engine::Settings::GetInt("HasRate"), 1);
    // The hook is global, so the previous one goes back for later tests.
    Tovin::ServicesAbove::OpenMarketRatePage = before;
}

// --- rewards ---

TEST_F(Popups, ShowRewardsAndCallBackOnce) {
    constexpr UIID kRewards = UIID::GetRewardPanel;
    static int calls = 0;
    calls = 0;
    // Double semicolons part the rewards and commas their fields, so "Prop,Hammer,2" becomes the
    // second entry in the row and shows "2".
    Open(kRewards, {Tovin::Run<>([] { ++calls; }), std::string("Currency,Coin,50;;Prop,Hammer,2")});
    const auto& row = Part(kRewards, "Window/Rewards/Row");
    ASSERT_EQ(row.Children().size(), 2u);
    EXPECT_EQ(row.Children()[1]->Find("NumBG/Text")->Get<Engine::Text>()->GetText(), "2");
    EXPECT_EQ(calls, 0);
    Press(kRewards, "Anywhere");
    Play(1);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(IsOpen(kRewards));
    EXPECT_FALSE(IsOpen(UIID::BlurMaskPanel));
}

TEST_F(Popups, TellThatAllIsDoneInGameTime) {
    OpenInLevel(UIID::TargetFinishedTipPanel);
    // At scale 0 the window's timer stands still, so five seconds of Play leave it open. Back at
    // scale 1 it closes within 2.6 seconds, and the level counts as won.
    Engine::Clock::SetTimeScale(0);
    Play(5);
    EXPECT_TRUE(IsOpen(UIID::TargetFinishedTipPanel));
    Engine::Clock::SetTimeScale(1);
    Play(2.6);
    EXPECT_FALSE(IsOpen(UIID::TargetFinishedTipPanel));
    EXPECT_TRUE(Level()->IsLevelSuccess());
}
