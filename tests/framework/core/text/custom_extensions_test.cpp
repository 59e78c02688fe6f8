/*
 * Checks helpers for numbers, texts, times, lists, maps, class names and loose arguments, largely
 * by comparing inputs with expected results. The tests of times and days set or move the clock by
 * hand, so their results don't depend on the real date. Two small classes are registered under a
 * common base to be created by name: one works, and the other throws in its constructor.
 */
#include "framework/core/text/custom_extensions.h"

#include "engine/storage/settings.h"
#include "framework/core/helper_args.h"
#include "tests/support/framework_test.h"

using namespace Tovin;
using Engine::Clock;
using Ints = std::vector<int>;

namespace {

class CustomExtensionsTest : public FrameworkTest {};

struct Greeter {
    virtual ~Greeter() = default;
    virtual std::string Greet() const = 0;
};
struct Polite : Greeter {
    std::string Greet() const override { return "hello"; }
};
struct Broken : Greeter {
    Broken() { throw std::runtime_error("no voice"); }
    std::string Greet() const override { return ""; }
};
// These two constants do their work when they are constructed, before a test starts: they make the
// classes known by name.
const Engine::RegisterClass<Polite, Greeter> polite;
const Engine::RegisterClass<Broken, Greeter> broken;

enum class Mood { Calm, Merry };

} // namespace

TEST_F(CustomExtensionsTest, ShortensNumbers) {
    // The steps set how finely a number is cut: 100 keeps two decimals and 10 keeps one. Digits
    // are cut off towards zero, so 12.345 gives 12.34 and -5.678 gives -5.6. From 1000 on the
    // value is divided by 1000 first. Zeros at the end are left out, and -0.001 loses its minus
    // sign too.
    const struct {
        float value;
        int steps;
        const char* text;
    } cases[] = {
        {1500, 100, "1.5k"}, {12.345f, 100, "12.34"}, {3, 100, "3"},        {999.99f, 100, "999.99"},
        {1000, 100, "1k"},   {-5.678f, 10, "-5.6"},   {0, 100, "0"},        {1234567, 100, "1234.56k"},
        {-0.001f, 100, "0"}, {2.1f, 100, "2.1"},      {0.53f, 100, "0.53"}, {1150, 100, "1.15k"},
    };
    for (const auto& [value, steps, text] : cases) {
        EXPECT_EQ(CustomExtensions::GetScienceValueString(value, steps), text);
    }
    // Many of these values have no exact float: 2.1f lies slightly below 2.1, and a plain cut
    // could make it 2.09. So each cent from 0.01 to 999.99 has to come back unchanged.
    for (int cents = 1; cents < 100'000; ++cents) {
        const std::string text =
            CustomExtensions::GetScienceValueString(static_cast<float>(cents / 100.0), 100);
        ASSERT_EQ(std::lround(std::stod(text) * 100), cents) << text;
    }
}

TEST_F(CustomExtensionsTest, ReadsTextsAndColours) {
    EXPECT_EQ(CustomExtensions::TrimHeadChar("0012", "0"), "12");
    EXPECT_EQ(CustomExtensions::TrimHeadChar("000", "0"), "");
    // The # may be left out. The flag says whether two more digits for alpha follow; without them
    // alpha is 1. Hex 80 is 128, hence 128 / 255.
    EXPECT_EQ(CustomExtensions::HexToColor("#FF8000", false), (Engine::Color{1, 128 / 255.0f, 0, 1}));
    EXPECT_EQ(CustomExtensions::HexToColor("FF800000", true), (Engine::Color{1, 128 / 255.0f, 0, 0}));
    EXPECT_THROW(CustomExtensions::HexToColor("#FF80", false), std::invalid_argument);
    EXPECT_THROW(CustomExtensions::HexToColor("#FF80ZZ", false), std::invalid_argument);
}

