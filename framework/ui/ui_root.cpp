/*
 * Runs two counters for the drawing order and one for the waiting rows, each moved on by a request
 * and moved back by a matching release.
 */
#include "framework/ui/ui_root.h"

#include "engine/scene/scene_object.h"

namespace Tovin {
namespace {

const Engine::RegisterComponent<UIRoot> registeredUIRoot;

constexpr int kOrderStep = 10;
constexpr float kRowHeight = 1000;

} // namespace

int UIRoot::RequireNextPanelSortingOrder(PanelType type) {
    switch (type) {
        case PanelType::Bottom:
            return 0;
        case PanelType::Auto:
            return m_AutoPanelOrder += kOrderStep;
        case PanelType::Top:
            return m_TopPanelOrder += kOrderStep;
    }
    return m_AutoPanelOrder;
}

void UIRoot::ReleasePanelSortingOrder(int index) {
    // With 20 and 30 handed out, releasing 20 changes nothing and the next is 40; releasing 30
    // makes 30 free again.
    if (index == m_AutoPanelOrder) m_AutoPanelOrder -= kOrderStep;
    else if (index == m_TopPanelOrder) m_TopPanelOrder -= kOrderStep;
}

Engine::Vec3 UIRoot::RequireNextFreePos() {
    m_NextFreePos.y += kRowHeight;
    return m_NextFreePos;
}

void UIRoot::ReleaseFreePos(float y) {
    if (y == m_NextFreePos.y) m_NextFreePos.y -= kRowHeight;
}

} // namespace Tovin
