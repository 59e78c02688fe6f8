#include <thread>

#include "engine/assets/package.h"
#include "tests/support/engine_test.h"
#include "tests/support/test_package.h"

using namespace Engine;

TEST(Package, IsReadFromSeveralThreadsAtOnce) {
    std::map<std::string, std::string> entries;
    for (int i = 0; i < 20; ++i)
        entries["assets/" + std::to_string(i)] = std::string(50'000 + i, static_cast<char>('a' + i));
    const TestPackage package(entries);
    std::atomic<int> wrong = 0;
    const auto readAll = [&] {
        for (int round = 0; round < 5; ++round) {
            for (const auto& [name, content] : entries) wrong += Package::Archive()->Read(name) != content;
        }
    };
    {
        std::jthread others[3] = {std::jthread(readAll), std::jthread(readAll), std::jthread(readAll)};
        readAll();
    }
    EXPECT_EQ(wrong, 0);
}

TEST(Package, ShowsItsEntriesAsPaths) {
    const std::map<std::string, std::string> entries{{"assets/Assets/common", "bundle"}};
    const TestPackage package(entries);
    EXPECT_EQ(Package::ReadAnywhere(Package::AssetsFolder() + "/Assets/common"), "bundle");
    EXPECT_EQ(Package::ReadAnywhere(Package::AssetsFolder() + "/Assets/none"), std::nullopt);
    EXPECT_TRUE(Package::ReadAnywhere(Application::PackageFile())) << "a file on disk";
}
