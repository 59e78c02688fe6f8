/*
 * Builds a scene by finding its content object, among the built-in assets or in a loaded bundle,
 * and placing a copy of it in a newly added scene. Synchronous loads build before they return.
 * Asynchronous ones draw a turn number and wait in a routine until their bundle is there and their
 * turn has come. The shared counters keep these in order and let a synchronous Single load cancel
 * the ones before it. A bundle's loader has to be held until Build is through, and is given back
 * after that.
 */
#include "framework/resources/scene_mgr.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "engine/assets/assets.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/scenes.h"
#include "framework/core/log/log.h"
#include "framework/resources/asset_res.h"
#include "framework/resources/res_mgr.h"

namespace Tovin {

using Engine::Scenes;

bool SceneMgr::AddSceneAB2Loader(const std::string& sceneName, const Ref<ResLoader>& loader) {
    const std::string bundle = AssetRes::BundleNameOf(sceneName);
    return !bundle.empty() && loader->Add2Load(bundle);
}

void SceneMgr::GiveBack(const Ref<ResLoader>& loader) {
    loader->UnloadImage(false);
    loader->Recycle2Cache();
}

Ref<SceneObject> SceneMgr::FindContent(const std::string& sceneName, bool abMode) const {
    if (!abMode) return Engine::Assets::Load<SceneObject>("Scenes/" + sceneName);
    // Without the bundle there is no content, and Build then gives up before it touches any scene.
    const Ref<Engine::AssetBundle> bundle =
        ResMgr::S->GetAsset<Engine::AssetBundle>(AssetRes::BundleNameOf(sceneName));
    return bundle ? bundle->LoadAsset<SceneObject>("Scenes/" + sceneName) : nullptr;
}

// Empties every scene but the kept one at once by destroying its roots, while the scenes
// themselves are unloaded later. The main scene is emptied too, but never unloaded.
void SceneMgr::RemoveAll() {
    for (Engine::Scene* scene : Scenes::All()) {
        if (scene == &Scenes::Kept()) continue;
        for (SceneObject* root : scene->Roots()) Engine::Destroy(Ref<SceneObject>(root));
        // Asked only once: scenes go by name, and a second time would take one that came in its place.
        const bool isLeaving = std::ranges::find(m_Leaving, scene) != m_Leaving.end();
        if (scene == &Scenes::Main() || isLeaving) continue;
        // Noted before Unload is called, so that the callback finds the entry to erase however
        // early it comes.
        m_Leaving.push_back(scene);
        Scenes::Unload(scene->Name(), [this, scene](bool) { std::erase(m_Leaving, scene); });
    }
}

bool SceneMgr::Build(const std::string& sceneName, Mode mode, bool abMode) {
    const Ref<SceneObject> content = FindContent(sceneName, abMode);
    if (!content) return false;
    // Only after the content was found, so a failed load leaves the old scenes alone, and before
    // Add, or the new scene would be emptied with the others.
    if (mode == Mode::Single) RemoveAll();
    Scenes::MoveInto(Scenes::Add(sceneName), Engine::Instantiate(content));
    return true;
}

bool SceneMgr::BuildNow(const std::string& sceneName, Mode mode, bool abMode) {
    const bool succeeded = Build(sceneName, mode, abMode);
    // Cancels all turns drawn so far. With turns 0 to 2 handed out, m_FirstWanted becomes 3: those
    // three end with `false` in LoadSceneAsync, and the next one asked for draws 3 and is built.
    if (succeeded && mode == Mode::Single) m_FirstWanted = m_AskedCount;
    return succeeded;
}

bool SceneMgr::LoadBuildInSceneSync(const std::string& sceneName, Mode mode) {
    const bool succeeded = BuildNow(sceneName, mode, false);
    if (!succeeded) Log::e("SceneManager LoadBuildInSceneSysn Failed! SceneName:" + sceneName);
    return succeeded;
}

void SceneMgr::LoadBuildInSceneAsync(const std::string& sceneName, Callback callback, Mode mode) {
    StartRoutine(LoadSceneAsync(sceneName, std::move(callback), mode, {}));
}

bool SceneMgr::LoadABSceneFromSync(const std::string& sceneName, Mode mode) {
    const Ref<ResLoader> loader = ResLoader::Allocate("SceneMgr");
    if (!AddSceneAB2Loader(sceneName, loader)) {
        loader->Recycle2Cache();
        return false;
    }
    loader->LoadSync();
    const bool succeeded = BuildNow(sceneName, mode, true);
    if (!succeeded) Log::e("SceneManager LoadABSceneFromSync Failed! SceneName:" + sceneName);
    // Not before BuildNow, as FindContent takes the bundle from ResMgr.
    GiveBack(loader);
    return succeeded;
}

void SceneMgr::LoadABSceneAsync(const std::string& sceneName, Callback callback, Mode mode) {
    const Ref<ResLoader> loader = ResLoader::Allocate("SceneMgr");
    if (AddSceneAB2Loader(sceneName, loader)) {
        StartRoutine(LoadSceneAsync(sceneName, std::move(callback), mode, loader));
        return;
    }
    loader->Recycle2Cache();
    // Here the callback runs before this method returns, not in a later frame.
    if (callback) callback(sceneName, false);
}

Engine::Routine SceneMgr::LoadSceneAsync(std::string sceneName, Callback callback, Mode mode,
                                         Ref<ResLoader> loader) {
    const bool abMode = static_cast<bool>(loader);
    // Shared with the loader's callback, so the flag is still there if that comes after the
    // routine has ended. Built-in scenes have nothing to wait for and start with true.
    const auto isLoaded = std::make_shared<bool>(!abMode);
    if (abMode) loader->LoadAsync([isLoaded] { *isLoaded = true; });
    // In the order asked for, however long each bundle takes: the last one stays.
    const int turn = m_AskedCount++;
    co_await Engine::Until([this, loaded = isLoaded.get(), turn] { return *loaded && m_Turn == turn; });
    // Passed on for cancelled and failed scenes as well, otherwise all later ones would wait
    // forever.
    ++m_Turn;
    // A cancelled scene never gets to Build, so it can't remove the scenes that took its place.
    const bool succeeded = turn >= m_FirstWanted && Build(sceneName, mode, abMode);
    if (!succeeded) {
        Log::e((abMode ? "SceneManager LoadABSceneAsync Not Done! SceneName:"
                       : "SceneManager LoadBuindInSceneAsync Not Done! SceneName:") +
               sceneName);
    }
    if (abMode) GiveBack(loader);
    if (callback) callback(sceneName, succeeded);
}

} // namespace Tovin
