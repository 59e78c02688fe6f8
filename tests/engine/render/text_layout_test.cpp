/*
 * Lays out short texts in boxes and checks where lines break, how far best fit shrinks the letters
 * and where glyphs end up. Box widths are mostly measured from a sample text with PreferredSize
 * instead of being written as numbers, so the expected breaks follow from counting letters. Places
 * are relative to the middle of the box.
 */
#include "engine/render/text_layout.h"

#include <gtest/gtest.h>

namespace {

using namespace Engine;

// The characters of each line, told apart by where the glyphs jump back to the left.
std::vector<int> LettersByLine(TextLayout& layout) {
    std::vector<int> lines;
    // Starts to the right of any glyph, so the first glyph opens a line before lines.back() is
    // used. A text without glyphs gives an empty list.
    float x = 1e9f;
    for (const TextLayout::Glyph& glyph : layout.Glyphs()) {
        if (glyph.place.min.x < x) lines.push_back(0);
        ++lines.back();
        x = glyph.place.min.x;
    }
    return lines;
}

TEST(TextLayout, BreaksBetweenWordsAndOnlyTooLongOnesInside) {
    const TextStyle style{.font = "DejaVuSans-Bold", .size = 20};
    // Exactly six letters and a space fit. "mmmm mmm" is one letter too wide and breaks at the
    // space into 4 and 3, while nine letters without a space must be split into 6 and 3. A hyphen
    // stays on the line it ends, giving 3 and 5. Spaces have no glyphs and are not counted.
    const float width = TextLayout::PreferredSize("mmmm mm", style).x;
    struct Case {
        const char* text;
        std::vector<int> letters;
    };
    for (const Case& c : {Case{"mmmm mm", {6}}, Case{"mmmm mmm", {4, 3}}, Case{"mm\nmm  mm", {2, 4}},
                          Case{"mmmmmmmmm", {6, 3}}, Case{"mm-mmmmm", {3, 5}}, Case{"", {}}}) {
        TextLayout layout;
        layout.Set(c.text, style, {width, 100});
        EXPECT_EQ(LettersByLine(layout), c.letters) << c.text;
    }
}

TEST(TextLayout, LeavesNoWordAloneInTheLastLine) {
    TextStyle style{.font = "DejaVuSans-Bold", .size = 20};
    // Five words fit, so six would fill the first line with 10 letters and leave 2. Centred text
    // is evened out to 6 and 6 instead; left-aligned text keeps the lone word.
    const float width = TextLayout::PreferredSize("mm mm mm mm mm", style).x;
    for (const auto& [align, letters] :
         {std::pair{AlignX::Center, std::vector{6, 6}}, {AlignX::Left, std::vector{10, 2}}}) {
        style.alignX = align;
        TextLayout layout;
        layout.Set("mm mm mm mm mm mm", style, {width, 100});
        EXPECT_EQ(LettersByLine(layout), letters);
    }
}

TEST(TextLayout, ShrinksUntilItFitsButNotBelowItsLeastSize) {
    TextStyle style{.font = "DejaVuSans-Bold", .size = 60, .isBestFit = true, .minSize = 12};
    TextLayout layout;
    layout.Set("Collect apples", style, {120, 50});
    EXPECT_LE(layout.Size().x, 120.1f);
    EXPECT_LE(layout.Size().y, 50.1f);
    EXPECT_GT(layout.Size().y, 35) << "smaller than needed";
    // Even at size 12 the text cannot fit this box, so shrinking has to stop there. The height
    // must then equal that of ordinary text of size 12 wrapped to a width of 12.
    layout.Set("Collect apples", style, {12, 5});
    style.isBestFit = false;
    style.size = 12;
    EXPECT_NEAR(layout.Size().y, TextLayout::PreferredHeight("Collect apples", style, 12), 0.1f);
}

TEST(TextLayout, AlignsToTheBoxAndCountsCharactersNotBytes) {
    TextLayout layout;
    const TextStyle style{.font = "DejaVuSans-Bold",
                          .size = 40,
                          .alignX = AlignX::Right,
                          .alignY = AlignY::Middle,
                          .outline = 4};
    // Broken bytes each stand for a character, too.
    layout.Set("\xC3\xA4\xE2\x82\xAC H\xE2\x82H", style, {400, 100});
    const auto& glyphs = layout.Glyphs();
    ASSERT_EQ(glyphs.size(), 6u);
    EXPECT_EQ(glyphs[2].character, 3);
    EXPECT_EQ(glyphs[5].character, 6);
    const Rect last = glyphs[5].place;
    // A box 400 wide around the origin has its right edge at 200.
    EXPECT_NEAR(last.Max().x, 200, 4);
    EXPECT_NEAR(last.Center().y, 0, 1) << "capitals stand in the middle";

    const Rect outline = layout.Outlines()[5].place;
    // The outline of 4 reaches out on each side: the left edge moves by 4 and the height grows by
    // twice that, 8.
    EXPECT_NEAR(outline.min.x, last.min.x - 4, 1e-3f);
    EXPECT_NEAR(outline.size.y, last.size.y + 8, 1e-3f);
}

} // namespace
