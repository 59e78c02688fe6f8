/*
 * Exercises reading, writing, listing, renaming and deleting on real files in the data folder of
 * the fixture. Besides the results, the tests look at the log and at what remains in the folder,
 * so a failed operation has to be reported and must not leave stray files.
 */
#include "engine/storage/files.h"

#include "tests/support/engine_test.h"
#include "tests/support/out_of_reach.h"

using namespace Engine;

namespace {

class FilesTest : public EngineTest {
protected:
    std::string At(const std::string& name) const { return dataFolder.Path() + "/" + name; }
    using Names = std::vector<std::string>;
};

} // namespace

TEST_F(FilesTest, WriteReplaceAndReadWholeFiles) {
    // The length is given because the bytes contain a zero, where the string would otherwise end
    // after "a". The \r\n would show a translation of line ends.
    const std::string bytes("a\0\r\n\xff", 5), file = At("some/deep folder/ö.bin");
    EXPECT_FALSE(Files::ReadWhole(file));
    // Neither folder exists yet, so writing has to create both. The longer text comes first to
    // show that no tail of it survives the next write.
    EXPECT_TRUE(Files::WriteWhole(file, "an older and longer text"));
    EXPECT_TRUE(Files::WriteWhole(file, bytes));
    EXPECT_EQ(Files::ReadWhole(file), bytes);
    EXPECT_TRUE(Files::WriteWhole(file, ""));
    // An empty file yields an empty string, which is distinct from the nullopt of a missing one.
    EXPECT_EQ(Files::ReadWhole(file), "");
    EXPECT_EQ(Files::FilesIn(At("some/deep folder")), Names{"ö.bin"});
    EXPECT_TRUE(log.empty());
}

TEST_F(FilesTest, SayWhatCouldNotBeWrittenAndLeaveNothingBehind) {
    EXPECT_TRUE(Files::WriteWhole(At("file"), "kept"));
    EXPECT_TRUE(Files::CreateFolder(At("taken/full")));
    EXPECT_FALSE(Files::WriteWhole(At("file/below"), "x"));
    EXPECT_FALSE(Files::WriteWhole(At("taken"), "x"));
    EXPECT_TRUE(Logged(At("taken")));
    EXPECT_EQ(Files::ReadWhole(At("file")), "kept");
    EXPECT_EQ(Files::ReadWhole(At("taken")), std::nullopt);
    EXPECT_EQ(Files::FilesIn(dataFolder), Names{"file"});
}

TEST_F(FilesTest, TellAFileOutOfReachFromNone) {
    Files::WriteWhole(At("kept"), "progress");
    // Starts as true so that the call itself must clear it for a file that simply isn't there.
    bool isUnreadable = true;
    EXPECT_FALSE(Files::ReadWhole(At("nowhere"), &isUnreadable));
    EXPECT_FALSE(isUnreadable);
    {
        // The file is out of reach for the length of this block and readable again afterwards.
        const OutOfReach away(At("kept"));
        EXPECT_FALSE(Files::ReadWhole(At("kept"), &isUnreadable));
    }
    EXPECT_TRUE(isUnreadable);
    EXPECT_TRUE(Logged(At("kept")));
    EXPECT_EQ(Files::ReadWhole(At("kept"), &isUnreadable), "progress");
    EXPECT_FALSE(isUnreadable);
}

TEST_F(FilesTest, AreListedRenamedAndDeleted) {
    for (const char* name : {"b", "a", "folder/c"}) Files::WriteWhole(At(name), name);
    EXPECT_EQ(Files::FilesIn(dataFolder), (Names{"a", "b"}));
    EXPECT_EQ(Files::FoldersIn(dataFolder), Names{"folder"});
    EXPECT_EQ(Files::FilesIn(At("nowhere")), Names{});
    // The target exists already and is replaced.
    EXPECT_TRUE(Files::Rename(At("a"), At("b")));
    EXPECT_EQ(Files::ReadWhole(At("b")), "a");
    EXPECT_TRUE(Files::Delete(At("b")));
    EXPECT_FALSE(Files::Delete(At("b")));
    EXPECT_FALSE(Files::Delete(At("folder")));
    EXPECT_TRUE(Files::DeleteFolder(At("folder")));
    // Deleting a folder that is already gone counts as success, whereas Delete returns false for a
    // missing file.
    EXPECT_TRUE(Files::DeleteFolder(At("folder")));
    EXPECT_FALSE(Files::FolderExists(At("folder")));
}
