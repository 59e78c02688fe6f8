/*
 * Checks how assets are found, shared, copied and let go, whether they come from the package, a
 * bundle on disk or the code itself. A test packs small files, loads them by a path without its
 * extension and compares the objects and the log. Loading a path again yields the same object,
 * Unload empties the Refs to it unless another asset still refers to it, and an asynchronous
 * request gets its result in the next Step.
 */
#include "engine/assets/assets.h"
#include "engine/scene/scene_object.h"

#include "engine/assets/asset_bundle.h"
#include "engine/assets/config_asset.h"
#include "engine/assets/package.h"
#include "engine/assets/text_asset.h"
#include "engine/storage/files.h"
#include "tests/support/engine_test.h"
#include "tests/support/test_package.h"

using namespace Engine;

namespace {

class Prices : public ConfigAsset {
public:
    int m_Coins = 5;
    std::vector<int> m_Steps{1};
    Ref<TextAsset> m_Note;
    // Names the fields for whatever visitor is passed. A field missing from the JSON keeps its
    // initial value, as m_Coins stays 5 in OfConfigurationAreReadAndCloned.
    template <class V> void Fields(V& v) {
        v("m_Coins", m_Coins);
        v("m_Steps", m_Steps);
        v("m_Note", m_Note);
    }
};
// The JSON gives its class as text, so the class has to be registered before the first load.
const RegisterConfigAsset<Prices> registeredPrices;

class AssetsTest : public EngineTest {
protected:
    // Paths below the built-in resources.
    void Pack(std::map<std::string, std::string> resources) {
        std::map<std::string, std::string> entries;
        for (auto& [path, content] : resources) entries["assets/resources/" + path] = std::move(content);
        package.emplace(entries);
    }
    std::optional<TestPackage> package;
};

} // namespace

TEST_F(AssetsTest, AreSharedUntilTheyAreUnloaded) {
    Pack({{"Notes/First.txt", "hello"}, {"Notes/First.json", R"({"class": "Prices"})"}});
    const Ref<TextAsset> text = Assets::Load<TextAsset>("notes/FIRST");
    EXPECT_EQ(text->Text(), "hello");
    EXPECT_EQ(text->Name(), "First");
    EXPECT_EQ(Assets::Load<TextAsset>("Notes/First"), text);
    // Two files share this path, so the type asked for decides: TextAsset gives First.txt, Prices
    // gives First.json, and a type that neither of them has gives nothing, without a log entry.
    EXPECT_TRUE(Assets::Load<Prices>("Notes/First"));
    EXPECT_FALSE(Assets::Load<SceneObject>("Notes/First"));
    EXPECT_FALSE(Assets::LoadAny("Notes/None"));
    EXPECT_EQ(Assets::ReadBytes("Notes/First.txt"), "hello");
    EXPECT_TRUE(log.empty());

    Assets::Unload(text);
    EXPECT_FALSE(text);
    Assets::Unload(text);
    EXPECT_EQ(Assets::Load<TextAsset>("Notes/First")->Text(), "hello");
}

TEST_F(AssetsTest, OfAFolderComeInStableOrderWithoutThoseBelow) {
    Pack({{"A/b.txt", "b"},
          {"A/C.txt", "c"},
          {"A/a.txt", "a"},
          {"A/B/d.txt", "d"},
          {"AB.txt", "x"},
          {"A/n.json", "{}"}});
    std::string found;
    for (const Ref<TextAsset>& text : Assets::LoadAll<TextAsset>("A")) found += text->Text();
    // Upper and lower case sort alike; in plain byte order C would come first and give cab. The
    // text in A/B and the JSON are left out.
    EXPECT_EQ(found, "abc");
    EXPECT_EQ(Assets::PathsIn(""), std::vector<std::string>{"AB"});
}

TEST_F(AssetsTest, ArriveInTheNextFrameWhenAskedForAsynchronously) {
    Pack({{"A.txt", "a"}});
    const AssetRequest request = Assets::LoadAsync("A"), missing = Assets::LoadAsync("B");
    EXPECT_FALSE(request.IsDone());
    EXPECT_EQ(request.Progress(), 0);
    EXPECT_FALSE(request.Result());
    Step();
    EXPECT_TRUE(request.IsDone());
    EXPECT_EQ(request.Result().As<TextAsset>()->Text(), "a");
    EXPECT_TRUE(missing.IsDone());
    EXPECT_FALSE(missing.Result());
}

