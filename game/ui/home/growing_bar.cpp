/*
 * Sets the node's width every late frame to the full width, measured once on wake, times the
 * image's fill amount.
 */
#include "game/ui/home/growing_bar.h"

#include <algorithm>

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<GrowingBar> registeredGrowingBar;

void GrowingBar::OnWake() {
    m_FullWidth = Node().Rect()->Size().x;
    OnLateFrame();
}

void GrowingBar::OnLateFrame() {
    Engine::RectTransform& rect = *Node().Rect();
    const float share = Node().Get<Engine::Image>()->FillAmount();
    // Full width 200, height 20: a share of 0.05 gives 20, not 10.
    rect.SetWidth(share > 0 ? std::max(m_FullWidth * share, rect.Size().y) : 0);
}

} // namespace Corvanta::Game
