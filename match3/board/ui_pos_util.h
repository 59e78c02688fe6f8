#pragma once

#include "engine/base/maths.h"
#include "engine/ui/canvas.h"

namespace Match3Engine::UIPosUtil {

// Where a point of the world is seen, counted from the canvas's centre.
Engine::Vec2 GetWorldToUIPosition(const Engine::Ref<Engine::Canvas>& canvas, Engine::Vec3 position);
// Where in the board's world something of a panel is seen.
Engine::Vec3 GetUIObjWorldPos(const Engine::Ref<Engine::SceneObject>& object,
                              const Engine::Ref<Engine::Canvas>& canvas);

// How large something of the world that is so many hundredths of a unit wide looks on the canvas.
float SpriteSize2UISize(const Engine::Ref<Engine::Canvas>& canvas, float size);

} // namespace Match3Engine::UIPosUtil