TEST_F(AssetsTest, OfConfigurationAreReadAndCloned) {
    Pack({{"Prices.json", R"({"class": "Prices", "m_Steps": [3, 4], "m_Note": "@Note"} // comment)"},
          {"Note.txt", "n"},
          {"Wrong.json",
           R"({"class": "Prices", "m_Coins": "many", "m_Cions": 1, "m_Note": "@Prices", "m_Steps": [2]})"},
          {"Unknown.json", R"({"class": "Prizes"})"}});
    const Ref<Prices> prices = Assets::Load<Prices>("Prices");
    EXPECT_EQ(prices->m_Coins, 5);
    Assets::Unload(prices->m_Note);
    EXPECT_EQ(prices->m_Note->Text(), "n") << "what others refer to stays";
    const std::unique_ptr<Prices> copy = Clone(*prices);
    copy->m_Steps[0] = 99;
    EXPECT_EQ(prices->m_Steps, (std::vector<int>{3, 4}));
    EXPECT_TRUE(log.empty());

    // A field that can't be read costs just that field: two are reported and the unknown name too,
    // yet m_Steps still arrives.
    EXPECT_EQ(Assets::Load<Prices>("Wrong")->m_Steps, std::vector<int>{2});
    EXPECT_TRUE(Logged("Wrong.json: m_Coins: expected a whole number"));
    EXPECT_TRUE(Logged("Wrong.json: m_Note: '@Prices' is no TextAsset"));
    EXPECT_TRUE(Logged("Wrong.json: unknown field 'm_Cions'"));
    EXPECT_FALSE(Assets::LoadAny("Unknown"));
    EXPECT_TRUE(Logged("Unknown.json: unknown class 'Prizes'"));
}

TEST_F(AssetsTest, AreMissingWithoutAPackage) {
    Pack({});
    Application::SetPackageFile("nowhere.apk");
    EXPECT_FALSE(Assets::LoadAny("A"));
    EXPECT_TRUE(Logged("nowhere.apk"));
    Assets::Put("A", std::make_unique<TextAsset>("made here"));
    EXPECT_EQ(Assets::Load<TextAsset>("a")->Text(), "made here");
}

TEST_F(AssetsTest, OfABundleGoWithItOrStay) {
    WriteZip(dataFolder.Path() + "/common",
             {{"UI/Panel.json", R"({"children": {"A": {"template": "UI/Part"}}})"},
              {"UI/Part.json", R"({"tag": "from the bundle"})"},
              {"Note.txt", "bundled"}});
    // The same path as in the bundle but with another tag, which shows that a template named
    // inside the bundle is looked up there.
    Pack({{"UI/Part.json", R"({"tag": "built in"})"}});
    for (const bool destroys : {true, false}) {
        const AssetRequest request = AssetBundle::LoadAsync(dataFolder.Path() + "/common");
        EXPECT_FALSE(request.IsDone());
        Step();
        const auto bundle = request.Result().As<AssetBundle>();
        EXPECT_EQ(bundle->AssetNames(), (std::vector<std::string>{"Note", "UI/Panel", "UI/Part"}));
        const auto panel = bundle->LoadAsset<SceneObject>("ui/panel");
        EXPECT_EQ(panel->Find("A")->Tag(), "from the bundle");
        const AssetRequest note = bundle->LoadAssetAsync("Note");
        Step();
        const Ref<Object> text = note.Result();
        EXPECT_TRUE(text);
        // Still pending when the bundle goes: the request must finish with no result rather than
        // wait for ever.
        const AssetRequest late = bundle->LoadAssetAsync("UI/Part");
        bundle->Unload(destroys);
        EXPECT_FALSE(bundle);
        EXPECT_EQ(!text, destroys);
        EXPECT_EQ(!panel, destroys);
        Step();
        EXPECT_TRUE(late.IsDone());
        EXPECT_FALSE(late.Result());
        // In the first round the text went with the bundle and this does nothing; in the second it
        // outlived the bundle and ends here.
        Assets::Unload(text);
        EXPECT_FALSE(text);
    }
    EXPECT_TRUE(log.empty());
    EXPECT_FALSE(AssetBundle::Load(dataFolder.Path() + "/none"));
    // Begins like a zip archive but holds nothing more, so opening fails and the log names the
    // file.
    Files::WriteWhole(dataFolder.Path() + "/broken", "PK");
    EXPECT_FALSE(AssetBundle::Load(dataFolder.Path() + "/broken"));
    EXPECT_TRUE(Logged(dataFolder.Path() + "/broken"));
}
