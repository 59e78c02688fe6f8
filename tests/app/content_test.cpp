#include "engine/assets/asset_bundle.h"
#include "engine/assets/package.h"
#include "tests/support/engine_test.h"

using namespace Engine;

namespace {

// Loads what the game ships, as it ships it. Mistakes in content show here, each with file, node and field.
class Content : public EngineTest {
protected:
    // Goes through all files of a path, as none is what is looked for.
    static auto Count(int& count) {
        return [&count](Object&) { ++count; return false; };
    }
};

} // namespace

TEST_F(Content, LoadsWithoutAFault) {
    for (const std::string& path : Assets::AllPaths()) {
        int count = 0;
        Assets::LoadWhere(path, Count(count));
        EXPECT_GT(count, 0) << "nothing reads the resource " << path;
    }
    const std::string folder = "assets/Assets/";
    for (const std::string& name : Package::Archive()->Names()) {
        if (!name.starts_with(folder) || name.ends_with(".bin")) continue; // that is the list of them
        const auto bundle = AssetBundle::Load(Package::AssetsFolder() + "/Assets/" + name.substr(folder.size()));
        ASSERT_TRUE(bundle) << name;
        for (const std::string& asset : bundle->AssetNames()) {
            EXPECT_TRUE(bundle->LoadAsset(asset)) << "nothing reads the asset " << asset << " of " << name;
        }
    }
    EXPECT_TRUE(log.empty()) << log.size() << " faults, listed above";
}
