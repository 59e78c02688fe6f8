/*
 * Parses small tab separated sheets and checks which rows, errors and log lines come of them. Read
 * turns a sheet into one string of all its rows, so most cases are mere pairs of text and result.
 * The tables are static: their rows stay until the next Parse, which is why a test can see what a
 * later sheet does to earlier rows. Sheets from the network go through ParseCloudText and follow
 * stricter rules, and the last tests use the readers below the tables directly.
 */
#include "framework/core/log/log.h"
#include "framework/tables/td_table.h"
#include "tests/framework/tables/table_test.h"

using namespace Tovin;

namespace {

// A field takes the column of its name with a capital first letter, isRipe that of IsRipe, and
// keeps its default where the sheet has none. Reset runs once the cells are read, as Label is made
// from the name.
struct TDFruit {
    int id = 0;
    std::string name;
    float weight = 0;
    bool isRipe = false;

    std::string Label;
    void Reset() { Label = name + "!"; }
};
using TDFruitTable = TDTable<TDFruit, "fruit">;

struct TDNote {
    std::string key;
    int size = 0;
};
using TDNoteTable = TDTable<TDNote, "note">;

class SheetFormat : public FrameworkTest {
protected:
    // Every row as "id name weight ripe;", and "!" when the file could not be read to its end.
    static std::string Read(std::optional<std::string> bytes) {
        std::string read;
        try {
            TDFruitTable::Parse(std::move(bytes));
        } catch (const SheetError&) {
            // The rows before the bad one are in the table already and are listed behind the mark.
            read = "!";
        }
        for (const auto& row : TDFruitTable::dataList())
            read +=
                Format("{0} {1} {2} {3};", row->id, row->name, row->weight, row->isRipe ? "ripe" : "green");
        return read;
    }
};

TEST_F(SheetFormat, ReadsCellsByTheNamesOfTheirColumns) {
    const std::string names = "Id\tName\tWeight\tIsRipe\n";
    // Some results surprise: a last row without a line feed is dropped, 1.5 gives an int of 0, a
    // second row with a known key is skipped, and an empty line breaks off the reading just as a
    // short row does.
    const struct {
        const char* what;
        std::string text, rows;
    } cases[] = {
        {"as written", Sheet(names + "1\tApple\t0.5\t1\n2\tPear\t2\tTRUE\n"),
         "1 Apple 0.5 ripe;2 Pear 2 ripe;"},
        {"another order", Sheet("IsRipe\tName\tId\n1\tApple\t1\n"), "1 Apple 0 ripe;"},
        {"a column that nobody knows", Sheet("Id\tPrice\tName\n1\t9\tApple\n"), "1 Apple 0 green;"},
        {"letter case counts", Sheet("Id\tname\n1\tApple\n"), "1  0 green;"},
        {"twice the same name", Sheet("Id\tName\tName\n1\tApple\tPear\n"), "1 Apple 0 green;"},
        {"line ends of other systems", Sheet("Id\tName\r\n1\tAp\rple\r\n"), "1 Ap\rple 0 green;"},
        {"quotes and commas", Sheet("Id\tName\n1\t\"a,b\"\n"), "1 \"a,b\" 0 green;"},
        {"no last line feed", Sheet("Id\tName\n1\tApple\n2\tPear"), "1 Apple 0 green;"},
        {"cells beyond the columns", Sheet("Id\tName\n1\tApple\tx\ty\n"), "1 Apple 0 green;"},
        {"no numbers", Sheet(names + "1.5\tApple\theavy\tno\n"), "0 Apple 0 green;"},
        {"the first row of a key", Sheet("Id\tName\n1\tApple\n1\tPear\n"), "1 Apple 0 green;"},
        {"bytes that are no text", Sheet("Id\tName\n1\tA\xFF\xC3\n"), "1 A\xEF\xBF\xBD\xEF\xBF\xBD 0 green;"},
        {"a whole replacement character", Sheet("Id\tName\n1\t\xEF\xBF\xBD\n"), "1 \xEF\xBF\xBD 0 green;"},
        {"only a header", Sheet(names), ""},
        {"an empty file", "", ""},
        {"an empty line at the end", Sheet("Id\tName\n1\tApple\n\n"), "!1 Apple 0 green;"},
        {"a short row", Sheet("Id\tName\n1\tApple\n2\n3\tPear\n"), "!1 Apple 0 green;"},
        {"no names", "ID\tName\n\t\n", "!"},
        {"too few names", "ID\tName\n\t\nId\n", "!"},
    };
    for (const auto& [what, text, rows] : cases) EXPECT_EQ(Read(text), rows) << what;
    // Nearly all cases have a row with key 1, but only the one that has it twice may log this, as
    // each Parse begins with an empty table.
    EXPECT_EQ(CountLogged("Invaild,  TDFruitTable Id already exists 1"), 1);

    EXPECT_EQ(Read(Sheet("Id\n7\n")), "7  0 green;");
    EXPECT_EQ(Read(std::nullopt), "!") << "no file leaves no rows";
}

TEST_F(SheetFormat, FindsRowsByKeyAndKeepsThoseHandedOut) {
    Read(Sheet("Id\tName\n3\tApple\n"));
    const auto apple = TDFruitTable::GetData(3);
    ASSERT_TRUE(apple);
    EXPECT_EQ(apple->Label, "Apple!");
    // Replaces the rows of the table, while `apple` keeps the old row alive and unchanged.
    Read(Sheet("Id\tName\n4\tPear\n"));
    EXPECT_EQ(apple->name, "Apple");
    EXPECT_FALSE(TDFruitTable::GetData(3));
    EXPECT_EQ(CountLogged("Can't find key 3 in TDFruit"), 1);
    EXPECT_EQ(TDFruitTable::count(), 1);

    // Text keys differ by letter case, so A1 and a1 are two rows, and an empty key is a key too.
    TDNoteTable::Parse(Sheet("Key\tSize\nA1\t1\na1\t2\n\t3\n"));
    EXPECT_EQ(TDNoteTable::GetData("a1")->size, 2);
    EXPECT_EQ(TDNoteTable::GetData("")->size, 3);
    // The error comes too late for the earlier rows: they are gone, and the table is left empty.
    EXPECT_THROW(TDNoteTable::Parse(Sheet("Size\n1\n")), SheetError) << "rows without a key";
    EXPECT_EQ(TDNoteTable::count(), 0);
}

TEST_F(SheetFormat, TakesFromTheNetworkOnlyWholeSheets) {
    const std::string good = Sheet("Id\tName\n1\tApple\n");
    // Empty lines at the end are accepted here, though Parse throws on them.
    for (const char* end : {"\r\n\r\n", "\n", ""}) {
        EXPECT_TRUE(TDFruitTable::ParseCloudText(good + end));
        EXPECT_EQ(TDFruitTable::count(), 1);
    }
    // Each of these must leave the apple from the good sheet in place, even the sheet with only a
    // header and the one cut off in its last row.
    for (const std::string& bad :
         {std::string(), std::string("<html>\n<body>\n<h1>Sorry</h1>\n</body>\n</html>\n"),
          Sheet("Id\tName\n"), Sheet("Id\tName\n2\tPear\n3\n"), Sheet("Id\tName\n2\tPear\n3\tPl"),
          good.substr(0, 5)}) {
        EXPECT_FALSE(TDFruitTable::ParseCloudText(bad)) << bad;
        EXPECT_TRUE(TDFruitTable::GetData(1)) << bad;
    }
}

TEST_F(SheetFormat, ListsCells) {
    TxtReader reader;
    EXPECT_FALSE(reader.ParseData(std::nullopt, 2));
    // The 2 is the index of the line with the names, counted from 0, so the first row of data has
    // index 3.
    reader.ParseData("\t\n\t\nList\tNone\n4#x##5\tNULL\n", 2);
    // Pieces that are no number, "x" and the empty one, become 0 and keep their places.
    EXPECT_EQ(reader.ReadIntArray(3, "List", '#'), (std::vector<int>{4, 0, 0, 5}));
    EXPECT_EQ(reader.ReadStringArray(3, "List", '#'), (std::vector<std::string>{"4", "x", "", "5"}));
    // A cell with NULL gives an empty list, and so does row 9, which does not exist.
    EXPECT_TRUE(reader.ReadIntArray(3, "None", '#').empty());
    EXPECT_TRUE(reader.ReadIntArray(9, "List", '#').empty());
}

TEST_F(SheetFormat, SeesWhetherColumnsFit) {
    const DataStreamReader reader(Sheet("Id\tPrice\n1\t2\n"));
    // Compares in both directions: Price is in the sheet but not in TDNote, Key is in TDNote but
    // not in the sheet. Each is logged.
    EXPECT_FALSE(reader.CheckFieldMatch(TDNoteTable::GetFieldHeadIndex(), "note"));
    EXPECT_TRUE(Logged("Found a new Field :Price In note"));
    EXPECT_TRUE(Logged("Field :Key  removed In note"));
    EXPECT_EQ(reader.fieldTypes()[0], DataStreamReader::FieldType::Unkown);
}

} // namespace
