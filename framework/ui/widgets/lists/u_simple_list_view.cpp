/*
 * Computes where equally large items lie from a single step, size plus gap, so that nothing is
 * stored per item. Init reads the size from the template once and the other methods rely on it, so
 * a later change of the template's size isn't noticed.
 */
#include "framework/ui/widgets/lists/u_simple_list_view.h"

#include "engine/scene/component_class.h"

namespace Tovin {

using Engine::Vec2;

static const Engine::RegisterComponent<USimpleListView> registeredUSimpleListView;

// For a room of 100 the low side gives -50 and the high side 50; Mid, or a side that belongs to
// the other layout, gives 0.
float AlignedAcross(Layout layout, Alignment alignment, float room) {
    const Alignment low = layout == Layout::Vertical ? Alignment::Left : Alignment::Top;
    const Alignment high = layout == Layout::Vertical ? Alignment::Right : Alignment::Bottom;
    return alignment == low ? -room / 2 : alignment == high ? room / 2 : 0;
}

void USimpleListView::Init() {
    itemSize = ItemTemplate().GetItemSize(-1);
    IUListView::Init();
    if (!viewPort) return;
    m_ViewportSize = viewPort->SizeDelta();
    m_ViewportPosition = viewPort->AnchoredPosition();
}

void USimpleListView::AdjustViewportSize(Vec2 size) {
    if (alignment != Alignment::Mid || !viewPort) return;
    const bool isShort = size.x < scrollRectSize.x || size.y < scrollRectSize.y;
    // What Init kept is put back as soon as the content fills the view again.
    viewPort->SetSizeDelta(isShort ? size : m_ViewportSize);
    viewPort->SetAnchoredPosition(isShort ? Vec2(-size.x, size.y) * 0.5f : m_ViewportPosition);
}

int USimpleListView::GetMaxShowItemNum() const {
    // A view of 500 with steps of 120 gives 5, and one more for when the first item is partly
    // scrolled out.
    return static_cast<int>(std::ceil(Steps(scrollRectSize[Axis()], Step()))) + 1;
}

int USimpleListView::GetStartIndex() const {
    const int index = static_cast<int>(Steps(ScrollOffset(), Step()));
    return IsIntInRange(index, 0, lstCount) ? index : 0;
}

Vec2 USimpleListView::GetContentSize() const {
    const int axis = Axis();
    Vec2 size = scrollRectSize;
    // Five items of 100 with gaps of 20 and a padding of 10 make 500 + 80 + 20 = 600. The max
    // keeps an empty list from counting a negative gap.
    size[axis] = itemSize[axis] * static_cast<float>(lstCount) +
                 spacing[axis] * static_cast<float>(std::max(lstCount - 1, 0)) + 2 * padding[axis];
    return size;
}

Vec2 USimpleListView::GetItemAnchorPos(int index) const {
    const Vec2 room = content->Size() - itemSize;
    const float way = static_cast<float>(index) * Step();
    if (layout == Layout::Vertical)
        return padding + Vec2(AlignedAcross(layout, alignment, room.x), room.y / 2 - way);
    return padding + Vec2(way - room.x / 2, AlignedAcross(layout, alignment, room.y));
}

} // namespace Tovin
