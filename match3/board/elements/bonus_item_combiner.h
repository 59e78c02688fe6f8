#pragma once

#include <vector>

#include "match3/board/elements/bonus_matrix_util.h"
#include "match3/board/elements/combine.h"

namespace Match3Engine {

// Knows which shapes make which bonus pieces.
class BonusItemCombiner {
public:
    BonusItemCombiner() { FillPatterns(); }

    // The bonus piece that the match makes, with the pieces that it takes; None where no shape fits.
    ElementSubType GetBonusCombine(const Combine& combine,
                                   std::vector<Ref<ElementItemController>>& found) const;

private:
    struct TypeMatrix {
        ElementSubType itemType;
        std::vector<Matrix> matrices;
    };

    void FillPatterns();
    static bool Find(const TypeMatrix& type, const Combine& combine, Vector2Int corner,
                     std::vector<Ref<ElementItemController>>& found);

    std::vector<TypeMatrix> m_BonusCombinesPatterns; // in the order of trying
};

} // namespace Match3Engine
