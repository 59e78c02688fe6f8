#pragma once

#include <functional>
#include <string>
#include <vector>

#include "framework/core/actors/mono_singleton.h"
#include "framework/resources/res_loader.h"

namespace Engine {
class Scene;
}

namespace Tovin {

// Not used by the game yet.
// Loads scenes that are built in or lie in an asset bundle.
class SceneMgr : public TMonoSingleton<SceneMgr> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[Tools]/SceneMgr"};

    // Single takes the place of all scenes there are; what is kept across scenes stays.
    enum class Mode { Single, Additive };
    // Called once for each scene that is asked for.
    using Callback = std::function<void(const std::string& sceneName, bool succeeded)>;

    bool LoadBuildInSceneSync(const std::string& sceneName, Mode mode = Mode::Single);
    void LoadBuildInSceneAsync(const std::string& sceneName, Callback callback = {},
                               Mode mode = Mode::Single);
    bool LoadABSceneFromSync(const std::string& sceneName, Mode mode = Mode::Single);
    void LoadABSceneAsync(const std::string& sceneName, Callback callback = {}, Mode mode = Mode::Single);

private:
    static bool AddSceneAB2Loader(const std::string& sceneName, const Ref<ResLoader>& loader);
    // With its bundle. What the scene shows stays alive.
    static void GiveBack(const Ref<ResLoader>& loader);
    Ref<SceneObject> FindContent(const std::string& sceneName, bool abMode) const;
    void RemoveAll();
    bool Build(const std::string& sceneName, Mode mode, bool abMode);
    // In place of what was asked for before and is still on its way, too.
    bool BuildNow(const std::string& sceneName, Mode mode, bool abMode);
    // The loader holds the scene's bundle, if it lies in one.
    Engine::Routine LoadSceneAsync(std::string sceneName, Callback callback, Mode mode,
                                   Ref<ResLoader> loader);

    std::vector<const Engine::Scene*> m_Leaving; // which the engine unloads in a later frame

    // Of the scenes that load over several frames.
    int m_AskedCount = 0;
    int m_Turn = 0;        // whose turn it is
    int m_FirstWanted = 0; // those before are no longer
};

} // namespace Tovin
