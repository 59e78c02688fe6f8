#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/backend/font_face.h"
#include "engine/render/atlas.h"

namespace Engine {

// The letters of one typeface as pictures, made when first needed in a size.
class Font {
public:
    // By file name without suffix. One that doesn't exist is logged once and replaced by the game's own,
    // which also stands for the empty name.
    static Font& Named(std::string_view name);
    // The first that has the character: this one, then the game's others, then the system's.
    Font& For(char32_t character);

    struct Letter {
        Atlas::Spot spot; // no page: nothing to draw
        Vec2 min{0, 0};   // pixels from the letter's origin on the line
    };
    // The outline is a widened letter, to be drawn below it. Both lengths in pixels.
    const Letter& Draw(char32_t character, float size, float outline);

    // Lengths as fractions of the letters' size.
    float Advance(char32_t character);
    float Kerning(char32_t left, char32_t right) const { return m_Face.Kerning(left, right); }
    const FontFace& Face() const { return m_Face; }

    // Changes when letters drawn before are gone from the atlas.
    static uint32_t AtlasVersion();
    // Between frames: starts anew after a change of the window's size or when too much was collected.
    static void TidyUp();

private:
    explicit Font(std::string bytes) : m_Face(std::move(bytes)) {}
    static Font* Find(const std::string& name);

    struct Key {
        char32_t character;
        int size, outline; // eighths of a pixel
        auto operator<=>(const Key&) const = default;
    };
    FontFace m_Face;
    std::map<Key, Letter> m_Letters;
    std::map<char32_t, float> m_Advances;
    std::map<char32_t, Font*> m_Substitutes;
};

} // namespace Engine
