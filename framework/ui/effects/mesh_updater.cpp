/*
 * Swaps an object's mesh and material by name. A name from another set goes through LoadHolder to
 * OnHolderLoadFinish, which looks up the mesh; one from the present set is looked up at once.
 */
#include "framework/ui/effects/mesh_updater.h"

#include "engine/scene/scene_object.h"

namespace Tovin {

static const Engine::RegisterComponent<MeshUpdater> registeredMeshUpdater;

Ref<Engine::MeshFilter> MeshUpdater::meshFilter() {
    // Looked up again on each call until there is one, then kept.
    if (!m_MeshFilter) m_MeshFilter = Node().Get<Engine::MeshFilter>();
    return m_MeshFilter;
}
void MeshUpdater::SetMesh(MeshHolder::MeshPtr mesh) {
    if (meshFilter()) meshFilter()->SetMesh(std::move(mesh));
}

void MeshUpdater::SetMesh(const std::string& holderName, const std::string& meshName) {
    const bool isOther = holderName != m_MeshHolderName;
    // Both names are stored before the load starts, because OnHolderLoadFinish reads m_MeshName. A
    // second call for the same set during an async load just changes that name, and the last one
    // is shown.
    m_MeshHolderName = holderName;
    m_MeshName = meshName;
    if (isOther) LoadHolder();
    else if (m_MeshHolder) SetMesh(m_MeshHolder->Find(meshName));
}

void MeshUpdater::LoadHolder() {
    m_MeshHolder.Reset();
    Release(m_PreLoader);
    // The loader so far moves to m_PreLoader and is recycled at the end of the callback, after the
    // mesh was replaced.
    m_PreLoader = std::exchange(m_Loader, ResLoader::Allocate(""));
    m_Loader->Add2Load(m_MeshHolderName, Bind<&MeshUpdater::OnHolderLoadFinish>(this));
    if (m_AsyncLoad) m_Loader->LoadAsync();
    else m_Loader->LoadSync();
}

void MeshUpdater::OnHolderLoadFinish(bool result, const Ref<IRes>& res) {
    if (result && res) m_MeshHolder = res->asset().As<MeshHolder>();
    if (m_MeshHolder) SetMesh(m_MeshHolder->Find(m_MeshName));
    Release(m_PreLoader);
}

void MeshUpdater::SetMaterial(const std::string& materialName) {
    // The one before is let go only once the renderer has another.
    Ref<ResLoader> before = std::exchange(m_MaterialLoader, ResLoader::Allocate("Temp"));
    const Ref<Engine::Material> material = m_MaterialLoader->LoadSync(materialName).As<Engine::Material>();
    if (m_Render) m_Render->SetMaterial(material);
    Release(before);
}

void MeshUpdater::OnGone() {
    Release(m_MaterialLoader);
    Release(m_PreLoader);
    Release(m_Loader);
}
void MeshUpdater::Release(Ref<ResLoader>& loader) {
    if (loader) loader->Recycle2Cache();
    loader.Reset();
}

} // namespace Tovin
