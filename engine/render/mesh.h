#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/render/world_renderer.h"

namespace Engine {

// A shape of triangles in its object's own space, in parts that may each have a material of their own.
struct Mesh {
    struct Part {
        std::vector<int> triangles; // three vertices each
        template <class V> void Fields(V& v) { v("triangles", triangles); }
    };
    std::string name;
    std::vector<Vec3> vertices;
    std::vector<Vec2> uv; // 0 where missing
    std::vector<Part> parts;

    template <class V> void Fields(V& v) {
        v("name", name);
        v("vertices", vertices);
        v("uv", uv);
        v("parts", parts);
    }
};

// Holds the mesh that the renderer beside it shows. Meshes are shared and not changed.
class MeshFilter final : public Component {
public:
    const std::shared_ptr<const Mesh>& SharedMesh() const { return m_Mesh; }
    void SetMesh(std::shared_ptr<const Mesh> mesh) { m_Mesh = std::move(mesh); }

    template <class V> void Fields(V&) {}

private:
    std::shared_ptr<const Mesh> m_Mesh;
};

// Shows a mesh. Its parts take the materials in their order, and the renderer's own where there are no more.
class MeshRenderer final : public WorldRenderer {
public:
    struct Surface {
        Ref<Material> material;
        Ref<Sprite> sprite;
        Color color;
    };
    Surface SurfaceOf(size_t part) const;
    // One for each part, in place of the authored ones.
    void SetSurfaces(std::vector<Surface> surfaces) { m_Surfaces = std::move(surfaces); }
    void SetSprite(Ref<Sprite> sprite) { m_Sprite = sprite; }

    Bounds WorldBounds() const override;
    void Draw(DrawList& list, const DrawState& state) override;

    template <class V> void Fields(V& v) {
        WorldRenderer::Fields(v);
        v("m_Materials", m_Materials);
        v("m_Sprite", m_Sprite);
        v("m_Color", m_Color);
    }

private:
    const Mesh* Shown() const;

    std::vector<Ref<Material>> m_Materials;
    Ref<Sprite> m_Sprite;
    Color m_Color;
    std::vector<Surface> m_Surfaces;
};

} // namespace Engine
