/*
 * Lays out a scrolling list whose items differ in size by a running sum of their ends.
 * MeasureItems fills m_Ends from the template's sizes, and the start index, count, content size
 * and positions are all read from it, so it has to run again whenever lstCount or a size changes.
 */
#include "framework/ui/widgets/lists/u_simple_diff_size_list_view.h"

#include "engine/scene/component_class.h"

#include <algorithm>

namespace Tovin {

using Engine::Vec2;

static const Engine::RegisterComponent<USimpleDiffSizeListView> registeredUSimpleDiffSizeListView;

void USimpleDiffSizeListView::MeasureItems() {
    const int axis = Axis();
    const IUListItemView& item = ItemTemplate();
    m_Ends.resize(static_cast<size_t>(lstCount));
    float end = 0;
    for (int i = 0; i < lstCount; ++i)
        m_Ends[static_cast<size_t>(i)] = end += item.GetItemSize(i)[axis] + spacing[axis];
}

// The binary search needs ends that never fall, so no size plus its gap may be negative.
int USimpleDiffSizeListView::GetStartIndex() const {
    const float gap = layout == Layout::Vertical ? spacing.y : -spacing.x;
    const auto first = std::upper_bound(m_Ends.begin(), m_Ends.end(), ScrollOffset() - gap);
    return first == m_Ends.end() ? 0 : static_cast<int>(first - m_Ends.begin());
}

int USimpleDiffSizeListView::GetMaxShowItemNum() const {
    // Enough for when the first one is all but out of view, however long it is.
    const int start = GetStartIndex();
    // Counted from the first item's end: in a long list with sizes of 100, no gaps and a view of
    // 250 the loop stops at 3, and the first item makes 4.
    int count = 0;
    while (start + count < lstCount && EndOf(start + count) - EndOf(start) < scrollRectSize[Axis()]) ++count;
    return count + 1;
}

Vec2 USimpleDiffSizeListView::GetContentSize() const {
    Vec2 size = scrollRectSize;
    size[Axis()] = EndOf(lstCount - 1);
    return size;
}

// With sizes of 100 and 200, no gaps and a content 300 high, the centres lie at 100 and -50 from
// the middle.
Vec2 USimpleDiffSizeListView::GetItemAnchorPos(int index) const {
    const Vec2 half = content->Size() * 0.5f, size = GetItemSize(index), room = half * 2.0f - size;
    if (layout == Layout::Vertical)
        return {AlignedAcross(layout, alignment, room.x), half.y + size.y / 2 - EndOf(index)};
    return {EndOf(index) - half.x - size.x / 2, AlignedAcross(layout, alignment, room.y)};
}

} // namespace Tovin
