#pragma once

#include <functional>
#include <string>

#include "framework/core/actors/mono_singleton.h"
#include "framework/resources/res_loader.h"

namespace Tovin {

// Loads scenes that are built in or lie in an asset bundle.
class SceneMgr : public TMonoSingleton<SceneMgr> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[Tools]/SceneMgr"};

    // Single takes the place of all scenes there are; what is kept across scenes stays.
    enum class Mode { Single, Additive };
    using Callback = std::function<void(const std::string& sceneName, bool succeeded)>;

    bool LoadBuildInSceneSync(const std::string& sceneName, Mode mode = Mode::Single);
    void LoadBuildInSceneAsync(const std::string& sceneName, Callback callback = {},
                               Mode mode = Mode::Single);
    bool LoadABSceneFromSync(const std::string& sceneName, Mode mode = Mode::Single);
    void LoadABSceneAsync(const std::string& sceneName, Callback callback = {}, Mode mode = Mode::Single);

private:
    static bool AddSceneAB2Loader(const std::string& sceneName, const Ref<ResLoader>& loader);
    void SetCurrentLoader(Ref<ResLoader> loader);
    // What the scene shows stays alive.
    void UnloadSceneAssetBundle();
    Ref<SceneObject> FindContent(const std::string& sceneName, bool abMode) const;
    bool Build(const std::string& sceneName, Mode mode, bool abMode) const;
    Engine::Routine LoadSceneAsync(std::string sceneName, Callback callback, Mode mode, bool abMode);

    Ref<ResLoader> m_CurrentLoader; // with the bundle of the scene loaded last
};

} // namespace Tovin
