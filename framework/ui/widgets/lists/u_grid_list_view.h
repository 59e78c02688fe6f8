#pragma once

#include "framework/ui/widgets/lists/u_list_view.h"

namespace Tovin {

// Not used by the game yet.
// Items of one size in rows and columns. A list that scrolls up and down fills row by row, one that scrolls
// sideways column by column.
class UGridListView : public IUListView {
public:
    template <class V> void Fields(V& v) {
        IUListView::Fields(v);
        v("m_MaxRow", m_MaxRow);
        v("m_MaxCol", m_MaxCol);
    }

protected:
    void Init() override;
    int GetMaxShowItemNum() const override;
    Engine::Vec2 GetContentSize() const override;
    Engine::Vec2 GetItemAnchorPos(int index) const override;
    int GetStartIndex() const override;
    Engine::Vec2 GetItemSize(int) const override { return itemSize; }

private:
    // Of the lines that follow one another on the way of scrolling.
    int PerLine() const { return layout == Layout::Vertical ? numPerRow : numPerColumn; }

    // How many items stand in a row or a column; 0: as many as fit.
    int m_MaxRow = 0;
    int m_MaxCol = 0;
    int numPerRow = 1;
    int numPerColumn = 1;
    Engine::Vec2 itemSize{0, 0};
};

} // namespace Tovin
