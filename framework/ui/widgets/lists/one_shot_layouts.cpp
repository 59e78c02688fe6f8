/*
 * Walks the children once and sets their positions, measured from the middle of the parent's upper
 * edge to each child's centre. A hidden child is skipped and takes up no room.
 */
#include "framework/ui/widgets/lists/one_shot_layouts.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"

namespace Tovin {

using Engine::RectTransform;
using Engine::Vec2;

static const Engine::RegisterComponent<GrideLayout> gridRegistered;
static const Engine::RegisterComponent<VerticalLayout> verticalRegistered;

namespace {

constexpr Vec2 kTop{0.5f, 1}, kCenter{0.5f, 0.5f};

void HangFromTop(RectTransform& rect) {
    rect.SetPivot(kCenter);
    rect.SetAnchors(kTop, kTop);
}

} // namespace

void GrideLayout::BuildChild() {
    Node().Rect()->SetPivot(kTop);
    // Without usable numbers the grid becomes a single column, which also keeps 0 out of the
    // divisions by m_Col below.
    if (m_Col <= 0 || m_Row <= 0) {
        Log::w("row or col cant be 0");
        m_Col = 1;
        m_Row = Node().ChildCount();
    }
    const Vec2 step = m_CellSize + m_Spacing;
    // With 3 columns, cells of 100 by 50 and a spacing of 10 this is (-110, -25); the fifth child,
    // k = 4, lands at (0, -85).
    const Vec2 origin(-step.x * static_cast<float>(m_Col - 1) / 2, -m_CellSize.y / 2);
    int k = 0;
    for (SceneObject* const child : Node().Children()) {
        if (!child->IsActiveSelf()) continue;
        RectTransform& rect = *child->Rect();
        HangFromTop(rect);
        rect.SetHeight(m_CellSize.y);
        rect.SetAnchoredPosition(origin + step * Vec2(k % m_Col, -(k / m_Col)));
        ++k;
    }
}

void VerticalLayout::BuildChild() {
    Node().Rect()->SetPivot(kTop);
    float y = 0;
    for (SceneObject* const child : Node().Children()) {
        if (!child->IsActiveSelf()) continue;
        RectTransform& rect = *child->Rect();
        HangFromTop(rect);
        const float half = rect.Size().y / 2;
        // Only the very first child stands without a gap, so a hidden one leaves it to the next.
        const bool hasGap = child->SiblingIndex() > 0 && half > 0.001f;
        // Heights of 40 and 20 with a spacing of 5 give centres at -20 and -55.
        y -= half + (hasGap ? spacing : 0);
        rect.SetAnchoredPosition({0, y});
        y -= half;
    }
}

} // namespace Tovin
