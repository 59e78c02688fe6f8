/*
 * Checks how loaders share, load and release resources, using FakeRes, whose loads a test ends by
 * hand with End or lets end inside the call through endsAtOnce. A loader gathers names with
 * Add2Load and works them off in LoadSync or LoadAsync; FakeRes::loads shows which loads began and
 * in what order. Listeners, strategy and completion callbacks write into one list, and TakeHeard
 * empties it, so each look shows only what came since the last. Many tests are about calls that
 * come back into a loader while it is still busy.
 */
#include "framework/resources/res_loader.h"

#include "tests/framework/resources/fake_res.h"
#include "tests/support/framework_test.h"

using namespace Tovin;

namespace {

class ResLoaderTest : public FrameworkTest {
protected:
    ResLoaderTest() { FakeRes::Register(); }

    // Notes what it hears as "tag:name+" or "tag:name-".
    ResListener Note(const std::string& tag) {
        return [this, tag](bool result, const Ref<IRes>& res) {
            // Cuts off the five characters of "Fake:", so a success of "Fake:a" under the tag "1"
            // reads "1:a+".
            heard.push_back(tag + ":" + res->name().substr(5) + (result ? "+" : "-"));
        };
    }
    Tovin::Run<> NoteEnd(const std::string& tag) {
        return [this, tag] { heard.push_back(tag); };
    }
    std::vector<std::string> TakeHeard() { return std::exchange(heard, {}); }

