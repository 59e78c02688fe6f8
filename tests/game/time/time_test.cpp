/*
 * Covers what hangs on the clock: ticking observers, lives and offline time after an absence, the
 * check for a new day and the weekly sign-in. Time moves in three ways: PassSeconds lets the game
 * run through it, Clock::Advance only shifts the clock, and KillAndRestart ends the run and begins
 * another one later. Which one a test uses decides whether the game could notice the time as it
 * passed.
 */
#include "engine/storage/settings.h"
#include "framework/core/events/event_system.h"
#include "framework/core/time/sign_system.h"
#include "game/time/time_default_observer.h"
#include "match3/play/event_id.h"
#include "tests/support/game_test.h"

using namespace Corvanta::Game;
using Tovin::DateTime;

namespace {

// Answers with fixed settings and records the ticks it gets. An interval or count of -1 sets no
// limit of its own: such an observer ticks every second and doesn't end.
struct Ticker : ITimeObserver {
    Ticker(int interval, int count, int total) : interval(interval), count(count), total(total) {}
    int GetTickInterval() const override { return interval; }
    int GetTickCount() const override { return count; }
    int GetTotalSeconds() const override { return total; }
    void OnTick(int tick) override { ticks.push_back(tick); }
    void OnFinished() override { isFinished = true; }

    int interval, count, total;
    std::vector<int> ticks;
    bool isFinished = false;
};

class Time : public GameTest {
protected:
    // How long the player was away is known from the save alone, so a day passes in a line.
    static void PlayUntil(DateTime time) {
        // The absence is the gap between now and the given time, so times must be passed in rising
        // order.
        KillAndRestart(std::chrono::duration<double>(time - DateTime::Now()).count());
        PassSeconds(2);
    }
    static LifeInfoData& Lives() { return GameDataMgr::S->GetLifeInfoData(); }
};

// The handler is a plain function and can't reach a test's locals, so the count is global and is
// reset before use.
int refreshes;
void CountRefresh(int, Tovin::Args) { ++refreshes; }

} // namespace

TEST_F(Time, TicksEachObserverInItsOwnRhythm) {
    Tovin::EventSystem::S->Register(EventID::OnTimeRefresh, Tovin::Bind<&CountRefresh>());
    refreshes = 0;
    // An interval of 0 never ticks but still ends.
    Ticker everySecond(-1, -1, 1), everyMinute(60, -1, 1), never(0, 1, 1), done(1, 3, 3);
    for (Ticker* ticker : {&everySecond, &everyMinute, &never, &done}) TimeUpdateMgr::S->AddObserver(ticker);
    TimeUpdateMgr::S->AddObserver(&everySecond);
    EXPECT_TRUE(Logged("This time observer has been added before"));

    TimeUpdateMgr::S->Start();
    Step(1, 0.9);
    EXPECT_TRUE(done.ticks.empty()) << "the first tick comes after a second";
    PassSeconds(182);
    // everySecond was added twice; matching the refreshes shows that the second attempt didn't
    // double its ticks.
    EXPECT_EQ(everySecond.ticks.size(), static_cast<size_t>(refreshes));
    EXPECT_NEAR(refreshes, 182, 1);
    // The tick carries the seconds gone by, not the number of calls.
    EXPECT_EQ(everyMinute.ticks, (std::vector{60, 120, 180}));
    EXPECT_TRUE(never.ticks.empty() && never.isFinished);
    EXPECT_EQ(done.ticks, std::vector{1});
    EXPECT_TRUE(done.isFinished);

    TimeUpdateMgr::S->RemoveObserver(&everySecond);
    // A finished observer has already been dropped, so removing it finds nothing.
    TimeUpdateMgr::S->RemoveObserver(&done);
    EXPECT_TRUE(Logged("This time observer can't be found"));
}

TEST_F(Time, GoesOnWithoutObserversThatAreGone) {
    StartGame();
    int ticks = 0, ends = 0, pauses = 0;
    const Tovin::Run<> count = [&] { ++ticks; };
    TimeDefaultObserver counter(
        3, {}, count, [&] { ++ends; }, [&] { ++pauses; });
    // Gone at the end of this line, before the first tick. It shares the tick callback with
    // counter, so exactly 3 ticks below prove that it gave none.
    TimeUpdateMgr::S->AddObserver(std::make_unique<TimeDefaultObserver>(9, nullptr, count).get());
    TimeUpdateMgr::S->AddObserver(&counter);
    // The pause is told once and costs no tick: all 3 still come.
    TimeUpdateMgr::S->Pause();
    TimeUpdateMgr::S->Resume();
    PassSeconds(10);
    EXPECT_EQ(ticks, 3);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(pauses, 1);
}

TEST_F(Time, AwayIsMadeUpForOnTheLives) {
    const struct {
        // The rest is infinite less away, but not below 0: 20,000 - 10,800 leaves 9200, and 100 -
        // 250 leaves 0.
        double infinite, away, rest;
    } cases[] = {{100, 250, 0}, {100, 40.5, 59}, {20'000, 10'800, 9200}};
    StartGame();
    PassSeconds(2);
    for (const auto& c : cases) {
        // Ends what the round before left over, so the new time doesn't add to it.
        Lives().OverInfiniteTime();
        Lives().StartInfiniteTime(c.infinite);
        TimeUpdateMgr::S->Pause();
        KillAndRestart(c.away);
        EXPECT_NEAR(Lives().infiniteTime, c.rest, 1) << c.away;
        EXPECT_EQ(Lives().isInfiniteTime, c.rest > 0);
        // Offline time stops at 120, so it reaches that value only when the absence was at least
        // as long.
        EXPECT_EQ(OfflineRewardMgr::S->GetOfflineTime() >= 120, c.away >= 120);
        EXPECT_LE(OfflineRewardMgr::S->GetOfflineTime(), 120);
        PassSeconds(2);
    }
    // A clock that was set back gives more.
    Lives().OfflineTimeCheck(-600);
    // 9200 + 600. The tolerance covers the seconds played since.
    EXPECT_NEAR(Lives().infiniteTime, 9800, 4);
}

