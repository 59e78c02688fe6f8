/*
 * Builds new geometry in two ways. UIMeshModify replaces an image's triangles, whenever it is
 * handed them, with a fine grid between four points. CombineMesh runs once, at the first frame: it
 * gathers the meshes below its object into one, with one surface for each part, and switches the
 * sources off.
 */
#include "framework/ui/effects/mesh_effects.h"

#include <array>

#include <glm/common.hpp>

#include "engine/scene/scene_object.h"

namespace Tovin {

static const Engine::RegisterComponent<UIMeshModify> registeredUIMeshModify;
static const Engine::RegisterComponent<CombineMesh> registeredCombineMesh;

using Engine::Vertex;

void UIMeshModify::ModifyMesh(std::vector<Vertex>& triangles) {
    // Vertex 4 is read below, so fewer than five, or fewer than four points, leave the image as it
    // is.
    if (m_BindPos.size() < 4 || triangles.size() < 5) return;
    // Expects two triangles in which vertices 0, 1, 2 and 4 are the four different corners, in the
    // order of m_BindPos.
    const std::array uv{triangles[0].uv, triangles[1].uv, triangles[2].uv, triangles[4].uv};
    // Between its corners, from the bottom left. Two triangles alone would put a crease into the picture.
    constexpr int kSteps = 8;
    const auto at = [&](int column, int row) {
        const float x = static_cast<float>(column) / kSteps, y = static_cast<float>(row) / kSteps;
        // Mixes along the bottom and top edges by x, then between them by y: column 8 in row 0 is
        // exactly the bottom right corner.
        const auto blend = [=](const auto& corners) {
            return glm::mix(glm::mix(corners[0], corners[3], x), glm::mix(corners[1], corners[2], x), y);
        };
        return Vertex{blend(m_BindPos), blend(uv), Engine::Pack(Engine::Color::White())};
    };
    triangles.clear();
    for (int row = 0; row < kSteps; ++row) {
        for (int column = 0; column < kSteps; ++column) {
            const Vertex a = at(column, row), b = at(column, row + 1), c = at(column + 1, row + 1),
                         d = at(column + 1, row);
            triangles.insert(triangles.end(), {a, b, c, a, c, d});
        }
    }
}

void CombineMesh::OnFirstFrame() {
    const auto combined = std::make_shared<Engine::Mesh>();
    std::vector<Engine::MeshRenderer::Surface> surfaces;
    for (const Ref<Engine::MeshFilter>& filter : Node().GetAllInChildren<Engine::MeshFilter>()) {
        const auto mesh = filter->SharedMesh();
        const Ref<Engine::MeshRenderer> renderer = filter->Node().Get<Engine::MeshRenderer>();
        if (mesh) {
            // The indices of each mesh count from its own first vertex. After 24 vertices are in,
            // its index 0 must become 24.
            const int first = static_cast<int>(combined->vertices.size());
            for (const Engine::Vec3& vertex : mesh->vertices) {
                // Goes through world space into this object's space, so that each piece keeps its
                // place.
                combined->vertices.push_back(Node().ToLocal(filter->Node().ToWorld(vertex)));
            }
            combined->uv.insert(combined->uv.end(), mesh->uv.begin(), mesh->uv.end());
            // Fills up with zeros where a mesh has too few; otherwise the coordinates of the next
            // one would slip onto the wrong vertices.
            combined->uv.resize(combined->vertices.size(), Engine::Vec2(0));
            for (size_t i = 0; i < mesh->parts.size(); ++i) {
                combined->parts.push_back(mesh->parts[i]);
                for (int& index : combined->parts.back().triangles) index += first;
                surfaces.push_back(renderer ? renderer->SurfaceOf(i) : Engine::MeshRenderer::Surface());
            }
        }
        filter->Node().SetActive(false);
    }
    if (const auto own = Node().Get<Engine::MeshFilter>()) own->SetMesh(combined);
    if (const auto own = Node().Get<Engine::MeshRenderer>()) own->SetSurfaces(std::move(surfaces));
    // The loop also meets a filter on this object itself and then switches the object off.
    Node().SetActive(true);
}

} // namespace Tovin
