/*
 * Owns the list of scenes and works off requests to load and unload them. Load and Unload just
 * queue a request; FinishRequests carries it out in a later frame through Finish, which builds or
 * removes the scene, marks the request done and then runs its callback. The caller's handle and
 * the queue share one state, so polling the handle shows the outcome.
 */
#include "engine/scene/scenes.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/scene/lifecycle.h"
#include "engine/scene/scene_object.h"

namespace Engine {
namespace {

std::vector<Scene*> s_Scenes;
std::vector<SceneRequest> s_Requests;
Scenes::Builder s_Builder;
Ref<SceneObject> (*s_FindTemplate)(const std::string& name) = nullptr;

} // namespace

void Scenes::SetTemplates(Ref<SceneObject> (*find)(const std::string& name)) { s_FindTemplate = find; }

// Not instantiated, as that would wake it in the main scene.
Ref<SceneObject> Scenes::BuildFromTemplate(const std::string& name) {
    const Ref<SceneObject> content = s_FindTemplate ? s_FindTemplate(name) : nullptr;
    return content ? content->Clone() : nullptr;
}

std::span<Scene* const> Scenes::All() {
    // Made on first use. Main and Kept rely on these positions, 0 and 1, which hold because Add
    // appends behind them.
    if (s_Scenes.empty()) s_Scenes = {new Scene("Main"), new Scene("Kept")};
    return s_Scenes;
}

Scene& Scenes::Main() { return *All()[0]; }
Scene& Scenes::Kept() { return *All()[1]; }

Scene* Scenes::Find(std::string_view name) {
    // Names may repeat, as Add doesn't check them. The scene added first is found, and so
    // unloaded, first.
    for (Scene* scene : All())
        if (scene->Name() == name) return scene;
    return nullptr;
}

Scene& Scenes::Add(std::string name) {
    All();
    return *s_Scenes.emplace_back(new Scene(std::move(name)));
}

void Scenes::MoveInto(Scene& scene, const Ref<SceneObject>& object) {
    // True only for an object at the top of that scene. One deeper in it has no m_Scene of its own
    // and goes on to become a root, keeping its local placement values.
    if (object->m_Scene == &scene) return;
    object->Detach();
    object->m_Scene = &scene;
    scene.m_Roots.push_back(object.Get());
    object->PlacementChanged();
    object->RefreshActivity();
}

void Scenes::SetBuilder(Builder builder) { s_Builder = std::move(builder); }

SceneRequest Scenes::Load(std::string name, Callback callback) {
    SceneRequest request;
    request.m_State->name = std::move(name);
    request.m_State->callback = std::move(callback);
    request.m_State->frame = Clock::FrameNumber();
    return s_Requests.emplace_back(request);
}

SceneRequest Scenes::Unload(std::string name, Callback callback) {
    SceneRequest request = Load(std::move(name), std::move(callback));
    // Still reaches the queued request, as both copies share the state.
    request.m_State->isUnload = true;
    return request;
}

void Scenes::FinishRequests() {
    // By index, as callbacks ask for further scenes. Those come in a later frame.
    for (size_t i = 0; i < s_Requests.size(); ++i) {
        // Holds the state by itself, since a callback that asks for another scene may move the
        // vector's memory.
        const auto state = s_Requests[i].m_State;
        if (state->frame < Clock::FrameNumber()) Finish(*state);
    }
    std::erase_if(s_Requests, [](const SceneRequest& request) { return request.IsDone(); });
}

void Scenes::Finish(SceneRequest::State& request) {
    if (request.isUnload) {
        Scene* scene = Find(request.name);
        request.succeeded = scene && scene != &Main() && scene != &Kept();
        if (request.succeeded) Remove(*scene);
    } else {
        Guarded(
            [&] {
                if (const Ref<SceneObject> content =
                        s_Builder ? s_Builder(request.name) : BuildFromTemplate(request.name)) {
                    MoveInto(Add(request.name), content);
                    request.succeeded = true;
                }
            },
            [&] { return "Loading scene " + request.name; });
    }
    if (!request.succeeded) {
        Console::Error(
            std::string(request.isUnload ? "Scene to unload is not loaded: " : "Scene not loaded: ") +
            request.name);
    }
    // Set before the callback, so that it finds its own request done.
    request.isDone = true;
    if (request.callback) {
        Guarded([&] { request.callback(request.succeeded); },
                [&] { return "Callback of scene " + request.name; });
    }
}

void Scenes::Empty(Scene& scene) {
    while (!scene.m_Roots.empty()) Lifecycle::Remove(*scene.m_Roots.back());
}

void Scenes::Remove(Scene& scene) {
    // Emptied while still listed, so that hooks can find the scene by name. References to it end
    // with the delete.
    Empty(scene);
    std::erase(s_Scenes, &scene);
    delete &scene;
}

void Scenes::Clear() {
    // Pending requests are dropped without running their callbacks.
    s_Requests.clear();
    // The scenes themselves stay until all are empty, as the last hooks may still ask for any of them.
    for (size_t i = s_Scenes.size(); i-- > 0;) Empty(*s_Scenes[i]);
    while (!s_Scenes.empty()) Remove(*s_Scenes.back());
    s_Builder = {};
}

} // namespace Engine
