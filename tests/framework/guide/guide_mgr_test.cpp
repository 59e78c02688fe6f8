/*
 * Plays small guides written as table rows and checks in which order their steps start, pause and
 * end. A test fills both tables, calls Start, then moves things on with Flag::Set and Do::End and
 * reads the notes from Heard, where each Take returns what came since the last one. Kill followed
 * by Start imitates a restart of the game, which keeps saved progress and drops the rest. The last
 * test mixes all these actions at random and checks rules that must hold after each of them.
 */
#include "engine/base/random.h"
#include "engine/scene/scene_object.h"
#include "tests/framework/guide/guide_test.h"

using namespace Tovin;

namespace {

using GuideMgrTest = GuideTest;

TEST_F(GuideMgrTest, LeadsThroughTheStepsAndRemembersTheGuide) {
    Guides("1\tFlag:go\t\t0\t\n");
    // Step 102 names 101 in RequireStepId, so c can't start together with a and b.
    Steps(
        "101\t1\tEmptyTrigger\tDo:a;Do:b\t\t0\t0\n"
        "102\t1\tEmptyTrigger\tDo:c\t\t101\t0\n");
    Start();
    EXPECT_FALSE(IsGuiding(1));
    Flag::Set("go", true);
    EXPECT_TRUE(IsGuiding(1));
    EXPECT_EQ(Heard::Take(), "+a +b");
    Flag::Set("go", false);
    EXPECT_TRUE(IsGuiding(1)) << "a guide that has begun goes on";

    // One command that ends its step ends the others of that step too: a is finished although
    // nobody ended it, and then 102 starts.
    Do::End("b");
    EXPECT_EQ(Heard::Take(), "-a -b +c");
    EXPECT_FALSE(IsDone(1));
    Do::End("c");
    // The guide's own trigger is stopped before the last command hears of its end. It was still
    // listening while the guide ran.
    EXPECT_EQ(Heard::Take(), "stop go -c");
    EXPECT_TRUE(IsDone(1));
    EXPECT_FALSE(IsGuiding(1));

    // The flag is raised before Start, so the finished state that was saved is the one thing that
    // keeps the guide from starting again.
    Kill();
    Flag::Set("go", true);
    Start();
    EXPECT_EQ(Heard::Take(), "") << "it never comes back";
}

TEST_F(GuideMgrTest, SuspendsAStepWhileItsTriggerIsNotReady) {
    Guides("1\tEmptyTrigger\t\t0\t\n");
    Steps("101\t1\tFlag:shop\tDo:a\t\t0\t0\n");
    Start();
    // Several rounds show that a suspended step keeps listening to its trigger and starts anew
    // each time. The guide itself goes on meanwhile.
    for (int i = 0; i < 3; ++i) {
        Flag::Set("shop", true);
        EXPECT_EQ(Heard::Take(), "+a");
        Flag::Set("shop", false);
        EXPECT_EQ(Heard::Take(), "~a");
    }
    EXPECT_TRUE(IsGuiding(1));
}

TEST_F(GuideMgrTest, SuspendsAStepWhoseTargetVanishes) {
    for (const bool isDestroyed : {true, false}) {
        Guides("1\tEmptyTrigger\t\t0\t\n");
        Steps("101\t1\tFlag:shop\tDo:a\t\t0\t0\n");
        // Raised before Start, so that a is already running when the test looks it up in
        // s_Running.
        Flag::Set("shop", true);
        Start();
        const auto button = SceneObject::Create("Button");
        Do::s_Running.at("a")->Watch(button);
        // A frame with the target still present must not suspend anything.
        Step();
        EXPECT_EQ(Heard::Take(), "+a");
        if (isDestroyed) Engine::Destroy(button);
        else button->SetActive(false);
        Step(3);
        EXPECT_EQ(Heard::Take(), "~a");
        // The flag was up all the time. Setting it again calls the listener once more, and that
        // starts the step again.
        Flag::Set("shop", true);
        EXPECT_EQ(Heard::Take(), "+a") << "the next time it is called for";
        Kill();
        Heard::Take();
    }
}

TEST_F(GuideMgrTest, FinishingAStepFinishesThoseBeforeIt) {
    Guides("1\tEmptyTrigger\t\t0\t\n");
    // 101 and 102 require no other step and start together, while 103 waits for its flag. Ending
    // 102 closes 101 as well, but 103 is still open and so is the guide.
    Steps(
        "101\t1\tEmptyTrigger\tDo:a\t\t0\t0\n"
        "102\t1\tEmptyTrigger\tDo:b\t\t0\t0\n"
        "103\t1\tFlag:late\tDo:c\t\t0\t0\n");
    Start();
    EXPECT_EQ(Heard::Take(), "+a +b") << "side by side";
    Do::End("b");
    EXPECT_EQ(Heard::Take(), "-a -b");
    EXPECT_FALSE(IsDone(1));
}

TEST_F(GuideMgrTest, ResumesBehindTheLastKeyStep) {
    Guides("1\tEmptyTrigger\t\t0\t\n");
    // Each step made here requires the one numbered just below it, so 102 waits for 101. The first
    // step requires none and is written out by hand.
    const auto step = [](int id, const char* name, bool isKey) {
        return Format("{0}\t1\tEmptyTrigger\tDo:{1}\t\t{2}\t{3}\n", id, name, id - 1, isKey ? 1 : 0);
    };
    Steps("101\t1\tEmptyTrigger\tDo:a\t\t0\t1\n" + step(102, "b", false) + step(103, "c", true) +
          step(104, "d", false));
    struct Case {
        std::string ended, then;
        int keyStep;
    };
    // Progress is kept at key steps, here 101 and 103. After "ab" the saved step is still 101, so
    // b is played again; after "abc" it is 103 and the guide goes on with d.
    for (const Case& c : {Case{"", "+a", 0}, {"a", "+b", 101}, {"ab", "+b", 101}, {"abc", "+d", 103}}) {
        // The settings are emptied before Kill, because Kill creates the new record and that one
        // must begin without the progress of the case before.
        Engine::Settings::DeleteAll();
        Kill();
        Start();
        // The braces make a string of one letter from the char.
        for (const char name : c.ended) Do::End({name});
        EXPECT_EQ(KeyStep(1), c.keyStep) << c.ended;
        Kill();
        Heard::Take();
        Start();
        EXPECT_EQ(Heard::Take(), c.then) << c.ended;
    }
}

TEST_F(GuideMgrTest, EndsAGuideThatWasKilledBetweenItsLastStepAndItsEnd) {
    Guides("1\tFlag:never\t\t0\t\n2\tEmptyTrigger\t\t1\t\n");
    Steps("101\t1\tEmptyTrigger\tDo:a\t\t0\t1\n201\t2\tEmptyTrigger\tDo:b\t\t0\t0\n");
    // 101 is the last step of guide 1, but the guide isn't marked as finished. Start has to close
    // it although its trigger "never" stays down, or guide 2 would wait for good.
    DataRecord::S->SetInt("guidekey_1", 101);
    Start();
    EXPECT_TRUE(IsDone(1));
    EXPECT_EQ(Heard::Take(), "+b") << "the guide that waited for it";
}

TEST_F(GuideMgrTest, ReleasesGuidesThatWaitForOthers) {
    // 2 is jumped over, 3 can't start, 4 is over at once; each waits for the one before.
    Guides(
        "5\tEmptyTrigger\t\t4\t\n"
        "4\tEmptyTrigger\t\t3\t\n"
        "3\t\t\t2\t\n"
        "2\tFlag:x\t\t1\tEmptyTrigger\n"
        "1\tEmptyTrigger\t\t0\t\n");
    // Guides 2 and 3 have no steps at all. The guides are listed from last to first, so the order
    // of the rows can't help the chain along.
    Steps(
        "101\t1\tEmptyTrigger\tDo:a\t\t0\t0\n401\t4\tEmptyTrigger\tDo:b,now\t\t0\t0\n"
        "501\t5\tEmptyTrigger\tDo:c\t\t0\t0\n");
    Start();
    EXPECT_EQ(Heard::Take(), "+a");
    // Ending a lets the whole chain run within this one call: 2 and 3 are passed over, 4 starts
    // and ends, and 5 starts.
    Do::End("a");
    EXPECT_EQ(Heard::Take(), "-a +b -b +c");
    for (const int guide : {1, 2, 3, 4}) EXPECT_TRUE(IsDone(guide)) << guide;
    EXPECT_FALSE(IsGuiding(4)) << "it was over before it was listed";
    EXPECT_TRUE(IsGuiding(5));
}

TEST_F(GuideMgrTest, DoesntBeginWhatStandsBehindACommandThatEndsTheStep) {
    Guides("1\tEmptyTrigger\t\t0\t\n");
    // b calls FinishStep from within its own OnStart, while the commands of the step are still
    // being started. The start must stop there: a and b are finished, and EventPauseCommand isn't
    // begun.
    Steps(
        "101\t1\tEmptyTrigger\tDo:a;Do:b,now;EventPauseCommand\t\t0\t0\n"
        "102\t1\tEmptyTrigger\tDo:c\t\t101\t0\n");
    Install();
    Start();
    EXPECT_EQ(Heard::Take(), "+a +b -a -b +c");
    EXPECT_EQ(UIMgr::S->topPanelHideMask(), PanelHideMask::None) << "nobody would ever lift that";
}

TEST_F(GuideMgrTest, LetsACommandSkipTheWholeGuide) {
    Guides("1\tEmptyTrigger\t\t0\t\n");
    Steps("101\t1\tEmptyTrigger\tDo:a\t\t0\t1\n102\t1\tEmptyTrigger\tDo:b\t\t101\t0\n");
    Start();
    const auto step = Do::s_Running.at("a")->guideStep();
    // The true skips the rest of the guide: b doesn't start and the guide counts as done. Step 101
    // is still recorded, being a key step.
    step->guide()->OnStepFinish(*step, true);
    EXPECT_EQ(Heard::Take(), "+a -a");
    EXPECT_TRUE(IsDone(1));
    EXPECT_EQ(KeyStep(1), 101);
}

TEST_F(GuideMgrTest, PassesOverBrokenRowsAndSaysWhere) {
    struct Case {
        std::string trigger, command, told;
    };
    const Case cases[] = {
        {"", "Do:x", "guide_step 102: nothing to go by in its Trigger"},
        {"Nobody", "Do:x", "Create Trigger Failed:Nobody (guide_step 102, Trigger)"},
        {"EmptyTrigger", "", "guide_step 102: nothing to go by in its Command"},
        {"EmptyTrigger", "Nobody:1", "Create Command Failed:Nobody (guide_step 102, Command)"},
        // What is left of it would block the game for ever.
        {"EmptyTrigger", "EventPauseCommand;DelayComand:1", "Create Command Failed:DelayComand"},
        {"EmptyTrigger", "UINodeInvisibleTrigger;SpineHandCommand", "Create Command Failed:SpineHandCommand"},
    };
    for (const Case& c : cases) {
        // The broken row stands once in the middle and once at the end. In the middle, step 103,
        // which requires it, must start; at the end, the guide must be done.
        for (const bool isLast : {false, true}) {
            Engine::Settings::DeleteAll();
            Kill();
            Heard::Take();
            // CountLogged must find the message exactly once, so lines from earlier rounds have to
            // go.
            log.clear();
            Guides("1\tEmptyTrigger\t\t0\t\n");
            Steps("101\t1\tEmptyTrigger\tDo:a\t\t0\t0\n102\t1\t" + c.trigger + "\t" + c.command +
                  "\t\t101\t0\n" + (isLast ? "" : "103\t1\tEmptyTrigger\tDo:b\t\t102\t0\n"));
            Start();
            Do::End("a");
            EXPECT_EQ(Heard::Take(), isLast ? "+a -a" : "+a -a +b") << c.told;
            EXPECT_EQ(IsDone(1), isLast) << c.told;
            EXPECT_EQ(CountLogged(c.told), 1) << c.told;
        }
    }
}

TEST_F(GuideMgrTest, ReportsSteps) {
    struct Reports : IDataAnalysis {
        void CustomEvent(const std::string& id, const std::string& label) override {
            Heard::Note(id + ":" + label);
        }
    };
    ServicesAbove::Install(std::make_unique<Reports>());
    EventSystem::S->Register(EngineEventID::OnGuideIdChange, [](int, Args args) {
        Heard::Note("guide " + std::to_string(args.Get<int>(0)));
    });
    Guides("7\tEmptyTrigger\t\t0\t\n");
    Steps("701\t7\tEmptyTrigger\tDo:a\t\t0\t0\n");
    Start();
    Do::End("a");
    // The start is reported before the first command begins and the finish after the last one has
    // ended.
    EXPECT_EQ(Heard::Take(), "guide 7 Guide:Start_701 +a -a Guide:Finish_701");
    // Takes the service out again, as it would otherwise stay installed after this test.
    ServicesAbove::Install(std::unique_ptr<IDataAnalysis>());
}

// Whatever the player does, and however often the game is killed, no command is left running without its
// step, no progress is lost, and in the end all guides come to their end.
TEST_F(GuideMgrTest, SurvivesEverythingAtAnyMoment) {
    Guides("1\tFlag:a\t\t0\t\n2\tFlag:b;Flag:c\t\t1\t\n3\tEmptyTrigger\t\t2\tFlag:d\n4\tFlag:d\t\t0\t\n");
    // The rows mix key steps, a trigger that can't be created (104) and commands that end at once
    // (105 and 202). Each command has its own letter, because s_Running holds one command per
    // name.
    Steps(
        "101\t1\tFlag:b\tDo:k;Do:l\t\t0\t1\n102\t1\tFlag:c\tDo:m\t\t101\t0\n103\t1\tFlag:a\tDo:n\t\t0\t1\n"
        "104\t1\tNobody\tDo:o\t\t103\t0\n105\t1\tFlag:d\tDo:p,now\t\t104\t0\n"
        "201\t2\tEmptyTrigger\tDo:q\t\t0\t0\n202\t2\tFlag:a\tDo:r,now;Do:s\t\t201\t1\n"
        "301\t3\tFlag:c\tDo:t\t\t0\t0\n401\t4\tFlag:a;Flag:b\tDo:u\t\t0\t0\n402\t4\tFlag:c\tDo:"
        "v\t\t401\t1\n");
    const std::vector<std::string> flags{"a", "b", "c", "d"};
    for (uint64_t seed = 1; seed <= 60; ++seed) {
        // The whole run follows from the seed, so a failure can be repeated from the seed in its
        // message.
        uint64_t random = seed;
        const auto pick = [&](size_t count) {
            return static_cast<size_t>(Engine::Random::Next(random) % count);
        };
        Engine::Settings::DeleteAll();
        Kill();
        Flag::s_Up.clear();
        Start();
        std::map<int, int> reached;
        for (int i = 0; i < 60; ++i) {
            // Of ten numbers, 0 to 4 flip a flag, 5 to 7 end a running command, 8 lets a frame
            // pass and 9 restarts the game. With no command running, 5 to 7 do nothing.
            const size_t action = pick(10);
            if (action < 5) {
                const std::string& flag = flags[pick(flags.size())];
                Flag::Set(flag, !Flag::s_Up.contains(flag));
            } else if (action < 8 && !Do::s_Running.empty()) {
                Do::End(std::next(Do::s_Running.begin(), static_cast<ptrdiff_t>(pick(Do::s_Running.size())))
                            ->first);
            } else if (action == 8) {
                Step();
            } else if (action == 9) {
                Kill();
                Start();
            }
            for (const auto& [name, command] : Do::s_Running)
                ASSERT_TRUE(command->guideStep() && command->guideStep()->IsActive())
                    << name << ", seed " << seed;
            for (int guide = 1; guide <= 4; ++guide) {
                // 1000 lies above every step number used here, so a finished guide ranks higher
                // than any key step, and one comparison shows that progress never goes back, not
                // even over a restart.
                const int now = IsDone(guide) ? 1000 : KeyStep(guide);
                ASSERT_GE(now, reached[guide]) << "seed " << seed;
                reached[guide] = now;
            }
        }
        // Raises all flags and ends at most one command per round. Forty rounds are plenty for the
        // twelve commands of these tables, so a guide still open afterwards is stuck.
        for (int i = 0; i < 40; ++i) {
            for (const std::string& flag : flags) Flag::Set(flag, true);
            if (!Do::s_Running.empty()) Do::End(Do::s_Running.begin()->first);
        }
        for (int guide = 1; guide <= 4; ++guide) ASSERT_TRUE(IsDone(guide)) << guide << ", seed " << seed;
        ASSERT_TRUE(Do::s_Running.empty());
        // No trigger may go on listening once all guides are done.
        ASSERT_TRUE(Flag::s_Started.empty());
    }
}

} // namespace