TEST_F(CustomExtensionsTest, StampsTimes) {
    // 1970-01-02 00:00:01.5005 UTC, in a zone two hours ahead.
    Clock::DriveByHand(Clock::kUnixEpochTicks + Clock::kTicksPerDay + 15'005'000, 7200);
    // The clock stands at 86401500.5 milliseconds. This call cuts the half off, while the texts
    // below are rounded: in seconds, 86401.5005 becomes 86402.
    EXPECT_EQ(CustomExtensions::CurrentTimeMillis(), 86401500);
    EXPECT_EQ(CustomExtensions::GetTimeStampUni(), "86401500") << "a half goes to the even neighbour";
    EXPECT_EQ(CustomExtensions::GetTimeStampUniSec(), "86402");
    // These count in local time, two hours or 7200 seconds later. Given a DateTime, as two lines
    // below, the result is whole seconds, cut and not rounded.
    EXPECT_EQ(CustomExtensions::GetTimeStamp(), "93601500");
    EXPECT_EQ(CustomExtensions::GetTimeStampSec(), "93602");
    EXPECT_EQ(CustomExtensions::GetTimeStamp(DateTime::Now()), "93601");

    EXPECT_EQ(CustomExtensions::GetTimeFromTimestamp("0"), DateTime::UnixEpoch());
    // The result is the whole seconds since that time: local time is 93601.5 seconds, less 93600,
    // with the half cut off.
    EXPECT_EQ(CustomExtensions::GetSecFromTimestamps("93600000"), 1);
    EXPECT_EQ(CustomExtensions::GetTimeStampAfterSec("1500", 2), "3500");
    // The last text is the largest 64-bit number, which is far too late for a date. One helper
    // answers bad input with an empty result, the other throws.
    for (const char* text : {"", "soon", "12x", "9223372036854775807"}) {
        EXPECT_FALSE(CustomExtensions::GetTimeFromTimestamp(text)) << text;
        EXPECT_THROW(CustomExtensions::GetSecFromTimestamps(text), std::invalid_argument);
    }
}

TEST_F(CustomExtensionsTest, CountsDaysPerKey) {
    // The first call for a key has no earlier day to compare and returns 999999. Each call also
    // stores the current day, which is why asking again gives 0.
    EXPECT_EQ(CustomExtensions::CheckIsNewDay("gift"), 999999);
    EXPECT_EQ(CustomExtensions::CheckIsNewDay("gift"), 0);
    Clock::Advance(3 * 86400);
    EXPECT_EQ(CustomExtensions::CheckIsNewDay("gift"), 3);
    EXPECT_EQ(CustomExtensions::CheckIsNewDay("gift"), 0);
    // A stored text that can't be read gives -1 and is replaced by the current day, so the next
    // call works again.
    Engine::Settings::SetText("gift", "soon");
    EXPECT_EQ(CustomExtensions::CheckIsNewDay("gift"), -1);
    EXPECT_EQ(CustomExtensions::CheckIsNewDay("gift"), 0);
}

TEST_F(CustomExtensionsTest, HandlesListsAndMaps) {
    Ints list{1};
    // False means that a value was left out as a repeat, here the second 2; the others are still
    // added.
    EXPECT_FALSE(CustomExtensions::AddRangeNoRepeat(list, {2, 2, 3}));
    EXPECT_EQ(list, (Ints{1, 2, 3}));
    Ints empty;
    EXPECT_FALSE(CustomExtensions::AddRangeNoRepeat(empty, {2, 2, 3}));
    EXPECT_TRUE(CustomExtensions::AddRangeNoRepeat(empty, {5, 6}));
    Ints doubled{1, 2, 1, 3};
    // Each value takes out just its first match, so the second 1 stays, and the missing 9 is
    // ignored.
    CustomExtensions::RemoveListRange(doubled, {1, 9, 3});
    EXPECT_EQ(doubled, (Ints{2, 1}));
    EXPECT_EQ(CustomExtensions::SubArray(list, 1, 2), (Ints{2, 3}));
    EXPECT_THROW(CustomExtensions::SubArray(list, 2, 2), std::out_of_range);
    EXPECT_EQ(CustomExtensions::ToStr(list), "List ToString:123");

    std::map<std::string, int> map{{"a", 1}, {"b", 1}};
    // Both keys hold 1, and the last one in the map's order is returned.
    EXPECT_EQ(CustomExtensions::GetKey(map, 1), "b");
    EXPECT_EQ(CustomExtensions::GetKey(map, 5), "");
    // The result says whether the key was there before, not whether the call worked.
    EXPECT_TRUE(CustomExtensions::AddAndCover(map, "a", 2));
    EXPECT_FALSE(CustomExtensions::AddAndCover(map, "c", 3));
    EXPECT_EQ(CustomExtensions::GetValue(map, "a"), 2);
    EXPECT_EQ(CustomExtensions::TryGetValue(map, "z"), 0);
}

