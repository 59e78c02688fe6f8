/*
 * Pins down how the text helpers treat odd input: number, list, vector and colour parsing,
 * splitting of calls and paths, and placeholder replacement. Most tests feed literal texts and
 * compare results. The log from the fixture is the second output: some failures have to leave an
 * entry there, while unreadable numbers must stay silent, so the tests check or count its entries.
 */
#include "framework/core/text/helper_text.h"

#include "framework/core/text/path_helper.h"
#include "framework/core/text/regex_helper.h"
#include "tests/support/framework_test.h"

using namespace Tovin;
using Texts = std::vector<std::string>;
using Engine::Color;

namespace {

class HelperText : public FrameworkTest {};

// Without inlining, Ask keeps a frame of its own on the call stack. Appending "|" after the call
// means the call isn't the last thing Ask does, so the frame can't be replaced by a tail call.
struct Asker {
    [[gnu::noinline]] std::string Ask() { return Helper::GetStackTraceModelName() + "|"; }
};

} // namespace

TEST_F(HelperText, ReadsNumbersOrGivesZero) {
    // The whole number and the real one are judged separately: "1.5" isn't cut to 1 but gives 0 as
    // an int, and 2147483648, one above the largest int, gives 0 instead of wrapping. Commas are
    // accepted only as in "1,234.5", not in front or after the point.
    const struct {
        const char* text;
        int whole;
        double real;
    } cases[] = {
        {"12", 12, 12},
        {" 12 ", 12, 12},
        {"+12", 12, 12},
        {"-3", -3, -3},
        {"\t7\r\n", 7, 7},
        {"1.5", 0, 1.5},
        {"abc", 0, 0},
        {"", 0, 0},
        {"+", 0, 0},
        {"+-3", 0, 0},
        {"- 3", 0, 0},
        {"1 2", 0, 0},
        {"2147483648", 0, 2147483648.0},
        {"1,234.5", 0, 1234.5},
        {"1e3", 0, 1000},
        {"-2.5E-1", 0, -0.25},
        {".5", 0, 0.5},
        {"1.5x", 0, 0},
        {"inf", 0, 0},
        {"nan", 0, 0},
        {"0x10", 0, 0},
        {",5", 0, 0},
        {"1.5,2", 0, 0},
    };
    for (const auto& [text, whole, real] : cases) {
        EXPECT_EQ(Helper::String2Int(text), whole) << text;
        EXPECT_EQ(Helper::String2Float(text), static_cast<float>(real)) << text;
        EXPECT_EQ(Helper::String2Double(text), real) << text;
    }
    EXPECT_EQ(Helper::String2Int64("-9000000000"), -9'000'000'000);
    // 1e99 is beyond the range of float and gives 0 rather than infinity.
    EXPECT_EQ(Helper::String2Float("1e99"), 0);
    EXPECT_TRUE(log.empty());
}

TEST_F(HelperText, KnowsWhatCountsAsTrueAndAsSet) {
    for (const char* text : {"1", "5", "true", "TRUE", " True "})
        EXPECT_TRUE(Helper::String2Bool(text)) << text;
    // "-1" is false although it isn't zero, so a plain test against 0 wouldn't do.
    for (const char* text : {"0", "-1", "false", "yes", "", "truex"})
        EXPECT_FALSE(Helper::String2Bool(text)) << text;
    // Only "null", "Null" and "NULL" are among the spellings that count as unset; "nULL" is a
    // value, and so is a single space.
    for (const char* text : {"0", " ", "nULL", "-10"}) EXPECT_TRUE(Helper::IsConfigStringValid(text)) << text;
    for (const char* text : {"", "-1", "null", "Null", "NULL"})
        EXPECT_FALSE(Helper::IsConfigStringValid(text)) << text;
}

TEST_F(HelperText, KeepsEmptyPartsOfLists) {
    EXPECT_EQ(Helper::String2ListInt("1,,3", ","), (std::vector{1, 0, 3}));
    EXPECT_EQ(Helper::String2ListInt("1,2,", ","), (std::vector{1, 2, 0}));
    // Only the first character of the separator splits: the parts are "1" and "2|3", and the
    // second is no number and becomes 0.
    EXPECT_EQ(Helper::String2ListInt("1;2|3", ";|"), (std::vector{1, 0}));
    EXPECT_EQ(Helper::String2ListInt("", ","), std::vector<int>());
    // An empty text gives the array one element, 0, whereas the list above stays empty.
    EXPECT_EQ(Helper::String2IntArray("", ","), std::vector{0});
    EXPECT_EQ(Helper::String2ListFloat("0.5| x", "|"), (std::vector{0.5f, 0.0f}));
    EXPECT_EQ(Helper::String2ListBool("1,true,no", ","), (std::vector{true, true, false}));
    EXPECT_EQ(Helper::String2ListString(" a,b ", ","), (Texts{" a", "b "}));
    EXPECT_EQ(Helper::ListInt2String({1, -2, 3}, '|'), "1|-2|3");
    EXPECT_EQ(Helper::NewStringList({"a", "b", "c"}, 1), (Texts{"b", "c"}));
    EXPECT_EQ(Helper::NewStringList({"a"}, 1), Texts());
    const std::vector<int> one{1};
    EXPECT_EQ(Helper::MergerArray(&one, &one), (std::vector{1, 1}));
    // A null list makes the result empty; the other list isn't returned in its place.
    EXPECT_EQ(Helper::MergerArray<int>(&one, nullptr), std::vector<int>());
    // A part needs exactly one "=": "b" and "d=2=3" are dropped, while "c=" stays with an empty
    // value.
    EXPECT_EQ(Helper::GetUrlParmDict("a=1&b&c=&d=2=3"),
              (std::map<std::string, std::string>{{"a", "1"}, {"c", ""}}));
}

TEST_F(HelperText, ReadsVectorsAndColours) {
    using Engine::Vec3;
    EXPECT_EQ(Helper::String2Vector3("1,2"), Vec3(1, 2, 0));
    // A component that can't be read becomes 0 without shifting the later ones, and a fourth is
    // ignored.
    EXPECT_EQ(Helper::String2Vector3("1,x,3,4"), Vec3(1, 0, 3));
    EXPECT_EQ(Helper::String2Vector3(""), Vec3(0));
    EXPECT_EQ(Helper::String2Vector2("1|2", '|'), Engine::Vec2(1, 2));

    EXPECT_EQ(Helper::String2Color("255,0,0"), (Color{1, 0, 0, 1}));
    EXPECT_EQ(Helper::String2Color("255,0,0,0"), (Color{1, 0, 0, 0}));
    // Channels are divided by 255 without a clamp, so 510 gives 2. Missing colour channels are 0,
    // a missing alpha is 1.
    EXPECT_EQ(Helper::String2Color("510"), (Color{2, 0, 0, 1}));
    EXPECT_EQ(Helper::String2Color(""), Color::White());
    EXPECT_EQ(Helper::String2ColorHex("FF0000"), (Color{1, 0, 0, 1}));
    // Digits are read in pairs, 80 being 128, and whatever follows the fourth pair is ignored. A
    // lone digit, as in the next case, counts as its own value, 15.
    EXPECT_EQ(Helper::String2ColorHex("ff000080zz"), (Color{1, 0, 0, 128 / 255.0f}));
    EXPECT_EQ(Helper::String2ColorHex("F"), (Color{15 / 255.0f, 0, 0, 1}));
    EXPECT_TRUE(log.empty());
    // Checked empty just before, the log now shows that this one text causes exactly one entry.
    EXPECT_EQ(Helper::String2ColorHex("#FF0000"), Color::White());
    EXPECT_EQ(log.size(), 1u);
}

TEST_F(HelperText, WritesTexts) {
    const FormatArg one[] = {1};
    EXPECT_EQ(Helper::SafeFormat("{0}:{1}", "a;b"), "a:b");
    EXPECT_TRUE(log.empty());
    // Two placeholders but one argument: the pattern comes back unfilled and the failure is
    // logged.
    EXPECT_EQ(Helper::SafeFormat("{0}-{1}", one), "{0}-{1}");
    EXPECT_EQ(log.size(), 1u);

    const struct {
        int64_t count;
        const char* text;
    } amounts[] = {{-5, "-5"},     {9999, "9999"}, {10000, "10K"},
                   {10001, "10K"}, {10999, "10K"}, {1500000, "1500K"}};
    // From 10000 on, thousands are cut off and not rounded: 10999 / 1000 gives "10K".
    for (const auto& [count, text] : amounts) EXPECT_EQ(Helper::FormatAmount(count), text);
    // The sum of 9 differs from the UTF-8 length of 10, since 中 takes three bytes but counts two.
    EXPECT_EQ(Helper::GetCharacterCount("aé中😀"), 1 + 2 + 2 + 4);
}

TEST_F(HelperText, TakesCallsApart) {
    EXPECT_EQ(Helper::GetFuncName("Open Panel(1, 2)"), "OpenPanel");
    EXPECT_EQ(Helper::GetFuncName("Move"), "Move");
    EXPECT_EQ(Helper::GetFuncParams("Move(1, 2,3)"), (Texts{"1", "2", "3"}));
    // Parameters are trimmed, the stray inner bracket is dropped, and the first closing bracket
    // ends the list, so x is lost.
    EXPECT_EQ(Helper::GetFuncParams("f( a, (b ) x"), (Texts{"a", "b"}));
    EXPECT_EQ(Helper::GetFuncParams("f(,)"), (Texts{"", ""}));
    EXPECT_EQ(Helper::GetFuncParams("Move"), Texts());
    EXPECT_EQ(Helper::GetFuncParams("Move()"), Texts());
    EXPECT_EQ(Helper::GetClassName("Box_#2.png"), "Box.png");
    // The marker "_#" with its number is cut out and a suffix after it is kept. A name without the
    // marker gives an empty text.
    EXPECT_EQ(Helper::GetClassName("Box_#2"), "Box");
    EXPECT_EQ(Helper::GetClassName("Box.png"), "");
}

TEST_F(HelperText, CutsPaths) {
    EXPECT_EQ(PathHelper::FileNameWithoutSuffix(".hidden"), ".hidden");
    EXPECT_EQ(PathHelper::FileNameWithoutSuffix("a.b.c"), "a.b");
    EXPECT_EQ(PathHelper::FullAssetPath2Name("UI/Panels/Main.png"), "Main");
    EXPECT_EQ(PathHelper::FullAssetPath2Name("/Main.png"), "/Main");
    EXPECT_EQ(PathHelper::GetFolderPath("/a/b/../c/x.png"), "/a/c/");
    EXPECT_EQ(PathHelper::GetFolderPath("/x.png"), "/");
    EXPECT_EQ(Helper::GetFileNameFromPath("a/b/c.txt"), "c");
    EXPECT_EQ(Helper::GetFileNameFromPath("C:\\x\\y.png"), "y");
    // Without a suffix there is no file name to return, unlike the two cases above.
    EXPECT_EQ(Helper::GetFileNameFromPath("a/b/c"), "");
    EXPECT_EQ(Helper::GetDirFromPath("a\\b/c"), "a/b");
    EXPECT_EQ(Helper::BackDir("a/b/c/d", 2), "a/b");
    EXPECT_EQ(Helper::BackDir("a/b/c/d", 0), "a/b/c/d");
    // Going up further than the path is deep ends at an empty text.
    EXPECT_EQ(Helper::BackDir("a/b", 5), "");
    EXPECT_FALSE(Helper::LoadDataFromFile("/no/such/file"));
    EXPECT_TRUE(Logged("/no/such/file"));
}

TEST_F(HelperText, FillsPlaceholders) {
    RegexHelper helper;
    EXPECT_EQ(helper.ProcessString("Hi <name>"), "Hi <name>");
    helper.RegisterKeyProcess("<name>", [] { return "Ann"; });
    // The second registration is logged and ignored, so "Ann" remains the value below.
    helper.RegisterKeyProcess("<name>", [] { return "Bob"; });
    EXPECT_TRUE(Logged("Already Register Key Process:<name>"));
    EXPECT_EQ(helper.ProcessString("Hi <name>, <name>! <age>"), "Hi Ann, Ann! <age>");
    EXPECT_EQ(helper.ProcessString("<<name>> <"), "<Ann> <");
    helper.RegisterKeyProcess("<who>", [] { return "<name>"; });
    EXPECT_EQ(helper.ProcessString("<who> & <name>"), "Ann & Ann")
        << "a value's own placeholder stands further on";
    // Here the given text doesn't hold <name> itself, so the <name> that <who> brings in is left
    // as it is.
    EXPECT_EQ(helper.ProcessString("<who>"), "<name>");
    helper.UnRegisterKeyProcess("<name>");
    EXPECT_EQ(helper.Key2Value("<name>"), "<name>");
}

TEST_F(HelperText, TellsWhoCalls) {
    const std::string chain = Asker().Ask();
    // Callers are listed from the outside in, which puts the test body before Ask and Ask at the
    // very end.
    EXPECT_NE(chain.find("TestBody()->"), std::string::npos) << chain;
    EXPECT_TRUE(chain.ends_with("Ask()|")) << chain;
}
