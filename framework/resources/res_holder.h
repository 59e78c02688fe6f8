#pragma once

#include <map>
#include <span>
#include <string>
#include <string_view>

#include "engine/render/shader.h"
#include "framework/core/actors/singleton.h"
#include "framework/resources/res_loader.h"

namespace Tovin {

// Holds what the game needs all the time, and the shaders by name.
class ResHolder : public Object, public TSingleton<ResHolder> {
public:
    const Ref<ResLoader>& loader() const { return m_Loader; }
    void AddRes(const std::string& name) { m_Loader->Add2Load(name); }

    // Loads and keeps them.
    void LoadAllShader(std::span<const std::string> names);
    // The first of a name stays.
    void AddShader(const Ref<Engine::Shader>& shader);
    // One that was added, else any the engine knows.
    Ref<Engine::Shader> FindShader(const std::string& name) const;

private:
    void OnShaderLoadFinish(bool result, const Ref<IRes>& res);

    Ref<ResLoader> m_Loader = ResLoader::Allocate("ResHolder");
    std::map<std::string, Ref<Engine::Shader>, std::less<>> m_ShaderMap;
};

// Shaders by name, for whoever draws.
class ShaderFinder {
public:
    // One that a loader holds under that resource name.
    static Ref<Engine::Shader> FindShaderByFileName(const std::string& name);
    static Ref<Engine::Shader> FindShader(const std::string& name) { return ResHolder::S->FindShader(name); }
};

} // namespace Tovin
