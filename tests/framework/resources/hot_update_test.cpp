/*
 * Runs downloads against a test HTTP server and looks at what ends up in the data folder. The
 * first fixture loads one HotUpdateRes through a loader and gathers the answers in a string. The
 * second publishes a remote table with bundles and takes ResUpdateMgr through its order of calls:
 * AddPackage names the package, CheckUpdate compares tables, StartUpdate fetches what is needed.
 * Between two runs the update record on disk remembers what has already arrived. The last test
 * reads and writes such a record without any server.
 */
#include "engine/assets/text_asset.h"
#include "framework/core/config/project_path_config.h"
#include "framework/resources/bundles/hot_update_res.h"
#include "framework/resources/bundles/res_update_mgr.h"
#include "framework/resources/file_mgr.h"
#include "framework/resources/res_loader.h"
#include "tests/framework/resources/test_bundles.h"
#include "tests/support/http_server.h"

using namespace Tovin;

namespace {

class HotUpdateTest : public BundleTest {
protected:
    // Downloads "config/ads.txt" from the address; "+" or "-" for the listener and "." for the loader.
    void Load(const std::string& url, OnDownloadValidCheck check = {}) {
        heard.clear();
        const std::string name = ResPackageHandler::AssetName2ResName("config/ads.txt");
        // Lets go of what an earlier call added, so that the name and its listener are added
        // afresh for this download.
        loader->ReleaseAllRes();
        loader->Add2Load(name, [this](bool result, const Ref<IRes>&) { heard += result ? "+" : "-"; });
        // Has to stand between Add2Load and LoadAsync: without the first GetRes would find no
        // resource under this name, and the load needs its address and target before it starts.
        ResMgr::S->GetRes<HotUpdateRes>(name)->SetUpdateInfo(dataFolder.Path() + "/Res/config/ads.txt", url,
                                                             10, check);
        loader->LoadAsync([this] { heard += "."; });
    }
    std::string Result() {
        // The loader's "." comes after the listener's sign, so a string that ends with it is
        // complete: "+." is a success, "-." a failure.
        EXPECT_TRUE(StepUntil([this] { return heard.ends_with('.'); }));
        return heard;
    }

    HttpServer server;
    std::string heard;
    Ref<ResLoader> loader = ResLoader::Allocate("Test");
};

TEST_F(HotUpdateTest, ADownloadedFileCountsUntilABetterOneIsThere) {
    Start({}, {{"config/ads.txt", "shipped"}});
    server.Serve("/ads", {.body = "ID new"});
    const OnDownloadValidCheck check = [](std::string_view raw) { return raw.starts_with("ID"); };
    Load(server.Url("/ads"), check);
    EXPECT_EQ(Result(), "+.");
    EXPECT_EQ(FileMgr::S->ReadSync("config/ads.txt"), "ID new");
    // This answer arrives but fails the check, as it doesn't start with "ID". The file from the
    // first download has to survive it.
    server.Serve("/ads", {.body = "<html>"});
    Load(server.Url("/ads"), check);
    EXPECT_EQ(Result(), "-.");
    EXPECT_EQ(FileMgr::S->ReadSync("config/ads.txt"), "ID new");
}

TEST_F(HotUpdateTest, WithoutAnAddressNothingStartsYetTheLoaderEnds) {
    Start({});
    Download("config/ads.txt", "kept");
    Load("");
    // Read without a single step: with an empty address both the failure and the loader's end come
    // inside LoadAsync.
    EXPECT_EQ(heard, "-.");
    EXPECT_TRUE(HasDownload("config/ads.txt"));
}

TEST_F(HotUpdateTest, ReleasedMeanwhileItTellsNobodyAndGoes) {
    Start({});
    server.Serve("/ads", {.body = "x"});
    Load(server.Url("/ads"));
    loader->ReleaseAllRes();
    // Stepping goes on until the manager has dropped the resource, so a belated call to the
    // listener or the loader's end would show in heard by now.
    EXPECT_TRUE(StepUntil([&] { return ResMgr::S->totalResCount() == 0; }));
    EXPECT_EQ(heard, "");
}

class PackageUpdateTest : public BundleTest {
protected:
    PackageUpdateTest() {
        Start({{"panels", {{"a.txt", "old"}}}, {"same", {{"b.txt", "same"}}}});
        ResUpdateConfig::RES_WEB_URL = server.Url("/");
    }
    // The address is static and would otherwise outlast this fixture and its server.
    ~PackageUpdateTest() override { ResUpdateConfig::RES_WEB_URL.clear(); }

