/*
 * Turns a text such as "@UI/Coin" into an object by giving Assets::LoadWhere a filter that does
 * the picking itself. A path where nothing could be loaded throws, while assets that are there but
 * don't fit give null.
 */
#include "engine/assets/asset_resolver.h"

#include <stdexcept>

#include "engine/assets/asset_folder.h"
#include "engine/assets/assets.h"
#include "engine/scene/scene_object.h"

namespace Engine {

Object* AssetResolver::Resolve(const std::string& text, Object* (*fits)(Object*)) {
    if (!text.starts_with('@')) throw std::runtime_error("expected an asset such as \"@UI/Coin\", found '" + text + "'");
    bool isThere = false;
    Object* found = nullptr;
    Assets::LoadWhere(text.substr(1), [&](Object& asset) {
        isThere = true;
        found = Pick(asset, fits);
        // Marks the whole asset even when only a component was picked, since ownership is kept by
        // asset.
        if (found) KeepReferredTo(asset);
        return found != nullptr;
    });
    if (!isThere) throw std::runtime_error("there is no asset '" + text + "'");
    return found;
}

Object* AssetResolver::Pick(Object& object, Object* (*fits)(Object*)) {
    // The object itself goes before its components.
    if (Object* found = fits(&object)) return found;
    const auto* node = dynamic_cast<const SceneObject*>(&object);
    if (node) for (Component* component : node->Components()) if (Object* found = fits(component)) return found;
    return nullptr;
}

} // namespace Engine
