#pragma once

#include "framework/ui/widgets/lists/u_list_view.h"

namespace Tovin {

// Not used by the game yet.
// Where items lie across the way of scrolling. In a list that scrolls sideways Top is the lower edge and
// Bottom the upper one.
enum class Alignment { Left, Mid, Right, Top, Bottom };

// Where the middle of an item lies from the middle of a list that has so much room beside it.
float AlignedAcross(Layout layout, Alignment alignment, float room);

// One item of one size after the other.
class USimpleListView : public IUListView {
public:
    template <class V> void Fields(V& v) {
        IUListView::Fields(v);
        v("alignment", alignment);
    }

protected:
    void Init() override;
    void AdjustViewportSize(Engine::Vec2 size) override;
    int GetMaxShowItemNum() const override;
    Engine::Vec2 GetContentSize() const override;
    Engine::Vec2 GetItemAnchorPos(int index) const override;
    int GetStartIndex() const override;
    Engine::Vec2 GetItemSize(int) const override { return itemSize; }

private:
    // From one item to the next.
    float Step() const { return itemSize[Axis()] + spacing[Axis()]; }

    Alignment alignment = Alignment::Left; // Mid also moves a short list to the middle
    Engine::Vec2 itemSize{0, 0};
    Engine::Vec2 m_ViewportSize{0, 0}, m_ViewportPosition{0, 0}; // as authored
};

} // namespace Tovin
