/*
 * Looks meshes up by name in a plain list, where the first match wins.
 */
#include "framework/ui/effects/mesh_holder.h"

#include <algorithm>

namespace Tovin {

static const Engine::RegisterConfigAsset<MeshHolder> registeredMeshHolder;

void MeshHolder::AddMesh(std::shared_ptr<Engine::Mesh> mesh) {
    if (mesh && !Find(mesh->name)) m_MeshList.push_back(std::move(mesh));
}
void MeshHolder::ClearAllMesh() { m_MeshList.clear(); }

MeshHolder::MeshPtr MeshHolder::Find(const std::string& name) {
    if (name.empty()) return nullptr;
    // An entry may be null here, since the list can also be filled through Fields, past the check
    // in AddMesh.
    const auto found =
        std::ranges::find_if(m_MeshList, [&](const auto& mesh) { return mesh && mesh->name == name; });
    return found == m_MeshList.end() ? nullptr : *found;
}

} // namespace Tovin
