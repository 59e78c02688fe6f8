/*
 * Draws the mesh held by the MeshFilter on the same object, one batch of triangles for each part.
 * Vertices are moved to world space anew at each drawing, so the shared mesh stays untouched.
 */
#include "engine/render/mesh.h"

#include "engine/scene/component_class.h"
#include "engine/scene/scene_object.h"

namespace Engine {

static const RegisterComponent<MeshFilter> registeredMeshFilter;
static const RegisterComponent<MeshRenderer> registeredMeshRenderer;

const Mesh* MeshRenderer::Shown() const {
    // Looked up at each call, so a mesh set later shows at once. Null without a filter or a mesh.
    const Ref<MeshFilter> filter = Node().Get<MeshFilter>();
    return filter ? filter->SharedMesh().get() : nullptr;
}

MeshRenderer::Surface MeshRenderer::SurfaceOf(size_t part) const {
    // Set surfaces win part by part: with one set for a mesh of three parts, parts 1 and 2 still
    // use the authored materials.
    if (part < m_Surfaces.size()) return m_Surfaces[part];
    return {part < m_Materials.size() ? m_Materials[part] : SharedMaterial(), m_Sprite, m_Color};
}

WorldRenderer::Bounds MeshRenderer::WorldBounds() const {
    const Mesh* const mesh = Shown();
    if (!mesh || mesh->vertices.empty()) return {};
    const Vec3 first = Node().ToWorld(mesh->vertices[0]);
    Bounds bounds{first, first};
    // Each vertex is moved on its own, so the box stays tight when the object is turned.
    for (const Vec3& vertex : mesh->vertices) {
        const Vec3 point = Node().ToWorld(vertex);
        bounds.min = glm::min(bounds.min, point);
        bounds.max = glm::max(bounds.max, point);
    }
    return bounds;
}

void MeshRenderer::Draw(DrawList& list, const DrawState& state) {
    const Mesh* const mesh = Shown();
    if (!mesh) return;
    const DrawState placed = Placed(state);
    std::vector<Vertex> corners;
    for (size_t part = 0; part < mesh->parts.size(); ++part) {
        const Surface surface = SurfaceOf(part);
        const Vec4 area = surface.sprite ? surface.sprite->Area() : Vec4(0, 0, 1, 1);
        const Texture* const texture = surface.sprite ? surface.sprite->Picture() : nullptr;
        corners.clear();
        for (const int index : mesh->parts[part].triangles) {
            const auto at = static_cast<size_t>(index);
            const Vec2 uv = at < mesh->uv.size() ? mesh->uv[at] : Vec2(0);
            // An index outside the vertices throws here, while a missing uv counts as 0. The uv is
            // fitted into the sprite's area: 0.5 in an area from 0.25 with width 0.5 gives 0.5.
            corners.push_back({Node().ToWorld(mesh->vertices.at(at)),
                               Vec2(area.x, area.y) + uv * Vec2(area.z, area.w), Pack(surface.color)});
        }
        list.AddTriangles(placed, corners, texture, surface.material.Get());
    }
}

} // namespace Engine
