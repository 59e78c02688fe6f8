/*
 * Hangs a see-through magenta child below an object, named after a fault. Objects with a rectangle
 * get a UI image, others a sprite. Where neither can be known, both are added, on different
 * layers.
 */
#include "engine/templates/fault_mark.h"

#include "engine/assets/assets.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"

namespace Engine {
namespace {

constexpr int kSize = static_cast<int>(Sprite::kPixelsPerUnit);

// One unit of the world large.
void AddMarkInWorld(SceneObject& object, const std::string& fault) {
    // Made at the first fault and shared by all later marks.
    static const Ref<Sprite> square = [] {
        std::vector<uint8_t> pixels;
        // Four bytes a pixel. The last, 180 of 255, is about the 0.7 that the canvas mark uses.
        for (int i = 0; i < kSize * kSize; ++i) pixels.insert(pixels.end(), {255, 0, 255, 180});
        return Assets::Keep(Sprite::Of(Assets::Keep(std::make_unique<Texture>(kSize, kSize, pixels))));
    }();
    const auto mark = SceneObject::Create(fault, &object);
    mark->SetLayer(object.Layer());
    mark->Add<SpriteRenderer>()->SetSprite(square);
}

void AddMarkOnCanvas(SceneObject& object, const std::string& fault) {
    const auto mark = SceneObject::Create(fault, &object);
    mark->SetLayer(object.Layer());
    const auto rect = mark->Add<RectTransform>();
    if (object.Rect()) rect->FillParent();
    const auto image = mark->Add<Image>();
    image->SetColor({1, 0, 1, 0.7f});
    // Keeps the mark from catching clicks meant for the content around it.
    image->SetRaycastTarget(false);
}

} // namespace

void FaultMark::Add(SceneObject& object, const std::string& fault) {
    object.Rect() ? AddMarkOnCanvas(object, fault) : AddMarkInWorld(object, fault);
}

void FaultMark::AddForAnyPlace(SceneObject& object, const std::string& fault) {
    // Must come before the layer changes: each mark copies the object's layer when it is made, so
    // this one keeps the former layer and the canvas mark gets the UI layer.
    AddMarkInWorld(object, fault);
    constexpr int kUILayer = 5;
    object.SetLayer(kUILayer);
    AddMarkOnCanvas(object, fault);
}

} // namespace Engine
