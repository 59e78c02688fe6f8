/*
 * Checks the resource manager without loaders in between: its queue of coroutine tasks, its lookup
 * by name and type, and the way a resource tells its listeners. Posted tasks run up to eight at a
 * time, and each one that calls back makes room for the next in line. The Jobs used for this note
 * when they start and end when the test says so.
 */
#include "framework/resources/res_mgr.h"
#include "engine/scene/scene_object.h"

#include "framework/resources/res_loader.h"
#include "tests/framework/resources/fake_res.h"
#include "tests/support/framework_test.h"

using namespace Tovin;

namespace {

// A task whose end the test decides through isOver. One that is over from the start skips the wait
// and so finishes within its first step.
class Job : public IEnumeratorTask {
public:
    Job(std::string name, std::vector<std::string>& started) : m_Name(std::move(name)), m_Started(started) {}
    Engine::Routine StartIEnumeratorTask(Run<> finishCallback) override {
        m_Started.push_back(m_Name);
        if (!isOver) co_await Engine::Until([this] { return isOver; });
        // Gives the place back to the manager; without this call the queue would stand still after
        // eight jobs.
        finishCallback();
    }
    bool isOver = false;

private:
    std::string m_Name;
    std::vector<std::string>& m_Started;
};

class ResMgrTest : public FrameworkTest {
protected:
    ResMgrTest() { FakeRes::Register(); }
    void Post(int count, bool areOver) {
        for (int i = 0; i < count; ++i) {
            jobs.push_back(std::make_unique<Job>(std::to_string(jobs.size()), started));
            jobs.back()->isOver = areOver;
            // The manager gets a bare pointer while the fixture stays the owner. A growing vector
            // moves the unique_ptrs but not the Jobs, so the pointer stays valid.
            ResMgr::S->PostIEnumeratorTask(jobs.back().get());
        }
    }
    std::vector<std::string> started;
    std::vector<std::unique_ptr<Job>> jobs;
};

TEST_F(ResMgrTest, RunsEightLoadsAtATimeInOrder) {
    Post(10, false);
    EXPECT_EQ(started.size(), 8u);
    // Jobs "0" to "7" are running. The end of one of them frees one place, which goes to "8", the
    // first in line.
    jobs[5]->isOver = true;
    Step();
    EXPECT_EQ(started.size(), 9u);
    EXPECT_EQ(started.back(), "8");
    for (auto& job : jobs) job->isOver = true;
    Step(2);
    EXPECT_EQ(started.back(), "9");

    // Each job frees its place before the next needs it, so all twenty start without a step: 10 +
    // 20 = 30.
    Post(20, true);
    EXPECT_EQ(started.size(), 30u) << "what ends in its first step needs no frame";
}

TEST_F(ResMgrTest, KnowsResourcesByExactName) {
    const Ref<IRes> small = ResMgr::S->GetRes("Fake:a", true);
    EXPECT_NE(small, ResMgr::S->GetRes("Fake:A", true));
    EXPECT_EQ(small, ResMgr::S->GetRes("Fake:a"));
    EXPECT_FALSE(ResMgr::S->GetRes("Fake:b"));

    small->LoadSync();
    EXPECT_TRUE(ResMgr::S->GetAsset<Engine::TextAsset>("Fake:a"));
    // The fake's asset is a TextAsset, so asking for another type gives nothing rather than a
    // wrong cast.
    EXPECT_FALSE(ResMgr::S->GetAsset<Engine::SceneObject>("Fake:a"));
    EXPECT_FALSE(ResMgr::S->GetAsset<Engine::TextAsset>("Fake:b"));
}

TEST_F(ResMgrTest, ListenersHearOnceEvenWhenOneOfThemThrows) {
    std::string heard;
    const auto note = [&](char c) {
        return ResListener([&heard, c](bool result, const Ref<IRes>&) {
            heard += c;
            heard += result ? '+' : '-';
        });
    };
    const Ref<IRes> res = ResMgr::S->GetRes("Fake:a", true);
    res->AddRef();
    const ResListener removed = note('x');
    res->RegisteResListener(
        [&](bool, const Ref<IRes>&) { throw std::runtime_error("broken listener after" + heard); });
    res->RegisteResListener([&](bool, const Ref<IRes>& of) {
        // Removes a listener that is still waiting for its turn in this very round, so "x" must
        // not be heard.
        of->UnRegisteResListener(removed);
        of->RegisteResListener(note('b'));
    });
    res->RegisteResListener(removed);
    res->RegisteResListener(note('a'));
    res->LoadAsync();
    FakeRes::Get("a").End(false);
    EXPECT_EQ(heard, "a-") << "one added while others hear waits for the next load";
    EXPECT_TRUE(Logged("broken listener"));
    res->LoadAsync();
    FakeRes::Get("a").End(true);
    // "a" is silent this time, as a listener is dropped once it has been told; only "b", added
    // during the first round, answers.
    EXPECT_EQ(heard, "a-b+");
    res->RegisteResListener(note('c'));
    EXPECT_EQ(heard, "a-b+c+") << "at once when it is ready";
}

} // namespace
