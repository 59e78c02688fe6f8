/*
 * Packs bundles into zips, describes them in a table and starts a game on top of them. Start puts
 * the zips, their table and further entries into a package, and calls InitResMgr only when that
 * package is in place. Download and HasDownload work below the data folder's Res directory
 * instead, so a test can set downloaded files against shipped ones.
 */
#pragma once

#include <map>
#include <string>
#include <vector>

#include "content/tools/bundle_table.h"
#include "engine/storage/files.h"
#include "framework/core/saves/binary_objects.h"
#include "framework/resources/res_mgr.h"
#include "tests/support/framework_test.h"
#include "tests/support/test_package.h"

// A bundle as an author sees it: files by their path with suffix.
struct TestBundle {
    std::string name;
    std::map<std::string, std::string> files;
    std::vector<std::string> depends = {};

    // Goes through a real file, as WriteZip writes to a path. Nothing is kept: Start packs each
    // bundle once for the package and once more for the table.
    std::string Bytes() const {
        const TemporaryFolder folder;
        // A zip without entries would be no file at all.
        const std::map<std::string, std::string> filler{{"filler_" + name + ".txt", ""}};
        WriteZip(folder.Path() + "/bundle", files.empty() ? filler : files);
        return Engine::Files::ReadWhole(folder.Path() + "/bundle").value();
    }
};

inline std::string TableBytes(const std::string& key, int64_t buildTime,
                              const std::vector<TestBundle>& bundles) {
    // The key fills both of the first arguments, and one build time stamps the table and each
    // bundle in it.
    Tovin::AssetDataPackage table(key, key, buildTime);
    for (const TestBundle& bundle : bundles)
        AddBundle(table, bundle.name, bundle.Bytes(), bundle.depends, buildTime);
    return Tovin::BinaryObjects::Write(table.GetSerializeData());
}

// A game whose package and downloads hold bundles.
class BundleTest : public FrameworkTest {
protected:
    using Files = std::map<std::string, std::string>;

    // Starts the game. Entries are named below "assets/".
    void Start(const std::vector<TestBundle>& bundles, const Files& more = {}) {
        Files entries{{"assets/resources/Config/ProjectConfig.json", R"({"class": "ProjectPathConfig"})"}};
        for (const TestBundle& bundle : bundles) entries["assets/Assets/" + bundle.name] = bundle.Bytes();
        // Without bundles the package has no table either.
        if (!bundles.empty()) entries["assets/Assets/" + kTable] = TableBytes("shipped", 100, bundles);
        // Comes last, so an entry in `more` replaces a bundle or the table of the same name.
        for (const auto& [name, content] : more) entries["assets/" + name] = content;
        package = std::make_unique<TestPackage>(entries);
        Tovin::ResMgr::S->InitResMgr();
    }
    void Download(const std::string& path, const std::string& bytes) {
        Engine::Files::WriteWhole(dataFolder.Path() + "/Res/" + path, bytes);
    }
    bool HasDownload(const std::string& path) const {
        return Engine::Files::Exists(dataFolder.Path() + "/Res/" + path);
    }

    const std::string kTable = "asset_bindle_config.bin";
    std::unique_ptr<TestPackage> package;
};
