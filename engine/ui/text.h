#pragma once

#include <string>

#include "engine/render/text_layout.h"
#include "engine/ui/graphic.h"

namespace Engine {

// Shows UTF-8 text in its rectangle. It is laid out anew only when text, style or rectangle have changed.
// Touches go through it unless it is made a raycast target.
class Text final : public Graphic {
public:
    Text() : Graphic(false) {}

    const std::string& GetText() const { return m_Text; }
    void SetText(std::string_view text);

    const TextStyle& Style() const { return m_Style; }
    void SetStyle(const TextStyle& style);
    void SetFontSize(float size);
    void SetAlignment(AlignX x, AlignY y);

    void SetOutline(float width, Color color);
    // No shadow without an offset.
    void SetShadow(Vec2 offset, Color color);

    // On a single line, and as high as it becomes when wrapped at the rectangle's width.
    Vec2 PreferredSize() const override;
    void Draw(DrawList& list, const DrawState& state) override;

    template <class V> void Fields(V& v) {
        Graphic::Fields(v);
        v("m_Text", m_Text);
        v("m_Font", m_Style.font);
        v("m_FontSize", m_Style.size);
        v("m_AlignX", m_Style.alignX);
        v("m_AlignY", m_Style.alignY);
        v("m_Wraps", m_Style.wraps);
        v("m_IsBestFit", m_Style.isBestFit);
        v("m_MinSize", m_Style.minSize);
        v("m_LineSpacing", m_Style.lineSpacing);
        v("m_Outline", m_Style.outline);
        v("m_OutlineColor", m_OutlineColor);
        v("m_ShadowOffset", m_ShadowOffset);
        v("m_ShadowColor", m_ShadowColor);
        m_IsStale = true;
    }

private:
    const TextLayout& Layout();
    void DrawGlyphs(DrawList& list, const DrawState& state, const std::vector<TextLayout::Glyph>& glyphs,
                    Vec2 offset, Color color);

    std::string m_Text;
    TextStyle m_Style;
    Color m_OutlineColor = Color::Black();
    Vec2 m_ShadowOffset{0, 0};
    Color m_ShadowColor{0, 0, 0, 0.5f};

    TextLayout m_Layout;
    Vec2 m_Box{0, 0};
    bool m_IsStale = true;
};

} // namespace Engine
