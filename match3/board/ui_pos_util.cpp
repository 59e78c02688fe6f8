/*
 * Converts between the board's world and a canvas, with the main camera as the link.
 */
#include "match3/board/ui_pos_util.h"

#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

namespace Match3Engine {

Engine::Vec2 UIPosUtil::GetWorldToUIPosition(const Engine::Ref<Engine::Canvas>& canvas,
                                             Engine::Vec3 position) {
    const Engine::Vec2 seen(Engine::Camera::Main()->WorldToViewport(position));
    // The viewport runs from 0 to 1, so (0.75, 0.5) on a 1000 by 600 canvas gives (250, 0).
    return (seen - 0.5f) * canvas->Node().Rect()->Size();
}

float UIPosUtil::SpriteSize2UISize(const Engine::Ref<Engine::Canvas>& canvas, float size) {
    const Engine::Vec3 edge(size / Engine::Sprite::kPixelsPerUnit, 0, 0);
    // Subtracting the origin's position leaves the scale alone.
    return GetWorldToUIPosition(canvas, edge).x - GetWorldToUIPosition(canvas, {0, 0, 0}).x;
}

Engine::Vec3 UIPosUtil::GetUIObjWorldPos(const Engine::Ref<Engine::SceneObject>& object,
                                         const Engine::Ref<Engine::Canvas>& canvas) {
    // The canvas's camera leads to the screen, and the main camera from there to the world.
    const Engine::Vec2 seen = Engine::ToScreen(object->Position(), canvas->GetCamera());
    return Engine::Vec3(Engine::Vec2(Engine::Camera::Main()->ScreenToWorld({seen, 0})), 0);
}

} // namespace Match3Engine
