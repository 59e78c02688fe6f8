/*
 * Builds the quads of an image and hands them to Submit. Draw fits the rectangle, chooses between
 * a sector, nine slices and a single quad, and crops the result for a linear fill. All builders
 * append to s_Quads, four vertices a quad in the order bottom left, top left, top right, bottom
 * right, which Crop and Submit rely on. The list is cleared at each draw, and touches are tested
 * against the same fitted rectangle.
 */
#include "engine/ui/image.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

namespace Engine {
namespace {

// Reused by all images, so that drawing takes no memory.
std::vector<Vertex> s_Quads;

// The area holds the start of the texture coordinates in x and y and their extent in z and w.
// Empty rectangles are left out, which drops the slices of a border that is zero on some side and
// keeps Crop from dividing by zero.
void AddQuad(Rect place, Vec4 area, uint32_t color) {
    if (place.size.x <= 0 || place.size.y <= 0) return;
    const Vec2 min = place.min, max = place.Max();
    const Vec2 uvMin(area.x, area.y), uvMax(area.x + area.z, area.y + area.w);
    s_Quads.push_back({{min, 0}, uvMin, color});
    s_Quads.push_back({{min.x, max.y, 0}, {uvMin.x, uvMax.y}, color});
    s_Quads.push_back({{max, 0}, uvMax, color});
    s_Quads.push_back({{max.x, min.y, 0}, {uvMax.x, uvMin.y}, color});
}

// Nine parts, of which only the middle ones stretch. A rectangle too small for the corners shrinks them.
void AddSliced(Rect place, Vec4 area, const Sprite& sprite, uint32_t color) {
    const Vec4 border = sprite.Border();
    float x[4], y[4], u[4], v[4];
    // Finds the four lines that bound the three parts along one axis, in space and in the texture.
    const auto cut = [](float* at, float* uv, float start, float size, float uvStart, float uvSize,
                        float first, float last, float natural) {
        // Borders of 30 and 30 in a size of 40 shrink by 40 / 60 to 20 each, and the middle part
        // vanishes. The texture lines below are not shrunk, so corners are squeezed, not cut off.
        const float shrink = first + last > size ? size / (first + last) : 1;
        at[0] = start;
        at[1] = start + first * shrink;
        at[2] = start + size - last * shrink;
        at[3] = start + size;
        uv[0] = uvStart;
        // The border is in units of the sprite's size: 30 of 120 is a quarter of the texture
        // extent.
        uv[1] = uvStart + uvSize * first / natural;
        uv[2] = uvStart + uvSize * (1 - last / natural);
        uv[3] = uvStart + uvSize;
    };
    // The border is ordered left, bottom, right, top.
    cut(x, u, place.min.x, place.size.x, area.x, area.z, border.x, border.z, sprite.Size().x);
    cut(y, v, place.min.y, place.size.y, area.y, area.w, border.y, border.w, sprite.Size().y);
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            AddQuad({{x[column], y[row]}, {x[column + 1] - x[column], y[row + 1] - y[row]}},
                    {u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]}, color);
        }
    }
}

// Keeps of every quad what lies between two lines across the axis.
void Crop(int axis, float from, float to) {
    size_t kept = 0;
    for (size_t i = 0; i < s_Quads.size(); i += 4) {
        // Copies, as the loop writes over this very quad while no earlier one has been dropped.
        // Opposite corners give the extent along either axis.
        const Vertex low = s_Quads[i], high = s_Quads[i + 2];
        const float a = low.position[axis], b = high.position[axis];
        if (b <= from || a >= to) continue;
        for (size_t corner = 0; corner < 4; ++corner) {
            Vertex vertex = s_Quads[i + corner];
            const float at = std::clamp(vertex.position[axis], from, to);
            vertex.position[axis] = at;
            // The texture is cut along with the shape: a quad from 0 to 100 cropped at 25 ends at
            // a quarter of its texture extent.
            vertex.uv[axis] = Lerp(low.uv[axis], high.uv[axis], (at - a) / (b - a));
            s_Quads[kept++] = vertex;
        }
    }
    s_Quads.resize(kept);
}

