#include "framework/core/actors/mono_singleton.h"

namespace Tovin {

Ref<SceneObject> GameObjectHelper::FindGameObject(std::string_view path, bool build, bool dontDestroy) {
    Ref<SceneObject> object;
    while (!path.empty()) {
        const size_t slash = path.find('/');
        const std::string name(path.substr(0, slash));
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

} // namespace Tovin
