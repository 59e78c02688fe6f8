/*
 * Gives sprites their pixels and tells where in a texture these lie. Decoded files and rasterised
 * drawings go into the shared atlas, while a foreign texture is used as it is. Drawings depend on
 * the raster scale: Picture and Area first call Refresh, which draws them again once the scale has
 * a new version. With a visible window, FromFile starts that work ahead and queues the sprite, and
 * BringReadyToCard takes finished ones from the queue in small portions. What can't be read or
 * drawn is replaced by a chequered placeholder.
 */
#include <deque>

#include "engine/backend/pictures.h"
#include "engine/backend/window.h"
#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/render/atlas.h"
#include "engine/render/raster_scale.h"
#include "engine/render/rasteriser.h"
#include "engine/render/texture_backing.h"

namespace Engine {

namespace {

// Loud enough that nobody overlooks a broken picture.
Pixels Placeholder() {
    constexpr int kSize = 64, kSquare = 16;
    Pixels pixels{{kSize, kSize}, {}};
    for (int i = 0; i < kSize * kSize; ++i) {
        // Squares alternate along both axes: pixel 20 of the first row lies in column 1 and row 0,
        // which add up to an odd number, so it is dark.
        const bool isDark = (i % kSize / kSquare + i / kSize / kSquare) % 2;
        for (const int value : {isDark ? 60 : 255, 0, isDark ? 60 : 220, 255}) {
            pixels.rgba.push_back(static_cast<uint8_t>(value));
        }
    }
    return pixels;
}

} // namespace

// Where a sprite's pixels come from: a drawing, rasterised when first shown and again for another window
// size, pixels from a file, or a texture of somebody else.
struct Sprite::Source {
    std::shared_ptr<const Pictures::Drawing> drawing;
    Rasteriser::Handle ahead; // being drawn for the scale version below
    uint32_t aheadVersion = 0;
    bool isForeign = false;
    Ref<Texture> texture; // where it is foreign
    Atlas::Spot spot;
    Vec2 shown{0, 0}; // the drawing's exact size in the spot, in pixels
    uint32_t scaleVersion = 0;

    std::string name;

    // The atlas is shared and outlives the sprite, so the place has to be given back here.
    ~Source() { Atlas::ForSprites().Remove(spot); }

    // As ForCard made them.
    void Show(Pixels pixels, Vec2 exactSize) {
        Atlas::ForSprites().Remove(spot);
        spot = Atlas::ForSprites().Add(std::move(pixels));
        shown = exactSize;
    }
    void ShowPlaceholder() {
        // Without a drawing Refresh returns at once, so a broken one isn't tried again at each new
        // scale.
        drawing = nullptr;
        const Pixels pixels = Placeholder();
        Show(ForCard(pixels), pixels.size);
    }

    // Keeps the longer side within 4096 pixels: a drawing 2000 wide gets at most 2.048, even if
    // the screen asks for 3. Needs a drawing.
    float Scale() const {
        constexpr float kLargest = 4096;
        return std::min(RasterScale::Get(), kLargest / std::max(drawing->size.x, drawing->size.y));
    }

    void DrawAhead() {
        // Noted so that Refresh can tell whether the scale has changed since the job began.
        aheadVersion = RasterScale::Version();
        ahead = Rasteriser::Start(drawing, Scale());
    }

