/*
 * Refuses touches inside the target's rectangle, so that they reach what lies beneath, and takes
 * all others.
 */
#include "game/ui/choose_shader_control.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "match3/board/match3_utils.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<ChooseShaderControl> registeredChooseShaderControl;

bool ChooseShaderControl::IsRaycastLocationValid(Engine::Vec2 screenPoint,
                                                 const Tovin::Ref<Engine::Camera>&) {
    // Without a target the picture takes every touch.
    return !m_target ||
           !Match3Engine::Match3Utils::ScreenPositionIsInsideTheImage(*m_target->Rect(), screenPoint);
}

} // namespace Corvanta::Game
