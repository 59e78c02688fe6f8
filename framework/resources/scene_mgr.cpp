#include "framework/resources/scene_mgr.h"

#include <utility>

#include "engine/assets/assets.h"
#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "framework/resources/asset_res.h"
#include "framework/resources/res_mgr.h"

namespace Tovin {

using Engine::Scenes;

bool SceneMgr::AddSceneAB2Loader(const std::string& sceneName, const Ref<ResLoader>& loader) {
    const std::string bundle = AssetRes::BundleNameOf(sceneName);
    return !bundle.empty() && loader->Add2Load(bundle);
}

void SceneMgr::SetCurrentLoader(Ref<ResLoader> loader) {
    const Ref<ResLoader> former = std::exchange(m_CurrentLoader, std::move(loader));
    if (former) former->Recycle2Cache();
}

void SceneMgr::UnloadSceneAssetBundle() {
    if (m_CurrentLoader) m_CurrentLoader->UnloadImage(false);
}

Ref<SceneObject> SceneMgr::FindContent(const std::string& sceneName, bool abMode) const {
    if (!abMode) return Engine::Assets::Load<SceneObject>("Scenes/" + sceneName);
    const Ref<Engine::AssetBundle> bundle =
        ResMgr::S->GetAsset<Engine::AssetBundle>(AssetRes::BundleNameOf(sceneName));
    return bundle ? bundle->LoadAsset<SceneObject>("Scenes/" + sceneName) : nullptr;
}

bool SceneMgr::Build(const std::string& sceneName, Mode mode, bool abMode) const {
    const Ref<SceneObject> content = FindContent(sceneName, abMode);
    if (!content) return false;
    if (mode == Mode::Single) {
        for (Engine::Scene* scene : Scenes::All()) {
            if (scene == &Scenes::Kept()) continue;
            for (SceneObject* root : scene->Roots()) Engine::Destroy(Ref<SceneObject>(root));
            if (scene != &Scenes::Main()) Scenes::Unload(scene->Name());
        }
    }
    Scenes::MoveInto(Scenes::Add(sceneName), Engine::Instantiate(content));
    return true;
}

bool SceneMgr::LoadBuildInSceneSync(const std::string& sceneName, Mode mode) {
    SetCurrentLoader({});
    const bool succeeded = Build(sceneName, mode, false);
    if (!succeeded) Log::e("SceneManager LoadBuildInSceneSysn Failed! SceneName:" + sceneName);
    return succeeded;
}

void SceneMgr::LoadBuildInSceneAsync(const std::string& sceneName, Callback callback, Mode mode) {
    SetCurrentLoader({});
    StartRoutine(LoadSceneAsync(sceneName, std::move(callback), mode, false));
}

bool SceneMgr::LoadABSceneFromSync(const std::string& sceneName, Mode mode) {
    const Ref<ResLoader> loader = ResLoader::Allocate("SceneMgr");
    if (!AddSceneAB2Loader(sceneName, loader)) {
        loader->Recycle2Cache();
        return false;
    }
    SetCurrentLoader(loader);
    loader->LoadSync();
    const bool succeeded = Build(sceneName, mode, true);
    if (!succeeded) Log::e("SceneManager LoadABSceneFromSync Failed! SceneName:" + sceneName);
    UnloadSceneAssetBundle();
    return succeeded;
}

void SceneMgr::LoadABSceneAsync(const std::string& sceneName, Callback callback, Mode mode) {
    const Ref<ResLoader> loader = ResLoader::Allocate("SceneMgr");
    if (!AddSceneAB2Loader(sceneName, loader)) {
        loader->Recycle2Cache();
        if (callback) callback(sceneName, false);
        return;
    }
    SetCurrentLoader(loader);
    loader->LoadAsync(
        [this, sceneName, callback, mode] { StartRoutine(LoadSceneAsync(sceneName, callback, mode, true)); });
}

Engine::Routine SceneMgr::LoadSceneAsync(std::string sceneName, Callback callback, Mode mode, bool abMode) {
    co_await Engine::NextFrame();
    const bool succeeded = Build(sceneName, mode, abMode);
    if (!succeeded) {
        Log::e((abMode ? "SceneManager LoadABSceneAsync Not Done! SceneName:"
                       : "SceneManager LoadBuindInSceneAsync Not Done! SceneName:") +
               sceneName);
    }
    if (abMode) UnloadSceneAssetBundle();
    if (callback) callback(sceneName, succeeded);
}

} // namespace Tovin
