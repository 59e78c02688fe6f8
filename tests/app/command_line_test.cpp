/*
 * Checks both sides of the command line parser: a full list of options lands in the right fields,
 * and a bad option or value throws BadArgument with a message that names it. Taps and drags share
 * one list, in which a tap is kept with its point as the end.
 */
#include "app/command_line.h"

#include <gtest/gtest.h>

using Engine::Vec2;

TEST(CommandLine, TakesEverythingItOffers) {
    const CommandLine line = CommandLine::Parse(
        {"--headless", "--seconds", "2.5", "--seed", "18446744073709551615", "--data", "my files",
         "--real-time", "--tap", "1:375,667", "--drag", "1.5:10,20,30.5,-40", "--tap", "2:0,0",
         "--screenshot", "2:C:/a,b.png", "--dev-keys", "--size", "1600,900"});
    EXPECT_TRUE(line.isHeadless && line.isRealTime && line.hasDeveloperKeys);
    EXPECT_EQ(line.seconds, 2.5);
    EXPECT_EQ(line.size, Engine::Vector2Int(1600, 900));
    // The largest 64-bit number, which a detour through double would round.
    EXPECT_EQ(line.seed, UINT64_MAX);
    EXPECT_EQ(line.dataFolder, "my files");
    EXPECT_EQ(CommandLine::Parse({"--country", "BR"}).country, "BR");
    // Two taps and one drag make three, in the order given, so the drag at 1.5 stands second.
    ASSERT_EQ(line.drags.size(), 3u);
    EXPECT_EQ(line.drags[0].to, Vec2(375, 667));
    EXPECT_EQ(line.drags[1].time, 1.5);
    EXPECT_EQ(line.drags[1].from, Vec2(10, 20));
    EXPECT_EQ(line.drags[1].to, Vec2(30.5f, -40));
    ASSERT_EQ(line.screenshots.size(), 1u);
    // Only the first colon parts the time from the file; later colons and commas belong to the
    // name.
    EXPECT_EQ(line.screenshots[0].file, "C:/a,b.png");
}

TEST(CommandLine, NamesWhatItCannotUse) {
    const struct {
        std::vector<std::string> arguments;
        std::string message;
    } cases[] = {
        {{"--headles"}, "unknown option '--headles'"},
        {{"--seconds"}, "--seconds needs a value"},
        {{"--data", ""}, "--data needs a value"},
        {{"--seconds", "5s"}, "--seconds 5s: '5s' is not a number"},
        {{"--seconds", "nan"}, "--seconds nan: 'nan' is not a number"},
        {{"--seconds", "-1"}, "--seconds -1: a time can't be negative"},
        {{"--size", "1600"}, "--size 1600: expected WIDTH,HEIGHT"},
        {{"--size", "0,900"}, "--size 0,900: no window can have that size"},
        {{"--country", "Brazil"}, "--country Brazil: expected two capital letters"},
        {{"--seed", "-3"}, "--seed -3: '-3' is not a number"},
        {{"--tap", "100,200"}, "--tap 100,200: expected T:X,Y"},
        {{"--tap", "1:100"}, "--tap 1:100: expected T:X,Y"},
        {{"--drag", "1:1,2,3"}, "--drag 1:1,2,3: expected T:X1,Y1,X2,Y2"},
        {{"--tap", "1:1,"}, "--tap 1:1,: '' is not a number"},
        {{"--screenshot", "1:"}, "--screenshot 1:: expected T:FILE"},
    };
    // A case that Parse accepts by mistake is reported by its first argument; otherwise the whole
    // message has to match, letter by letter.
    for (const auto& [arguments, message] : cases) {
        try {
            CommandLine::Parse(arguments);
            ADD_FAILURE() << "accepted: " << arguments[0];
        } catch (const BadArgument& error) {
            EXPECT_EQ(error.what(), message);
        }
    }
}
