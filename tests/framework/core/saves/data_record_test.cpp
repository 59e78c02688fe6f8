/*
 * Checks a store of named values that lives in memory and is written as one text into a single
 * setting. Setters change only the memory, Save writes the text, and Init reads it back. Each
 * entry is stored as "|name:value".
 */
#include "framework/core/saves/data_record.h"

#include "engine/storage/settings.h"
#include "tests/support/framework_test.h"

using namespace Tovin;
using Engine::Settings;

namespace {

class DataRecordTest : public FrameworkTest {
protected:
    DataRecord_Default record;
};

} // namespace

TEST_F(DataRecordTest, KeepsValuesInOneSetting) {
    record.Init();
    record.SetBool("guide_3", true);
    record.SetInt("guidekey_3", 12);
    EXPECT_FALSE(Settings::Has("DataRecord"));
    record.Save();
    EXPECT_EQ(Settings::GetText("DataRecord"), "|guide_3:1|guidekey_3:12");

    // A changed value keeps its place in the text, new names go to the end, and AddInt counts from
    // 0 for an unknown name: 5 - 2 = 3.
    record.SetBool("guide_3", false);
    record.SetFloat("speed", 0.25f);
    record.SetString("at", "12:30");
    record.AddInt("wins", 5);
    record.AddInt("wins", -2);
    record.Save();
    EXPECT_EQ(Settings::GetText("DataRecord"), "|guide_3:0|guidekey_3:12|speed:0.25|at:12:30|wins:3");

    record.Init();
    // The fallback is the opposite of the stored value, so a lost entry would show.
    EXPECT_FALSE(record.GetBool("guide_3", true));
    EXPECT_EQ(record.GetInt("guidekey_3", 0), 12);
    EXPECT_EQ(record.GetFloat("speed", 0), 0.25f);
    // Only the first colon separates, so a value may contain more of them.
    EXPECT_EQ(record.GetString("at", ""), "12:30");

    record.Reset();
    EXPECT_EQ(record.GetInt("wins", -1), -1);
    // Saving an empty record leaves the setting in place with an empty text.
    record.Save();
    EXPECT_TRUE(Settings::Has("DataRecord"));
    EXPECT_EQ(Settings::GetText("DataRecord"), "");
}

TEST_F(DataRecordTest, TellsUnknownFromEmpty) {
    record.SetString("empty", "");
    // A known name with an empty value reads as zero or false; the fallback is for unknown names.
    EXPECT_EQ(record.GetInt("empty", 7), 0);
    EXPECT_EQ(record.GetFloat("empty", 7), 0);
    EXPECT_FALSE(record.GetBool("empty", true));
    EXPECT_EQ(record.GetString("empty", "x"), "");
    EXPECT_EQ(record.GetInt("unknown", 7), 7);
    EXPECT_EQ(record.GetFloat("unknown", 7), 7);
    EXPECT_TRUE(record.GetBool("unknown", true));
    EXPECT_EQ(record.GetString("unknown", "x"), "x");
}

TEST_F(DataRecordTest, DoesntLetOneValueSpoilTheRest) {
    record.SetInt("good", 1);
    // The separators would split the text in the wrong places, so such names and values are
    // refused and logged one by one.
    record.SetInt("a|b", 1);
    record.SetInt("a:b", 1);
    record.SetString("text", "a|b");
    EXPECT_EQ(log.size(), 3u);
    record.Save();
    EXPECT_EQ(Settings::GetText("DataRecord"), "|good:1");

    // Pieces without a colon are skipped, and of two entries with the same name the first wins.
    Settings::SetText("DataRecord", "|lost|good:2||good:3|");
    record.Init();
    EXPECT_EQ(record.GetInt("good", 0), 2);
    EXPECT_EQ(record.GetInt("lost", 9), 9);
}
