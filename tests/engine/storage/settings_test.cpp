/*
 * Follows settings from memory to settings.json and back, including damaged, unreachable and
 * unwritable files. Values are set in memory and reach the disk through Save or SaveInBackground.
 * Restart then switches the data folder away and back, so that later queries are answered from the
 * file. The tests for failures put a folder or broken text where the file belongs and check that
 * saved values aren't lost.
 */
#include "engine/storage/settings.h"

#include "engine/storage/files.h"
#include "tests/support/engine_test.h"
#include "tests/support/out_of_reach.h"

using namespace Engine;

namespace {

class SettingsTest : public EngineTest {
protected:
    // What another start of the program would find.
    void Restart() {
        const TemporaryFolder elsewhere;
        Application::SetDataFolder(elsewhere);
        // The query has to be answered for the other folder, where this key is unknown, so values
        // of the first folder can't linger in memory.
        EXPECT_FALSE(Settings::Has("1000005"));
        Application::SetDataFolder(dataFolder);
    }
    std::string file = dataFolder.Path() + "/settings.json";
};

} // namespace

TEST_F(SettingsTest, RememberWhatWasSavedUnderAnyKey) {
    Settings::SetInt("1000005", -7);
    Settings::SetFloat("a.b c/\"d\"", 3);
    Settings::SetText("", "Zwölf\n\"Monate\"");
    Settings::SetInt("gone", 1);
    Settings::Delete("gone");
    EXPECT_FALSE(Files::Exists(file));
    EXPECT_TRUE(Settings::Save());
    // Set after the save, so it must be gone after the restart.
    Settings::SetInt("unsaved", 1);
    Restart();
    EXPECT_EQ(Settings::GetInt("1000005"), -7);
    EXPECT_EQ(Settings::GetFloat("a.b c/\"d\""), 3.0f);
    EXPECT_EQ(Settings::GetText(""), "Zwölf\n\"Monate\"");
    EXPECT_FALSE(Settings::Has("gone"));
    EXPECT_FALSE(Settings::Has("unsaved"));
}

TEST_F(SettingsTest, AreWrittenInTheBackgroundInOrder) {
    for (int i = 1; i <= 50; ++i) {
        Settings::SetInt("count", i);
        // Both ways of saving are mixed, and 50 isn't divisible by 3, so the last value goes
        // through the background and must still be on disk before the restart reads it.
        if (i % 3 == 0) EXPECT_TRUE(Settings::Save());
        else Settings::SaveInBackground();
    }
    Restart();
    EXPECT_EQ(Settings::GetInt("count"), 50);

    Files::Delete(file);
    // A folder with something in it now occupies the path of the file, so writing must fail.
    Files::CreateFolder(file + "/in the way");
    Settings::SetInt("count", 51);
    Settings::SaveInBackground();
    EXPECT_FALSE(Settings::Save());
    Files::DeleteFolder(file);
    Settings::SaveInBackground();
    EXPECT_TRUE(Settings::Save());
    Restart();
    EXPECT_EQ(Settings::GetInt("count"), 51);
}

TEST_F(SettingsTest, GiveTheFallbackForAnUnknownKeyOrAnotherKind) {
    Settings::SetInt("int", 1);
    EXPECT_EQ(Settings::GetText("int", "none"), "none");
    // The stored whole number isn't converted to a float: the fallback 2.5 comes back, not 1.
    EXPECT_EQ(Settings::GetFloat("int", 2.5f), 2.5f);
    EXPECT_EQ(Settings::GetInt("unknown", 5), 5);
    Settings::SetFloat("int", 1);
    EXPECT_EQ(Settings::GetFloat("int", 2.5f), 1);

    // Both ends of int and their neighbours: 2147483648 is INT_MAX + 1 and has to give the
    // fallback instead of wrapping round to INT_MIN.
    Files::WriteWhole(file, R"({"most": 2147483647, "more": 2147483648, "far more": 18446744073709551615,
                                "least": -2147483648, "less": -2147483649})");
    Restart();
    EXPECT_EQ(Settings::GetInt("most"), INT_MAX);
    EXPECT_EQ(Settings::GetInt("least"), INT_MIN);
    for (const char* key : {"more", "far more", "less"}) EXPECT_EQ(Settings::GetInt(key, 5), 5) << key;
}

TEST_F(SettingsTest, KeepAnUnreadableFileAside) {
    // The first text is cut off, the second is valid JSON but a list where an object is needed.
    // Both are set aside under numbers that count up, so the second doesn't replace the first.
    for (const char* broken : {"{\"coins\": 12", "[]"}) {
        Files::WriteWhole(file, broken);
        Restart();
        EXPECT_FALSE(Settings::Has("coins"));
        Settings::SetInt("coins", 0);
        EXPECT_TRUE(Settings::Save());
    }
    EXPECT_EQ(Files::ReadWhole(file + ".broken1"), "{\"coins\": 12");
    EXPECT_EQ(Files::ReadWhole(file + ".broken2"), "[]");
    EXPECT_TRUE(Logged(file + ".broken1"));
}

TEST_F(SettingsTest, ComeFromTheFileBeforeWhereTheLastIsDamaged) {
    // The second save keeps the first state, with 1 coin, as the older file.
    for (const int coins : {1, 2}) {
        Settings::SetInt("coins", coins);
        Settings::Save();
    }
    Files::WriteWhole(file, "{\"coins\": ");
    Restart();
    EXPECT_EQ(Settings::GetInt("coins"), 1);
    EXPECT_TRUE(Settings::Save());
    // With the older file gone, the value can come only from the main file, which the save has
    // just repaired.
    Files::Delete(Files::OlderOf(file));
    Restart();
    EXPECT_EQ(Settings::GetInt("coins"), 1);
}

TEST_F(SettingsTest, NeverWriteOverAFileThatWasOutOfReach) {
    Settings::SetInt("coins", 12);
    EXPECT_TRUE(Settings::Save());
    const TemporaryFolder elsewhere;
    Application::SetDataFolder(elsewhere);
    // Makes the settings turn to the other folder, so that the next query has to read the file
    // again, at a moment when it can't.
    Settings::Has("coins");
    Application::SetDataFolder(dataFolder);
    {
        const OutOfReach away(file);
        EXPECT_FALSE(Settings::Has("coins"));
    }
    Settings::SetInt("coins", 0);
    // Saving is refused because the earlier contents are unknown; otherwise 0 would replace the 12
    // coins on disk.
    EXPECT_FALSE(Settings::Save());
    Restart();
    EXPECT_EQ(Settings::GetInt("coins"), 12);
    EXPECT_EQ(Files::FilesIn(dataFolder), std::vector<std::string>{"settings.json"});
}

TEST_F(SettingsTest, StayToBeSavedWhenTheFileCannotBeWritten) {
    Files::CreateFolder(file + "/in the way");
    Settings::SetInt("coins", 3);
    EXPECT_FALSE(Settings::Save());
    Files::DeleteFolder(file);
    // Nothing was set since the failed attempt, so the change must still count as unsaved.
    EXPECT_TRUE(Settings::Save());
    Restart();
    EXPECT_EQ(Settings::GetInt("coins"), 3);
}
