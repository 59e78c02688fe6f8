#pragma once

#include <string_view>

#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Reaches the nodes of a screen by their paths below it, such as "Window/Title", inactive ones included. A
// missing node is logged and gives nothing.
class UIFinder {
public:
    static Ref<SceneObject> FindTransform(const Ref<SceneObject>& parent, std::string_view path);

    // A component of the node. Nothing, and no log, for a node without one.
    template <class T> static Ref<T> Find(const Ref<SceneObject>& parent, std::string_view path) {
        if (!parent) return {};
        if (const Ref<SceneObject> child = parent->Find(path)) return child->Get<T>();
        Log::e("Error Not Find Compoment:{0}", path);
        return {};
    }
    template <class T>
    static Ref<T> FindInChild(const Ref<SceneObject>& parent, std::string_view childPath,
                              std::string_view nodePath) {
        return Find<T>(FindTransform(parent, childPath), nodePath);
    }
    // The first one on the child or below it.
    template <class T>
    static Ref<T> FindInChildChildren(const Ref<SceneObject>& parent, std::string_view childPath,
                                      bool includeInactive = false) {
        using Engine::Inactive;
        if (const Ref<SceneObject> child = FindTransform(parent, childPath))
            return child->GetInChildren<T>(includeInactive ? Inactive::Include : Inactive::Skip);
        Log::e("Error Not Find:{0}", childPath);
        return {};
    }
};

} // namespace Tovin
