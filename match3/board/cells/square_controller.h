#pragma once

#include <memory>
#include <string>
#include <vector>

#include "match3/board/cells/square_model.h"
#include "match3/board/fences/fall_way_rules.h"
#include "match3/board/i_entity_controller.h"
#include "match3/destruction/effects/i_missile_target.h"
#include "match3/play/autoplay/auto_test_score.h"

namespace Match3Engine {

enum class ElementSubType : int;
enum class ElementType : int;
class ElementController;
class ElementItemController;
class ElementParasitismController;
class FieldBoardController;
class SquareBorder;
class SquareView;
class TeleportController;
enum class ElementStateID : int;

// One position of the board, with all that is stacked there. Lets pieces in and out, and new ones come in.
class SquareController final : public Engine::Object, public IEntityController, public IMissileTarget {
public:
    SquareController();
    ~SquareController() override;

    // --- life ---
    void Init(const Ref<FieldBoardController>& board, const Ref<SquareView>& view,
              std::shared_ptr<SquareData> record);
    void Init() override {}
    // Once all cells exist.
    void OnFieldBoardCreated();
    void Release() override;
    void Update() override;
    void Reset() override {}

    // --- place ---
    int Row() const { return m_Row; }
    int Col() const { return m_Col; }
    Vector2Int GetCoord() const override { return {m_Col, m_Row}; }
    Vec2 GetIndexPosition() const { return {m_Col, m_Row}; }
    Vec3 GetPosition() const;
    Vec2 Direction() const { return m_SquareModel->GetDirection(); }
    bool Equals(const SquareController& other) const { return m_Row == other.m_Row && m_Col == other.m_Col; }
    const std::string& GetSquareName() const;
    const Ref<FieldBoardController>& FieldBoard() const { return m_FieldBoard; }
    Ref<Match3Engine::SquareView> SquareView() const { return m_SquareView; }
    SquareBorder& GetSquareBorder() const;
    void CalcBoardTypeData();
    void SpawnBoardLine();

    // --- role ---
    // A cell that isn't is a hole in the board.
    bool IsSquareEnabled() const { return m_SquareModel->IsSquareEnabled(); }
    void SetSquareEnabled(bool isEnabled) { m_SquareModel->SetSquareEnabled(isEnabled); }
    bool IsEnterPoint() const { return Data().isEnterPoint; }
    bool IsDrinkExitPoint() const { return Data().isNuddleExitPoint; }
    bool IsTeleportEnterPoint() const { return Data().IsTeleportEnterPoint(); }
    bool IsTeleportExitPoint() const { return Data().IsTeleportExitPoint(); }
    bool IsShowTeleportEffect() const { return Data().GetShowTeleportEffectValue(); }
    void SetTeleport(std::unique_ptr<TeleportController> teleport);
    Ref<SquareController> GetLinkedTeleportSquare() const;

    // --- falling ---
    // Where a piece falls to from here; the cell above; the nearest cell above that lets new pieces in.
    const Ref<SquareController>& NextSquare() const { return m_NextSquare; }
    const Ref<SquareController>& GetPreviousSquare() const { return m_PreviousSquare; }
    const Ref<SquareController>& GetEnterSquare() const { return m_EnterSquare; }
    // Where the piece should move now; empty when it has to stay.
    Ref<SquareController> GetNextSquareToFallInto();
    bool IsBottomSquare() const;
    bool IsHaveFenceWithNextSquare() const;

    // --- elements, the one on top first ---
    const std::vector<Ref<ElementController>>& ElementList() const { return m_ElementList; }
    const std::vector<Ref<ElementController>>& GetElementList() const { return m_ElementList; }
    Ref<ElementController> GetPriorityMaxElement() const;
    Ref<ElementController> GetElement(ElementType type) const;
    Ref<ElementController> GetElement(ElementSubType subType) const;
    void AddElement(const Ref<ElementController>& element);
    void RemoveElement(const Ref<ElementController>& element);
    void OnElementDestroyed(const Ref<ElementController>& element) { RemoveElement(element); }
    void AddParasitism(const Ref<ElementParasitismController>& parasitism);
    void RemoveParasitism(const Ref<ElementParasitismController>& parasitism);
    bool HavePaperBox() const;
    // A cover lies here that only a match which makes a bonus piece opens. Pieces below it take part in no
    // other, as they would do so for ever.
    bool IsSealed() const;
    // Finds piece and movement flags anew.
    void RefreshParam();

