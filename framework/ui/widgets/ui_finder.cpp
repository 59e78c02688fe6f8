/*
 * Looks up a node by its path and logs a path that leads nowhere, while an empty parent gives
 * nothing without a log.
 */
#include "framework/ui/widgets/ui_finder.h"

namespace Tovin {

Ref<SceneObject> UIFinder::FindTransform(const Ref<SceneObject>& parent, std::string_view path) {
    if (!parent) return {};
    const Ref<SceneObject> child = parent->Find(path);
    if (!child) Log::e("Error Not Find Obj:{0}", path);
    return child;
}

} // namespace Tovin
