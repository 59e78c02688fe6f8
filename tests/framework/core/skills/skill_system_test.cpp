/*
 * Drives a skill system with a skill, a releaser and filters that all write to one string when
 * they are called. Take returns that string and empties it, so a check sees just what happened
 * since the last Take. Skills move on through Update with hand-picked times, so no real frames are
 * needed.
 */
#include "framework/core/skills/skill_system.h"

#include "tests/support/framework_test.h"

using namespace Tovin;

namespace {

std::string s_Heard;
std::string Take() { return std::exchange(s_Heard, ""); }

// Ends itself once its run time reaches lasts. The default of 100 keeps it running in tests that
// remove it some other way.
class Dash final : public AbstractSkill {
public:
    float lasts = 100;

private:
    void OnSkillRelease() override { s_Heard += "begin "; }
    void OnSkillUpdate(float) override {
        s_Heard += "run ";
        if (runTime() >= lasts) StopSelf();
    }
    // Stopping again during removal must not start a second removal; the tests expect a single
    // "end" here.
    void OnSkillRemove() override {
        s_Heard += "end ";
        StopSelf(); // once more, as a careless skill may
    }
};

class Hero final : public Object, public ISkillReleaser {
    void OnSkillRelease(ISkill&) override { s_Heard += "released "; }
    void OnSkillRemove(ISkill&) override { s_Heard += "removed "; }
};

class Filter final : public Object, public ISkillReleaseFilter {
public:
    Filter(char name, bool allows) : m_Name(name), m_Allows(allows) {}
    bool CheckSkillReleaseAble(ISkill&, const Ref<ISkillReleaser>&) override {
        s_Heard += m_Name;
        return m_Allows;
    }

private:
    char m_Name;
    bool m_Allows;
};

class SkillSystem : public FrameworkTest {
protected:
    SkillSystem() {
        Take();
        SkillInfo::ResetSkillID();
    }
    // Members are destroyed in reverse order, so the skill and the hero go before the system does.
    AbstractSkillSystem system;
    Hero hero;
    Dash dash;
};

TEST_F(SkillSystem, RunsASkillUntilItStopsItself) {
    dash.lasts = 0.5f;
    EXPECT_TRUE(system.ReleaseSkill(&dash, &hero));
    EXPECT_EQ(dash.skillInfo()->m_SkillID, 1);
    // A skill that is running can't be released again, and the refused try uses up no number: the
    // next release gets 2.
    EXPECT_FALSE(system.ReleaseSkill(&dash, &hero));
    EXPECT_EQ(Take(), "begin released ");

    system.Update(0.3f);
    system.SetIsPause(true);
    // Time doesn't count during a pause. The two updates around it add up to 0.6, which passes the
    // limit of 0.5 in the second one.
    system.Update(1);
    system.SetIsPause(false);
    EXPECT_EQ(Take(), "run ");
    system.Update(0.3f);
    EXPECT_EQ(Take(), "run end removed ");
    system.Update(0.3f);
    EXPECT_EQ(Take(), "");

    EXPECT_TRUE(system.ReleaseSkill(&dash));
    EXPECT_EQ(dash.skillInfo()->m_SkillID, 2);
    EXPECT_EQ(dash.runTime(), 0);
}

TEST_F(SkillSystem, AsksTheNewestFilterFirst) {
    Filter a('a', true), b('b', false);
    system.RegisterSkillFilter(&a);
    system.RegisterSkillFilter(&b);
    // The second registration is ignored, as one UnRegisterSkillFilter is enough to get rid of b.
    system.RegisterSkillFilter(&b);
    EXPECT_FALSE(system.ReleaseSkill(&dash));
    // The refusal of b settles it, so a is not asked.
    EXPECT_EQ(Take(), "b");
    system.UnRegisterSkillFilter(&b);
    EXPECT_TRUE(system.ReleaseSkill(&dash));
    EXPECT_EQ(Take(), "abegin ");
}

TEST_F(SkillSystem, RemovesByReleaserAndForgetsWhatIsGone) {
    Dash other;
    {
        Dash lost;
        system.ReleaseSkill(&lost);
        system.ReleaseSkill(&dash, &hero);
        system.ReleaseSkill(&other);
        Take();
    }
    // The skill destroyed at the end of the block is dropped without a call, and dash goes with
    // its releaser. That leaves other, which accounts for the single "run" below.
    system.RemoveSkillByReleaser(&hero);
    EXPECT_EQ(Take(), "end removed ");
    system.Update(1);
    EXPECT_EQ(Take(), "run ");
    system.RemoveAllSkill();
    // There is no "removed", because other was released without a releaser.
    EXPECT_EQ(Take(), "end ");
}

} // namespace
