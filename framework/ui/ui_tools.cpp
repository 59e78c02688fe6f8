#include "framework/ui/ui_tools.h"

#include "engine/scene/scene_object.h"

namespace Tovin {

void UITools::SetObjectLayer(SceneObject& root, int layer) {
    root.SetLayer(layer);
    for (SceneObject* const child : root.Children()) SetObjectLayer(*child, layer);
}

} // namespace Tovin
