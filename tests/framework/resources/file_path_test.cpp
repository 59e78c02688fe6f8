/*
 * Checks where FilePath looks for a resource, its recursive search for files and folders by name,
 * its climbing to parent folders and its test for relative paths that leave their folder. The
 * first two tests write files below the fixture's data folder and then ask for them; the other two
 * work on strings alone.
 */
#include "framework/resources/file_path.h"

#include "engine/storage/files.h"
#include "tests/support/framework_test.h"

using namespace Tovin;
using Engine::Files;

namespace {

class FilePathTest : public FrameworkTest {};

TEST_F(FilePathTest, ADownloadedCopyTakesPrecedenceOverThePackage) {
    EXPECT_EQ(FilePath::GetResPathInPersistentOrStream("config/const.txt"),
              FilePath::streamingAssetsPath() + "config/const.txt");
    Files::WriteWhole(FilePath::persistentDataPath4Res() + "config/const.txt", "x");
    EXPECT_EQ(FilePath::GetResPathInPersistentOrStream("config/const.txt"),
              dataFolder.Path() + "/Res/config/const.txt");
}

TEST_F(FilePathTest, FindsFilesAndFoldersOfExactlyThatNameAtAnyDepth) {
    const std::string root = FilePath::GetPersistentPath("Res/");
    // Written in another order than expected below, so the result shows that a folder's own match
    // comes before those of its subfolders.
    for (const char* file : {"b/table.bin", "table.bin", "b/c/table.bin", "Table.bin", "a/c/other"}) {
        Files::WriteWhole(root + file, "x");
    }
    std::vector<std::string> files, folders;
    FilePath::GetFileInFolder(root, "table.bin", files);
    EXPECT_EQ(files, (std::vector{root + "table.bin", root + "b/table.bin", root + "b/c/table.bin"}));
    FilePath::GetFolderInFolder(root, "c", folders);
    EXPECT_EQ(folders, (std::vector{root + "a/c", root + "b/c"}));
}

TEST_F(FilePathTest, GoesUpByFloors) {
    EXPECT_EQ(FilePath::GetParentDir("a/b/c", 0), "a/b/c");
    EXPECT_EQ(FilePath::GetParentDir("a/b/c"), "a/b");
    EXPECT_EQ(FilePath::GetParentDir("a/b/c", 2), "a");
}

TEST_F(FilePathTest, TellsPathsThatLeaveTheirFolder) {
    // Two dots count only as a whole segment, so "..hidden" and "a..b" are ordinary names.
    for (const char* inside : {"a.ab", "ui/common/a.ab", "ui/..hidden", "a..b/c"}) {
        EXPECT_TRUE(FilePath::StaysInside(inside)) << inside;
    }
    // "ui/.." is refused too, although it climbs no higher than the folder itself.
    for (const char* outside :
         {"/etc/passwd", "..", "../a", "ui/../../a", "ui/..", "..\\a", "C:\\a", "C:/a"}) {
        EXPECT_FALSE(FilePath::StaysInside(outside)) << outside;
    }
}

} // namespace
