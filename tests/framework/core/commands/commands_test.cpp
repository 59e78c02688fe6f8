/*
 * Checks in which order a sequence starts its commands and when it reports its own end. A Step
 * writes its letter on starting and stays open until FinishCommand(), so a test decides when each
 * one ends. The listener on show adds a dot once the whole sequence is through.
 */
#include <gtest/gtest.h>

#include "framework/core/commands/command_group.h"
#include "framework/core/commands/command_sequence.h"

using namespace Tovin;

namespace {

std::string s_Heard;

class Step final : public CommandNode {
public:
    explicit Step(char name, bool endsAtOnce = false) : m_Name(name), m_EndsAtOnce(endsAtOnce) {}
    void Start() override {
        s_Heard += m_Name;
        if (m_EndsAtOnce) FinishCommand();
    }

private:
    char m_Name;
    bool m_EndsAtOnce;
};

class Commands : public testing::Test {
protected:
    Commands() {
        s_Heard.clear();
        show.SetCommandNodeEventListener([](CommandNode&) { s_Heard += '.'; });
    }
    std::shared_ptr<Step> a = std::make_shared<Step>('a'), b = std::make_shared<Step>('b'),
                          c = std::make_shared<Step>('c'), d = std::make_shared<Step>('d');
    CommandSequence show;
};

TEST_F(Commands, FollowEachOtherAndRunTogetherWhereJoined) {
    show.Append(a).Append(b).Join(c).Append(d);
    show.Start();
    EXPECT_EQ(s_Heard, "a");
    a->FinishCommand();
    EXPECT_EQ(s_Heard, "abc");
    // b runs together with c and is still open, so d has to wait.
    c->FinishCommand();
    EXPECT_EQ(s_Heard, "abc");
    b->FinishCommand();
    d->FinishCommand();
    EXPECT_EQ(s_Heard, "abcd.");
}

TEST_F(Commands, MayBeginWithJoinedOnesAndNest) {
    const auto inner = std::make_shared<CommandSequence>();
    inner->Append(b).Append(c);
    show.Join(a).Join(inner);
    show.Start();
    // inner counts as one command beside a: its b starts now, its c only after b, and show ends
    // when c does.
    EXPECT_EQ(s_Heard, "ab");
    a->FinishCommand();
    b->FinishCommand();
    c->FinishCommand();
    EXPECT_EQ(s_Heard, "abc.");
}

TEST_F(Commands, MayEndWithinTheirStart) {
    // x is over before y has even started, yet z must still wait for both. The second Start()
    // shows that a sequence can run again.
    show.Append(std::make_shared<Step>('x', true))
        .Join(std::make_shared<Step>('y', true))
        .Append(std::make_shared<Step>('z', true));
    show.Start();
    EXPECT_EQ(s_Heard, "xyz.");
    show.Start();
    EXPECT_EQ(s_Heard, "xyz.xyz.");
}

TEST_F(Commands, EndAtOnceWhereThereIsNothingToDo) {
    show.Start();
    CommandGroup group;
    group.SetCommandNodeEventListener([](CommandNode&) { s_Heard += '!'; });
    group.Start();
    EXPECT_EQ(s_Heard, ".!");
}

} // namespace
