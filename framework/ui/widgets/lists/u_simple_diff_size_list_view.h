#pragma once

#include "framework/ui/widgets/lists/u_simple_list_view.h"

namespace Tovin {

// Not used by the game yet.
// One item after the other, each of its own size. The view on the item template tells the sizes by index.
class USimpleDiffSizeListView : public IUListView {
public:
    template <class V> void Fields(V& v) {
        IUListView::Fields(v);
        v("alignment", alignment);
    }

protected:
    void MeasureItems() override;
    int GetMaxShowItemNum() const override;
    Engine::Vec2 GetContentSize() const override;
    Engine::Vec2 GetItemAnchorPos(int index) const override;
    int GetStartIndex() const override;
    Engine::Vec2 GetItemSize(int index) const override { return ItemTemplate().GetItemSize(index); }

private:
    // Of all items up to one, with the gap after each.
    float EndOf(int index) const { return index < 0 ? 0 : m_Ends[static_cast<size_t>(index)]; }

    Alignment alignment = Alignment::Left;
    std::vector<float> m_Ends; // so that a long list needn't be added up again with every step
};

} // namespace Tovin
