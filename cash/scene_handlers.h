#pragma once

#include <memory>
#include <string>

#include "engine/base/delegate.h"
#include "engine/base/enum_name.h"
#include "outside/cash/h5_scenes.h"

namespace Tovin {

enum class OXSceneType { FloatScene, DialogScene, NativeScene };
constexpr Engine::EnumRange RangeOf(OXSceneType*) { return {0, 2}; }

// One scene of the cash-reward service, under the key that the sheet "ox_scene" gives it. It passes on what
// happens to the scene, each time with a line in the log.
class IOXSceneHandler {
public:
    // The text is an error's, or empty.
    using SceneEvent = Engine::Signal<Outside::OXScene&, const std::string&>;

    virtual ~IOXSceneHandler() = default;

    SceneEvent OnLoaded, OnShown, OnClicked, OnClosed, OnFailedToLoad;
    SceneEvent OnRenderSuccess, OnFailedToRender; // only of native scenes

    // Once it is loaded, this does nothing.
    void Load();
    // These do nothing before.
    virtual void Show() = 0;
    virtual void Hide() {}
    bool isReady() const { return m_Scene->IsReady(); }

    const std::string& sceneName() const { return m_SceneName; }

protected:
    IOXSceneHandler(std::string key, const std::string& id, OXSceneType type);
    virtual void OnEvent(Outside::OXSceneEvent event, const std::string& error);
    // The service's own words for a fault, behind where it happened.
    void LogFault(const char* what, const std::string& error) const;

    std::string m_SceneName;
    std::string m_Kind; // "FloatScene"
    std::unique_ptr<Outside::OXScene> m_Scene;
    bool m_IsLoaded = false;
};

// An icon above the game. Only Load brings it.
class FloatSceneHandler final : public IOXSceneHandler {
public:
    FloatSceneHandler(const std::string& key, const std::string& id, int width, int height);
    void Show() override;
    void Hide() override;
    Outside::OXScene& GetFloatScene() const { return *m_Scene; }
    // In pixels from that edge or corner.
    void SetPositionRelative(int rel, int px_x, int px_y);
};

class DialogSceneHandler final : public IOXSceneHandler {
public:
    DialogSceneHandler(const std::string& key, const std::string& id);
    Outside::OXScene& GetDialogScene() const { return *m_Scene; }
    void Show() override;
};

// Content that the game would draw by itself.
class NativeSceneHandler final : public IOXSceneHandler {
public:
    NativeSceneHandler(const std::string& key, const std::string& id);
    Outside::OXScene& GetNativeScene() const { return *m_Scene; }
    SceneEvent OnUpdate;

    // The player has tapped it.
    void Show() override;
    void Reload() { m_Scene->Load(); }

private:
    void OnEvent(Outside::OXSceneEvent event, const std::string& error) override;
};

} // namespace Tovin
