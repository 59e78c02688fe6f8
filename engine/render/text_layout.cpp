/*
 * Turns a UTF-8 text into placed glyph quads. Setting a text only records it and marks the layout
 * stale; the getters refresh it when needed, which measures the characters, chooses a size, breaks
 * the lines and places the letters. Widths are kept for a size of 1 and multiplied later, so one
 * measurement serves every size that is tried. The static functions use the same helpers without a
 * layout.
 */
#include "engine/render/text_layout.h"

#include <limits>

#include "engine/base/utf8.h"
#include "engine/render/font.h"
#include "engine/render/raster_scale.h"

namespace Engine {

namespace {

// Boxes are authored to fit, so rounding must not break a line.
constexpr float kTolerance = 0.1f;

// One entry a character, so that indices from here on count characters and not bytes.
std::u32string Decode(std::string_view utf8) {
    std::u32string text;
    while (!utf8.empty()) text.push_back(TakeCharacter(utf8));
    return text;
}

// The no-break space U+00A0 isn't among them and is handled like a letter.
bool IsSpace(char32_t c) { return c == ' ' || c == '\t' || c == 0x3000; }
// Accents and joiners that only change their neighbour.
bool IsSilent(char32_t c) {
    // Line ends count too: in "\r\n" the second breaks the line and the first, without width, is
    // trimmed from its end.
    return c == '\n' || c == '\r' || (c >= 0x200B && c <= 0x200F) || (c >= 0xFE00 && c <= 0xFE0F);
}
// Scripts that are written without spaces may go on in the next line after any character.
bool IsIdeograph(char32_t c) { return c >= 0x2E80 && c < 0xFB00 && !(c >= 0xAC00 && c <= 0xD7A3); }

// A text's characters with their widths for a size of 1.
struct Measured {
    std::u32string text;
    std::vector<float> advances; // with the kerning to the next
    Font& font;

    Measured(std::string_view utf8, const TextStyle& style)
        : text(Decode(utf8)), font(Font::Named(style.font)) {
        for (size_t i = 0; i < text.size(); ++i) {
            // A zero is still stored, as advances and text must share their indices.
            if (IsSilent(text[i])) {
                advances.push_back(0);
                continue;
            }
            Font& own = font.For(text[i]);
            // Kerning applies only within one font, so both neighbours must come from the same
            // one.
            const bool hasPartner =
                i + 1 < text.size() && !IsSilent(text[i + 1]) && &font.For(text[i + 1]) == &own;
            advances.push_back(own.Advance(text[i]) + (hasPartner ? own.Kerning(text[i], text[i + 1]) : 0));
        }
    }
};

struct Line {
    // A half-open range of character indices; spaces trimmed from the end belong to no line.
    size_t begin, end;
    float width; // for a size of 1, without spaces at its end
};

struct Lines {
    std::vector<Line> all;
    float width = 0;
    // Set once any line had to be cut inside a word.
    bool breaksWords = false;
};

// Everything for a size of 1.
Lines BreakLines(const Measured& measured, float room) {
    // Fills lines greedily. mayBreak is the latest index at which a new line may start; equal to
    // begin, there is none. With "ab cd", each character 1 wide and a room of 4, 'd' would reach
    // 5: the first line ends at index 3, is trimmed to "ab", and "cd" goes on with a width of 2.
    Lines lines;
    const std::u32string& text = measured.text;
    const auto finish = [&](size_t begin, size_t end) {
        size_t last = end;
        while (last > begin && (IsSpace(text[last - 1]) || IsSilent(text[last - 1]))) --last;
        float width = 0;
        for (size_t i = begin; i < last; ++i) width += measured.advances[i];
        // Lines without visible characters are kept as well, so blank lines take up height.
        lines.all.push_back({begin, last, width});
        lines.width = std::max(lines.width, width);
    };
    size_t begin = 0, mayBreak = 0;
    float width = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '\n') {
            finish(begin, i);
            begin = mayBreak = i + 1;
            width = 0;
            continue;
        }
        const bool isSpace = IsSpace(text[i]);
        // Spaces may hang over the edge, since they are trimmed. Asking for i > begin leaves at
        // least one character in a line, even if the room is narrower than that.
        if (!isSpace && width + measured.advances[i] > room && i > begin) {
            const bool breaksWord = mayBreak == begin;
            lines.breaksWords |= breaksWord;
            const size_t end = breaksWord ? i : mayBreak;
            finish(begin, end);
            begin = mayBreak = end;
            width = 0;
            // What follows the break was already passed and moves to the new line. When a word is
            // cut, end equals i and nothing is added.
            for (size_t c = begin; c < i; ++c) width += measured.advances[c];
        }
        width += measured.advances[i];
        const bool isBeforeIdeograph = i + 1 < text.size() && IsIdeograph(text[i + 1]);
        // The break comes after the character, so a hyphen stays in the upper line.
        if (isSpace || text[i] == '-' || IsIdeograph(text[i]) || isBeforeIdeograph) mayBreak = i + 1;
    }
    // Runs for an empty text too, so there is at least one line and the count less one can't wrap
    // around.
    finish(begin, text.size());
    return lines;
}

