#pragma once

#include "engine/render/camera.h"
#include "framework/core/actors/mono_singleton.h"

namespace Tovin {

// Not used by the game yet.
// Marks the root of a scene's world and names its parts.
class WorldRoot final : public Component {
public:
    Ref<Engine::Camera> worldCamera() const { return m_WorldCamera; }
    Ref<SceneObject> environmentRoot() const { return m_EnvironmentRoot; }

    template <class V> void Fields(V& v) {
        v("m_WorldCamera", m_WorldCamera);
        v("m_EnvironmentRoot", m_EnvironmentRoot);
    }

private:
    Ref<Engine::Camera> m_WorldCamera;
    Ref<SceneObject> m_EnvironmentRoot;
};

// Finds the world's root for those outside its scene.
class WorldMgr final : public TMonoSingleton<WorldMgr> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[Singleton]/Mgr"};

    // Nothing where no scene had one when this was first used.
    Ref<WorldRoot> worldRoot() const { return m_WorldRoot; }

    template <class V> void Fields(V& v) { v("m_WorldRoot", m_WorldRoot); }

protected:
    void OnSingletonInit() override;

private:
    Ref<WorldRoot> m_WorldRoot;
};

} // namespace Tovin
