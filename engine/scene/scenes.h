#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/object.h"

namespace Engine {

class SceneObject;

// A set of objects that come and go together.
class Scene {
public:
    explicit Scene(std::string name) : m_Name(std::move(name)) {}
    const std::string& Name() const { return m_Name; }
    std::span<SceneObject* const> Roots() const { return m_Roots; }

private:
    friend class SceneObject;
    friend class Scenes;
    friend Ref<SceneObject> Instantiate(const Ref<SceneObject>&, Ref<SceneObject>);
    std::string m_Name;
    std::vector<SceneObject*> m_Roots;
};

// A scene on its way in or out, to be polled from a routine.
class SceneRequest {
public:
    bool IsDone() const { return m_State->isDone; }
    // False where the scene doesn't exist or failed to load.
    bool Succeeded() const { return m_State->succeeded; }

private:
    friend class Scenes;
    struct State {
        std::string name;
        std::function<void(bool)> callback;
        bool isUnload = false;
        bool isDone = false;
        bool succeeded = false;
        int64_t frame = 0;
    };
    std::shared_ptr<State> m_State = std::make_shared<State>();
};

// The loaded scenes. There always is a main one, where objects without a parent are made, and one for those
// kept across scenes. Further ones are loaded beside them while everything runs.
class Scenes {
public:
    using Callback = std::function<void(bool succeeded)>;

    // Builds the scene of that name in a later frame. When the callback runs, its objects have woken.
    static SceneRequest Load(std::string name, Callback callback = {});
    // Destroys what is still in it in a later frame: hooks run first, with the tree intact.
    static SceneRequest Unload(std::string name, Callback callback = {});
    static bool IsLoaded(std::string_view name) { return Find(name) != nullptr; }

    static Scene& Main();
    static Scene& Kept();
    static Scene* Find(std::string_view name);
    static std::span<Scene* const> All();

    // How a scene's content is made: by default from the template of that name. It returns its top
    // object, not yet in any scene, or nothing.
    using Builder = std::function<Ref<SceneObject>(const std::string& name)>;
    static void SetBuilder(Builder builder);
    // Where those templates come from. Installed once, by who reads them.
    static void SetTemplates(Ref<SceneObject> (*find)(const std::string& name));

    // Adds an empty scene at once; objects can then be moved into it.
    static Scene& Add(std::string name);
    static void MoveInto(Scene& scene, const Ref<SceneObject>& object);

    // --- for the frame loop ---
    static void FinishRequests();
    // Destroys everything, newest scene first.
    static void Clear();

private:
    static Ref<SceneObject> BuildFromTemplate(const std::string& name);
    static void Empty(Scene& scene);
    static void Finish(SceneRequest::State& request);
    static void Remove(Scene& scene);
};

} // namespace Engine
