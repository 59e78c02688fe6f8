/*
 * Checks how asset names are resolved to bundles through a table that is put together from several
 * packages. A test lays down the shipped bundles with Start, writes further tables below the
 * download folder, and calls ReloadABTable so that they are read in. The lookups, the log and the
 * stored build time then show which table won. Without a time of its own, a shipped table has
 * build time 100, and the numbers in the tests are chosen around that.
 */
#include "framework/resources/bundles/asset_data_table.h"

#include "engine/storage/settings.h"
#include "framework/core/config/project_path_config.h"
#include "tests/framework/resources/test_bundles.h"

using namespace Tovin;
using Engine::Settings;

namespace {

class AssetDataTableTest : public BundleTest {
protected:
    // Resolves in two steps, first the asset's data, then the bundle by the index held in it. A
    // missing asset becomes "unknown", so a failed lookup shows up as a differing string and not
    // as a null access.
    static std::string BundleOf(const std::string& asset) {
        const AssetData* data = AssetDataTable::S->GetAssetData(asset);
        return data ? AssetDataTable::S->GetAssetBundleName(data->assetName(), data->assetBundleIndex())
                    : "unknown";
    }
    static int64_t BuildTimeOf(const std::string& key) {
        const AssetDataTable::Package package = AssetDataTable::S->GetAssetDataPackage(key);
        return package ? package->buildTime() : -1;
    }
};

TEST_F(AssetDataTableTest, TellsWhereAssetsLieWhateverTheCase) {
    // "panels" depends on "common". Its asset is found below by the bare file name: folder and
    // extension are dropped and case is ignored, so "HOMEpanel" hits Main/HomePanel.txt.
    Start({{"panels", {{"Main/HomePanel.txt", ""}}, {"common"}}, {"common", {{"frame.txt", ""}}}});
    EXPECT_EQ(BundleOf("HOMEpanel"), "panels");
    EXPECT_EQ(BundleOf("panels"), "panels") << "a bundle is an entry like its assets";
    EXPECT_EQ(BundleOf("other"), "unknown");
    EXPECT_EQ(AssetDataTable::S->GetAssetData("panels")->assetType(), eResType::kAssetBundle);
    const std::vector<std::string> needed{"common"};
    EXPECT_EQ(AssetDataTable::S->GetAllDependenciesByUrl("panels"), needed);
    EXPECT_EQ(AssetDataTable::S->GetAllDependenciesByUrl(ProjectPathConfig::S->AssetBundleName2Url("panels")),
              needed);
    EXPECT_TRUE(AssetDataTable::S->GetAllDependenciesByUrl("common").empty());
}

TEST_F(AssetDataTableTest, ANewerTableOfOneKeyReplacesTheOlder) {
    Start({{"panels", {}}});
    const auto download = [&](int64_t buildTime, const std::string& bundle) {
        // The calls below write to the same path, so there is one downloaded table at a time to
        // weigh against the shipped one of time 100: 99 loses, 100 and 101 win.
        Download("update/" + kTable, TableBytes("shipped", buildTime, {{bundle, {}}}));
        ResMgr::S->ReloadABTable();
    };
    download(99, "older");
    EXPECT_EQ(BuildTimeOf("shipped"), 100);
    download(100, "same");
    EXPECT_EQ(BundleOf("same"), "same") << "of equal ones the later counts";
    download(101, "newer");
    EXPECT_EQ(BuildTimeOf("shipped"), 101);
    // The newer table takes the place of the whole package, it isn't merged into it, so the
    // shipped bundle is gone from the lookup.
    EXPECT_EQ(BundleOf("panels"), "unknown");
}

TEST_F(AssetDataTableTest, TheEarliestPackageCountsAndOnlyThoseOfTheLanguage) {
    Start({{"panels", {{"a.txt", ""}}}});
    // "a" lies in the shipped table and here, "b" here and in the cn table, "hello" in both
    // language tables. The overlaps show that the earlier package wins, and that en stays out of
    // the search until the language is switched.
    Download("1/" + kTable, TableBytes("extra", 5, {{"more", {{"a.txt", ""}, {"b.txt", ""}}}}));
    Download("2/" + kTable, TableBytes("i18res/[cn]", 5, {{"texts_cn", {{"b.txt", ""}, {"hello.txt", ""}}}}));
    Download("3/" + kTable, TableBytes("i18res/[en]", 5, {{"texts_en", {{"hello.txt", ""}}}}));
    ResMgr::S->ReloadABTable();
    EXPECT_EQ(BundleOf("a"), "panels");
    EXPECT_EQ(BundleOf("b"), "more");
    EXPECT_EQ(BundleOf("hello"), "texts_cn");
    AssetDataTable::S->SwitchLanguage("en");
    EXPECT_EQ(BundleOf("hello"), "texts_en");
    EXPECT_EQ(AssetDataTable::S->GetABUnit("hello")->abName, "texts_en")
        << "searched from the last of all packages";
}

TEST_F(AssetDataTableTest, LeavesOutFaultyTables) {
    Start({{"panels", {}}});
    // The first isn't a table at all and fails while being parsed. The second parses, but its
    // bundle name climbs out of the folder, so it is refused on loading. The third must still get
    // in, which makes two packages with the shipped one.
    Download("1/" + kTable, "<html>not found</html>");
    Download("2/" + kTable, TableBytes("evil", 5, {{"../../save", {}}}));
    Download("3/" + kTable, TableBytes("extra", 5, {{"more", {}}}));
    ResMgr::S->ReloadABTable();
    EXPECT_TRUE(Logged("Failed Deserialize AssetDataTable:" + dataFolder.Path() + "/Res/1/"));
    EXPECT_TRUE(Logged("Failed Load AssetDataTable:" + dataFolder.Path() + "/Res/2/"));
    EXPECT_EQ(BundleOf("more"), "more");
    EXPECT_EQ(AssetDataTable::S->allAssetDataPackages().size(), 2u);
}

TEST_F(AssetDataTableTest, ANewInstallDropsDownloadsThatItOutdates) {
    Start({{"panels", {}}, {"fresh", {}}});
    EXPECT_EQ(Settings::GetInt(ResMgr::INNER_RES_BUILDTIME), 100);
    struct Case {
        int stored;
        bool isNew;
    };
    // A stored time within one of the shipped 100 counts as the same install: 99, 100 and 101 keep
    // the downloads, while 102 is two away and drops the outdated ones.
    for (const Case& c : {Case{100, false}, Case{99, false}, Case{101, false}, Case{102, true}}) {
        Settings::SetInt(ResMgr::INNER_RES_BUILDTIME, c.stored);
        // Written afresh in each round, as the round before may have removed them. On a new
        // install the file of "panels" goes because its table (50) is older than the package
        // (100), and that of "fresh" stays because its table has 150.
        Download("old/" + kTable, TableBytes("old", 50, {{"panels", {{"a.txt", "old"}}}}));
        Download("new/" + kTable, TableBytes("new", 150, {{"fresh", {{"a.txt", "new"}}}}));
        Download("Assets/panels", "old");
        Download("Assets/fresh", "new");
        ResMgr::S->ReloadABTable();
        EXPECT_EQ(HasDownload("Assets/panels"), !c.isNew) << c.stored;
        EXPECT_TRUE(HasDownload("Assets/fresh"));
    }
}

TEST_F(AssetDataTableTest, BuildTimesAreComparedInTheirLow32Bits) {
    constexpr int64_t kTime = 639'337'968'000'000'000;
    Start({}, {{"x/" + kTable, TableBytes("shipped", kTime, {{"panels", {}}})}});
    EXPECT_TRUE(Logged("Check Is New Install:True"));
    // The setting holds an int, so the cast, which keeps the low 32 bits, gives the value to
    // expect.
    EXPECT_EQ(Settings::GetInt(ResMgr::INNER_RES_BUILDTIME), static_cast<int32_t>(kTime));
    // As far apart as 32 bits allow.
    Settings::SetInt(ResMgr::INNER_RES_BUILDTIME, static_cast<int32_t>(kTime) < 0 ? INT32_MAX : INT32_MIN);
    // Without this the message from Start would still be in the log and satisfy the next check.
    log.clear();
    ResMgr::S->ReloadABTable();
    EXPECT_TRUE(Logged("Check Is New Install:True"));
    log.clear();
    // The second reload finds the time that the first one stored, so the install is no longer new.
    ResMgr::S->ReloadABTable();
    EXPECT_TRUE(Logged("Check Is New Install:False"));
}

TEST_F(AssetDataTableTest, PutsBundlesIntoPackagesByTheirNames) {
    // The first part of the name gives key and folder. Under i18res and subres the second part
    // joins in, bracketed in the key and plain in the folder. "ui/i18res" shows that these words
    // count just at the front.
    struct Case {
        const char* name;
        const char* key;
        const char* folder;
    };
    for (const Case& c : {Case{"panels", "panels", "panels"}, Case{"ui/common/x", "ui", "ui"},
                          Case{"i18res/cn/ui/x", "i18res/[cn]", "i18res/cn"},
                          Case{"subres/low", "subres/[low]", "subres/low"}, Case{"ui/i18res", "ui", "ui"}}) {
        AssetDataTable table;
        AssetDataTable::Package package;
        EXPECT_EQ(table.AddAssetBundleName(c.name, {}, "", 1, 1, package), 0);
        EXPECT_EQ(package->key(), c.key);
        EXPECT_EQ(package->exportPath(), c.folder);
    }
    AssetDataTable table;
    AssetDataTable::Package package;
    // An empty name is refused with -1, and the package handed in stays unset.
    EXPECT_EQ(table.AddAssetBundleName("", {}, "", 1, 1, package), -1);
    EXPECT_FALSE(package);
}

} // namespace
