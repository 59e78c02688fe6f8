/*
 * Collects shapes as vertices and loose indices, then sorts them and joins neighbours into batches
 * that one call each can draw. Adding a shape shifts it, aligns text to pixels, cuts it to the
 * clip rectangles and premultiplies its colours, in that order. Build then picks the batches,
 * fills in each vertex's texture slot and paint, and copies the indices in drawing order. So the
 * pixel grid must be set before text is added, and vertices, indices and values are complete only
 * after Build. Clear starts the next drawing and lets the clips' memory be used again.
 */
#include "engine/render/draw_list.h"

#include "engine/render/material.h"
#include "engine/render/shader.h"
#include "engine/render/shared_paints.h"
#include "engine/render/texture_backing.h"

namespace Engine {

namespace {

// What the shaders' common part makes of a vertex's kind, beside the number of its texture.
constexpr uint32_t kNoTexture = 15, kIsAdditive = 16;
// The number of the paint, and where its material's values begin.
constexpr uint32_t kPaintShift = 5, kValueShift = 10;

// Rounds to the nearest step, so 0.5 becomes 128; values outside 0 to 1 are clamped first.
uint32_t ToByte(float part) { return static_cast<uint32_t>(Clamp01(part) * 255 + 0.5f); }

Vec4 Unpack(uint32_t color) {
    return Vec4(color & 255, color >> 8 & 255, color >> 16 & 255, color >> 24) / 255.0f;
}

uint32_t Mix(uint32_t a, uint32_t b, float t) {
    if (a == b) return a;
    const Vec4 mixed = glm::mix(Unpack(a), Unpack(b), t);
    return Pack({mixed.x, mixed.y, mixed.z, mixed.w});
}

// With its own and a further opacity multiplied into all parts, as the shaders take it.
uint32_t Premultiplied(uint32_t color, float opacity) {
    // A fully opaque colour would come out unchanged. Otherwise white with an alpha byte of 128
    // and a further opacity of 0.5 becomes 64 in all four bytes.
    if (opacity >= 1 && color >> 24 == 255) return color;
    const Vec4 parts = Unpack(color);
    const float alpha = parts.w * opacity;
    return Pack({parts.x * alpha, parts.y * alpha, parts.z * alpha, alpha});
}

const Clip* InnermostMask(const Clip* clip) {
    while (clip && !clip->picture) clip = clip->outer;
    return clip;
}

} // namespace

uint32_t Pack(Color color) {
    return ToByte(color.r) | ToByte(color.g) << 8 | ToByte(color.b) << 16 | ToByte(color.a) << 24;
}

// An unknown name gets rank 0, the same as "Default".
int SortingLayerRank(std::string_view name) {
    constexpr std::array kLayers{"Default", "Item mask", "UI"};
    const auto found = std::find(kLayers.begin(), kLayers.end(), name);
    return found == kLayers.end() ? 0 : static_cast<int>(found - kLayers.begin());
}

bool FrameDrawList::Item::operator<(const Item& other) const {
    const DrawOrder &a = order, &b = other.order;
    if (a.sortingLayer != b.sortingLayer) return a.sortingLayer < b.sortingLayer;
    if (a.sortingOrder != b.sortingOrder) return a.sortingOrder < b.sortingOrder;
    if (a.depth != b.depth) return a.depth > b.depth;
    // Items are added in hierarchy order and each one kept has indices of its own, so this settles
    // every tie and an unstable sort will do.
    return firstIndex < other.firstIndex;
}

void FrameDrawList::AddQuads(const DrawState& state, std::span<const Vertex> vertices, const Texture* texture,
                             const Material* material) {
    Add(state, vertices, texture, material, 4);
}

void FrameDrawList::AddTriangles(const DrawState& state, std::span<const Vertex> vertices,
                                 const Texture* texture, const Material* material) {
    Add(state, vertices, texture, material, 3);
}

const Clip* FrameDrawList::AddClip(const Clip& clip) {
    // Growing a deque at its end leaves its elements where they are, so pointers handed out
    // earlier stay valid. After Clear the same slots are filled anew, and older pointers then show
    // other clips.
    if (m_ClipCount == m_Clips.size()) m_Clips.emplace_back();
    return &(m_Clips[m_ClipCount++] = clip);
}

void FrameDrawList::Clear() {
    BeginNextDrawing();
    m_Items.clear();
    m_Vertices.clear();
    m_LooseIndices.clear();
    m_ClipCount = 0;
}

void FrameDrawList::Add(const DrawState& state, std::span<const Vertex> vertices, const Texture* texture,
                        const Material* material, size_t corners) {
    if (state.isHidden) return;
    Item item{};
    item.order = state.order;
    item.firstVertex = static_cast<uint32_t>(m_Vertices.size());
    item.firstIndex = static_cast<uint32_t>(m_LooseIndices.size());
    item.texture = texture;
    item.material = material;
    item.mask = InnermostMask(state.clip);
    uint32_t kind = texture ? 0 : kNoTexture;
    // The standard shader adds by a bit in the vertex kind, so these shapes need no material and
    // can share a batch with ordinary ones.
    if (material == Material::Additive()) {
        kind |= kIsAdditive;
        item.material = nullptr;
    }
    if (item.material) {
        const Ref<Shader> shader = item.material->GetShader();
        if (!shader) item.material = nullptr;
        else item.paint = shader->PaintNumber();
    }
    const bool isText = texture && corners == 4 && texture->Back().isText;
    const bool isShifted = state.shift != Shift();
    // Vertices left over after the last full triangle or quad are ignored.
    for (size_t i = 0; i + corners <= vertices.size(); i += corners) {
        std::span<const Vertex> shape = vertices.subspan(i, corners);
        Vertex moved[4];
        if (isShifted) {
            for (size_t c = 0; c < corners; ++c)
                moved[c] = {state.shift(shape[c].position), shape[c].uv, shape[c].color};
            shape = {moved, corners};
        }
        if (isText) {
            // Has to come before cutting, since a cut letter no longer has the corners that are
            // measured here. The shape may already lie in moved, which is fine as each corner is
            // read before it is overwritten.
            const Vec3 toPixels = ToWholePixels(shape, *texture);
            for (size_t c = 0; c < corners; ++c)
                moved[c] = {shape[c].position + toPixels, shape[c].uv, shape[c].color};
            shape = moved;
        }
        // A material may show something whatever the colour.
        AddShape(Cut(shape, state.clip), state.opacity, kind, !item.material);
    }
    item.vertexCount = static_cast<uint32_t>(m_Vertices.size()) - item.firstVertex;
    item.indexCount = static_cast<uint32_t>(m_LooseIndices.size()) - item.firstIndex;
    // Shapes that were cut away or left out as invisible add no indices; without any, there is
    // nothing to draw.
    if (item.indexCount) m_Items.push_back(item);
}

void FrameDrawList::AddShape(std::span<const Vertex> shape, float opacity, uint32_t kind, bool mayBeLeftOut) {
    if (shape.size() < 3) return;
    const auto first = static_cast<uint32_t>(m_Vertices.size());
    m_Vertices.resize(first + shape.size());
    GpuVertex* added = &m_Vertices[first];
    uint32_t anyOpacity = 0;
    // Mostly one colour all over.
    uint32_t color = shape[0].color, packed = Premultiplied(color, opacity);
    for (const Vertex& vertex : shape) {
        if (vertex.color != color) packed = Premultiplied(color = vertex.color, opacity);
        anyOpacity |= packed >> 24;
        *added++ = {vertex.position, vertex.uv, packed, kind};
    }
    if (!anyOpacity && mayBeLeftOut) return m_Vertices.resize(first);
    // A fan around the first corner: four corners give the triangles 0 1 2 and 0 2 3, five give
    // three triangles. This needs a convex shape, which a quad stays however many straight edges
    // cut it.
    const size_t triangles = shape.size() - 2, firstIndex = m_LooseIndices.size();
    m_LooseIndices.resize(firstIndex + triangles * 3);
    uint32_t* index = &m_LooseIndices[firstIndex];
    for (uint32_t i = 2; i < shape.size(); ++i) {
        *index++ = first;
        *index++ = first + i - 1;
        *index++ = first + i;
    }
}

// Goes through the rectangles from the innermost outwards and cuts along one edge at a time; edges
// 0 and 1 bound x, 2 and 3 bound y. Picture masks are passed over here, as they go into the batch
// instead. A shape that lies wholly inside is returned as it came, without a copy.
std::span<const Vertex> FrameDrawList::Cut(std::span<const Vertex> shape, const Clip* clip) {
    for (; clip; clip = clip->outer) {
        if (clip->picture) continue;
        for (int edge = 0; edge < 4; ++edge) {
            // How far inside the edge a point lies.
            const auto inside = [&](const Vertex& vertex) {
                const float place = (clip->toShape * Vec4(vertex.position, 1))[edge / 2];
                return edge % 2 ? 1 - place : place;
            };
            const bool isWhole =
                std::all_of(shape.begin(), shape.end(), [&](auto& v) { return inside(v) >= 0; });
            if (isWhole) continue;
            m_CutNext.clear();
            for (size_t i = 0; i < shape.size(); ++i) {
                const Vertex &a = shape[i], &b = shape[(i + 1) % shape.size()];
                const float da = inside(a), db = inside(b);
                if (da >= 0) m_CutNext.push_back(a);
                if ((da >= 0) == (db >= 0)) continue;
                // Exactly one end is inside, so the divisor is never zero. With 0.2 inside and 0.6
                // outside, the new corner lies a quarter of the way from a to b.
                const float t = da / (da - db);
                m_CutNext.push_back(
                    {glm::mix(a.position, b.position, t), glm::mix(a.uv, b.uv, t), Mix(a.color, b.color, t)});
            }
            // The shape may lie in m_Cut while it is read, which is why the result is built in the
            // other buffer first.
            std::swap(m_Cut, m_CutNext);
            shape = m_Cut;
            if (shape.empty()) return shape;
        }
    }
    return shape;
}

Vec3 FrameDrawList::ToWholePixels(std::span<const Vertex> shape, const Texture& texture) const {
    const Mat4& m = m_WorldToPixels;
    const Vec2 min(m * Vec4(shape[0].position, 1)), max(m * Vec4(shape[2].position, 1));
    const Vec2 texels = (shape[2].uv - shape[0].uv) * Vec2(texture.Width(), texture.Height());
    const Vec2 difference = glm::abs(max - min - texels);
    const bool isTurned = shape[0].position.x != shape[1].position.x || m[0][0] == 0 || m[1][1] == 0;
    if (isTurned || difference.x > 0.05f || difference.y > 0.05f) return Vec3(0);
    // A corner at pixel 10.3 with 50 pixels to the unit moves by -0.3 / 50 = -0.006 units. Only
    // upright letters whose size in pixels matches their texels get here; others keep their place.
    return Vec3((glm::round(min) - min) / Vec2(m[0][0], m[1][1]), 0);
}

// Finds or adds the material's values in the batch. They are appended first, to be compared, and
// taken off again if an equal set exists or the room is used up. Repeated calls with the same
// material are answered from the last place found.
const FrameDrawList::Painted* FrameDrawList::PaintIn(Batch& batch, const Material& material, int paint) {
    if (!m_Painted.empty() && &material == m_LastPainted) return &m_Painted[m_LastPlace];
    m_LastPainted = &material;

    const size_t first = m_Values.size();
    SharedPaints::AddValues(paint, material, m_Values);
    const std::span<const Vec4> values = std::span(m_Values).subspan(first);
    // Materials that are alike share their values, copies above all.
    for (m_LastPlace = 0; m_LastPlace < m_Painted.size(); ++m_LastPlace) {
        const Painted& other = m_Painted[m_LastPlace];
        if (other.paint != paint ||
            !std::equal(values.begin(), values.end(), m_Values.data() + other.firstValue))
            continue;
        m_Values.resize(first);
        return &other;
    }
    // Here m_LastPlace lies past the end of m_Painted, so the caller has to begin a new batch,
    // which empties that list, before asking again.
    if (m_Values.size() - batch.firstValue > SharedPaints::kValues) {
        m_Values.resize(first);
        return nullptr;
    }
    batch.valueCount = m_Values.size() - batch.firstValue;
    return &m_Painted.emplace_back(Painted{paint, first});
}

// Covers so many pixels that a draw call of its own costs less than a program for many textures.
bool FrameDrawList::IsLarge(const Item& item) const {
    constexpr float kPixels = 60'000;
    const Mat4& m = m_WorldToPixels;
    float area = 0; // twice the triangles' own
    for (uint32_t i = item.firstIndex; i < item.firstIndex + item.indexCount; i += 3) {
        const Vec2 at(m_Vertices[m_LooseIndices[i]].position);
        const Vec2 a = Vec2(m_Vertices[m_LooseIndices[i + 1]].position) - at;
        const Vec2 b = Vec2(m_Vertices[m_LooseIndices[i + 2]].position) - at;
        area += std::abs(a.x * b.y - a.y * b.x);
    }
    // The matrix's diagonal turns world units into pixels. A quad of 400 by 200 pixels gives
    // 80,000 and is large, one of 200 by 200 is not.
    return area / 2 * std::abs(m[0][0] * m[1][1]) > kPixels;
}

std::span<const FrameDrawList::Batch> FrameDrawList::Build() {
    if (!std::is_sorted(m_Items.begin(), m_Items.end())) std::sort(m_Items.begin(), m_Items.end());
    m_Batches.clear();
    m_Indices.clear();
    m_Values.clear();
    for (const Item& item : m_Items) {
        // Gives the texture's slot, or textureCount when the batch doesn't hold it yet.
        const auto slotIn = [&](const Batch& batch) {
            const auto end = batch.textures.begin() + batch.textureCount;
            return static_cast<int>(std::find(batch.textures.begin(), end, item.texture) -
                                    batch.textures.begin());
        };
        const bool isLarge = IsLarge(item);
        const Material* const own = item.paint ? nullptr : item.material;
        const Painted* painted = nullptr;
        const auto fits = [&](Batch& batch) {
            if (batch.material != own || batch.mask != item.mask) return false;
            if (item.texture && slotIn(batch) == batch.textureCount) {
                // Once something large is involved, the batch takes no second texture; more things
                // with the same one may still join.
                const bool staysSimple = (isLarge || batch.isLarge) && batch.textureCount > 0;
                if (staysSimple || batch.textureCount == kTextures) return false;
            }
            // Comes last because it may add values to the batch, which must not happen if
            // something else already rules the batch out.
            if (item.paint) painted = PaintIn(batch, *item.material, item.paint);
            return !item.paint || painted;
        };
        // Only the last batch is tried, as joining an earlier one would change the order of
        // drawing.
        if (m_Batches.empty() || !fits(m_Batches.back())) {
            Batch& batch = m_Batches.emplace_back();
            batch.material = own;
            batch.mask = item.mask;
            batch.firstIndex = static_cast<int>(m_Indices.size());
            batch.firstVertex = item.firstVertex;
            batch.vertexCount = item.vertexCount;
            batch.firstValue = m_Values.size();
            m_Painted.clear(); // and with it m_LastPainted
            if (item.paint) painted = PaintIn(batch, *item.material, item.paint);
        }
        Batch& batch = m_Batches.back();
        batch.hasPaints |= item.paint != 0;
        batch.isLarge |= isLarge;
        if (item.texture || painted) {
            const int slot = item.texture ? slotIn(batch) : kNoTexture;
            if (item.texture && slot == batch.textureCount)
                batch.textures[static_cast<size_t>(batch.textureCount++)] = item.texture;
            // The slot fills the low four bits, with the additive bit above it left alone. Slot 2,
            // paint 1 and values that begin 3 into the batch's own give 2 + 32 + 3072 = 3106.
            uint32_t look = static_cast<uint32_t>(slot);
            if (painted) {
                look |= static_cast<uint32_t>(painted->paint) << kPaintShift |
                        static_cast<uint32_t>(painted->firstValue - batch.firstValue) << kValueShift;
            }
            for (uint32_t i = 0; i < item.vertexCount; ++i) {
                uint32_t& kind = m_Vertices[item.firstVertex + i].kind;
                kind = (kind & kIsAdditive) | look;
            }
        }
        // Vertices stay where they were added and the indices count from the start of them all, so
        // sorting needs only the indices copied. Each batch thereby covers one unbroken run of
        // m_Indices.
        const auto from = m_LooseIndices.begin() + item.firstIndex;
        m_Indices.insert(m_Indices.end(), from, from + item.indexCount);
        batch.indexCount += static_cast<int>(item.indexCount);
    }
    return m_Batches;
}

} // namespace Engine
