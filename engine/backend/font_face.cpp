/*
 * Measures and draws single letters with SDL_ttf. The same bytes are opened twice: one font stays
 * at 1024 pixels and answers for the lengths, which are divided by that size, while the other
 * takes on the size that Draw asks for. The constructor finds the line that capitals stand on, and
 * heights and pictures are shifted to count from there.
 */
#include "engine/backend/font_face.h"

#include <SDL_ttf.h>

#include <stdexcept>

namespace Engine {

namespace {

// Lengths come in whole pixels, so they are measured at a size where these are fine enough.
constexpr int kMeasuringSize = 1024;
constexpr float kUnit = 1.0f / kMeasuringSize;

TTF_Font* Open(const std::string& bytes) {
    if (!TTF_WasInit() && TTF_Init() != 0) throw std::runtime_error(TTF_GetError());
    // Reads the bytes in place, so they must outlive the font: m_Bytes is declared before
    // m_Handles and thus destroyed after it. The 1 below has the font close the reader.
    SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    TTF_Font* font = TTF_OpenFontRW(file, 1, kMeasuringSize);
    if (!font) throw std::runtime_error(std::string("unreadable font: ") + TTF_GetError());
    TTF_SetFontHinting(font, TTF_HINTING_NONE);
    return font;
}

} // namespace

struct FontFace::Handles {
    explicit Handles(const std::string& bytes) : measuring(Open(bytes)), drawing(Open(bytes)) {}
    struct Close {
        void operator()(TTF_Font* font) const { TTF_CloseFont(font); }
    };
    std::unique_ptr<TTF_Font, Close> measuring, drawing;
    int drawnSize = 0;
};

FontFace::FontFace(std::string bytes)
    : m_Bytes(std::move(bytes)), m_Handles(std::make_unique<Handles>(m_Bytes)) {
    TTF_Font* font = m_Handles->measuring.get();
    m_LineHeight = kUnit * static_cast<float>(TTF_FontLineSkip(font));
    int top = 0, bottom = 0;
    const bool hasCapitals =
        TTF_GlyphMetrics32(font, 'H', nullptr, nullptr, &bottom, &top, nullptr) == 0 && top > bottom;
    // An H whose foot is 102 pixels above the font's zero puts the line at about 0.1. An ascent of
    // 0.9 then becomes 0.8, and a descent of -0.2 becomes 0.3. Without an H the line stays at
    // zero.
    if (hasCapitals) m_Line = kUnit * static_cast<float>(bottom);
    m_Ascent = kUnit * static_cast<float>(TTF_FontAscent(font)) - m_Line;
    m_Descent = m_Line - kUnit * static_cast<float>(TTF_FontDescent(font));
    m_CapitalHeight = hasCapitals ? kUnit * static_cast<float>(top - bottom) : 0.7f * m_Ascent;
}

FontFace::~FontFace() = default;

bool FontFace::Has(char32_t character) const {
    TTF_Font* font = m_Handles->measuring.get();
    if (!TTF_GlyphIsProvided32(font, character)) return false;
    // Some fonts claim characters that they leave blank.
    int left = 0, right = 0;
    TTF_GlyphMetrics32(font, character, &left, &right, nullptr, nullptr, nullptr);
    return right > left || character == ' ' || character == 0xA0 || character == 0x3000;
}

float FontFace::Advance(char32_t character) const {
    int advance = 0;
    TTF_GlyphMetrics32(m_Handles->measuring.get(), character, nullptr, nullptr, nullptr, nullptr, &advance);
    return kUnit * static_cast<float>(advance);
}

float FontFace::Kerning(char32_t left, char32_t right) const {
    return kUnit *
           static_cast<float>(TTF_GetFontKerningSizeGlyphs32(m_Handles->measuring.get(), left, right));
}

FontFace::Picture FontFace::Draw(char32_t character, float pixelSize) const {
    TTF_Font* font = m_Handles->drawing.get();
    // Sizes are whole points, but a point may have any number of dots: this gives steps of an eighth pixel.
    const int size = std::max(8, static_cast<int>(pixelSize * 8 + 0.5f));
    // At 9 points, one dot per inch makes an eighth of a pixel: 12.3 pixels become 98 dots, which
    // is 12.25. As drawnSize begins at 0 and sizes at 8, the first letter sets it too.
    if (std::exchange(m_Handles->drawnSize, size) != size) {
        TTF_SetFontSizeDPI(font, 9, static_cast<unsigned>(size), static_cast<unsigned>(size));
    }
    Picture picture;
    int left = 0, right = 0, bottom = 0, top = 0;
    if (TTF_GlyphMetrics32(font, character, &left, &right, &bottom, &top, nullptr) != 0) return picture;
    if (right <= left || top <= bottom) return picture;
    SDL_Surface* drawn = TTF_RenderGlyph32_Blended(font, character, {255, 255, 255, 255});
    if (!drawn) return picture;
    // The surface has the letter on its line, moved right or down only where it would stick out.
    const int x0 = std::max(left, 0), y0 = std::max(0, TTF_FontAscent(font) - top);
    // A letter that starts 3 pixels right of its origin is read from column 3, one that sticks out
    // to the left from column 0. The size is cut to the surface, so the loops stay inside it.
    picture.size = {std::min(right - left, drawn->w - x0), std::min(top - bottom, drawn->h - y0)};
    picture.min = {left, static_cast<float>(top - picture.size.y) - m_Line * static_cast<float>(size) / 8};
    for (int y = 0; y < picture.size.y; ++y) {
        const auto* row = reinterpret_cast<const uint32_t*>(static_cast<const uint8_t*>(drawn->pixels) +
                                                            static_cast<ptrdiff_t>(drawn->pitch) * (y0 + y));
        for (int x = 0; x < picture.size.x; ++x) {
            // The surface is 32-bit ARGB and the letter white, so the coverage is the alpha in the
            // top byte.
            picture.coverage.push_back(static_cast<uint8_t>(row[x0 + x] >> 24));
        }
    }
    SDL_FreeSurface(drawn);
    return picture;
}

} // namespace Engine
