#include "match3/board/board_background.h"

#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"

namespace Match3Engine {

static const Engine::RegisterComponent<BoardBackground> registeredBoardBackground;

// The root of the scene has its first frame before, and points the camera at the board.
void BoardBackground::OnFirstFrame() {
    if (const auto camera = Engine::Camera::Main()) {
        Node().SetPosition(Engine::Vec3(Engine::Vec2(camera->Node().Position()), 0));
    }
}

} // namespace Match3Engine