    // A newer "panels", a new "extra" and a bundle that is never wanted.
    void Publish() {
        // "same" is shipped but missing from this table; the update must neither count it nor make
        // it unusable.
        const std::vector<TestBundle> bundles{
            {"panels", {{"a.txt", "new"}}}, {"extra", {{"c.txt", "extra"}}}, {"unwanted", {}}};
        server.Serve("/Assets/game/" + kTable, {.body = TableBytes("remote", 200, bundles)});
        for (const TestBundle& bundle : bundles)
            server.Serve("/Assets/" + bundle.name, {.body = bundle.Bytes()});
    }
    bool Check() {
        return Wait([this](ResUpdateMgr::Listener listener) { ResUpdateMgr::S->CheckUpdate(listener); });
    }
    bool Update() {
        return Wait([this](ResUpdateMgr::Listener listener) { ResUpdateMgr::S->StartUpdate(listener); });
    }
    // Hands start a listener and steps until it has answered. The optional keeps "no answer yet"
    // apart from the answer false. The listener refers to a local variable, so it must not be
    // called after Wait has returned.
    template <class Start> bool Wait(Start start) {
        std::optional<bool> answer;
        start([&](bool result) { answer = result; });
        EXPECT_TRUE(StepUntil([&] { return answer.has_value(); }));
        return answer.value_or(false);
    }
    // A missing record reads the same as an empty one.
    std::string Record() const {
        return Engine::Files::ReadWhole(dataFolder.Path() + "/Res/Assets/game/update_config.bin")
            .value_or("");
    }

