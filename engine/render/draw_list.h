#pragma once

#include <deque>
#include <span>
#include <vector>

#include "engine/backend/graphics.h"
#include "engine/render/draw.h"

namespace Engine {

// The draw list that the renderer fills and draws. Rectangles clip while collecting, so they never split a
// batch; only picture masks do.
class FrameDrawList final : public DrawList {
public:
    void AddQuads(const DrawState& state, std::span<const Vertex> vertices, const Texture* texture,
                  const Material* material = nullptr) override;
    void AddTriangles(const DrawState& state, std::span<const Vertex> vertices, const Texture* texture,
                      const Material* material = nullptr) override;
    const Clip* AddClip(const Clip& clip) override;

    // What one call draws.
    static constexpr int kTextures = 8;
    struct Batch {
        const Material* material; // none where the standard shader paints it
        const Clip* mask;         // the innermost picture mask
        bool hasPaints = false;   // of SharedPaints
        bool isLarge = false;     // holds a large thing, see IsLarge
        std::array<const Texture*, kTextures> textures{};
        int textureCount = 0;
        int firstIndex = 0, indexCount = 0;
        uint32_t firstVertex, vertexCount;     // of the first thing in it
        size_t firstValue = 0, valueCount = 0; // of the materials in it that the standard shader paints
    };
    // Sorts and batches everything added since Clear.
    std::span<const Batch> Build();
    std::span<const GpuVertex> Vertices() const { return m_Vertices; }
    std::span<const uint32_t> Indices() const { return m_Indices; }
    std::span<const Vec4> Values() const { return m_Values; }
    void Clear();

    // From the world to pixels; letters that are drawn in their own size are moved onto whole ones.
    void SetPixelGrid(const Mat4& worldToPixels) { m_WorldToPixels = worldToPixels; }

private:
    struct Item {
        DrawOrder order;
        uint32_t firstVertex, vertexCount, firstIndex, indexCount;
        const Texture* texture;
        const Material* material;
        int paint; // its shader's number, see SharedPaints
        const Clip* mask;
        bool operator<(const Item& other) const;
    };

    // Something that the standard shader paints with a material's values.
    struct Painted {
        int paint;
        size_t firstValue;
    };

    void Add(const DrawState& state, std::span<const Vertex> vertices, const Texture* texture,
             const Material* material, size_t corners);
    // Nothing when there is no more room in the batch.
    const Painted* PaintIn(Batch& batch, const Material& material, int paint);
    void AddShape(std::span<const Vertex> shape, float opacity, uint32_t kind, bool mayBeLeftOut);
    bool IsLarge(const Item& item) const;
    // Cuts the shape to the clip's rectangles; the result stays valid until the next call.
    std::span<const Vertex> Cut(std::span<const Vertex> shape, const Clip* clip);
    Vec3 ToWholePixels(std::span<const Vertex> shape, const Texture& texture) const;

    std::vector<Item> m_Items;
    std::vector<GpuVertex> m_Vertices;
    std::vector<uint32_t> m_LooseIndices; // as added
    std::vector<uint32_t> m_Indices;      // as drawn
    std::vector<Batch> m_Batches;
    std::vector<Vec4> m_Values;
    std::vector<Painted> m_Painted; // in the last batch
    const Material* m_LastPainted = nullptr;
    size_t m_LastPlace = 0;
    std::vector<Vertex> m_Cut, m_CutNext;
    std::deque<Clip> m_Clips; // kept for the next frame, as their addresses are handed out
    size_t m_ClipCount = 0;
    Mat4 m_WorldToPixels{1};
};

} // namespace Engine
