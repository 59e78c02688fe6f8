/*
 * Compares formatted numbers with their expected texts, then checks patterns that can't be filled.
 * Format hands such a pattern back whole, while FormatStrictly throws FormatError for the same
 * text and argument.
 */
#include "framework/core/text/formatting.h"

#include <gtest/gtest.h>

#include <limits>

using namespace Tovin;

// 2.675 lies just below its decimal text in binary, yet "2.68" is wanted, so rounding has to
// follow the decimal digits. A negative number that rounds to zero loses its sign: -0.001 gives
// "0.00".
TEST(Formatting, WritesNumbersByTheirFormat) {
    const struct {
        std::string made, wanted;
    } cases[] = {
        {Format("{0}:{1:D2}", 1, 5), "1:05"},
        {Format("{0:D2}", -5), "-05"},
        {Format("{0:D2}", 123), "123"},
        {Format("{0:X2}{1:X4}", uint8_t{10}, 48879), "0ABEEF"},
        {Format("{0:x}", -1), "ffffffff"},
        {Format("{0:f2}", 2.675), "2.68"},
        {Format("{0:F1}", 12.34f), "12.3"},
        {Format("{0:f1}", 9.96f), "10.0"},
        {Format("{0:f0}", 0.5), "1"},
        {Format("{0:f2}", -0.001), "0.00"},
        {Format("{0:f2}", 1e-7), "0.00"},
        {Format("{0:N0}", 1234567), "1,234,567"},
        {Format("{0:N}", 999.999), "1,000.00"},
        {Format("{0:#,##0 verts}", 1234), "1,234 verts"},
        {Format("{0:#,##0}", 0), "0"},
        {Format("{0:00}:{1:00}", 7, 120), "07:120"},
        {Format("{0:0.##}", 1.5), "1.5"},
        {Format("{0:#.#}", 0.25), ".3"},
        {Format("{0}", std::numeric_limits<int64_t>::min()), "-9223372036854775808"},
        {Format("{0}", 0.1f + 0.2f), "0.3"},
        {Format("{0}", 0.1 + 0.2), "0.3"},
        {Format("{0}", 12345678.0f), "1.234568E+07"},
        {Format("{0}", 100.0f), "100"},
        {Format("{0} {1}", true, std::string("ä")), "True ä"},
    };
    for (const auto& [made, wanted] : cases) EXPECT_EQ(made, wanted);
}

TEST(Formatting, LeavesWhatItCantFormat) {
    EXPECT_EQ(Format("{{{0}}} {0}", 1), "{1} 1");
    // One bad placeholder spoils the whole text: in "{0}-{1}" the first could take 1.5, but
    // nothing is replaced because argument 1 is missing.
    for (const char* text : {"{0}-{1}", "{0", "0}", "{}", "{x}", "{-1}", "{0:q}", "{0:D2}{"}) {
        EXPECT_EQ(Format(text, 1.5), text);
        EXPECT_THROW(FormatStrictly(text, std::initializer_list<FormatArg>{1.5}), FormatError) << text;
    }
    EXPECT_EQ(Format("{0} {{"), "{0} {{") << "without arguments nothing is a placeholder";
}
