/*
 * Finds or builds the scene objects that singleton components stand on. FindActive searches the
 * scenes depth first for a component that already fits. When there is none, Create walks the path,
 * makes the missing objects and attaches a new component to the last one.
 */
#include "framework/core/actors/mono_singleton.h"

#include "engine/scene/scene_object.h"

namespace Tovin {

Ref<SceneObject> GameObjectHelper::FindGameObject(std::string_view path, bool build, bool dontDestroy) {
    Ref<SceneObject> object;
    while (!path.empty()) {
        const size_t slash = path.find('/');
        const std::string name(path.substr(0, slash));
        // For "[Tools]/Timer" the first round takes "[Tools]" and leaves "Timer"; the second finds
        // no slash, takes the rest and ends the loop.
        path = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);

        const Ref<SceneObject> above = object;
        object = above ? above->Find(name) : Engine::FindObject(name);
        if (object) continue;
        if (!build) return {};
        object = SceneObject::Create(name, above);
        if (!above && dontDestroy) object->KeepAcrossScenes();
    }
    return object;
}

Component* MonoSingleton::FindActive(bool (*fits)(Component& component)) {
    const auto find = [&](auto& self, const SceneObject& object) -> Component* {
        // An inactive object rules out its whole branch, since its children are not visited
        // either.
        if (!object.IsActive() || object.IsGone()) return nullptr;
        for (Component* component : object.Components())
            if (!component->IsGone() && fits(*component)) return component;
        for (SceneObject* child : object.Children())
            if (Component* const found = self(self, *child)) return found;
        return nullptr;
    };
    for (const Engine::Scene* scene : Engine::Scenes::All()) {
        for (const SceneObject* root : scene->Roots())
            if (Component* const found = find(find, *root)) return found;
    }
    return nullptr;
}

Component& MonoSingleton::Create(const Engine::ComponentClass& componentClass, std::string_view path,
                                 bool dontDestroy) {
    Ref<SceneObject> object = GameObjectHelper::FindGameObject(path, true, dontDestroy);
    // An empty path yields no object even with build set, which is how a class without kPlace gets
    // here.
    if (!object) {
        object = SceneObject::Create("Singleton of " + componentClass.shortName);
        if (dontDestroy) object->KeepAcrossScenes();
    }
    return Engine::Attach(*object, componentClass);
}

} // namespace Tovin
