#pragma once

#include "engine/base/maths.h"
#include "framework/core/types.h"

namespace Match3Engine {

class ElementItemController;

// Tells taps from drags. It knows what the finger does with the piece that it came down on; what the board
// makes of that is for others to say.
class TapDragRecognizer {
public:
    using Item = Engine::Ref<ElementItemController>;

    // --- what the finger does, in places of the world ---

    void Press(const Item& item, Engine::Vec3 place);
    void Move(Engine::Vec3 place);
    enum class Tap { None, Single, Double }; // none: it was a drag
    Tap Lift();
    // Nothing comes of this press any more.
    void Cancel();

    // --- what it wants ---

    bool IsDown() const { return m_IsDown; }
    // The piece to be dragged, until the drag is over. A swipe may be faster than the board, so it is still
    // wanted for a moment after the finger has left.
    Item DraggedItem() const;
    // Whether it is clear where to.
    bool IsDrag() const { return m_IsDrag; }
    Engine::Vec3 From() const { return m_From; }
    Engine::Vec3 To() const { return m_To; }
    void EndDrag() { m_IsDragOver = true; }

private:
    bool IsSecondPress() const;

    Item m_Item;
    Engine::Vec3 m_From{0, 0, 0}, m_To{0, 0, 0};
    double m_PressTime = 0, m_LiftTime = 0;
    bool m_IsDown = false;
    bool m_IsDrag = false;
    bool m_IsDragOver = true;
    // The tap before this press.
    Item m_TappedItem;
    double m_TapTime = 0;
};

} // namespace Match3Engine
