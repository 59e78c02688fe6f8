/*
 * Builds small archives on disk and checks looking up, reading and extracting their entries. Zip
 * writes the given entries to test.zip and opens it again, so each test runs against a real file.
 * Reading answers a bad entry with nullopt and a line in the log, while opening or extracting
 * throws.
 */
#include "engine/storage/zip_archive.h"

#include "engine/storage/files.h"
#include "tests/support/engine_test.h"
#include "tests/support/test_package.h"

using namespace Engine;

namespace {

class ZipArchiveTest : public EngineTest {
protected:
    std::string At(const std::string& name) const { return dataFolder.Path() + "/" + name; }
    // Overwrites the same test.zip at every call. The map hands over the entries sorted by name,
    // not in the order written in the test.
    std::shared_ptr<const ZipArchive> Zip(const std::map<std::string, std::string>& entries) const {
        WriteZip(At("test.zip"), entries);
        return ZipArchive::Open(At("test.zip"));
    }
};

} // namespace

TEST_F(ZipArchiveTest, FindsEntriesWhateverTheirCase) {
    const std::string large(300'000, 'x');
    const auto archive =
        Zip({{"Config/One.txt", "one"}, {"config/one.txt", "another"}, {"large", large}, {"empty", ""}});
    EXPECT_EQ(archive->EntryCount(), 4u);
    EXPECT_EQ(archive->Read("Config/One.txt"), "one");
    EXPECT_EQ(archive->Read("config/one.txt"), "another");
    // No entry has this exact spelling, so one that differs in case is taken. Which of the two it
    // is stays open.
    EXPECT_TRUE(archive->Read("CONFIG/ONE.TXT"));
    EXPECT_FALSE(archive->Has("CONFIG/ONE.TXT", ZipArchive::Case::Match));
    EXPECT_EQ(archive->Read("large"), large);
    EXPECT_EQ(archive->Read("empty"), "");
    EXPECT_EQ(archive->Read("none"), std::nullopt);
}

TEST_F(ZipArchiveTest, ExtractsEverythingAndTellsHowFarItIs) {
    const auto archive = Zip({{"a/b/large", std::string(150'000, 'x')}, {"empty/", ""}, {"top", "new"}});
    // Longer than the new content, so a file that was overwritten without being cut would show.
    Files::WriteWhole(At("out/top"), "an old and longer one");
    std::vector<std::string> completed;
    std::vector<std::pair<int64_t, int64_t>> progress;
    archive->ExtractTo(At("out"),
                       {[&](int64_t written, int64_t size) { progress.emplace_back(written, size); },
                        [&](const std::string& name) { completed.push_back(name); }});
    EXPECT_EQ(Files::ReadWhole(At("out/top")), "new");
    EXPECT_EQ(Files::ReadWhole(At("out/a/b/large"))->size(), 150'000u);
    EXPECT_TRUE(Files::FolderExists(At("out/empty")));
    // The name ending in a slash makes a folder and isn't reported as completed.
    EXPECT_EQ(completed, (std::vector<std::string>{"a/b/large", "top"}));
    EXPECT_EQ(progress.front().second, 150'000);
    // The large entry is reported in portions, so its first report comes before its end.
    EXPECT_LT(progress.front().first, 150'000);
    // Sizes count per entry, not for the whole archive: the last report is for the 3 bytes of
    // "new", not for 150,003.
    EXPECT_EQ(progress.back(), (std::pair<int64_t, int64_t>(3, 3)));
}

TEST_F(ZipArchiveTest, RefusesEntriesThatPointOutside) {
    // Backslashes count as separators too, and a bare ".." is refused like a longer path.
    for (const char* name : {"../evil", "a/../../evil", "/evil", "a\\..\\..\\evil", ".."}) {
        const auto archive = Zip({{"0 innocent", "x"}, {name, "x"}});
        EXPECT_THROW(archive->ExtractTo(At("out"), {}), std::runtime_error) << name;
        // The sound entry must not be written either, so the names have to be checked before
        // extraction starts.
        EXPECT_FALSE(Files::Exists(At("out/0 innocent"))) << name;
    }
}

TEST_F(ZipArchiveTest, ReadsNoMoreThanMemoryCanHold) {
    // One byte more than 128 MiB. A run of zeros packs very small, so the size of the archive
    // itself gives no hint.
    const auto archive = Zip({{"bomb", std::string((128 << 20) + 1, '\0')}, {"good", "x"}});
    EXPECT_EQ(archive->Read("bomb"), std::nullopt);
    EXPECT_TRUE(Logged("bomb: too large"));
    EXPECT_EQ(archive->Read("good"), "x");
}

TEST_F(ZipArchiveTest, SaysWhatIsWrongWithADamagedFile) {
    EXPECT_THROW(ZipArchive::Open(At("none.zip")), std::runtime_error);
    EXPECT_THROW(ZipArchive::FromBytes("no zip at all", "x"), std::runtime_error);
    std::string content;
    // Varied digits, about 5,500 of them, keep the packed data long enough to reach byte 500.
    for (int i = 0; i < 1000; ++i) content += std::to_string(i * i);
    Zip({{"a", content}});
    std::string bytes = *Files::ReadWhole(At("test.zip"));
    bytes[500] = static_cast<char>(bytes[500] ^ 0x55); // within the packed data
    const auto archive = ZipArchive::FromBytes(bytes, "bent.zip");
    // The list of entries is intact, so opening succeeds and the damage shows only when the entry
    // is unpacked.
    EXPECT_EQ(archive->Read("a"), std::nullopt);
    EXPECT_TRUE(Logged("bent.zip: a: "));
    Files::WriteWhole(At("out/a"), "good");
    EXPECT_THROW(archive->ExtractTo(At("out"), {}), std::runtime_error);
    // The failed extraction must leave the earlier file untouched, and the next check finds no
    // partial file beside it.
    EXPECT_EQ(Files::ReadWhole(At("out/a")), "good");
    EXPECT_EQ(Files::FilesIn(At("out")), std::vector<std::string>{"a"});
}