// A sector of the rectangle about its centre, starting at the top. Fractions are those of a square's sides,
// so that a quarter is a quarter in any shape.
void AddSector(Rect place, Vec4 area, float amount, bool isReversed, uint32_t color) {
    const auto vertexAt = [&](Vec2 fraction) {
        return Vertex{{place.min + place.size * fraction, 0},
                      Vec2(area.x, area.y) + Vec2(area.z, area.w) * fraction,
                      color};
    };
    const auto onBorder = [&](float turn) {
        const float angle = turn * 6.2831853f;
        // Sine for x and cosine for y start at the top and run clockwise; a reversed fill mirrors
        // x.
        Vec2 direction(std::sin(angle), std::cos(angle));
        // Pushes the point from the circle out to the square's border: an eighth of a turn, (0.71,
        // 0.71), becomes the corner (1, 1).
        direction /= std::max(std::abs(direction.x), std::abs(direction.y));
        if (isReversed) direction.x = -direction.x;
        return vertexAt(Vec2(0.5f) + direction * 0.5f);
    };
    // The start, the four corners and the end. Between two stops the border is straight, so one
    // triangle fills the piece. An amount of 0.25 takes two: from 0 to 0.125 and on to 0.25.
    const float stops[]{0, 0.125f, 0.375f, 0.625f, 0.875f, 1};
    for (int i = 0; i < 5 && stops[i] < amount; ++i) {
        const Vertex last = onBorder(std::min(stops[i + 1], amount));
        // The last point is doubled to make a quad of the triangle, as the list holds only groups
        // of four.
        for (const Vertex& vertex : {vertexAt({0.5f, 0.5f}), onBorder(stops[i]), last, last}) {
            s_Quads.push_back(vertex);
        }
    }
}

bool HasBorder(const Sprite& sprite) { return sprite.Border() != Vec4(0); }

} // namespace

static const RegisterComponent<Image> registeredImage;

void Image::SetFill(Fill fill, bool isReversed) {
    // Choosing a fill also switches the type; the fill amount stays as it was.
    m_Type = Type::Filled;
    m_Fill = fill;
    m_IsFillReversed = isReversed;
}

const Sprite* Image::Shown() const { return m_OverrideSprite ? m_OverrideSprite.Get() : m_Sprite.Get(); }

Vec2 Image::PreferredSize() const {
    const Sprite* sprite = Shown();
    return sprite ? sprite->Size() : Vec2(0);
}

Rect Image::DrawnRect() const {
    Engine::Rect rect = LocalRect();
    const Vec2 natural = PreferredSize();
    if (!m_PreservesAspect || natural.x <= 0 || natural.y <= 0) return rect;
    // The smaller ratio makes the whole picture fit: 200 by 100 in a square of 100 is drawn at 100
    // by 50. With the pivot at half height, 25 of the 50 left over go below it.
    const Vec2 size = natural * std::min(rect.size.x / natural.x, rect.size.y / natural.y);
    // What is left over is shared out by the pivot, so that the picture stays on it.
    const Vec2 pivot = Node().Rect()->Pivot();
    return {rect.min + (rect.size - size) * pivot, size};
}

void Image::Draw(DrawList& list, const DrawState& state) {
    const Engine::Rect place = DrawnRect();
    const Sprite* sprite = Shown();
    // Without a sprite there is no texture either, and the image is a plain rectangle in its
    // colour.
    const Vec4 area = sprite ? sprite->Area() : Vec4(0, 0, 1, 1);
    const uint32_t color = VertexColor();
    const bool isFilled = m_Type == Type::Filled;
    const float amount = isFilled ? Clamp01(m_FillAmount) : 1;
    if (amount <= 0) return;

    s_Quads.clear();
    // A full radial fill goes on to the cases below, so it is sliced if the sprite has a border; a
    // partial one ignores the border.
    if (isFilled && m_Fill == Fill::Radial && amount < 1) {
        AddSector(place, area, amount, m_IsFillReversed, color);
    } else if (m_Type != Type::Simple && sprite && HasBorder(*sprite)) {
        AddSliced(place, area, *sprite, color);
    } else {
        AddQuad(place, area, color);
    }
    // Cropping comes after the slicing, so a fill uncovers the finished picture instead of
    // squeezing it.
    if (isFilled && m_Fill != Fill::Radial && amount < 1) {
        const int axis = m_Fill == Fill::Horizontal ? 0 : 1;
        const float from = place.min[axis], size = place.size[axis];
        // Of a width from 0 to 200, an amount of 0.25 keeps 0 to 50, or 150 to 200 when reversed.
        if (m_IsFillReversed) Crop(axis, from + size * (1 - amount), from + size);
        else Crop(axis, from, from + size * amount);
    }
    Submit(list, state, s_Quads, sprite ? sprite->Picture() : nullptr);
}

bool Image::IsTouchedAt(Vec2 point) const {
    const Sprite* sprite = Shown();
    // Without a threshold or a sprite the whole rectangle counts, including what the aspect leaves
    // free around the picture.
    if (m_AlphaHitThreshold <= 0 || !sprite) return true;
    const Engine::Rect rect = DrawnRect();
    // The point is turned into a fraction of the drawn rectangle; testing Contains first keeps
    // that fraction within the picture.
    return rect.Contains(point) && sprite->OpacityAt((point - rect.min) / rect.size) >= m_AlphaHitThreshold;
}

} // namespace Engine
