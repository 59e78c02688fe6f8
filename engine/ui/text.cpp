/*
 * Lays out text when needed and draws it as textured quads, in up to three passes. Setters that
 * affect the layout only mark it stale; Layout rebuilds it at the next drawing, so several changes
 * cost one rebuild. DrawGlyphs turns each pass into as few submissions as the order of the glyphs'
 * textures allows.
 */
#include "engine/ui/text.h"

#include "engine/scene/rect_transform.h"

namespace Engine {

static const RegisterComponent<Text> registeredText;

void Text::SetText(std::string_view text) {
    if (text == m_Text) return;
    m_Text = text;
    m_IsStale = true;
}

void Text::SetStyle(const TextStyle& style) {
    if (style == m_Style) return;
    m_Style = style;
    m_IsStale = true;
}

void Text::SetFontSize(float size) {
    m_Style.size = size;
    m_IsStale = true;
}

void Text::SetAlignment(AlignX x, AlignY y) {
    m_Style.alignX = x;
    m_Style.alignY = y;
    m_IsStale = true;
}

void Text::SetOutline(float width, Color color) {
    m_Style.outline = width;
    m_OutlineColor = color;
    m_IsStale = true;
}

void Text::SetShadow(Vec2 offset, Color color) {
    // The layout stays valid, since a shadow is the same glyphs drawn at an offset.
    m_ShadowOffset = offset;
    m_ShadowColor = color;
}

Vec2 Text::PreferredSize() const {
    Vec2 size = TextLayout::PreferredSize(m_Text, m_Style);
    const float width = LocalRect().size.x;
    if (m_Style.wraps && width > 0) size.y = TextLayout::PreferredHeight(m_Text, m_Style, width);
    return size;
}

const TextLayout& Text::Layout() {
    const Vec2 box = LocalRect().size;
    // The rectangle can change without a call to this class, as when the parent is resized, so its
    // size is compared each time.
    if (m_IsStale || box != m_Box) m_Layout.Set(m_Text, m_Style, box);
    m_IsStale = false;
    m_Box = box;
    return m_Layout;
}

void Text::Draw(DrawList& list, const DrawState& state) {
    if (m_Text.empty()) return;
    // Must come before the glyph lists are read below.
    Layout();
    const bool hasOutline = m_Style.outline > 0;
    // Shadow and outline fade with the text itself.
    const auto faded = [&](Color color) { return color.WithAlpha(color.a * Alpha()); };
    if (m_ShadowOffset != Vec2(0)) {
        // Outlined text casts the shadow of its wider outline shapes. Shadow, outline and text
        // follow in this order so that each covers the one before.
        DrawGlyphs(list, state, hasOutline ? m_Layout.Outlines() : m_Layout.Glyphs(), m_ShadowOffset,
                   faded(m_ShadowColor));
    }
    if (hasOutline) DrawGlyphs(list, state, m_Layout.Outlines(), {0, 0}, faded(m_OutlineColor));
    DrawGlyphs(list, state, m_Layout.Glyphs(), {0, 0}, GetColor());
}

void Text::DrawGlyphs(DrawList& list, const DrawState& state, const std::vector<TextLayout::Glyph>& glyphs,
                      Vec2 offset, Color color) {
    const uint32_t packed = VertexColor(color);
    const Vec2 origin = LocalRect().Center() + offset;

    // Keeps its memory between calls and is shared by all texts, so drawing must stay on one
    // thread.
    static std::vector<Vertex> s_Quads;
    s_Quads.clear();
    const Texture* texture = nullptr;
    for (const TextLayout::Glyph& glyph : glyphs) {
        if (glyph.texture != texture) {
            // Ends the run of the previous texture. The first glyph gets here too, with an empty
            // list.
            Submit(list, state, s_Quads, texture);
            s_Quads.clear();
            texture = glyph.texture;
        }
        const Vec2 min = origin + glyph.place.min, max = origin + glyph.place.Max();
        const Vec4 area = glyph.area;
        s_Quads.push_back({{min, 0}, {area.x, area.y}, packed});
        s_Quads.push_back({{min.x, max.y, 0}, {area.x, area.y + area.w}, packed});
        s_Quads.push_back({{max, 0}, {area.x + area.z, area.y + area.w}, packed});
        s_Quads.push_back({{max.x, min.y, 0}, {area.x + area.z, area.y}, packed});
    }
    // The last run has no following glyph to submit it.
    Submit(list, state, s_Quads, texture);
}

} // namespace Engine
