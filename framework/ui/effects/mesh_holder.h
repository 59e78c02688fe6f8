#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/config_asset.h"
#include "engine/render/mesh.h"

namespace Tovin {

// Not used by the game yet.
// A set of meshes to be picked by name, authored as one asset.
class MeshHolder final : public Engine::ConfigAsset {
public:
    using MeshPtr = std::shared_ptr<const Engine::Mesh>;

    bool isEmpty() const { return m_MeshList.empty(); }
    // Nothing happens for a name that is taken.
    void AddMesh(std::shared_ptr<Engine::Mesh> mesh);
    void ClearAllMesh();
    // Nothing when unknown.
    MeshPtr Find(const std::string& name);

    template <class V> void Fields(V& v) { v("m_MeshList", m_MeshList); }

private:
    std::vector<std::shared_ptr<Engine::Mesh>> m_MeshList;
};

} // namespace Tovin
