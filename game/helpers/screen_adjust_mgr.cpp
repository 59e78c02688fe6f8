/*
 * Sorts the screen by the ratio of its long side to its short one: 2400 by 1080 gives about 2.22
 * and IPhoneX, 1920 by 1080 about 1.78 and Normal.
 */
#include "game/helpers/screen_adjust_mgr.h"

#include <algorithm>

#include "engine/render/renderer.h"

namespace Corvanta::Game {

void ScreenAdjustMgr::SetScreenType() {
    const Engine::Vec2 size = Engine::Renderer::ScreenSize();
    WedthHeightRatio = std::max(size.x, size.y) / std::min(size.x, size.y);
    m_ScreenType = WedthHeightRatio >= JudgeVaule ? ScreenType::IPhoneX : ScreenType::Normal;
}

} // namespace Corvanta::Game
