#pragma once

#include "framework/resources/res_loader.h"
#include "framework/ui/effects/mesh_holder.h"

namespace Tovin {

// Not used by the game yet.
// Changes what the MeshRenderer on its object shows, by name.
class MeshUpdater final : public Component {
public:
    // A mesh out of a set, which is loaded first when it isn't the present one. The shape before stays until
    // then, or for good where the set can't be had.
    void SetMesh(const std::string& holderName, const std::string& meshName);
    void SetMaterial(const std::string& materialName);
    void SetMesh(MeshHolder::MeshPtr mesh);
    Ref<Engine::MeshFilter> meshFilter();

    template <class V> void Fields(V& v) {
        v("m_MeshFilter", m_MeshFilter);
        v("m_Render", m_Render);
        v("m_AsyncLoad", m_AsyncLoad);
    }

protected:
    void OnGone() override;

private:
    void LoadHolder();
    void OnHolderLoadFinish(bool result, const Ref<IRes>& res);
    static void Release(Ref<ResLoader>& loader);

    Ref<Engine::MeshFilter> m_MeshFilter; // by default the one on the same object
    Ref<Engine::MeshRenderer> m_Render;
    bool m_AsyncLoad = false;
    Ref<ResLoader> m_Loader;
    Ref<ResLoader> m_PreLoader; // of what is shown until the other has come
    Ref<ResLoader> m_MaterialLoader;
    Ref<MeshHolder> m_MeshHolder;
    std::string m_MeshName;
    std::string m_MeshHolderName;
};

} // namespace Tovin