Lines BreakLines(const Measured& measured, const TextStyle& style, float size, float boxWidth) {
    // Without wrapping or a box width only newlines break. Otherwise the room is converted to a
    // size of 1: a width of 200 at size 32 gives 200.1 / 32, about 6.25.
    const bool isBroken = style.wraps && boxWidth > 0;
    return BreakLines(measured,
                      isBroken ? (boxWidth + kTolerance) / size : std::numeric_limits<float>::max());
}

// As many lines, but of about the same length: else the last one may be a single word.
Lines BalanceLines(const Measured& measured, Lines lines) {
    // Halves the range between half the widest line and all of it eight times, keeping the
    // narrowest result with the same number of lines and no cut word. If none fits, the given
    // lines are returned.
    float low = lines.width / 2, high = lines.width;
    for (int i = 0; i < 8 && lines.all.size() > 1; ++i) {
        const float middle = (low + high) / 2;
        Lines narrower = BreakLines(measured, middle);
        const bool fits = !narrower.breaksWords && narrower.all.size() == lines.all.size();
        (fits ? high : low) = middle;
        if (fits) lines = std::move(narrower);
    }
    return lines;
}

float HeightOf(const Lines& lines, const Measured& measured, const TextStyle& style, float size) {
    const FontFace& face = measured.font.Face();
    // Spacing counts only between lines: three lines add two steps to the ascent and descent.
    const float between = face.LineHeight() * style.lineSpacing * static_cast<float>(lines.all.size() - 1);
    return size * (face.Ascent() + face.Descent() + between);
}

// The largest size, in whole steps, in which the text fits the box without breaking words.
float BestSize(const Measured& measured, const TextStyle& style, Vec2 box) {
    // Without wrapping breaksWords stays false, and the width test alone limits how wide a line
    // gets.
    const auto fits = [&](float size) {
        const Lines lines = BreakLines(measured, style, size, box.x);
        return !lines.breaksWords && lines.width * size <= box.x + kTolerance &&
               // A line may be higher than a box that is drawn tight around its letters.
               (lines.all.size() == 1 ? measured.font.Face().CapitalHeight() * size
                                      : HeightOf(lines, measured, style, size)) <= box.y + kTolerance;
    };
    if (fits(style.size)) return style.size;
    // The minimum isn't tested, so it may be returned for a text that still doesn't fit. A minimum
    // above the style's size is lowered to that size.
    float low = std::min(style.minSize, style.size), high = style.size;
    while (high - low > 1) {
        const float middle = std::floor((low + high) / 2);
        (fits(middle) ? low : high) = middle;
    }
    return low;
}

} // namespace

Vec2 TextLayout::PreferredSize(std::string_view utf8, const TextStyle& style) {
    const Measured measured(utf8, style);
    // Only wrapping is turned off; newlines in the text still start new lines.
    TextStyle single = style;
    single.wraps = false;
    const Lines lines = BreakLines(measured, single, style.size, 0);
    return {lines.width * style.size, HeightOf(lines, measured, style, style.size)};
}