TEST_F(CustomExtensionsTest, ShufflesWithoutLoss) {
    Ints sorted(50);
    // Each number from 0 to 24 comes twice, so a shuffle that loses or doubles an equal value
    // shows up once the list is sorted again.
    for (size_t i = 0; i < sorted.size(); ++i) sorted[i] = static_cast<int>(i) / 2;
    Ints input = sorted;
    Ints random = CustomExtensions::GetRandomList(input);
    // The list passed in is used up, which is why the test hands over a copy.
    EXPECT_TRUE(input.empty());
    Ints shuffled = sorted;
    CustomExtensions::ShuffleList(shuffled);
    for (Ints* mixed : {&random, &shuffled}) {
        EXPECT_NE(*mixed, sorted);
        std::sort(mixed->begin(), mixed->end());
        EXPECT_EQ(*mixed, sorted);
    }
}

TEST_F(CustomExtensionsTest, FindsClassesAndMembersByName) {
    EXPECT_EQ(CustomExtensions::CreateHandler<Greeter>(Engine::TypeName<Polite>())->Greet(), "hello");
    EXPECT_EQ(CustomExtensions::CreateHandler<Greeter>("Polite")->Greet(), "hello");
    EXPECT_EQ(CustomExtensions::CreateHandler<Greeter>(""), nullptr);
    // An empty name gives null without a log line, unlike an unknown one. This has to be checked
    // before the next call writes to the log.
    EXPECT_TRUE(log.empty());
    EXPECT_EQ(CustomExtensions::CreateHandler<Greeter>("Rude"), nullptr);
    EXPECT_TRUE(Logged("Not Find Handler Class:Rude"));
    // The exception from the constructor is caught and logged, and the caller gets null.
    EXPECT_EQ(CustomExtensions::CreateHandler<Greeter>("Broken"), nullptr);
    EXPECT_TRUE(Logged("no voice"));

    EXPECT_EQ(CustomExtensions::GetStringEnum<Mood>("Merry"), Mood::Merry);
    // Names must match in case, and numbers are refused even if, like "1", they are the value of a
    // member.
    for (const char* name : {"merry", "", "1", "99"}) {
        EXPECT_THROW(CustomExtensions::GetStringEnum<Mood>(name), std::invalid_argument) << name;
    }
}

TEST_F(CustomExtensionsTest, AsksForLooseArguments) {
    const std::vector<Arg> list{7, "8", true, 1.5f, 2.5, nullptr};
    const Args args(list);
    // Seven positions are asked for, one more than the list has, and the missing one gives 0.
    // Texts are read as whole numbers, but other kinds aren't converted: the float query takes
    // neither the int 7 nor the double 2.5.
    const int whole[] = {7, 8, 0, 0, 0, 0, 0};
    const float real[] = {0, 0, 0, 1.5f, 0, 0, 0};
    for (int i = 0; i < 7; ++i) {
        EXPECT_EQ(Helper::QueryIntArgs(args, i), whole[i]) << i;
        EXPECT_EQ(Helper::QueryFloatArgs(args, i), real[i]) << i;
        EXPECT_EQ(Helper::QueryBoolArgs(args, i), i == 2) << i;
    }
    // The new list starts at the given index, so from 4 on two of the six are left, and from 6 on
    // none.
    EXPECT_EQ(Helper::NewArgList(args, 4).size(), 2u);
    EXPECT_EQ(Helper::NewArgList(args, 6).size(), 0u);
    EXPECT_EQ(Helper::String2ObjectArray("a,b", ",").at(1).Get<std::string>(), "b");
}
