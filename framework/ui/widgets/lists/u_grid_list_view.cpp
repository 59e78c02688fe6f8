/*
 * Works out which items of a grid are in view and where they stand, for the base class to fill.
 * Init settles the item size and the number per line first, as the other answers are reckoned from
 * them.
 */
#include "framework/ui/widgets/lists/u_grid_list_view.h"

#include "engine/base/console.h"
#include "engine/scene/component_class.h"

namespace Tovin {

using Engine::Vec2;

static const Engine::RegisterComponent<UGridListView> registeredUGridListView;

void UGridListView::Init() {
    itemSize = ItemTemplate().GetItemSize(-1);
    // Must come before the counts, as it measures scrollRectSize.
    IUListView::Init();
    const auto count = [&](int authored, int axis) {
        return authored > 0 ? authored
                            : static_cast<int>(Steps(scrollRectSize[axis], itemSize[axis] + spacing[axis]));
    };
    numPerRow = count(m_MaxRow, 0);
    numPerColumn = count(m_MaxCol, 1);
    if (numPerRow > 0 && numPerColumn > 0) return;
    Engine::Console::Error("ScrollRect size is too small to contain even one item");
    // PerLine is a divisor in the methods below, so it must not be 0.
    numPerRow = std::max(numPerRow, 1);
    numPerColumn = std::max(numPerColumn, 1);
}

int UGridListView::GetMaxShowItemNum() const {
    const int axis = Axis();
    // Two lines more than fit, for those cut off at the edges.
    return PerLine() * (static_cast<int>(Steps(scrollRectSize[axis], itemSize[axis])) + 2);
}

int UGridListView::GetStartIndex() const {
    const int axis = Axis();
    const int index = PerLine() * static_cast<int>(Steps(ScrollOffset(), itemSize[axis] + spacing[axis]));
    return IsIntInRange(index, 0, lstCount) ? index : 0;
}

Vec2 UGridListView::GetContentSize() const {
    const int axis = Axis();
    // Rounds up: 10 items at 4 per line take 3 lines.
    const int lines = (lstCount + PerLine() - 1) / PerLine();
    Vec2 size = scrollRectSize;
    size[axis] = itemSize[axis] * static_cast<float>(lines) +
                 spacing[axis] * static_cast<float>(std::max(lines - 1, 0));
    return size;
}

Vec2 UGridListView::GetItemAnchorPos(int index) const {
    const int across = index % PerLine(), along = index / PerLine();
    const bool isVertical = layout == Layout::Vertical;
    const Vec2 cell(isVertical ? across : along, isVertical ? along : across);
    // Leads from the content's centre to the item's. For items of 100 by 100, two per line, in a
    // content of 200 by 300 without spacing or padding, index 3 has way (100, 100) and room (50,
    // 100), which gives (50, 0).
    const Vec2 way = (itemSize + spacing) * cell, room = (content->Size() - itemSize) * 0.5f;
    return padding + Vec2(way.x - room.x, room.y - way.y);
}

} // namespace Tovin