    HttpServer server;
    // The third argument names bundles to leave out, which is why "unwanted" isn't fetched
    // although the remote table lists it.
    const std::shared_ptr<ResPackage> game =
        std::make_shared<ResPackage>("game", "Assets/", std::vector<std::string>{"unwanted"});
};

TEST_F(PackageUpdateTest, FetchesWhatIsNewOrNewer) {
    Publish();
    int finished = 0;
    // The events are added up, not assigned, so that a second one with a value other than zero
    // would spoil the comparison below.
    ResUpdateMgr::S->AddPackage(game, [&](const ResPackage&, int event) { finished += event; });
    EXPECT_TRUE(Check());
    // These are "panels", whose content changed, and "extra", which wasn't shipped.
    EXPECT_EQ(ResUpdateMgr::S->needUpdateFileCount(), 2);
    EXPECT_TRUE(Update());
    EXPECT_EQ(finished, ResUpdateMgr::RES_UPDATE_EVENT_FINISH);
    EXPECT_EQ(ResUpdateMgr::S->alreadyUpdateFileCount(), 2);
    EXPECT_FALSE(HasDownload("Assets/unwanted"));
    // After a complete update nothing is left on record, whereas the interrupted one in the next
    // test keeps its "panels" entry.
    EXPECT_EQ(Record(), "");

    // From the next start on the new bundles are in use.
    ResMgr::S->ReloadABTable();
    const Ref<ResLoader> loader = ResLoader::Allocate("Test");
    for (const auto& [asset, text] : {std::pair{"a", "new"}, {"b", "same"}, {"c", "extra"}}) {
        EXPECT_EQ(loader->LoadSync(asset).As<Engine::TextAsset>()->Text(), text);
    }
}

TEST_F(PackageUpdateTest, GivesUpAfterAFewAttemptsAndLaterFetchesOnlyTheRest) {
    Publish();
    // Replaces the answer that Publish has just set up, so "panels" arrives while "extra" fails at
    // each attempt.
    server.Serve("/Assets/extra", {.status = 503});
    ResUpdateMgr::S->AddPackage(game);
    EXPECT_TRUE(Check());
    std::optional<bool> answer;
    ResUpdateMgr::S->StartUpdate([&](bool result) { answer = result; });
    const auto failures = [this] {
        return std::count(log.begin(), log.end(), "Update Res Failed:HotUpdateRes:extra");
    };
    // Each round waits for one more failure, then finds no further one 4.9 seconds later. The next
    // 0.2 seconds bring the total to 5.1, enough for the pause to end and the next attempt to
    // begin. After the fourth failure and its pause there is no fifth attempt, and the answer is
    // false.
    for (int attempt = 1; attempt <= 4; ++attempt) {
        EXPECT_TRUE(StepUntil(
            [&] { return failures() == attempt && ResUpdateMgr::S->alreadyUpdateFileCount() == 1; }));
        StepSeconds(4.9);
        EXPECT_EQ(failures(), attempt) << "it pauses first";
        StepSeconds(0.2);
    }
    EXPECT_EQ(answer, false);
    EXPECT_TRUE(Record().starts_with("panels:"));

    Publish();
    // "extra" is served properly again. Clear ends the earlier run, and the new check must count
    // one file instead of two because "panels" has already arrived.
    ResUpdateMgr::S->Clear();
    ResUpdateMgr::S->AddPackage(game);
    EXPECT_TRUE(Check());
    EXPECT_EQ(ResUpdateMgr::S->needUpdateFileCount(), 1);
    EXPECT_TRUE(Update());
}

TEST_F(PackageUpdateTest, TakesOnlyTheFilesOfTheTable) {
    Publish();
    // An earlier download, which a refused answer must not overwrite.
    Download("Assets/panels", "good");
    // A web page, as in a hotel, and a file of the right size with one byte gone wrong.
    server.Serve("/Assets/panels", {.body = "<html>Welcome</html>"});
    std::string damaged = TestBundle{"extra", {{"c.txt", "extra"}}}.Bytes();
    // The length still agrees with the table, so only a look at the content can tell this file
    // from the right one.
    damaged[damaged.size() / 2] ^= 1;
    server.Serve("/Assets/extra", {.body = damaged});
    ResUpdateMgr::S->AddPackage(game);
    EXPECT_TRUE(Check());
    std::optional<bool> answer;
    ResUpdateMgr::S->StartUpdate([&](bool result) { answer = result; });
    EXPECT_TRUE(StepUntil([&] {
        // Moves time on inside the condition, so that the pauses between the attempts pass as
        // well.
        StepSeconds(0.1);
        return answer.has_value();
    }));
    EXPECT_EQ(answer, false);
    EXPECT_TRUE(Logged("Update Res Failed:HotUpdateRes:panels"));
    EXPECT_EQ(Engine::Files::ReadWhole(dataFolder.Path() + "/Res/Assets/panels"), "good");
    EXPECT_FALSE(HasDownload("Assets/extra"));
    EXPECT_EQ(Record(), "");
}

TEST_F(PackageUpdateTest, NeedsNothingWhereTheServerHasNoTable) {
    ResUpdateMgr::S->AddPackage(game);
    // A table that can't be fetched is logged and counts as nothing to update, and the update
    // asked for afterwards still succeeds.
    EXPECT_FALSE(Check());
    EXPECT_TRUE(Logged("Download remote abConfig File Failed."));
    EXPECT_TRUE(Update());
}

TEST(UpdateRecord, KeepsWhatItCanRead) {
    const TemporaryFolder folder;
    Engine::Application::SetDataFolder(folder);
    const ResPackage package("ui/common", "pkg/");
    EXPECT_EQ(package.zipFileName(), "ui_common.zip");
    EXPECT_EQ(package.relativeLocalParentFolder(), "pkg/ui/");
    // The third field of a line becomes the last member of the cell and the fourth the one before
    // it: "a.ab:m1:100:5" is read as {"a.ab", "m1", 5, 100}. "bad" lacks the fields and is skipped
    // without harm to the line above it.
    Engine::Files::WriteWhole(folder.Path() + "/Res/pkg/ui/common/update_config.bin", "a.ab:m1:100:5\nbad\n");
    ResUpdateRecord record(package);
    record.Load();
    // Takes its last two arguments in the order of the file, so the cell holds 1LL << 40 before 7.
    // That number doesn't fit in 32 bits. No call to save follows, yet a second object loads both
    // cells: AddRecord has to write the file itself.
    record.AddRecord("b.ab", "m2", 7, 1LL << 40);
    ResUpdateRecord again(package);
    again.Load();
    EXPECT_EQ(again.updateRecordList(), (std::vector<ResUpdateRecord::RecordCell>{
                                            {"a.ab", "m1", 5, 100}, {"b.ab", "m2", 1LL << 40, 7}}));

    AssetDataTable table;
    again.ModifyAssetDataTable(table);
    EXPECT_EQ(table.GetABUnit("a.ab")->fileSize, 1) << "only known bundles take over the size";
}

} // namespace
