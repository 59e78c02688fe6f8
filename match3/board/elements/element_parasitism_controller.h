#pragma once

#include "match3/board/elements/element_layer_controllers.h"

namespace Match3Engine {

class ElementItemController;

// Holds a piece: ice, a chain, a paper box.
class ElementParasitismController final : public ElementWearingController {
public:
    // To where its piece is now, if it follows it. The piece calls this wherever it moves.
    void FollowItem();

    bool IsSquareGoOutForbidden() const { return m_IsSquareGoOutForbidden; }
    void SetSquareGoOutForbidden(bool is) { m_IsSquareGoOutForbidden = is; }
    bool IsSquareGoInForbidden() const { return m_IsSquareGoInForbidden; }
    void SetSquareGoInForbidden(bool is) { m_IsSquareGoInForbidden = is; }
    bool IsSquareSwitchForbidden() const { return m_IsSquareSwitchForbidden; }
    void SetSquareSwitchForbidden(bool is) { m_IsSquareSwitchForbidden = is; }
    // Whether it moves on with its piece from cell to cell.
    bool CanFollowItem() const { return m_CanFollowItem; }
    void SetCanFollowItem(bool is) { m_CanFollowItem = is; }

    // Nothing for one that stays in its cell.
    Ref<ElementItemController> followedItem() const;

private:
    bool m_IsSquareGoOutForbidden = false;
    bool m_IsSquareGoInForbidden = false;
    bool m_IsSquareSwitchForbidden = false;
    bool m_CanFollowItem = false;
};

} // namespace Match3Engine
