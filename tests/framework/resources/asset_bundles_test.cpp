/*
 * Packs small bundles, loads assets from them through ResLoader and checks their texts, the number
 * of bundles still open and the log. Most tests call Start with the bundles and any extra files,
 * load at once or over several frames, and release again. ResMgr gives access to the shared entry
 * behind a name, whichever loader asked for it. A Ref held by a test turns false once its asset is
 * destroyed, which shows when the last holder has let go.
 */
#include "engine/assets/text_asset.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "framework/resources/asset_res.h"
#include "framework/resources/bundles/asset_bundle_res.h"
#include "framework/resources/res_loader.h"
#include "framework/resources/ui_loader_strategy.h"
#include "tests/framework/resources/test_bundles.h"

using namespace Tovin;
using Engine::TextAsset;

namespace {

// A failed load reads as "nothing", so it can be compared like any text.
std::string TextOf(const Ref<Object>& asset) { return asset ? asset.As<TextAsset>()->Text() : "nothing"; }

class AssetBundlesTest : public BundleTest {
protected:
    Ref<ResLoader> loader = ResLoader::Allocate("Test");
};

TEST_F(AssetBundlesTest, LoadAssetsByBareNameWithTheBundlesTheyNeed) {
    // The asset is asked for without its folder and ending. Two bundles open for it, since
    // "panels" needs "common", though nothing from "common" is requested.
    Start({{"panels", {{"Shop/ShopPanel.txt", "shop"}}, {"common"}}, {"common", {{"frame.txt", "frame"}}}});
    EXPECT_EQ(TextOf(loader->LoadSync("ShopPanel")), "shop");
    EXPECT_EQ(AssetBundleRes::activeCount(), 2);
    loader->ReleaseAllRes();
    EXPECT_EQ(AssetBundleRes::activeCount(), 0);

    loader->Add2Load("ShopPanel");
    bool isOver = false;
    loader->LoadAsync([&] { isOver = true; });
    // The limit of ten frames turns a callback that doesn't come into a failure instead of an
    // endless loop.
    for (int i = 0; i < 10 && !isOver; ++i) Step();
    EXPECT_TRUE(isOver);
    EXPECT_EQ(TextOf(ResMgr::S->GetRes("ShopPanel")->asset()), "shop");
    EXPECT_EQ(AssetBundleRes::activeCount(), 2);
}

TEST_F(AssetBundlesTest, ComeFromTheDownloadedCopyFirst) {
    Start({{"panels", {{"a.txt", "shipped"}}}});
    // Both copies have the same bundle and asset names, so the text alone tells which file was
    // read.
    Download("Assets/panels", TestBundle{"panels", {{"a.txt", "downloaded"}}}.Bytes());
    EXPECT_EQ(TextOf(loader->LoadSync("a")), "downloaded");
}

TEST_F(AssetBundlesTest, ComeFromThePackageWhereTheDownloadedCopyIsDamaged) {
    Start({{"panels", {{"a.txt", "shipped"}}}});
    // A page of text stands where the bundle should be. Loading must notice this and turn to the
    // package, first at once and then over several frames.
    Download("Assets/panels", "<html>Welcome to our hotel</html>");
    EXPECT_EQ(TextOf(loader->LoadSync("a")), "shipped");
    // Without this, the second half would find the asset already loaded and not try the damaged
    // copy again.
    loader->ReleaseAllRes();
    loader->Add2Load("a");
    loader->LoadAsync();
    Step(4);
    EXPECT_EQ(TextOf(ResMgr::S->GetRes("a")->asset()), "shipped");
}

TEST_F(AssetBundlesTest, MayDependOnEachOtherInACircle) {
    // Each bundle needs the other, so following the dependencies has to end at one that is already
    // being loaded.
    Start({{"one", {{"a.txt", "a"}}, {"two"}}, {"two", {{"b.txt", "b"}}, {"one"}}});
    EXPECT_EQ(TextOf(loader->LoadSync("a")), "a");
}

TEST_F(AssetBundlesTest, FailWithEverythingThatNeedsThemWhereTheFileIsMissing) {
    // The extra file takes the place of the bundle, while the table still says that "a" is in it.
    // The bundle fails first and then the asset, each with its own line in the log.
    Start({{"panels", {{"a.txt", "a"}}}}, {{"Assets/panels", "this is no bundle"}});
    EXPECT_EQ(TextOf(loader->LoadSync("a")), "nothing");
    EXPECT_TRUE(Logged("Failed Load AssetBundle:panels"));
    EXPECT_TRUE(Logged("Failed to Load Asset, Not Find AssetBundleImage:panels"));

    loader->ReleaseAllRes();
    std::string heard;
    loader->Add2Load("a", [&](bool result, const Ref<IRes>&) { heard += result ? "+" : "-"; });
    loader->LoadAsync([&] { heard += "end"; });
    Step(3);
    // The owner hears of the failure, and the end of the whole load is still told after it.
    EXPECT_EQ(heard, "-end");
}

TEST_F(AssetBundlesTest, WithoutAKnownBundleNeverLoadYetTellTheOwner) {
    // Stored with a capital, an entry is found but its bundle isn't.
    AssetDataPackage table("shipped", "", 1);
    table.AddAssetBundleName("panels", {}, "", 1, 1);
    table.AddAssetData({"Capital", eResType::kABAsset, 0});
    Start({}, {{kTable, BinaryObjects::Write(table.GetSerializeData())}});
    std::string heard;
    loader->Add2Load("capital", [&](bool result, const Ref<IRes>&) { heard += result ? "+" : "-"; });
    // Logged by Add2Load already, before any loading starts.
    EXPECT_TRUE(Logged("Not Find AssetBundle In Config:0"));
    loader->LoadAsync([&] { heard += "end"; });
    // No frame has passed: with nothing left to wait for, both callbacks come before LoadAsync
    // returns.
    EXPECT_EQ(heard, "-end");
    EXPECT_FALSE(loader->IsAllResLoadSuccess());
}

TEST_F(AssetBundlesTest, StayWhileAnAssetLoadsFromThem) {
    Start({{"panels", {{"a.txt", "a"}}}});
    loader->Add2Load("a");
    loader->LoadAsync();
    // Steps until the asset itself is loading, which is the moment at which its bundle must not
    // go.
    while (!ResMgr::S->GetRes("a")->progress() && ResMgr::S->GetRes("a")->resState() != eResState::kLoading)
        Step();
    loader->ReleaseRes("panels");
    // The loader has given the bundle up, but the asset still reads from it. Once the asset is
    // loaded, the bundle closes.
    EXPECT_EQ(AssetBundleRes::activeCount(), 1);
    Step(3);
    EXPECT_EQ(AssetBundleRes::activeCount(), 0);
}

TEST_F(AssetBundlesTest, CanGoAndLeaveTheirAssets) {
    Start({{"panels", {{"a.txt", "a"}}}});
    const Ref<Object> asset = loader->LoadSync("a");
    // With false the bundle closes and its loaded assets stay. They go later, when the loader
    // releases them.
    loader->UnloadImage(false);
    EXPECT_EQ(AssetBundleRes::activeCount(), 0);
    EXPECT_EQ(TextOf(asset), "a");
    loader->ReleaseAllRes();
    EXPECT_FALSE(asset);
}

TEST_F(AssetBundlesTest, HoldTemplatesThatBuildOnBuiltInOnes) {
    // The template in the bundle builds on a built-in one and adds a picture to the Icon it
    // inherits. "@UI/Coin" names a built-in picture too, so one load has to draw on both sources.
    Start({{"panels", {{"MsgBoxPanel.json", R"({"base": "Panels/Frame",
                "children": {"Icon": {"components": {"Image": {"m_Sprite": "@UI/Coin"}}}}})"}}}},
          {{"resources/Panels/Frame.json", R"({"rect": {}, "children": {"Icon": {}, "Close": {}}})"},
           {"resources/UI/Coin.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"/>)"}});
    const Ref<SceneObject> panel = Engine::Instantiate(loader->LoadSync("MsgBoxPanel").As<SceneObject>());
    // Close stands in the base alone, so finding it proves that both were merged.
    EXPECT_TRUE(panel->Find("Close"));
    const Ref<Engine::Image> icon = panel->Find("Icon")->Get<Engine::Image>();
    EXPECT_TRUE(icon->GetSprite());

    // Someone else is done with the same picture.
    const Ref<ResLoader> other = ResLoader::Allocate("Other");
    EXPECT_EQ(other->LoadSync("Resources/UI/Coin"), icon->GetSprite());
    // The other loader gives up its share of the very same sprite, which must not take it away
    // from the icon.
    other->Recycle2Cache();
    EXPECT_TRUE(icon->GetSprite());
}

TEST_F(AssetBundlesTest, LeaveTheirAssetsToOthersWhoHoldThem) {
    Start({{"panels", {{"a.txt", "a"}}}}, {{"resources/Notes/B.txt", "b"}, {"resources/Notes/C.txt", "c"}});
    const Ref<ResLoader> other = ResLoader::Allocate("Other");
    // One asset from a bundle and one built in, each asked for in two spellings that differ in
    // case. Both must lead to one shared object, which lasts until the second loader lets go.
    for (const auto& [name, otherName] : {std::pair{"a", "A"}, {"Resources/Notes/B", "Resources/notes/b"}}) {
        const Ref<Object> asset = loader->LoadSync(name);
        EXPECT_EQ(other->LoadSync(otherName), asset);
        other->ReleaseAllRes();
        EXPECT_TRUE(asset) << "by another spelling";
        loader->ReleaseAllRes();
        EXPECT_FALSE(asset) << "the last one is gone";
    }

    loader->LoadSync("Resources/Notes/C");
    // This reference doesn't count as a loader's, yet the release below must leave the asset
    // usable.
    const Ref<TextAsset> own = Engine::Assets::Load<TextAsset>("Notes/C");
    loader->ReleaseAllRes();
    EXPECT_EQ(TextOf(own), "c") << "loaded without a loader";
}

TEST_F(AssetBundlesTest, LoadAheadOfAssetsThatWerePutFirst) {
    Start({{"panels", {{"a.txt", "a"}, {"b.txt", "b"}}}});
    loader->Add2Load("panels");
    // The false puts "a" ahead of the bundle it comes from. It must load all the same, so the
    // bundle has to be ready first.
    loader->Add2Load("a", {}, false);
    loader->LoadSync();
    EXPECT_EQ(TextOf(ResMgr::S->GetRes("a")->asset()), "a");
}

TEST_F(AssetBundlesTest, AreUnpackedByTheUIStrategy) {
    Start({{"panels", {{"a.txt", "a"}, {"More/b.txt", "b"}}}});
    const Ref<ResLoader> ui = ResLoader::Allocate("UI", UILoaderStrategy::S.Get());
    // Just the bundle is requested. That "a" and "b" are loaded afterwards is the work of the
    // strategy given to this loader.
    ui->Add2Load("panels");
    ui->LoadSync();
    EXPECT_EQ(TextOf(ResMgr::S->GetRes("a")->asset()), "a");
    EXPECT_EQ(TextOf(ResMgr::S->GetRes("b")->asset()), "b");
}

TEST_F(AssetBundlesTest, BuiltInResourcesLoadWithoutAnyTable) {
    Start({}, {{"resources/Notes/a.txt", "a"}});
    // The "Resources/" prefix leads to the built-in files, so no bundle and no table is needed.
    EXPECT_EQ(TextOf(loader->LoadSync("Resources/Notes/a")), "a");
    EXPECT_EQ(TextOf(loader->LoadSync("Resources/Notes/none")), "nothing");
    EXPECT_TRUE(Logged("Failed to Load Asset From Resources:Notes/none"));

    std::string heard;
    const auto note = [&](bool result, const Ref<IRes>& res) {
        heard += result ? TextOf(res->asset()) : "-";
    };
    const Ref<ResLoader> other = ResLoader::Allocate("Other");
    // Releases "a", so that the other loader really has to load it again over several frames.
    loader->ReleaseAllRes();
    other->Add2Load("Resources/Notes/a", note);
    other->Add2Load("Resources/Notes/none", note);
    other->LoadAsync([&] { heard += "end"; });
    // Nothing is told before a frame has passed. Then the results come in the order in which they
    // were added, with the end last.
    EXPECT_EQ(heard, "");
    Step(2);
    EXPECT_EQ(heard, "a-end");
    EXPECT_TRUE(Logged("Failed to Load Resources:Resources/Notes/none"));
}

} // namespace
