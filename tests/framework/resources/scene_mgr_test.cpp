/*
 * Checks that scenes load from the package and from bundles, at once or over several frames, and
 * that the last of several overlapping requests decides which scene stays. Each scene file holds
 * one object named after its scene, so Loaded can tell from the objects which scenes are there.
 * After loads from bundles the tests also look at the number of active bundles, which has to fall
 * back to zero.
 */
#include "framework/resources/scene_mgr.h"
#include "engine/scene/scene_object.h"

#include "framework/resources/bundles/asset_bundle_res.h"
#include "tests/framework/resources/test_bundles.h"

using namespace Tovin;

namespace {

class SceneMgrTest : public BundleTest {
protected:
    SceneMgrTest() {
        // "reefs" depends on "islands", so Reef needs two bundles. "wrecks" is listed in the same
        // way, but its file is replaced by bytes that are no bundle: Wreck is a known scene that
        // can't be loaded.
        Start({{"islands", {{"Scenes/Island.json", R"({"name": "Island"})"}}},
               {"reefs", {{"Scenes/Reef.json", R"({"name": "Reef"})"}}, {"islands"}},
               {"wrecks", {{"Scenes/Wreck.json", R"({"name": "Wreck"})"}}}},
              {{"resources/Scenes/Harbour.json", R"({"name": "Harbour"})"}, {"Assets/wrecks", "damaged"}});
    }
    static std::string Loaded() {
        std::string names;
        // The order of this list decides the order of the result, whichever scene came first.
        for (const char* name : {"Before", "Harbour", "Island", "Reef"})
            if (Engine::FindObject(name)) names += name;
        return names;
    }
    // Is there before any scene is loaded, and goes when one is loaded in place of the others.
    const Ref<SceneObject> before = SceneObject::Create("Before");
};

TEST_F(SceneMgrTest, LoadsScenesBesideOrInPlaceOfOthers) {
    EXPECT_TRUE(SceneMgr::S->LoadBuildInSceneSync("Harbour", SceneMgr::Mode::Additive));
    EXPECT_EQ(Loaded(), "BeforeHarbour");
    // Without a mode the scene replaces all others, here both "Before" and "Harbour". Its name is
    // found whatever the case of its letters.
    EXPECT_TRUE(SceneMgr::S->LoadABSceneFromSync("island"));
    EXPECT_EQ(Loaded(), "Island");
    EXPECT_EQ(AssetBundleRes::activeCount(), 0) << "the bundle isn't needed any more";
    Step(2);
    EXPECT_EQ(Loaded(), "Island");
    // A failed load must leave the present scene alone, even in the mode that replaces it.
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
    // Heard before any step, as an unknown name is refused inside the call.
    EXPECT_EQ(heard, "Nowhere-");
    SceneMgr::S->LoadABSceneAsync("Island", note);
    // The old scene stays until the new one has been loaded.
    EXPECT_EQ(Loaded(), "Before");
    Step(4);
    EXPECT_EQ(heard, "Nowhere-Island+");
    SceneMgr::S->LoadBuildInSceneAsync("Harbour", note, SceneMgr::Mode::Additive);
    Step(2);
    EXPECT_EQ(heard, "Nowhere-Island+Harbour+");
    EXPECT_EQ(Loaded(), "HarbourIsland");
}

TEST_F(SceneMgrTest, TheSceneAskedForLastStays) {
    std::string heard;
    const auto ask = [&](const char* name, SceneMgr::Mode mode) {
        const SceneMgr::Callback note = [&](const std::string& scene, bool succeeded) {
            heard += scene + (succeeded ? "+" : "-");
        };
        if (std::string_view(name) == "Harbour") SceneMgr::S->LoadBuildInSceneAsync(name, note, mode);
        else SceneMgr::S->LoadABSceneAsync(name, note, mode);
    };
    // Each case asks for its scenes in turn, all in Single mode, with stepsBetween frames after
    // each request. heard lists the expected answers in order and stays the one scene left. With
    // {"Island", "Reef"} and 2, Reef is asked for two frames after Island; both succeed in that
    // order and Reef remains.
    const struct {
        std::vector<const char*> asked;
        int stepsBetween;
        const char* heard;
        const char* stays;
    } cases[] = {{{"Island", "Reef"}, 0, "Island+Reef+", "Reef"},
                 {{"Island", "Reef"}, 1, "Island+Reef+", "Reef"},
                 {{"Island", "Reef"}, 2, "Island+Reef+", "Reef"},
                 {{"Reef", "Island"}, 0, "Reef+Island+", "Island"},
                 {{"Reef", "Harbour"}, 0, "Reef+Harbour+", "Harbour"},
                 // One that can't be loaded holds up none.
                 {{"Wreck", "Reef"}, 0, "Wreck-Reef+", "Reef"},
                 {{"Wreck", "Harbour"}, 0, "Wreck-Harbour+", "Harbour"},
                 // It is there already, and asked for twice in one frame.
                 {{"Harbour", "Harbour"}, 0, "Harbour+Harbour+", "Harbour"},
                 {{"Island", "Island"}, 0, "Island+Island+", "Island"}};
    for (const auto& one : cases) {
        SCOPED_TRACE(std::string(one.heard) + std::to_string(one.stepsBetween));
        heard.clear();
        for (const char* name : one.asked) {
            ask(name, SceneMgr::Mode::Single);
            // With 0 no frame passes, so both requests fall into the same one.
            Step(one.stepsBetween);
        }
        Step(8);
        EXPECT_EQ(heard, one.heard);
        EXPECT_EQ(Loaded(), one.stays);
        // A scene that was replaced, or failed to load, has to give up its bundles as well.
        EXPECT_EQ(AssetBundleRes::activeCount(), 0);
    }

    heard.clear();
    // Additive requests don't displace each other, so both scenes are there in the end.
    ask("Reef", SceneMgr::Mode::Additive);
    ask("Island", SceneMgr::Mode::Additive);
    Step(8);
    EXPECT_EQ(Loaded(), "IslandReef");

    heard.clear();
    ask("Reef", SceneMgr::Mode::Single);
    // Overtakes the request for Reef, which is still under way. That one has to be answered with a
    // failure and must not replace Harbour in a later frame.
    EXPECT_TRUE(SceneMgr::S->LoadBuildInSceneSync("Harbour"));
    Step(8);
    EXPECT_EQ(Loaded(), "Harbour") << "what was asked for before doesn't come in its place";
    EXPECT_EQ(heard, "Reef-");
}

} // namespace