    // --- the piece ---
    const Ref<ElementItemController>& ItemController();
    // Takes the place of the one that stood here, which isn't released. Empty: only lets go.
    void SetItemController(const Ref<ElementItemController>& item);
    void SetItemController();
    bool IsSquareNotNull() { return static_cast<bool>(ItemController()); }
    bool IsItemNull() const { return !m_ItemController; }
    // Nothing lies over the piece; also where the cell is empty.
    bool IsItemMaxElement() const;
    // Only where there is a piece.
    ElementStateID GetItemStateID();
    // -1 without a piece.
    int GetItemColor();
    // A piece that neither falls nor can be swapped.
    bool IsItemStatic() const;
    // Parasitisms that follow a piece go along.
    void OnItemWillChangeSquare(const Ref<SquareController>& nextSquare);
    // Brings them to where the piece is now.
    void MoveFollowers();
    void SwithchTwoItemDataBeforeReplace(const Ref<ElementItemController>& oldItem,
                                         const Ref<ElementItemController>& newItem);
    // Cells under the same large piece; empty for others.
    const std::vector<Ref<SquareController>>& GetLinkedSquareList() const { return *m_LinkedSquareList; }
    void SetLinkedSquareList(std::vector<Ref<SquareController>> list);
    // A large piece covers this cell, so it gets none of its own.
    bool IgnoreSpawnInitItem() const { return m_IgnoreSpawnInitItem; }
    void SetIgnoreSpawnInitItem(bool ignore) { m_IgnoreSpawnInitItem = ignore; }

    // --- what is allowed ---
    bool CanGoOut() const { return IsSquareEnabled() && m_CanGoOut && !IsItemStatic(); }
    bool CanGoInto() const { return IsSquareEnabled() && m_CanGoIn && !IsItemStatic(); }
    bool CanSwitch() const { return IsSquareEnabled() && m_CanSwitch && !IsItemStatic(); }
    // By the player, now.
    bool CanMove() const;
    bool CanDoubleClick() const;
    bool IsTutorialCanMove() const { return m_TutorialMoveAllowed; }
    bool IsTutorialCanDoubleClick() const { return m_TutorialDoubleClickAllowed; }
    void SetTutorialControllerMove(bool isAllowed) { m_TutorialMoveAllowed = isAllowed; }
    void SetTutorialControllerDoubleClick(bool isAllowed) { m_TutorialDoubleClickAllowed = isAllowed; }

    // Away from an explosion.
    void Shake(Vec2 direction);

    // Why the developers' bot would like the cell to be hit.
    AutoTestScore& GetAutoTestScore() { return m_AutoTestScore; }

    // --- missiles ---
    bool IsFindingByMonkeyMissile() const;
    bool IsFinding() const override { return m_IsFinding; }
    void SetIsFinding(bool isFinding) override { m_IsFinding = isFinding; }
    Ref<SceneObject> ThisObj() const override;
    void ResetVlaue() override;
    void DestroyTarget() override;

private:
    const SquareData& Data() const { return m_SquareModel->Data(); }

    void SpawnInitElements();
    void CoverSquares(const Ref<ElementItemController>& item, Vector2Int size);
    Ref<ElementController> AddNewElement(const std::shared_ptr<ElementData>& record, bool isSetByTheEditor);

    void SpawnNewItemIfNeed();
    void ChangeItemType();
    void LetNewItemIn();
    std::shared_ptr<ElementData> GetNextElementData();
    std::shared_ptr<ElementData> GetElementDataByFallWay();
    void SpawnFloorEffectWhenElementChangeType() const;

    static bool IsFree(const Ref<SquareController>& target);

    Ref<FieldBoardController> m_FieldBoard;
    Ref<Match3Engine::SquareView> m_SquareView;
    std::unique_ptr<SquareModel> m_SquareModel;
    int m_Row = 0, m_Col = 0;
    Ref<SquareController> m_NextSquare, m_PreviousSquare, m_EnterSquare;
    std::vector<Ref<ElementController>> m_ElementList;
    std::vector<Ref<ElementParasitismController>> m_ParasitismList;
    Ref<ElementItemController> m_ItemController;
    std::unique_ptr<TeleportController> m_Teleport;
    bool m_CanGoOut = true, m_CanGoIn = true, m_CanSwitch = true;
    bool m_TutorialMoveAllowed = true, m_TutorialDoubleClickAllowed = true;
    std::unique_ptr<IGetFallWayDataByRule> m_FallWayRule;
    bool m_IgnoreSpawnInitItem = false;
    std::shared_ptr<std::vector<Ref<SquareController>>> m_LinkedSquareList; // one for all cells in it
    bool m_IsFinding = false;
    AutoTestScore m_AutoTestScore;
};

} // namespace Match3Engine
