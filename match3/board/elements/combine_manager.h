#pragma once

#include <array>
#include <memory>
#include <vector>

#include "framework/core/actors/singleton.h"
#include "match3/board/elements/bonus_item_combiner.h"
#include "match3/board/elements/combine.h"
#include "match3/board/i_match3_mgr.h"

namespace Match3Engine {

class FieldBoardController;
class SquareController;

// Finds the matches on the board, and what bonus pieces they make.
class CombineManager final : public Tovin::TSingleton<CombineManager>, public IMatch3Mgr {
public:
    using Item = Ref<ElementItemController>;
    using SwappedItems = std::array<Item, 2>;

    void Init() override;
    void OnUpdate() override {}
    void Destroy() override {}

    // All matches of pieces at rest: lines and what they form together, then squares. A line that crosses two
    // others may be in two of them.
    std::vector<Combine> GetAllCombines(const FieldBoardController& board);
    // Those that two pieces make which have just changed places, the first one's first. There may be no
    // second.
    std::vector<Combine> GetCombinesOfSwap(const SwappedItems& swapped);

private:
    Item ItemToMatch(const Ref<SquareController>& square) const;
    void FindLines(const FieldBoardController& board, bool isVertical);
    Combine& FindCombine(const Item& item, const Item& before);
    void AddItemToCombine(Combine& combine, const Item& item);
    void MergeLines(std::vector<Combine>& result);
    bool MergeCombines(const Combine& first, const Combine& second, Combine& merged);
    bool TypeCombine(Combine& combine);
    bool SetNextItemType(Combine& combine);
    void FindSquares(const FieldBoardController& board, std::vector<Combine>& result);

    // The line that the piece was last counted in.
    Combine*& CombineOf(const ElementItemController& item);
    Combine& NewCombine();

    std::unique_ptr<BonusItemCombiner> m_BonusItemCombiner;

    // Of the present scan. Kept for their memory, as one runs every few frames.
    SwappedItems m_Swapped;
    int m_MaxCols = 0;
    std::vector<Combine*> m_CombineOf; // by cell
    std::vector<std::unique_ptr<Combine>> m_Combines;
    size_t m_CombineCount = 0;
    std::vector<Combine*> m_Found;
    std::vector<Combine*> m_Merged;
    std::vector<Item> m_Shape;
    std::vector<bool> m_IsTaken; // by cell: becomes part of a bonus piece
};

} // namespace Match3Engine
