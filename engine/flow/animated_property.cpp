/*
 * Links the property names used in tracks to typed getters and setters, so that a clip can change
 * different components in one way. ClipPlayer calls Find while it binds a track, keeps the entry
 * together with the owner it got, and then reads and writes through the entry's Property. Sprites
 * don't go through the table but through the two functions at the end.
 */
#include "engine/flow/animated_property.h"

#include "engine/render/sprite_renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace Engine {
namespace {

template <class T, auto Get, auto Set> constexpr AnimatedProperty Of(std::string_view name) {
    // It captures nothing, which lets it turn into the plain function pointer that the table
    // holds.
    const auto findOwner = [](SceneObject& node) -> Object* {
        if constexpr (std::is_same_v<T, SceneObject>) return &node;
        else return node.Get<T>().Get();
    };
    return {name, findOwner, &Property::Of<T, Get, Set>()};
}

constexpr auto kSetScale = static_cast<void (SceneObject::*)(Vec3)>(&SceneObject::SetLocalScale);

// Of several with one name, the first whose owner stands on the node.
const AnimatedProperty kAll[] = {
    Of<SceneObject, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition>("position"),
    Of<RectTransform, &RectTransform::AnchoredPosition, &RectTransform::SetAnchoredPosition>(
        "anchoredPosition"),
    Of<SceneObject, &SceneObject::LocalEuler, &SceneObject::SetLocalEuler>("rotation"),
    Of<SceneObject, &SceneObject::LocalScale, kSetScale>("scale"),
    Of<SceneObject, &SceneObject::IsActiveSelf, &SceneObject::SetActive>("active"),
    Of<CanvasGroup, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha>("opacity"),
    Of<Graphic, &Graphic::Alpha, &Graphic::SetAlpha>("opacity"),
    Of<SpriteRenderer, &SpriteRenderer::Alpha, &SpriteRenderer::SetAlpha>("opacity"),
    Of<Graphic, &Graphic::GetColor, &Graphic::SetColor>("color"),
    Of<SpriteRenderer, &SpriteRenderer::GetColor, &SpriteRenderer::SetColor>("color"),
};

} // namespace

// A matching name alone isn't enough: "opacity" on a node with only a SpriteRenderer passes over
// the CanvasGroup and Graphic entries and returns the third.
const AnimatedProperty* AnimatedProperty::Find(std::string_view name, SceneObject& node, Ref<Object>& owner) {
    for (const AnimatedProperty& property : kAll) {
        if (property.name != name) continue;
        owner = property.findOwner(node);
        if (owner) return &property;
    }
    return nullptr;
}

Ref<Sprite> SpriteOf(SceneObject& node) {
    if (const auto image = node.Get<Image>()) return image->GetSprite();
    const auto renderer = node.Get<SpriteRenderer>();
    return renderer ? renderer->GetSprite() : nullptr;
}

// Asks for the image first, like SpriteOf, so that a sprite read by one goes back to the same
// component.
void SetSpriteOf(SceneObject& node, const Ref<Sprite>& sprite) {
    if (const auto image = node.Get<Image>()) return image->SetSprite(sprite);
    if (const auto renderer = node.Get<SpriteRenderer>()) renderer->SetSprite(sprite);
}

} // namespace Engine
