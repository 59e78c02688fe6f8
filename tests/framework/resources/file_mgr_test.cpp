/*
 * Checks where files are read from, a downloaded copy or the application package, and how zip
 * archives are unpacked in the background. Reads go to the download folder first and fall back to
 * the package, so a test changes the outcome by writing a file there. Unpacking reports through
 * callbacks that come while the test steps, and the fixture gathers them to show that each archive
 * ends exactly once.
 */
#include "framework/resources/file_mgr.h"

#include "engine/base/background.h"
#include "engine/storage/files.h"
#include "framework/resources/file_path.h"
#include "framework/resources/zip_mgr.h"
#include "tests/support/framework_test.h"
#include "tests/support/test_package.h"

using namespace Tovin;
using Engine::Files;

namespace {

class FileMgrTest : public FrameworkTest {
protected:
    // table.bin lies in two folders, and table.bin.txt merely begins with the same name and must
    // not be found with them.
    const TestPackage package{{{"assets/config/const.txt", "shipped"},
                               {"assets/ui/table.bin", "ui table"},
                               {"assets/table.bin", "table"},
                               {"assets/table.bin.txt", "other"}}};
};

TEST_F(FileMgrTest, ReadsTheDownloadedCopyBeforeThePackage) {
    EXPECT_EQ(FileMgr::S->ReadSync("config/const.txt"), "shipped");
    Files::WriteWhole(FilePath::persistentDataPath4Res() + "config/const.txt", "downloaded");
    EXPECT_EQ(FileMgr::S->ReadSync("config/const.txt"), "downloaded");

    EXPECT_TRUE(FileMgr::S->FileExists("CONFIG/Const.txt"));
    // The downloaded copy is missed under this spelling, but the package lookup ignores case and
    // so gives the shipped text. FindResInAppInternal below, in contrast, wants the exact case.
    EXPECT_EQ(FileMgr::S->ReadSync("CONFIG/Const.txt"), "shipped") << "what exists can be read";
    EXPECT_TRUE(FileMgr::S->FindResInAppInternal("config/const.txt"));
    EXPECT_FALSE(FileMgr::S->FindResInAppInternal("config/Const.txt"));

    EXPECT_FALSE(FileMgr::S->FileExists("config/none.txt"));
    EXPECT_FALSE(FileMgr::S->ReadSync("config/none.txt"));
    EXPECT_TRUE(Logged("Can't Find File config/none.txt"));
}

TEST_F(FileMgrTest, FindsAndOpensFilesInThePackage) {
    std::vector<std::string> found;
    FileMgr::S->GetFileInInner("table.bin", found);
    ASSERT_EQ(found.size(), 2u);
    // The copy at the root comes before the one in the ui folder.
    EXPECT_EQ(found[0], FilePath::streamingAssetsPath() + "table.bin");
    EXPECT_EQ(FileMgr::S->OpenReadStream(found[0]), "table");
    EXPECT_EQ(FileMgr::S->OpenReadStream(found[1]), "ui table");

    const std::string missing = FilePath::streamingAssetsPath() + "none.bin";
    EXPECT_FALSE(FileMgr::S->OpenReadStream(missing));
    EXPECT_TRUE(Logged("Can't Find File " + missing));
    EXPECT_FALSE(FileMgr::S->OpenReadStream(""));
}

TEST_F(FileMgrTest, WorksOnWithoutAPackage) {
    // Set before this test first uses FileMgr, whose start then meets a package that can't be
    // opened. Package reads fail after that, while downloaded files can still be read.
    Engine::Application::SetPackageFile(dataFolder.Path() + "/none.apk");
    EXPECT_FALSE(FileMgr::S->ReadSync("config/const.txt"));
    EXPECT_TRUE(Logged("FileMgr OnSingletonInit"));
    EXPECT_TRUE(Logged("can't open apk"));
    Files::WriteWhole(FilePath::persistentDataPath4Res() + "config/const.txt", "downloaded");
    EXPECT_EQ(FileMgr::S->ReadSync("config/const.txt"), "downloaded");
}

class ZipMgrTest : public FrameworkTest {
protected:
    void UnZip(const std::string& name) {
        ZipMgr::S->UnZip(
            dataFolder.Path() + "/" + name, dataFolder.Path() + "/out",
            [this](auto&, auto&) { heard.push_back("finished"); },
            [this](auto&, auto&, const std::string& message) {
                heard.push_back("error"), errorText = message;
            },
            [this](auto&, auto&, float percent) { last = percent; });
        // Lets the background work finish, then steps so that its callbacks can arrive. The limit
        // keeps a lost callback from hanging the test.
        for (int i = 0; i < 1000 && heard.empty(); ++i) {
            Engine::BackgroundWork::WaitForAll();
            Step();
        }
        // One more step, so that a second report would still be caught.
        Step();
    }
    std::vector<std::string> heard;
    std::string errorText;
    // Stays at -1 as long as no progress has been told; a finished archive ends at 1.
    float last = -1;
};

TEST_F(ZipMgrTest, ExtractsInTheBackgroundAndTellsOnce) {
    WriteZip(dataFolder.Path() + "/two.zip", {{"a.txt", "a"}, {"b/c.txt", "c"}});
    UnZip("two.zip");
    EXPECT_EQ(heard, std::vector<std::string>{"finished"});
    EXPECT_EQ(last, 1);
    EXPECT_EQ(Files::ReadWhole(dataFolder.Path() + "/out/b/c.txt"), "c");
}

TEST_F(ZipMgrTest, RefusesBrokenArchivesAndThoseThatReachOutside) {
    Files::WriteWhole(dataFolder.Path() + "/broken.zip", "no zip");
    // The first entry is harmless and the second leads out of the target folder. The archive must
    // be refused as a whole, so not even a.txt may turn up in "out".
    WriteZip(dataFolder.Path() + "/evil.zip", {{"a.txt", "a"}, {"../evil.txt", "evil"}});
    for (const char* name : {"broken.zip", "evil.zip"}) {
        // Only "heard" is cleared; "last" is kept, so the check for -1 covers both archives.
        heard.clear();
        UnZip(name);
        EXPECT_EQ(heard, std::vector<std::string>{"error"}) << name;
        EXPECT_FALSE(errorText.empty());
        EXPECT_EQ(last, -1) << "no progress after a failure";
        EXPECT_TRUE(Files::FilesIn(dataFolder.Path() + "/out").empty());
    }
    // This is where "../evil.txt" would have landed, next to the "out" folder.
    EXPECT_FALSE(Files::Exists(dataFolder.Path() + "/evil.txt"));
    EXPECT_FALSE(ZipMgr::UnZipData("no zip"));
    EXPECT_FALSE(ZipMgr::UnZipData("no zip", dataFolder.Path()));
}

} // namespace
