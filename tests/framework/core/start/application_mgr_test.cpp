/*
 * Checks how the application root starts the game and passes on the engine's pause, focus and quit
 * calls, and how the app loop runs its callbacks. Everything that is called adds to one string,
 * which TakeSteps returns and empties. An event appears there as its number less 1000000, followed
 * by + or - for its bool argument, so "4+ 5+" is a pause and its after-event.
 */
#include "framework/core/start/abstract_application_mgr.h"

#include "framework/core/events/event_system.h"
#include "framework/core/start/app_loop_mgr.h"
#include "tests/support/framework_test.h"

using namespace Tovin;
using Engine::Application;

namespace {

std::string s_Steps;
std::string TakeSteps() { return std::exchange(s_Steps, ""); }

class Root : public AbstractApplicationMgr<Root> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[App]/Root"};

protected:
    void InitThirdLibConfig() override { s_Steps += "libraries "; }
    void InitAppEnvironment() override { s_Steps += "environment "; }
    void StartGame() override { s_Steps += "game "; }
};

class Late : public TMonoSingleton<Late> {};

class ApplicationMgrTest : public FrameworkTest {
protected:
    ApplicationMgrTest() {
        TakeSteps();
        for (const auto key :
             {EngineEventID::OnApplicationFocusChange, EngineEventID::OnApplicationPauseChange,
              EngineEventID::OnAfterApplicationPauseChange, EngineEventID::OnAfterApplicationFocusChange,
              EngineEventID::OnApplicationQuit}) {
            EventSystem::S->Register(key, [](int heard, Args args) {
                s_Steps += std::to_string(heard - 1000000);
                s_Steps += args.Count() == 0 ? " " : args.Get<bool>(0) ? "+ " : "- ";
            });
        }
        // Asking for S creates the root. Its start methods don't run yet; they wait for the first
        // frame.
        EXPECT_TRUE(Root::S);
    }
};

class Loop : public FrameworkTest {
protected:
    static std::string StepOnce() {
        TakeSteps();
        Step();
        return TakeSteps();
    }
    void A() { s_Steps += "a"; }
    void B() {
        s_Steps += "b";
        // A test that leaves onB unset would otherwise throw here, as calling an empty
        // std::function does.
        if (onB) onB();
    }
    void C() { s_Steps += "c"; }
    std::function<void()> onB;
    Tovin::Run<> a = Bind<&Loop::A>(this), b = Bind<&Loop::B>(this), c = Bind<&Loop::C>(this);
};

} // namespace

TEST_F(ApplicationMgrTest, StartsTheGameBeforeTheFirstFrame) {
    EXPECT_EQ(TakeSteps(), "");
    Root::S->onApplicationUpdate = [] { s_Steps += "frame "; };
    Step();
    // All three start methods run within the first frame, before its update callback.
    EXPECT_EQ(TakeSteps(), "libraries environment game frame ");
    EXPECT_TRUE(Logged("Init[I18Mgr]"));
}

TEST_F(ApplicationMgrTest, TurnsTheEnginesCallsIntoEvents) {
    Application::AnnouncePause(true);
    // The same state announced twice is passed on twice; repeats are not filtered out.
    Application::AnnouncePause(true);
    Application::AnnounceFocus(false);
    EXPECT_EQ(TakeSteps(), "4+ 5+ 4+ 5+ 3- 6- ");
    EventSystem::S->Register(EngineEventID::OnApplicationQuit, [](int, Args) {
        // Late is asked for here for the first time, and a singleton must not be created while the
        // application quits, so it comes back empty. Root exists already and can still be reached.
        s_Steps += Late::S ? "late" : Root::S ? "root" : "";
    });
    Application::AnnounceQuit();
    EXPECT_EQ(TakeSteps(), "7 root");
}

TEST_F(ApplicationMgrTest, SavesOnPauseThoughAListenerFails) {
    // The error of this listener is logged and must not hold back the after-event, 5+.
    EventSystem::S->Register(EngineEventID::OnApplicationPauseChange,
                             [](int, Args) { throw std::runtime_error("bad"); });
    Application::AnnouncePause(true);
    EXPECT_EQ(TakeSteps(), "4+ 5+ ");
    EXPECT_TRUE(Logged("bad"));
}

TEST_F(Loop, RunsItsCallbacksInOrder) {
    auto& list = AppLoopMgr::S->onUpdate;
    for (const auto& callback : {a, b, c, a}) list.Add(callback);
    EXPECT_EQ(StepOnce(), "abca");
    // Of two equal callbacks the last one goes; taking out the first would leave "bca".
    list.Remove(a);
    EXPECT_EQ(StepOnce(), "abc");
    // b removes itself and c in the middle of a round. That round still runs c, because it works
    // with the callbacks it started with.
    onB = [&] {
        list.Remove(b);
        list.Remove(c);
    };
    EXPECT_EQ(StepOnce(), "abc") << "a change counts from the next frame";
    EXPECT_EQ(StepOnce(), "a");
}

TEST_F(Loop, EndsTheRoundWhenACallbackThrows) {
    onB = [] { throw std::runtime_error("clumsy"); };
    for (const auto& callback : {a, b, c}) AppLoopMgr::S->onUpdate.Add(callback);
    EXPECT_EQ(StepOnce(), "ab");
    // The callbacks stay in the list after an error, so the next frame gets just as far and logs
    // it a second time. c is reached in neither.
    EXPECT_EQ(StepOnce(), "ab");
    EXPECT_EQ(
        std::count_if(log.begin(), log.end(), [](auto& line) { return line.find("clumsy") != line.npos; }),
        2);
}