float TextLayout::PreferredHeight(std::string_view utf8, const TextStyle& style, float width) {
    const Measured measured(utf8, style);
    // Needs no balancing, as that keeps the number of lines and so the height.
    return HeightOf(BreakLines(measured, style, style.size, width), measured, style, style.size);
}

void TextLayout::Set(std::string_view utf8, const TextStyle& style, Vec2 box) {
    // Equal input keeps the finished glyphs, so setting the same text repeatedly causes no new
    // layout.
    if (m_Text == utf8 && m_Style == style && m_Box == box) return;
    m_Text = utf8;
    m_Style = style;
    m_Box = box;
    m_IsStale = true;
}

// The list belongs to the layout and is refilled by a later refresh, so don't hold on to its
// elements.
const std::vector<TextLayout::Glyph>& TextLayout::Outlines() {
    Refresh();
    return m_Outlines;
}

const std::vector<TextLayout::Glyph>& TextLayout::Glyphs() {
    Refresh();
    return m_Glyphs;
}

Vec2 TextLayout::Size() {
    Refresh();
    return m_Size;
}

void TextLayout::Refresh() {
    if (!m_IsStale && m_AtlasVersion == Font::AtlasVersion()) return;
    m_IsStale = false;
    // Taken before letters are drawn: if drawing them changes the version, the next getter lays
    // the text out again.
    m_AtlasVersion = Font::AtlasVersion();
    m_Glyphs.clear();
    m_Outlines.clear();

    const Measured measured(m_Text, m_Style);
    const float size = m_Style.isBestFit ? BestSize(measured, m_Style, m_Box) : m_Style.size;
    Lines lines = BreakLines(measured, m_Style, size, m_Box.x);
    // With cut words balancing would be in vain, since it rejects every such result.
    if (m_Style.alignX == AlignX::Center && m_Style.wraps && !lines.breaksWords)
        lines = BalanceLines(measured, std::move(lines));
    m_Size = {lines.width * size, HeightOf(lines, measured, m_Style, size)};

    const FontFace& face = measured.font.Face();
    const float step = face.LineHeight() * m_Style.lineSpacing * size;
    // From the first baseline to the last. With 40 here and capitals 20 high, the middle puts the
    // first baseline at 10, its capitals' top at 30 and the last baseline at -30.
    const float below = step * static_cast<float>(lines.all.size() - 1);
    // In the middle, what the eye takes for the text is centred: from the first line's capitals to the last
    // line.
    float y = (below - face.CapitalHeight() * size) / 2;
    if (m_Style.alignY == AlignY::Top) y = m_Box.y / 2 - face.Ascent() * size;
    if (m_Style.alignY == AlignY::Bottom) y = -m_Box.y / 2 + face.Descent() * size + below;

    const float scale = RasterScale::Get();
    const auto add = [&](std::vector<Glyph>& to, size_t i, Vec2 pen, float outline) {
        // Drawn at the scaled size and divided back below: at a scale of 2, 40 pixels become 20
        // reference units.
        const Font::Letter& letter =
            measured.font.For(measured.text[i]).Draw(measured.text[i], size * scale, outline * scale);
        if (!letter.spot.page) return;
        to.push_back({{pen + letter.min / scale, Vec2(letter.spot.size) / scale},
                      letter.spot.Area(),
                      letter.spot.Picture(),
                      static_cast<int>(i)});
    };
    for (const Line& line : lines.all) {
        const float width = line.width * size;
        float x = -width / 2;
        if (m_Style.alignX == AlignX::Left) x = -m_Box.x / 2;
        if (m_Style.alignX == AlignX::Right) x = m_Box.x / 2 - width;
        for (size_t i = line.begin; i < line.end; ++i) {
            if (!IsSpace(measured.text[i]) && !IsSilent(measured.text[i])) {
                if (m_Style.outline > 0) add(m_Outlines, i, {x, y}, m_Style.outline);
                add(m_Glyphs, i, {x, y}, 0);
            }
            // Spaces advance the pen too, though they add no glyph; glyph and character indices
            // therefore differ.
            x += measured.advances[i] * size;
        }
        y -= step;
    }
}

} // namespace Engine
