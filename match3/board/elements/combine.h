#pragma once

#include <span>
#include <vector>

#include "match3/board/elements/element_type.h"
#include "match3/types.h"

namespace Match3Engine {

class ElementItemController;

// A match: pieces of one colour in a line or another shape.
struct Combine {
    std::vector<Ref<ElementItemController>> items;
    // While lines are collected the length of the present one, else how far the match reaches.
    int rowCount = 0;
    int colCount = 0;
    Vector2Int latestItemPositionH{-1, -1};
    Vector2Int latestItemPositionV{-1, -1};
    int color = 0; // 0 where two lines were merged: then the first piece tells it
    // The bonus piece that it leaves; None for a plain match.
    ElementSubType nextType = ElementSubType::None;

    bool Contains(const Ref<ElementItemController>& item) const;

    // Continues the run.
    void AddItem(const Ref<ElementItemController>& item);
    // Whether the piece lies in another column, or row, than the last one.
    bool CompareColumns(const ElementItemController& item) const;
    bool CompareRows(const ElementItemController& item) const;
    const Ref<ElementItemController>& PreviousItem() const { return items.back(); }

    // A region of any shape.
    void ConvertToCombine(std::span<const Ref<ElementItemController>> region);
    void CorrectCombine();

    // As new, with the memory it has.
    void Clear();

private:
    struct Lines {
        int lines = 0;
        int longest = 0;
    };
    Lines CountLines(int Vector2Int::*place) const;
};

} // namespace Match3Engine

template <>
class std::allocator<Match3Engine::Combine> : public Engine::RecycledMemory<Match3Engine::Combine> {
public:
    allocator() = default;
    template <class U> allocator(const allocator<U>&) noexcept {}
};
