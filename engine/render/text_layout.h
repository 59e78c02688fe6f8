#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/maths.h"
#include "engine/render/draw.h"

namespace Engine {

enum class AlignX { Left, Center, Right };
enum class AlignY { Top, Middle, Bottom };

struct TextStyle {
    std::string font; // file name under the content's fonts without suffix; empty: the game's own
    float size = 32;  // reference units
    AlignX alignX = AlignX::Center;
    AlignY alignY = AlignY::Middle;
    bool wraps = true;
    bool isBestFit = false; // shrinks down to minSize until it fits the box
    float minSize = 10;
    float lineSpacing = 1;
    float outline = 0; // width in reference units
    bool operator==(const TextStyle&) const = default;
};

// Centred text that wraps comes in lines of about the same length.
//
// A text set for a box: where each glyph's quad lies, in the box's space, y up, its centre at the origin.
// Glyphs are rasterised for the window's size; the layout renews itself when the atlas changed.
class TextLayout {
public:
    void Set(std::string_view utf8, const TextStyle& style, Vec2 box);
    // Of the text on one line without a box.
    static Vec2 PreferredSize(std::string_view utf8, const TextStyle& style);
    // With the box's width: how high the wrapped text becomes.
    static float PreferredHeight(std::string_view utf8, const TextStyle& style, float width);

    struct Glyph {
        Rect place;
        Vec4 area; // u, v, width, height
        const Texture* texture;
        int character; // index in the text, in characters
    };
    const std::vector<Glyph>& Outlines(); // to be drawn first, in the outline's colour
    const std::vector<Glyph>& Glyphs();
    Vec2 Size(); // of the set text, which may be larger than the box

private:
    void Refresh();
    std::string m_Text;
    TextStyle m_Style;
    Vec2 m_Box{0, 0};
    Vec2 m_Size{0, 0};
    std::vector<Glyph> m_Glyphs, m_Outlines;
    uint32_t m_AtlasVersion = 0;
    bool m_IsStale = true;
};

} // namespace Engine
