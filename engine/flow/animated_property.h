#pragma once

#include <string_view>

#include "engine/flow/property.h"

namespace Engine {

class SceneObject;
class Sprite;

// What clips can change besides sprites, by the name that their tracks give:
//   position, anchoredPosition, rotation (degrees), scale, active
//   opacity   of a canvas group, else of a graphic or sprite renderer
//   color     of a graphic or sprite renderer
struct AnimatedProperty {
    std::string_view name;
    // Who holds it on that node; nothing where there is nobody.
    Object* (*findOwner)(SceneObject& node);
    const Property* property;

    // The owner is set where one is found.
    static const AnimatedProperty* Find(std::string_view name, SceneObject& node, Ref<Object>& owner);
};

// Of the image or sprite renderer on the node.
Ref<Sprite> SpriteOf(SceneObject& node);
void SetSpriteOf(SceneObject& node, const Ref<Sprite>& sprite);

} // namespace Engine