    std::vector<std::string> heard;
    Ref<ResLoader> loader = ResLoader::Allocate("Test");
    Ref<ResLoader> other = ResLoader::Allocate("Other");
};
using Texts = std::vector<std::string>;

// Tells what a loader reports to its strategy.
class NotingStrategy : public AbstractResLoaderStrategy {
public:
    explicit NotingStrategy(Texts& notes) : m_Notes(notes) {}
    void OnAllTaskFinish(IResLoader&) override { m_Notes.push_back("strategy:all"); }
    void OnSyncLoadFinish(IResLoader&, IRes& res) override {
        m_Notes.push_back("strategy:" + res.name().substr(5));
    }
    void OnAsyncLoadFinish(IResLoader&, IRes& res) override {
        m_Notes.push_back("strategy:" + res.name().substr(5));
    }

private:
    Texts& m_Notes;
};

TEST_F(ResLoaderTest, SharesOneResourceUntilTheLastLoaderLetsGo) {
    loader->Add2Load("Fake:a", Note("1"));
    loader->Add2Load("Fake:a", Note("2"));
    other->Add2Load("Fake:a");
    FakeRes& res = FakeRes::Get("a");
    // Two and not three: a loader holds a resource once however often it adds the name, though
    // both of its listeners are kept.
    EXPECT_EQ(res.refCount(), 2);

    loader->LoadSync();
    EXPECT_EQ(TakeHeard(), (Texts{"1:a+", "2:a+"}));
    // This Ref doesn't keep the asset alive: it turns false below as soon as the last loader has
    // let go.
    const Ref<Object> asset = res.asset();
    EXPECT_EQ(other->LoadSync("Fake:a"), asset);
    EXPECT_EQ(FakeRes::loads, Texts{"a"});

    loader->Recycle2Cache();
    // Time for sweeps, which must spare the resource because the other loader still holds it.
    Step(2);
    EXPECT_TRUE(asset);
    other->ReleaseAllRes();
    EXPECT_FALSE(asset) << "the asset goes with the last reference";
    EXPECT_EQ(&FakeRes::Get("a"), &res) << "the resource only with the next sweep";

    // Wanted again before the sweep: the same one loads anew.
    EXPECT_TRUE(other->LoadSync("Fake:a"));
    EXPECT_EQ(FakeRes::loads, (Texts{"a", "a"}));
    Step();
    EXPECT_EQ(ResMgr::S->totalResCount(), 1);
    other->ReleaseRes("Fake:a");
    Step();
    EXPECT_EQ(ResMgr::S->totalResCount(), 0);
}

TEST_F(ResLoaderTest, RefusesNamesOfNoResource) {
    EXPECT_FALSE(loader->Add2Load(""));
    EXPECT_TRUE(Logged("Res Name Is Null."));
    EXPECT_FALSE(loader->LoadSync("nonsense"));
    EXPECT_TRUE(Logged("Not Find ResCreate For Res:nonsense"));
    EXPECT_TRUE(Logged("Failed to Load Res:nonsense"));
}

TEST_F(ResLoaderTest, LoadsDependenciesFirst) {
    // What follows the first "<" are the dependencies, separated by commas: this one needs "icons"
    // and "fonts".
    loader->Add2Load("Fake:menu<icons,fonts");
    // With false as the last argument the name goes ahead of those already waiting, so "base" and
    // "first<base" are loaded before anything "menu" needs.
    loader->Add2Load("Fake:first<base", {}, false);
    loader->LoadSync();
    EXPECT_EQ(FakeRes::loads, (Texts{"base", "first<base", "icons", "fonts", "menu<icons,fonts"}));

    FakeRes::loads.clear();
    const Texts names{"Fake:a", "Fake:b", "Fake:c"};
    // Names given as a list come out reversed, each being put ahead of the one before it.
    loader->Add2Load(names);
    loader->LoadSync();
    EXPECT_EQ(FakeRes::loads, (Texts{"c", "b", "a"}));
}

TEST_F(ResLoaderTest, TellsListenersThenStrategyThenTheOwner) {
    // Writes into the same list as the listeners, which makes the order between them visible.
    NotingStrategy strategy(heard);
    const Ref<ResLoader> noting = ResLoader::Allocate("Noting", &strategy);
    noting->Add2Load("Fake:a", Note("1"));
    noting->Add2Load("Fake:b<a", Note("1"));
    noting->LoadAsync(NoteEnd("end"));
    // "a" is already loading for the first loader. This one joins in, and a single End answers
    // both.
    other->Add2Load("Fake:a", Note("2"));
    other->LoadAsync(NoteEnd("other end"));
    EXPECT_FALSE(FakeRes::Get("b<a").IsLoading()) << "waits for what it depends on";
    EXPECT_EQ(noting->progress(), 0);

    FakeRes::Get("a").End(true);
    // The other loader wanted only "a" and is done; the first still waits for "b<a" and so reports
    // no end yet.
    EXPECT_EQ(TakeHeard(), (Texts{"1:a+", "2:a+", "strategy:a", "other end"}));
    FakeRes::Get("b<a").End(false);
    EXPECT_EQ(TakeHeard(), (Texts{"1:b<a-", "strategy:b<a", "strategy:all", "end"}));
    EXPECT_FALSE(noting->IsAllResLoadSuccess());
    EXPECT_TRUE(other->IsAllResLoadSuccess());

    // Everything is there: only the owner hears, and at once.
    noting->ReleaseRes("Fake:b<a");
    noting->LoadAsync(NoteEnd("again"));
    EXPECT_EQ(TakeHeard(), Texts{"again"});
}

TEST_F(ResLoaderTest, FailsWhatDependsOnSomethingThatFailed) {
    loader->Add2Load("Fake:menu<theme<icons", Note("1"));
    // "menu" needs "theme<icons", which in turn needs "icons".
    loader->LoadAsync(NoteEnd("end"));
    FakeRes::Get("icons").End(false);
    EXPECT_EQ(TakeHeard(), (Texts{"1:menu<theme<icons-", "end"}));
    EXPECT_FALSE(loader->IsAllResLoadSuccess());
    // Neither dependent has started: the failure passes from "icons" through "theme<icons" up to
    // "menu" within that one End.
    EXPECT_EQ(FakeRes::loads, Texts{"icons"});
}

TEST_F(ResLoaderTest, CompletesOnceWhenLoadsEndInsideTheCall) {
    // All 22 resources, "c<b", "b" and the twenty numbered ones, end while LoadAsync is still
    // working through its list. The completion must come once and only after the last of them.
    FakeRes::endsAtOnce = true;
    loader->Add2Load("Fake:c<b", Note("1"));
    for (int i = 0; i < 20; ++i) loader->Add2Load("Fake:" + std::to_string(i));
    loader->LoadAsync(NoteEnd("end"));
    EXPECT_EQ(TakeHeard(), (Texts{"1:c<b+", "end"}));
    EXPECT_TRUE(loader->IsAllResLoadSuccess());
}

TEST_F(ResLoaderTest, MayBeGivenBackOrFilledByItsOwnListeners) {
    // Refills and restarts the loader while its first round is about to end. The new completion
    // takes the place of the old one, so "end" is never heard and "later end" follows "more".
    const auto add = [&](bool, const Ref<IRes>&) {
        loader->Add2Load("Fake:more", Note("1"));
        loader->LoadAsync(NoteEnd("later end"));
    };
    loader->Add2Load("Fake:a", add);
    loader->LoadAsync(NoteEnd("end"));
    FakeRes::Get("a").End(true);
    EXPECT_TRUE(TakeHeard().empty());
    FakeRes::Get("more").End(true);
    EXPECT_EQ(TakeHeard(), (Texts{"1:more+", "later end"}));

    for (const bool atOnce : {false, true}) {
        // Without a value a load stays open until End is called; true lets it succeed inside the
        // call that starts it.
        FakeRes::endsAtOnce = atOnce ? std::optional(true) : std::nullopt;
        const Ref<ResLoader> leaving = ResLoader::Allocate("Leaving");
        // Gives the loader back while "y" is still outstanding. Neither the listener of "y" nor
        // the completion may be called after that.
        leaving->Add2Load("Fake:x", [&](bool, const Ref<IRes>&) { leaving->Recycle2Cache(); });
        leaving->Add2Load("Fake:y", Note("1"));
        leaving->LoadAsync(NoteEnd("end"));
        if (!atOnce) FakeRes::Get("x").End(true);
        EXPECT_TRUE(TakeHeard().empty());
        EXPECT_FALSE(FakeRes::Get("x").asset());
        // What is let go while it loads can be swept only after the load has ended, so "y" has to
        // end before the step.
        if (!atOnce) FakeRes::Get("y").End(true);
        Step();
        // These are "a" and "more", which the first loader still holds.
        EXPECT_EQ(ResMgr::S->totalResCount(), 2) << "only those of the first half";
    }
}

TEST_F(ResLoaderTest, HoldsOnceWhatItsListenerAddsAgain) {
    other->LoadSync("Fake:a");
    // "a" is ready, so the listener runs inside Add2Load and asks for the same name from there.
    // The count must be 2, one for each loader; a second hold would survive the single ReleaseRes
    // below.
    loader->Add2Load("Fake:a", [&](bool, const Ref<IRes>&) { loader->LoadSync("Fake:a"); });
    EXPECT_EQ(FakeRes::Get("a").refCount(), 2);
    loader->ReleaseRes("Fake:a");
    EXPECT_EQ(FakeRes::Get("a").refCount(), 1);
}

TEST_F(ResLoaderTest, LeavesTheNextOwnerAlone) {
    // Lets each load fail inside the call that starts it, so the listener below runs while the
    // loader is still in its load call.
    FakeRes::endsAtOnce = false;
    for (const bool isSync : {false, true}) {
        const Ref<ResLoader> former = ResLoader::Allocate("Former");
        const ResLoader* const place = former.Get();
        Ref<ResLoader> next;
        const std::string end = isSync ? "s" : "a";
        // Gives the loader back and at once allocates another, which turns out to be the same
        // object under a new owner.
        former->Add2Load("Fake:fails" + end, [&](bool, const Ref<IRes>&) {
            former->Recycle2Cache();
            next = ResLoader::Allocate("Next");
            next->Add2Load("Fake:later" + end, Note("next"));
        });
        FakeRes::loads.clear();
        if (isSync) former->LoadSync();
        else former->LoadAsync(NoteEnd("former end"));
        EXPECT_EQ(next.Get(), place);
        // The old Ref is empty although the object at that address lives on as the next loader.
        EXPECT_FALSE(former);
        // The interrupted load call must not carry on with the new owner's list: "later" isn't
        // started, and the former completion isn't called.
        EXPECT_EQ(FakeRes::loads, Texts{"fails" + end});
        EXPECT_TRUE(TakeHeard().empty());
        next->LoadAsync(NoteEnd("next end"));
        EXPECT_EQ(TakeHeard(), (Texts{"next:later" + end + "-", "next end"}));
    }
}

TEST_F(ResLoaderTest, LoadSyncDoesNotWaitForAnotherLoadersLoad) {
    other->Add2Load("Fake:a");
    other->LoadAsync();
    loader->Add2Load("Fake:a", Note("1"));
    // Comes back empty because the load begun by the other loader is still open. The listener
    // stays registered and hears when that load ends.
    EXPECT_FALSE(loader->LoadSync("Fake:a"));
    EXPECT_TRUE(TakeHeard().empty());
    FakeRes::Get("a").End(true);
    EXPECT_EQ(TakeHeard(), Texts{"1:a+"});
}

TEST_F(ResLoaderTest, ReleasingAStartedLoadDropsOnlyThatCompletion) {
    loader->Add2Load("Fake:a");
    loader->LoadAsync(NoteEnd("end"));
    // The load itself runs on, but the completion that waited for it is dropped and "end" isn't
    // called later either.
    loader->ReleaseRes("Fake:a");
    FakeRes::Get("a").End(true);
    EXPECT_TRUE(TakeHeard().empty());
    Step();
    EXPECT_EQ(ResMgr::S->totalResCount(), 0) << "what everyone left while it loaded goes once it has ended";

    loader->Add2Load("Fake:b");
    loader->LoadAsync(NoteEnd("next"));
    FakeRes::Get("b").End(true);
    EXPECT_EQ(TakeHeard(), Texts{"next"});
}

TEST_F(ResLoaderTest, AFailedLoadMayBeTriedAgain) {
    loader->Add2Load("Fake:a", Note("1"));
    loader->LoadAsync();
    FakeRes::Get("a").End(false);
    // No step follows, so no sweep comes between: the same resource is taken up again and must be
    // able to load after its failure. The first listener has had its answer and doesn't hear the
    // second.
    loader->ReleaseAllRes();
    loader->Add2Load("Fake:a", Note("2"));
    loader->LoadAsync();
    FakeRes::Get("a").End(true);
    EXPECT_EQ(TakeHeard(), (Texts{"1:a-", "2:a+"}));
}

TEST_F(ResLoaderTest, ReleasesNothingOnceTheGameQuits) {
    loader->LoadSync("Fake:a");
    Engine::Application::AnnounceQuit();
    loader->ReleaseAllRes();
    EXPECT_TRUE(FakeRes::Get("a").asset());
}

} // namespace
