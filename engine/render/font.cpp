/*
 * Turns characters into white pictures, gathered in one atlas that the fonts share. A font is
 * found by name, hands a character to a substitute if its own face lacks it, and makes a picture
 * at the first request for that character, size and outline. Fonts stay once loaded, so pointers
 * to them last, but letters don't. TidyUp drops them together with the atlas, after which spots
 * and references from Draw are stale, as the changed AtlasVersion tells.
 */
#include "engine/render/font.h"

#include "engine/assets/assets.h"
#include "engine/backend/pictures.h"
#include "engine/base/console.h"
#include "engine/render/font_file.h"
#include "engine/render/raster_scale.h"
#include "engine/render/texture_backing.h"

namespace Engine {

namespace {

// The game's own first; the others lend it characters that it lacks.
constexpr std::array kGameFonts{"BMJUA_ttf", "Quicksand-Bold", "CherryBomb-Regular", "DejaVuSans-Bold",
                                "DejaVuSans"};
// Letters of one size take about a tenth of a page.
constexpr int kMostLetters = 6000;

Atlas& LetterAtlas() {
    static auto* atlas = new Atlas(true);
    return *atlas;
}

std::map<std::string, std::unique_ptr<Font>, std::less<>>& AllFonts() {
    static auto* fonts = new std::map<std::string, std::unique_ptr<Font>, std::less<>>;
    return *fonts;
}

uint32_t s_AtlasVersion = 1;
uint32_t s_LettersVersion = 0;
int s_LetterCount = 0;

// Grows the letter on all sides, with corners as round as its outline is wide.
FontFace::Picture Widen(const FontFace::Picture& letter, float width) {
    // Rounded up to leave room for the brush: a width of 1.5 adds 2 pixels on each side, and min
    // moves back by as much to keep the letter in place.
    const int margin = static_cast<int>(std::ceil(width));
    FontFace::Picture wide{letter.size + 2 * margin, letter.min - static_cast<float>(margin), {}};
    wide.coverage.resize(static_cast<size_t>(wide.size.x) * static_cast<size_t>(wide.size.y));

    struct Reach {
        int x, y, strength; // of 255
    };
    std::vector<Reach> brush;
    for (int y = -margin; y <= margin; ++y) {
        for (int x = -margin; x <= margin; ++x) {
            // Fades over one pixel around the width. With width 2, a distance of 1 gives 1.5, cut
            // to the full 255, and a distance of 2 gives 0.5, stored as 127.
            const float strength = width + 0.5f - std::hypot(static_cast<float>(x), static_cast<float>(y));
            if (strength > 0) brush.push_back({x, y, static_cast<int>(255 * std::min(strength, 1.0f))});
        }
    }
    const auto at = [&](int x, int y) {
        const bool isInside = x >= 0 && y >= 0 && x < letter.size.x && y < letter.size.y;
        return isInside ? int{letter.coverage[static_cast<size_t>(y * letter.size.x + x)]} : 0;
    };
    for (int y = 0; y < letter.size.y; ++y) {
        for (int x = 0; x < letter.size.x; ++x) {
            const int covered = at(x, y);
            if (!covered) continue;
            const auto paint = [&](int dx, int dy, int strength) {
                uint8_t& to =
                    wide.coverage[static_cast<size_t>((y + margin + dy) * wide.size.x + x + margin + dx)];
                // Brush marks overlap, so the strongest wins; a sum could pass 255 and wrap.
                to = std::max(to, static_cast<uint8_t>(covered * strength / 255));
            };
            // What lies deep inside reaches nothing that the rim doesn't.
            const bool isInner =
                at(x - 1, y) == 255 && at(x + 1, y) == 255 && at(x, y - 1) == 255 && at(x, y + 1) == 255;
            if (isInner) paint(0, 0, 255);
            else
                for (const Reach& reach : brush) paint(reach.x, reach.y, reach.strength);
        }
    }
    return wide;
}

Pixels InWhite(const FontFace::Picture& letter) {
    Pixels pixels{letter.size, {}};
    pixels.rgba.reserve(4 * letter.coverage.size());
    for (const uint8_t covered : letter.coverage)
        pixels.rgba.insert(pixels.rgba.end(), {255, 255, 255, covered});
    return pixels;
}

// Near sizes share one picture: 12.25 and 12.3 both become 98, and the one asked for first is the
// size drawn.
int Eighths(float pixels) { return static_cast<int>(std::lround(pixels * 8)); }

} // namespace

Font* Font::Find(const std::string& name) {
    auto& fonts = AllFonts();
    if (const auto found = fonts.find(name); found != fonts.end()) return found->second.get();
    // The entry is made before loading. Without bytes, or if the face can't be made, it stays null
    // and the name isn't tried again.
    std::unique_ptr<Font>& font = fonts[name];
    const Ref<FontFile> file = Assets::Load<FontFile>("Fonts/" + name);
    const std::string bytes = file ? file->bytes : FontFile::FromSystem(name);
    if (!bytes.empty()) Guarded([&] { font.reset(new Font(bytes)); }, [&] { return "Font '" + name + "'"; });
    return font.get();
}

Font& Font::Named(std::string_view name) {
    // Keeps the replacement under the name that was asked for, so a wrong name is searched and
    // reported once.
    static std::map<std::string, Font*, std::less<>> known;
    if (const auto found = known.find(name); found != known.end()) return *found->second;
    Font* font = name.empty() ? nullptr : Find(std::string(name));
    if (!font && !name.empty()) Console::Error("There is no font '" + std::string(name) + "'");
    for (const char* other : kGameFonts)
        if (!font) font = Find(other);
    if (!font) throw std::runtime_error("the game has no font");
    known.emplace(name, font);
    return *font;
}

Font& Font::For(char32_t character) {
    if (const auto found = m_Substitutes.find(character); found != m_Substitutes.end()) return *found->second;
    Font* best = m_Face.Has(character) ? this : nullptr;
    for (const char* other : kGameFonts) {
        if (best) break;
        if (Font* font = Find(other); font && font->m_Face.Has(character)) best = font;
    }
    // Remembers a failed search too: if none of the fonts has the character, this one answers for
    // it.
    return *(m_Substitutes[character] = best ? best : this);
}

float Font::Advance(char32_t character) {
    const auto [found, isNew] = m_Advances.try_emplace(character);
    if (isNew) found->second = m_Face.Advance(character);
    return found->second;
}

const Font::Letter& Font::Draw(char32_t character, float size, float outline) {
    const auto [found, isNew] = m_Letters.try_emplace({character, Eighths(size), Eighths(outline)});
    Letter& letter = found->second;
    if (!isNew) return letter;
    FontFace::Picture picture = m_Face.Draw(character, size);
    // The entry stays, without a page, so an empty letter isn't made again and doesn't count
    // toward the limit.
    if (picture.coverage.empty()) return letter;
    if (outline > 0) picture = Widen(picture, outline);
    letter.min = picture.min;
    letter.spot = LetterAtlas().Add(ForCard(InWhite(picture)));
    ++s_LetterCount;
    return letter;
}

uint32_t Font::AtlasVersion() { return s_AtlasVersion; }

void Font::TidyUp() {
    if (s_LettersVersion == RasterScale::Version() && s_LetterCount < kMostLetters) return;
    s_LettersVersion = RasterScale::Version();
    s_LetterCount = 0;
    ++s_AtlasVersion;
    // Letters must go along with the atlas, or they would point at places since given to others.
    // Advances and substitutes don't depend on pixels and stay.
    for (auto& [name, font] : AllFonts())
        if (font) font->m_Letters.clear();
    LetterAtlas().Clear();
}

} // namespace Engine
