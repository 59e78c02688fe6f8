#include <map>

#include "engine/assets/asset_bundle.h"
#include "engine/assets/package.h"
#include "engine/scene/scene_object.h"
#include "framework/resources/file_mgr.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/widgets/auto_translation.h"
#include "tests/support/framework_test.h"

using namespace Engine;

namespace {

// Loads what the game ships, as it ships it. Mistakes in content show here, each with file, node and field.
class Content : public FrameworkTest {
protected:
    // Goes through all files of a path, as none is what is looked for.
    static auto Count(int& count) {
        return [&count](Object&) {
            ++count;
            return false;
        };
    }
    // By file.
    static std::map<std::string, Ref<AssetBundle>> Bundles() {
        std::map<std::string, Ref<AssetBundle>> bundles;
        const std::string folder = "assets/Assets/";
        for (const std::string& name : Package::Archive()->Names()) {
            if (!name.starts_with(folder) || name.ends_with(".bin")) continue; // that is the list of them
            bundles[name] =
                AssetBundle::Load(Package::AssetsFolder() + "/Assets/" + name.substr(folder.size()));
        }
        return bundles;
    }
};

} // namespace

TEST_F(Content, LoadsWithoutAFault) {
    for (const std::string& path : Assets::AllPaths()) {
        int count = 0;
        Assets::LoadWhere(path, Count(count));
        EXPECT_GT(count, 0) << "nothing reads the resource " << path;
    }
    for (const auto& [name, bundle] : Bundles()) {
        ASSERT_TRUE(bundle) << name;
        for (const std::string& asset : bundle->AssetNames()) {
            EXPECT_TRUE(bundle->LoadAsset(asset)) << "nothing reads the asset " << asset << " of " << name;
        }
    }
    EXPECT_TRUE(log.empty()) << log.size() << " faults, listed above";
}

// A label whose key has none shows the key.
TEST_F(Content, HasATextForEachLabel) {
    Tovin::TDLanguageTable::Parse(Tovin::FileMgr::S->ReadSync("config/language.txt"));
    int labels = 0;
    const auto check = [&](const std::string& path, const Ref<SceneObject>& piece) {
        if (!piece) return; // no template
        for (const auto& label : piece->GetAllInChildren<Tovin::AutoTranslation>(Inactive::Include)) {
            std::string text;
            EXPECT_TRUE(label->sKey().empty() || Tovin::TDLanguageTable::TryGet(label->sKey(), text))
                << path << ", " << label->Node().Name() << ": " << label->sKey();
            ++labels;
        }
    };
    for (const std::string& path : Assets::AllPaths()) check(path, Assets::Load<SceneObject>(path));
    for (const auto& [name, bundle] : Bundles())
        for (const std::string& asset : bundle->AssetNames())
            check(asset, bundle->LoadAsset<SceneObject>(asset));
    EXPECT_GT(labels, 0);
}