TEST_F(Time, KnowsANewDayByTheCalendar) {
    StartGame();
    PassSeconds(2);
    EXPECT_FALSE(OfflineRewardMgr::S->IsNewDay()) << "the first start";
    const struct {
        // Minutes count from midnight: 1438 is 23:58 and the next row is 00:01, three minutes
        // later but a new day. The last row has the same day number as the one before, so the
        // month must be compared too.
        int year, month, day, minute;
        bool isNew;
    } starts[] = {
        {2026, 12, 25, 1000, false}, {2026, 12, 31, 1430, true},
        {2026, 12, 31, 1438, false}, {2027, 1, 1, 1, true},
        {2027, 1, 1, 300, false},    {2027, 2, 1, 300, true}, // a month later to the day
    };
    for (const auto& s : starts) {
        PlayUntil(DateTime::Of(s.year, s.month, s.day) + std::chrono::minutes(s.minute));
        // The time service has long stamped the new day.
        EXPECT_EQ(OfflineRewardMgr::S->IsNewDay(), s.isNew) << s.month << "-" << s.day << " " << s.minute;
    }
}

TEST_F(Time, ReadsStampsOfAnyKind) {
    // Equality with Now() holds because the clock stands still between the two calls. Other stamps
    // are seconds since 1970, so 86400 is the second of January.
    EXPECT_EQ(OfflineRewardMgr::GetLastPlayDate("0"), DateTime::Now());
    EXPECT_EQ(OfflineRewardMgr::GetLastPlayDate("86400"), DateTime::Of(1970, 1, 2));
    // Empty, unreadable, too large and negative stamps all end up at the epoch.
    for (const char* text : {"", "soon", "9223372036854775807", "-5"})
        EXPECT_EQ(OfflineRewardMgr::GetLastPlayDate(text), DateTime::UnixEpoch()) << text;
}

TEST_F(Time, SignsInDayByDay) {
    constexpr double kDay = 86'400;
    Tovin::SignSystem::S->InitSignSystem();
    Tovin::SignState& week = Tovin::SignSystem::S->weekSignState();
    for (int day = 0; day < 9; ++day) {
        // Seven days make a round: on the eighth day the index is 0 again, and after nine signed
        // days it is 2.
        EXPECT_EQ(week.signAbleIndex(), day % 7);
        EXPECT_TRUE(week.Sign());
        EXPECT_FALSE(week.Sign());
        // Reads the stored state back, so the check below shows that today's signature was saved
        // and isn't just remembered.
        week.Load();
        EXPECT_FALSE(week.isSignAble()) << "today is signed";
        Engine::Clock::Advance(kDay);
        week.Load();
    }
    EXPECT_EQ(week.signAbleIndex(), 2);
    // This day passes without a signature, which breaks the row and sends the index back to 0.
    Engine::Clock::Advance(kDay);
    week.Load();
    EXPECT_EQ(week.signAbleIndex(), 0) << "a day was missed";
    week.Reset2NextSignDay();
    EXPECT_FALSE(week.isSignAble());

    Engine::Settings::SetText("sign_key_week_1298", "25.12.2026");
    week.Load();
    EXPECT_EQ(week.signAbleIndex(), 0);
}

// Nothing waits until the clock is caught up with.
TEST_F(Time, GoesOnAfterAClockThatWasAhead) {
    StartGame();
    PassSeconds(2);
    // Signing and losing a life 300 days ahead leaves stamps in the future once the clock is set
    // back.
    Engine::Clock::DriveByHand(kStart + 300 * Engine::Clock::kTicksPerDay);
    PassSeconds(62);
    Tovin::SignState& week = Tovin::SignSystem::S->weekSignState();
    EXPECT_TRUE(week.Sign());
    Lives().AddLife(-1);
    const double recovery = Lives().recoverLifeTime;
    GameDataMgr::S->Save();

    Engine::Clock::DriveByHand(kStart);
    KillAndRestart();
    EXPECT_TRUE(OfflineRewardMgr::S->IsNewDay());
    // Counted from the future stamp, the wait would be longer by the 300 days; it must not exceed
    // what was left before.
    EXPECT_LE(Lives().recoverLifeTime, recovery);
    Tovin::SignState& again = Tovin::SignSystem::S->weekSignState();
    EXPECT_FALSE(again.isSignAble()) << "that counts for today";
    Engine::Clock::Advance(86'400);
    again.Load();
    // The signature given ahead of time still counts as the first day, so the row goes on.
    EXPECT_EQ(again.signAbleIndex(), 1);
}

TEST_F(Time, SignsFollowTheCalendarByThemselves) {
    // Static, so the handler can use it without a capture; it therefore needs the reset below.
    static int changes;
    changes = 0;
    Tovin::SignSystem::S->InitSignSystem();
    Tovin::EventSystem::S->Register(Tovin::EngineEventID::OnSignStateChange,
                                    Tovin::OnEvent([](int, Tovin::Args) { ++changes; }));
    StartGame();
    Tovin::SignSystem::S->weekSignState().Sign();
    PassSeconds(70);
    // Neither signing nor time within the same day sends the event.
    EXPECT_EQ(changes, 0);
    // Twelve hours lead past midnight. No Load is called here: the running game has to notice the
    // new day, and tells of it once.
    Engine::Clock::Advance(12 * 3600);
    PassSeconds(70);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(Tovin::SignSystem::S->weekSignState().signAbleIndex(), 1);
}
