/*
 * Looks up the shaders of renderers below an object again by name and puts what it finds into
 * their materials. Rebind does this for one renderer. The components differ in which renderers
 * they take and when: one acts on call, the other also by itself after its first frame and on a
 * key.
 */
#include "game/ui/widgets/shader_rebind.h"

#include "engine/flow/skeletal_animation.h"
#include "engine/input/input.h"
#include "engine/render/shader.h"
#include "engine/render/world_renderer.h"
#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<CustomShaderFinder> registeredCustomShaderFinder;
static const Engine::RegisterComponent<SkeletonShaderRebind> registeredSkeletonShaderRebind;

static void Rebind(Engine::WorldRenderer& renderer) {
    const Engine::Ref<Engine::Material> material = renderer.OwnMaterial();
    if (!material || !material->GetShader()) return;
    const std::string name = material->GetShader()->Name();
    // A shader that isn't found leaves the material with the one it has.
    if (const auto shader = Engine::Shader::Find(name)) material->SetShader(shader);
    else Tovin::Log::w("unable to refresh shader: {0} in material {1}", name, material->Name());
}

void CustomShaderFinder::RebindShader() {
    for (const auto& renderer : Node().GetAllInChildren<Engine::WorldRenderer>()) Rebind(*renderer);
}

void SkeletonShaderRebind::RebindShader() {
    for (const auto& skeleton : Node().GetAllInChildren<Engine::SkeletalAnimation>()) {
        for (const auto& renderer : skeleton->Node().GetAll<Engine::WorldRenderer>()) Rebind(*renderer);
    }
}

void SkeletonShaderRebind::OnFirstFrame() { StartRoutine(Bind()); }
void SkeletonShaderRebind::OnFrame() {
    if (Engine::Input::KeyWentDown(Engine::KeyOf('O'))) RebindShader();
}

Engine::Routine SkeletonShaderRebind::Bind() {
    co_await Engine::NextFrame();
    if (!std::exchange(m_IsBind, true)) RebindShader();
    // The flag guards only the first pass; the second one below depends on the setting alone.
    if (!m_NeedBindAgain) co_return;
    co_await Engine::Seconds(2);
    RebindShader();
}

} // namespace Corvanta::Game
