/*
 * Steps a start process frame by frame and compares the order in which its stages begin, run and
 * end. A stage finishes after a given number of runs, and a process creates one stage for each
 * number in a static list. Make fills that list before it adds the process to the owner, since the
 * process is created there and can't be given the numbers directly.
 */
#include "framework/core/start/abstract_start_process.h"
#include "engine/scene/scene_object.h"

#include "framework/core/actors/abstract_actor.h"
#include "tests/support/framework_test.h"

using namespace Tovin;

namespace {

std::string s_Heard;

class Stage : public ExecuteNode {
public:
    explicit Stage(std::string name, int polls) : m_Name(std::move(name)), m_Polls(polls) { SetTips(m_Name); }
    void OnBegin() override {
        Note("begin");
        SetIsFinish(m_Polls == 0);
    }
    void OnExecute() override {
        Note("run");
        SetProgress(0.5f);
        // A stage that is finished in OnBegin is still run once and gets to -1 here, so the check
        // can't be for 0 alone.
        if (--m_Polls <= 0) SetIsFinish(true);
    }
    void OnEnd() override { Note("end"); }

private:
    void Note(const std::string& what) { s_Heard += what + " " + m_Name + ", "; }
    std::string m_Name;
    int m_Polls;
};

class Process : public AbstractStartProcess {
public:
    static inline std::vector<int> s_Polls;

protected:
    void InitExechuteContainer() override {
        for (size_t i = 0; i < s_Polls.size(); ++i) {
            Append(std::make_unique<Stage>(std::to_string(i), s_Polls[i]));
        }
        // The container has to leave out an empty node. Counted as a sixth stage, it would spoil
        // the progress of 0.5 expected for five.
        Append(nullptr);
    }
};

class Owner : public AbstractModuleMgr {};

class StartProcessTest : public FrameworkTest {
protected:
    Ref<Process> Make(std::vector<int> polls) {
        s_Heard.clear();
        Process::s_Polls = std::move(polls);
        return owner->AddMonoCom<Process>();
    }
    std::string StepOnce() {
        s_Heard.clear();
        Step();
        return s_Heard;
    }
    const Ref<Owner> owner = SceneObject::Create("owner")->Add<Owner>();
};

} // namespace

TEST_F(StartProcessTest, RunsItsStepsOneAfterAnother) {
    const auto process = Make({2, 0, 1});
    // The listener looks the process up in its owner, so it also shows that it is called before
    // the process is removed.
    process->SetFinishListener([&] { s_Heard += owner->GetCom<Process>() ? "finished" : "too late"; });
    EXPECT_EQ(s_Heard, "");
    EXPECT_EQ(StepOnce(), "begin 0, run 0, ");
    // The end of one stage and the beginning of the next share a frame, but the new stage first
    // runs in the frame after.
    EXPECT_EQ(StepOnce(), "run 0, end 0, begin 1, ");
    EXPECT_EQ(StepOnce(), "run 1, end 1, begin 2, ") << "finished as it began, yet run once";
    EXPECT_EQ(StepOnce(), "run 2, end 2, finished");
    EXPECT_TRUE(Logged("#BaseStartProcess: OnAllExecuteNodeEnd"));
    EXPECT_FALSE(process);
    // A finished process takes itself off its owner, and the next frame has nothing left to run.
    EXPECT_FALSE(owner->GetCom<Process>());
    EXPECT_EQ(StepOnce(), "");
}

TEST_F(StartProcessTest, ReportsItsProgress) {
    const auto process = Make({1, 1, 9, 1, 1});
    std::string tips;
    float heard = 0;
    process->executeContainer()->On_ExecuteTipsEvent = [&](const std::string& text) { tips += text; };
    process->executeContainer()->On_ExecuteScheduleEvent = [&](float progress) { heard = progress; };
    Step(3);
    // After three frames two stages are done and the third reports a half, so the total is 2.5 / 5
    // = 0.5.
    EXPECT_FLOAT_EQ(process->totalSchedule(), 0.5f);
    EXPECT_FLOAT_EQ(heard, 0.5f);
    EXPECT_EQ(tips, "012");
}

// With no stages there is nothing to finish: the process stays on its owner, and its progress is
// 0.
TEST_F(StartProcessTest, WithoutStepsNeverEnds) {
    const auto process = Make({});
    Step(3);
    EXPECT_TRUE(process);
    EXPECT_EQ(process->totalSchedule(), 0);
}
