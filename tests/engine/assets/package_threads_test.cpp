/*
 * Checks that packed files can be read from several threads at once, and that asset readers
 * allowed on another thread do run there. Loading at once an asset that is already being read
 * ahead waits for that read and takes its result.
 */
#include <thread>

#include "engine/assets/assets.h"
#include "engine/assets/package.h"
#include "engine/assets/text_asset.h"
#include "tests/support/engine_test.h"
#include "tests/support/test_package.h"

using namespace Engine;

TEST(Package, IsReadFromSeveralThreadsAtOnce) {
    std::map<std::string, std::string> entries;
    // Length and letter differ from entry to entry, entry 3 being 50,003 times d, so bytes mixed
    // up between threads would show.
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
        // The threads join at the end of this block, so the count is final when it is checked.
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

class AssetsAhead : public EngineTest {};

TEST_F(AssetsAhead, AreReadOnAnotherThreadAndWaitedForByWhoNeedsThemNow) {
    // Static because the reader captures nothing and writes it from whichever thread it runs on.
    static std::atomic<std::thread::id> reader;
    const auto read = [](const std::string&, const std::string& bytes) -> std::unique_ptr<Object> {
        reader = std::this_thread::get_id();
        if (bytes == "broken") throw std::runtime_error("unreadable");
        return std::make_unique<TextAsset>(bytes);
    };
    Assets::AddReader(".tune", read, Assets::Thread::Any);
    const TestPackage package({{"assets/resources/A.tune", "a"},
                               {"assets/resources/B.tune", "b"},
                               {"assets/resources/C.tune", "broken"}});
    const AssetRequest a = Assets::LoadAsync("A"), again = Assets::LoadAsync("A"), c = Assets::LoadAsync("C");
    EXPECT_EQ(Assets::Load<TextAsset>("A")->Text(), "a") << "at once";
    EXPECT_NE(reader.load(), std::this_thread::get_id());
    Step();
    EXPECT_EQ(a.Result(), Assets::LoadAny("A"));
    EXPECT_EQ(again.Result(), a.Result());
    // What the reader throws becomes an empty result and a log entry.
    EXPECT_FALSE(c.Result());
    EXPECT_TRUE(Logged("unreadable"));
    // B was not asked for ahead, so it is read on the thread that needs it.
    EXPECT_EQ(Assets::Load<TextAsset>("B")->Text(), "b");
    EXPECT_EQ(reader.load(), std::this_thread::get_id());
}
