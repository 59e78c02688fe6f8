#pragma once

#include "engine/base/maths.h"
#include "engine/render/camera.h"
#include "engine/scene/component.h"
#include "framework/core/types.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/play/tap_drag_recognizer.h"

namespace Match3Engine {

class ElementController;
class ElementItemController;
class SquareController;

// Turns touches into swaps, double taps and skills, and counts the moves. In the auto play modes it lets the
// bot play instead.
class Match3InputMgr final : public Engine::Component, public IMatch3Mgr {
public:
    void Init() override;
    void OnUpdate() override;
    void Destroy() override;

    // --- moves ---

    int CurMoveCount() const { return m_CurMoveCount; }
    int LeftMoveCount() const { return m_RemainMoveCount; }
    int ExtraMoveCount() const { return m_ExtraMoveCount; }
    int GetMaxMoveCount() const;
    // For a swap: free while the free move is armed.
    void AddMoveCount();
    // For all else.
    void CountMove();
    // Tells nobody.
    void AddExtraMoveCount(int delta);
    // Nothing is left to be made. Tells nobody.
    void SetMoveCountMax();

    // --- pieces under the finger ---

    using Item = Engine::Ref<ElementItemController>;
    // Selected by a tap; the next one on a neighbour swaps them.
    const Item& ClickItemController() const { return m_ClickItemController; }
    void SetClickItemController(const Item& item);
    void ShowClickSwitchItemEffect(const Item& item);
    bool ItemCanDrag(const Item& item) const;
    // A new piece is still on its way to its place.
    bool HaveJustCreatedItem() const;

    // --- the finger; a mouse is one ---

    static bool IsTouchingDown();
    static bool IsTouchingUp();
    // On the board, not on something of the screen before it.
    static bool IsTouching();
    static bool IsTouchUI();
    static bool IsPointerOverUIObject(int touch);
    Engine::Vec3 GetMousePosition() const; // in the world

private:
    void HandleTouch();
    void HandleTouchEnd();
    // Whether the tap swapped the selected piece with the one in that cell.
    bool HandleSecondTap(const Engine::Ref<SquareController>& square);
    void HandleDoubleClick(const Item& item);
    void Select(const Item& item);
    void HandleDrag();
    bool IsCovered(Engine::Vec3 place) const;
    void DragItem(const Item& item, Engine::Vec3 from, Engine::Vec3 to);
    void ResetDrag(const Item& shaken, Engine::Vec3 direction);
    void HandleDeveloperKeys();
    Engine::Routine CheckLevelState();
    Engine::Routine AutoPlayCor();

    Engine::Ref<Engine::Camera> m_MainCamera;
    TapDragRecognizer m_Finger;
    Item m_TouchedItemController; // under the last press; for developers' keys
    int m_CurMoveCount = 0;
    int m_RemainMoveCount = 0;
    int m_ExtraMoveCount = 0;
    float m_HandleTouchTime = 0;
    bool m_HandleDrag = true;  // a press may start a drag
    bool m_IsDragging = false; // the present one has
    bool m_IsAutoPlaying = false;
    Item m_ClickItemController;
    Engine::Ref<ElementController> m_TouchMaxElementController;
};

} // namespace Match3Engine
