#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/maths.h"

namespace Engine {

// A typeface from a font file. Lengths are fractions of the letters' size, so they hold for every size.
// Heights count from the line that capitals stand on, which fonts put at different places.
class FontFace {
public:
    // Throws a std::runtime_error when the bytes are no font.
    explicit FontFace(std::string bytes);
    ~FontFace();
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    bool Has(char32_t character) const;
    float Advance(char32_t character) const;
    // How much closer or farther apart than usual two neighbours stand.
    float Kerning(char32_t left, char32_t right) const;
    float Ascent() const { return m_Ascent; }
    float Descent() const { return m_Descent; } // below the line, positive
    float LineHeight() const { return m_LineHeight; }
    float CapitalHeight() const { return m_CapitalHeight; }

    // How far each pixel is covered, 0 to 255, top row first.
    struct Picture {
        Vector2Int size{0, 0};
        Vec2 min{0, 0}; // its bottom left corner, from the letter's origin on the line
        std::vector<uint8_t> coverage;
    };
    Picture Draw(char32_t character, float pixelSize) const;

private:
    struct Handles;
    std::string m_Bytes;
    std::unique_ptr<Handles> m_Handles;
    float m_Line = 0; // where capitals stand, from the font's own zero
    float m_Ascent, m_Descent, m_LineHeight, m_CapitalHeight;
};

} // namespace Engine
