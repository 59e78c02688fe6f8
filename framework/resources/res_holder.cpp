/*
 * Gathers shaders from a loader of its own into a map keyed by the name a shader gives itself, so
 * that a lookup by that name finds them before the engine is asked.
 */
#include "framework/resources/res_holder.h"

#include "framework/core/log/log.h"
#include "framework/resources/res_mgr.h"

namespace Tovin {

using Engine::Shader;

void ResHolder::LoadAllShader(std::span<const std::string> names) {
    if (names.empty()) return;
    for (const std::string& name : names)
        m_Loader->Add2Load(name, Bind<&ResHolder::OnShaderLoadFinish>(this));
    m_Loader->LoadAsync();
}

void ResHolder::OnShaderLoadFinish(bool result, const Ref<IRes>& res) {
    if (result) AddShader(res->asset().As<Shader>());
}

void ResHolder::AddShader(const Ref<Shader>& shader) {
    if (!shader) return;
    if (!m_ShaderMap.try_emplace(shader->Name(), shader).second)
        Log::w("Already all Shader:" + shader->Name());
}

Ref<Shader> ResHolder::FindShader(const std::string& name) const {
    const auto found = m_ShaderMap.find(name);
    // The engine is also asked when the stored Ref is empty. AddShader stores no null, so in that
    // case the shader has gone since it was added.
    return found != m_ShaderMap.end() && found->second ? found->second : Shader::Find(name);
}

Ref<Shader> ShaderFinder::FindShaderByFileName(const std::string& name) {
    // Looks among resources that exist and loads nothing, so the shader must have been loaded
    // under this name before. An unsupported one is logged but still returned.
    const Ref<Shader> shader = ResMgr::S->GetAsset<Shader>(name);
    if (!shader) Log::e("Not Find Shader:" + name);
    else if (!shader->IsSupported()) Log::e("Shader Not Support:" + name);
    return shader;
}

} // namespace Tovin
