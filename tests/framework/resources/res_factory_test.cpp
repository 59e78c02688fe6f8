/*
 * Checks how a name leads to a kind of resource: ResFactory asks the asset table first and the
 * registered prefixes after that, the latest registration winning. The resources are made without
 * the manager, so nothing shares or sweeps them. The last test turns to shaders, which ResHolder
 * keeps by name for ShaderFinder to look up.
 */
#include "framework/resources/res_factory.h"

#include "framework/resources/internal_res.h"
#include "framework/resources/res_holder.h"
#include "tests/framework/resources/fake_res.h"
#include "tests/framework/resources/test_bundles.h"

using namespace Tovin;

namespace {

class ResFactoryTest : public BundleTest {
protected:
    // Made by the factory itself, without the manager; it is up to the test to end it.
    static std::string KindOf(const std::string& name) {
        const Ref<IRes> res = ResFactory::Create(name);
        const std::string kind = res ? Engine::ShortTypeNameOf(*res) : "nothing";
        // Deleting null does nothing, so a name that yields no resource needs no branch of its
        // own.
        delete res.Get();
        return kind;
    }
};

TEST_F(ResFactoryTest, TellsKindsApartByTableThenByPrefix) {
    AssetDataPackage table("shipped", "", 1);
    table.AddAssetBundleName("panels", {}, "", 1, 1);
    table.AddAssetData({"island", eResType::kABScene, 0});
    // Found as "Resources/known" below, so the lookup ignores case. The table also wins over the
    // prefix "Resources/", which alone would have made an InternalRes.
    table.AddAssetData({"resources/known", eResType::kABAsset, 0});
    table.AddAssetData({"odd", eResType::kInternal, 0});
    Start({}, {{kTable, BinaryObjects::Write(table.GetSerializeData())}});

    const std::pair<const char*, const char*> kinds[] = {
        {"panels", "AssetBundleRes"},      {"island", "SceneRes"},
        {"Resources/known", "AssetRes"},   {"odd", "nothing"},
        {"Resources/a", "InternalRes"},    {"NetImage:a", "NetImageRes"},
        {"NetText:a", "NetTextRes"},       {"LocalMusic:a", "LocalAudioRes"},
        {"HotUpdateRes:a", "HotUpdateRes"}};
    for (const auto& [name, kind] : kinds) EXPECT_EQ(KindOf(name), kind) << name;
    // "odd" is in the table with a type that yields no resource. That settles it: the prefixes
    // aren't asked, and their message for an unknown name must not appear.
    EXPECT_FALSE(Logged("Not Find ResCreate"));
}

TEST_F(ResFactoryTest, TheLatestFittingPrefixWins) {
    ResFactory::RegisterResCreate("Resources/Fake/", FakeRes::Allocate);
    EXPECT_EQ(KindOf("Resources/Fake/a"), "FakeRes");
    // One letter short of the new prefix, so the older and shorter "Resources/" applies.
    EXPECT_EQ(KindOf("Resources/Fak"), "InternalRes");
    // An empty prefix would fit every name and an empty creator could make nothing. Both are
    // refused with a message, and "Resources/a" keeps its kind.
    ResFactory::RegisterResCreate("", FakeRes::Allocate);
    ResFactory::RegisterResCreate("Resources/", {});
    EXPECT_EQ(std::count(log.begin(), log.end(), "Register InValid Creator."), 2);
    EXPECT_EQ(KindOf("Resources/a"), "InternalRes");
}

TEST_F(ResFactoryTest, TheHolderKeepsTheFirstShaderOfAName) {
    Engine::Shader first("one"), second("two");
    first.SetName("Glow");
    second.SetName("Glow");
    ResHolder::S->AddShader(&first);
    ResHolder::S->AddShader(&second);
    EXPECT_TRUE(Logged("Already all Shader:Glow"));
    EXPECT_EQ(ShaderFinder::FindShader("Glow"), &first);
    EXPECT_FALSE(ShaderFinder::FindShaderByFileName("Glow"));
    EXPECT_TRUE(Logged("Not Find Shader:Glow"));
}

} // namespace
