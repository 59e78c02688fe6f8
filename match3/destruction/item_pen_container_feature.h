#pragma once

#include <deque>
#include <vector>

#include "match3/destruction/item_feature.h"

namespace Match3Engine {

// A cup of pens. A match next to it only takes a pen of its own colour; other hits take any.
class ItemPenContainerFeature final : public ItemFeature {
public:
    explicit ItemPenContainerFeature(const Ref<ElementItemController>& item);
    void OnSubLayered() override;
    bool ValidateMatchRangeClearColor(int color) override;
    bool CanMatchRangeClearColor(int color) const override;

    // The pens still in it.
    const std::vector<int>& ColorList() const { return m_ColorList; }
    // One that isn't yet about to go; -1 when there is none.
    int GetRandomColor() const;

private:
    void InitColorList();

    std::vector<int> m_ColorList;
    std::deque<int> destroyColorQueue; // the next to go
};

} // namespace Match3Engine
