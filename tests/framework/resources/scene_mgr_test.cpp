#include "framework/resources/scene_mgr.h"
#include "engine/scene/scene_object.h"

#include "framework/resources/bundles/asset_bundle_res.h"
#include "tests/framework/resources/test_bundles.h"

using namespace Tovin;

namespace {

class SceneMgrTest : public BundleTest {
protected:
    SceneMgrTest() {
        Start({{"islands", {{"Scenes/Island.json", R"({"name": "Island"})"}}}},
              {{"resources/Scenes/Harbour.json", R"({"name": "Harbour"})"}});
    }
    static std::string Loaded() {
        std::string names;
        for (const char* name : {"Before", "Harbour", "Island"})
            if (Engine::FindObject(name)) names += name;
        return names;
    }
    const Ref<SceneObject> before = SceneObject::Create("Before");
};

TEST_F(SceneMgrTest, LoadsScenesBesideOrInPlaceOfOthers) {
    EXPECT_TRUE(SceneMgr::S->LoadBuildInSceneSync("Harbour", SceneMgr::Mode::Additive));
    EXPECT_EQ(Loaded(), "BeforeHarbour");
    EXPECT_TRUE(SceneMgr::S->LoadABSceneFromSync("island"));
    EXPECT_EQ(Loaded(), "Island");
    EXPECT_EQ(AssetBundleRes::activeCount(), 0) << "the bundle isn't needed any more";
    Step(2);
    EXPECT_EQ(Loaded(), "Island");
    EXPECT_FALSE(SceneMgr::S->LoadBuildInSceneSync("Nowhere"));
    EXPECT_FALSE(SceneMgr::S->LoadABSceneFromSync("Nowhere"));
    EXPECT_EQ(Loaded(), "Island");
}

TEST_F(SceneMgrTest, LoadsScenesOverSeveralFrames) {
    std::string heard;
    const SceneMgr::Callback note = [&](const std::string& name, bool succeeded) {
        heard += name + (succeeded ? "+" : "-");
    };
    SceneMgr::S->LoadABSceneAsync("Nowhere", note);
    EXPECT_EQ(heard, "Nowhere-");
    SceneMgr::S->LoadABSceneAsync("Island", note);
    EXPECT_EQ(Loaded(), "Before");
    Step(4);
    EXPECT_EQ(heard, "Nowhere-Island+");
    SceneMgr::S->LoadBuildInSceneAsync("Harbour", note, SceneMgr::Mode::Additive);
    Step(2);
    EXPECT_EQ(heard, "Nowhere-Island+Harbour+");
    EXPECT_EQ(Loaded(), "HarbourIsland");
}

} // namespace
