/*
 * Wraps one scene of the service in each handler and turns its events into log lines and calls to
 * listeners. The base constructor subscribes to the scene, and the events run through OnEvent,
 * which sets m_IsLoaded; Show and Hide do nothing until then. Dialog and native handlers load on
 * construction, while floating ones wait for a call of Load. The native handler treats some events
 * itself and leaves the rest to the base.
 */
#include "cash/scene_handlers.h"

#include <cmath>

#include "framework/core/log/log.h"
#include "framework/core/platform/custom_extensions_services.h"

namespace Tovin {

using Outside::OXScene;
using Outside::OXSceneEvent;

IOXSceneHandler::IOXSceneHandler(std::string key, const std::string& id, OXSceneType type)
    : m_SceneName(std::move(key)), m_Kind(Engine::EnumName(type)), m_Scene(std::make_unique<OXScene>(id)) {
    // The listener keeps this address, so a handler must stay where it was built; RichOXScenes
    // holds it by shared_ptr.
    m_Scene->SetListener([this](OXSceneEvent event, const std::string& error) { OnEvent(event, error); });
}

void IOXSceneHandler::Load() {
    // If the first load fails the flag is still false, so Load can be called again.
    if (!m_IsLoaded) m_Scene->Load();
}

void IOXSceneHandler::LogFault(const char* what, const std::string& error) const {
    // Adds no separator around the name, so what must end in its own: for a FloatScene,
    // "FailedToLoad_id_", "shop" and "timeout" give "ox_FloatScene_FailedToLoad_id_shoptimeout".
    Log::i("ox_" + m_Kind + "_" + what + m_SceneName + error);
}

void IOXSceneHandler::OnEvent(OXSceneEvent event, const std::string& error) {
    const auto tell = [&](const char* what, SceneEvent& listeners) {
        Log::i("ox_" + m_Kind + "_" + what + "_" + m_SceneName);
        listeners(*m_Scene, error);
    };
    switch (event) {
        case OXSceneEvent::Loaded:
            // Set before the listeners run, so that one of them can call Show right away.
            m_IsLoaded = true;
            return tell("Loaded", OnLoaded);
        case OXSceneEvent::Shown:
            return tell("Shown", OnShown);
        case OXSceneEvent::Clicked:
            return tell("Clicked", OnClicked);
        case OXSceneEvent::Closed:
            return tell("Closed", OnClosed);
        case OXSceneEvent::FailedToLoad:
            LogFault(m_Kind == "FloatScene" ? "FailedToLoad_id_" : "FailedToLoad_", error);
            return OnFailedToLoad(*m_Scene, error);
        default:
            return;
    }
}

// --- floating ---

FloatSceneHandler::FloatSceneHandler(const std::string& key, const std::string& id, int width, int height)
    : IOXSceneHandler(key, id, OXSceneType::FloatScene) {
    m_Scene->SetSize(width, height);
}
void FloatSceneHandler::Show() {
    if (m_IsLoaded) m_Scene->Show();
}
void FloatSceneHandler::Hide() {
    if (m_IsLoaded) m_Scene->Hide();
}
void FloatSceneHandler::SetPositionRelative(int rel, int px_x, int px_y) {
    const auto toPoints = [](int pixels) {
        // Rounds up after the conversion: 33.2 becomes 34, and -33.2 becomes -33.
        return static_cast<int>(std::ceil(CustomExtensions::Pixel2DP(static_cast<float>(pixels))));
    };
    m_Scene->SetPositionRelative(rel, toPoints(px_x), toPoints(px_y));
}

// --- dialogs ---

DialogSceneHandler::DialogSceneHandler(const std::string& key, const std::string& id)
    : IOXSceneHandler(key, id, OXSceneType::DialogScene) {
    Load();
}
void DialogSceneHandler::Show() {
    if (m_IsLoaded) m_Scene->Show();
}

// --- drawn by the game ---

NativeSceneHandler::NativeSceneHandler(const std::string& key, const std::string& id)
    : IOXSceneHandler(key, id, OXSceneType::NativeScene) {
    Load();
}

void NativeSceneHandler::Show() {
    // Show opens nothing here: it tells the service of a click on what the game has drawn.
    if (m_IsLoaded) m_Scene->ReportClicked();
}

void NativeSceneHandler::OnEvent(OXSceneEvent event, const std::string& error) {
    switch (event) {
        case OXSceneEvent::Loaded:
            // This case does not go on to the base, so the flag has to be set here too, or Show
            // would stay without effect.
            m_IsLoaded = true;
            Log::i("ox_NativeScene_Loaded_" + m_SceneName + ", NativeInfo: " + m_Scene->NativeInfo());
            m_Scene->ReportShown();
            return OnLoaded(*m_Scene, error);
        case OXSceneEvent::RenderSuccess:
            Log::i("ox_NativeScene_OnRenderSuccess_" + m_SceneName);
            return OnRenderSuccess(*m_Scene, error);
        case OXSceneEvent::FailedToRender:
            LogFault("OnFailedToRender_", error);
            return OnFailedToRender(*m_Scene, error);
        case OXSceneEvent::Updated:
            Log::i("ox_NativeScene_Update, NativeInfo:" + m_SceneName + " " + m_Scene->NativeInfo());
            return OnUpdate(*m_Scene, error);
        default:
            return IOXSceneHandler::OnEvent(event, error);
    }
}

} // namespace Tovin
