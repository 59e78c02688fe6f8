#include "framework/ui/effects/mesh_effects.h"

#include "engine/scene/scene_object.h"

namespace Tovin {

static const Engine::RegisterComponent<UIMeshModify> registeredUIMeshModify;
static const Engine::RegisterComponent<CombineMesh> registeredCombineMesh;

using Engine::Vertex;

void UIMeshModify::ModifyMesh(std::vector<Vertex>& triangles) {
    if (m_BindPos.size() < 4 || triangles.size() < 5) return;
    const auto corner = [&](size_t point, size_t source) {
        return Vertex{m_BindPos[point], triangles[source].uv, Engine::Pack(Engine::Color::White())};
    };
    const Vertex a = corner(0, 0), b = corner(1, 1), c = corner(2, 2), d = corner(3, 4);
    triangles = {a, b, c, a, c, d};
}

void CombineMesh::OnFirstFrame() {
    const auto combined = std::make_shared<Engine::Mesh>();
    std::vector<Ref<Engine::Material>> materials;
    for (const Ref<Engine::MeshFilter>& filter : Node().GetAllInChildren<Engine::MeshFilter>()) {
        const auto mesh = filter->SharedMesh();
        const Ref<Engine::MeshRenderer> renderer = filter->Node().Get<Engine::MeshRenderer>();
        if (mesh) {
            const int first = static_cast<int>(combined->vertices.size());
            for (const Engine::Vec3& vertex : mesh->vertices) {
                combined->vertices.push_back(Node().ToLocal(filter->Node().ToWorld(vertex)));
            }
            combined->uv.insert(combined->uv.end(), mesh->uv.begin(), mesh->uv.end());
            combined->uv.resize(combined->vertices.size(), Engine::Vec2(0));
            for (size_t i = 0; i < mesh->parts.size(); ++i) {
                combined->parts.push_back(mesh->parts[i]);
                for (int& index : combined->parts.back().triangles) index += first;
                materials.push_back(renderer ? renderer->MaterialOf(i) : Ref<Engine::Material>());
            }
        }
        filter->Node().SetActive(false);
    }
    if (const auto own = Node().Get<Engine::MeshFilter>()) own->SetMesh(combined);
    if (const auto own = Node().Get<Engine::MeshRenderer>()) own->SetSharedMaterials(std::move(materials));
    Node().SetActive(true);
}

} // namespace Tovin