    void Refresh() {
        if (!drawing || scaleVersion == RasterScale::Version()) return;
        scaleVersion = RasterScale::Version();
        // The job is taken out whether it fits or not. One begun for an older scale is let go, and
        // the drawing is made here instead.
        const Rasteriser::Handle job = std::exchange(ahead, nullptr);
        const bool isAhead = job && aheadVersion == scaleVersion;
        Guarded(
            [&] {
                // What Finish returns goes in as it is, while freshly rasterised pixels still have
                // to pass through ForCard.
                Show(isAhead ? Rasteriser::Finish(*job) : ForCard(Pictures::Rasterise(*drawing, Scale())),
                     drawing->size * Scale());
            },
            [&] {
                ShowPlaceholder();
                return "Picture '" + name + "' is broken";
            });
    }
};

namespace {

// Drawn or being drawn ahead, and not shown yet.
std::deque<std::weak_ptr<Sprite::Source>> s_OnTheirWay;

} // namespace

// Sprites that were destroyed while waiting count too, until BringReadyToCard comes across them.
bool Sprite::IsAnyOnItsWay() { return !s_OnTheirWay.empty(); }

// The time is checked between sprites, so a single large one can take longer than the 2
// milliseconds. The queue holds weak pointers and doesn't keep a sprite's source alive.
void Sprite::BringReadyToCard() {
    constexpr double kSeconds = 0.002;
    const double end = Clock::RealTime() + kSeconds;
    while (!s_OnTheirWay.empty() && Clock::RealTime() < end) {
        const std::shared_ptr<Source> source = s_OnTheirWay.front().lock();
        // Waits for the first in the queue even if later ones are done. One without a job was
        // already refreshed because somebody used it, and just leaves the queue.
        if (source && source->ahead && !Rasteriser::IsDone(*source->ahead)) break;
        s_OnTheirWay.pop_front();
        if (!source) continue;
        source->Refresh();
        if (const Texture* const texture = source->spot.Picture())
            texture->Back().OnCard({texture->Width(), texture->Height()});
    }
}

Sprite::Sprite(std::shared_ptr<Source> source, Vec2 size, Vec2 pivot, Vec4 border)
    : m_Source(std::move(source)), m_Size(size), m_Pivot(pivot), m_Border(border) {}
Sprite::~Sprite() = default;

// Without a texture the sprite has size 0, and Picture gives a clear texture of one pixel, so
// callers needn't check for null.
std::unique_ptr<Sprite> Sprite::Of(const Ref<Texture>& texture) {
    auto source = std::make_shared<Source>();
    source->isForeign = true;
    source->texture = texture;
    return std::make_unique<Sprite>(source, texture ? Vec2(texture->Width(), texture->Height()) : Vec2(0));
}

std::unique_ptr<Sprite> Sprite::FromFile(const std::string& name, const std::string& bytes) {
    auto source = std::make_shared<Source>();
    source->name = name;
    Vec4 border(0);
    const bool isRead = Guarded(
        [&] {
            if (bytes.find("<svg") == bytes.npos) {
                Pixels pixels = Pictures::Decode(bytes);
                // Read before the pixels are moved away in the next line.
                const Vector2Int size = pixels.size;
                return source->Show(ForCard(std::move(pixels)), size);
            }
            source->drawing = std::make_shared<Pictures::Drawing>(Pictures::ReadDrawing(bytes));
            const Vec4 b = source->drawing->border;
            // The second and fourth numbers change places: 1, 2, 3, 4 becomes 1, 4, 3, 2.
            border = {b.x, b.w, b.z, b.y};
            // Here the drawing is left until Picture or Area first needs it.
            if (!Window::IsOpen() || Window::IsOffscreen()) return;
            source->DrawAhead();
            s_OnTheirWay.push_back(source);
        },
        [&] { return "Picture '" + name + "' is broken"; });
    if (!isRead) source->ShowPlaceholder();
    // A drawing keeps its own size whatever the scale; other pictures, the placeholder among them,
    // measure their pixels.
    const Vec2 size = source->drawing ? source->drawing->size : source->shown;
    auto sprite = std::make_unique<Sprite>(source, size, Vec2(0.5f), border);
    // Leaves what follows the last slash. Without one, rfind gives npos, which plus one is 0, so
    // the whole name stays.
    sprite->SetName(name.substr(name.rfind('/') + 1));
    return sprite;
}

// A new scale can move the sprite to another place in the atlas, so the result should be fetched
// for each drawing and not kept.
const Texture* Sprite::Picture() const {
    if (m_Source->isForeign) {
        static const auto* nothing = new Texture(1, 1, std::array<uint8_t, 4>{});
        return m_Source->texture ? m_Source->texture.Get() : nothing;
    }
    m_Source->Refresh();
    return m_Source->spot.Picture();
}

Vec4 Sprite::Area() const {
    if (m_Source->isForeign) return {0, 0, 1, 1};
    m_Source->Refresh();
    // The drawing begins at the top left, so a last started pixel lies at the bottom and the right.
    const Atlas::Spot& spot = m_Source->spot;
    // If the spot is 38 pixels high and the drawing fills 37.5 of them, the area begins at 0.5,
    // which leaves out the rest of the started row.
    return spot.Area({0, static_cast<float>(spot.size.y) - m_Source->shown.y}, m_Source->shown);
}

float Sprite::OpacityAt(Vec2 fraction) const {
    // Refreshes first, so that the texture and the area below belong to the same drawing.
    const Texture& texture = *Picture();
    const std::vector<uint8_t>& pixels = texture.Back().pixels;
    const Vec4 area = Area();
    const Vec2 size(texture.Width(), texture.Height());
    const Vec2 place = (Vec2(area) + glm::clamp(fraction, 0.0f, 1.0f) * Vec2(area.z, area.w)) * size;
    // A fraction of 1 lands one past the last pixel and is brought back. Opacity is the fourth
    // byte: pixel 3, 2 in a texture 64 wide has it at 4 * 131 + 3 = 527.
    const Vector2Int pixel = glm::clamp(Vector2Int(place), Vector2Int(0), Vector2Int(size) - 1);
    const size_t index = 4 * static_cast<size_t>(pixel.y * texture.Width() + pixel.x) + 3;
    // Where no pixels are kept in memory, the sprite counts as opaque.
    return index < pixels.size() ? static_cast<float>(pixels[index]) / 255 : 1;
}

} // namespace Engine
