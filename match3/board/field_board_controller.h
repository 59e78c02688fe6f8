#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/scene/routine.h"
#include "framework/core/args.h"
#include "match3/board/field_board_model.h"
#include "match3/board/i_entity_controller.h"
#include "match3/board/tutorial_mask_struct.h"

namespace Match3Engine {

class ElementController;
class ElementItemController;
class FenceController;
class FieldBoardConfig;
class FieldBoardView;
class SquareController;
struct Combine;
struct TutorialDetailData;
enum class BoostType : int;
enum class ExplosionType : int;

// A running board: its cells and fences, and what is asked of the whole.
class FieldBoardController final : public Engine::Object, public IEntityController {
public:
    FieldBoardController();
    ~FieldBoardController() override;

    // Builds the board. Matches among its first pieces are broken up in the next frames.
    void Init(const Ref<FieldBoardView>& view, std::shared_ptr<FieldBoardData> record);
    void Init() override {}
    void Update() override;
    void Release() override;
    void Reset() override {}

    // Empty off the board.
    Ref<SquareController> GetSquare(int col, int row) const;
    Ref<SquareController> GetSquare(Vector2Int coord) const { return GetSquare(coord.x, coord.y); }
    int GetMaxCols() const { return m_FieldBoardModel.GetMaxCol(); }
    int GetMaxRows() const { return m_FieldBoardModel.GetMaxRow(); }
    // Row by row from the top.
    const std::vector<Ref<SquareController>>& SquareArray() const { return m_SquareArray; }
    Vec2 SquareSize() const { return m_SquareSize; }
    Ref<FieldBoardView> GetFieldBoardView() const { return m_FieldBoardView; }
    // In either order; empty where none stands.
    Ref<FenceController> GetFence(Vector2Int coord1, Vector2Int coord2) const;

    // Up to so many resting plain pieces that nothing covers, in random order.
    std::vector<Ref<ElementItemController>> GetRandomNormalItems(int count) const;
    // Up to so many resting plain pieces that nothing holds or has reserved.
    std::vector<Ref<ElementItemController>> GetRandomNormalItemsNotParasitism(int count) const;
    std::vector<Ref<ElementItemController>> GetItemList() const;
    // Each element once.
    std::vector<Ref<ElementController>> GetElementList() const;
    // New colours for all plain pieces that are free to move.
    void RegenItems();

    void SetAllSquareCanDoubleClick(bool can);
    void SetAllSquareCanMove(bool can);
    const std::shared_ptr<TutorialData>& GetTutorialData() const {
        return m_FieldBoardModel.GetTutorialData();
    }
    // Nothing past the last step.
    const TutorialDetailData* GetTutorialDetailData(int index) const;
    Vec3 GetTutorialHeadPos(int index) const;
    // Rectangles over all cells, column by column.
    const std::vector<TutorialMaskStruct>& TutorialMaskDataList() const { return mTutorialMaskDataList; }

    // The camera, for an explosion.
    void Shake(ExplosionType explosionType);
    static float GetShakeStrength(ExplosionType explosionType);

private:
    using Items = std::vector<Ref<ElementItemController>>;

    void CreateSquares();
    void CreateFences();

    // Gives new colours to what already matches, until nothing does.
    static Engine::Routine CleanUp(Ref<FieldBoardController> board);
    void BreakUpBlocks();
    static void RecolorMatches(std::span<const Combine> combines);

    void OnGameStartShowPanelHiddle(int key, Tovin::Args args);
    void PlaceProp(BoostType prop);
    Items GetItemsForProps() const;
    void EndShake();

    Ref<FieldBoardView> m_FieldBoardView;
    Ref<FieldBoardConfig> m_FieldBoardConfig;
    FieldBoardModel m_FieldBoardModel;
    std::vector<std::unique_ptr<SquareController>> m_OwnedSquares;
    std::vector<Ref<SquareController>> m_SquareArray;
    Vec2 m_SquareSize{0, 0};
    std::vector<std::unique_ptr<FenceController>> m_FenceList;
    std::vector<TutorialMaskStruct> mTutorialMaskDataList;
    bool m_IsShaking = false;
    Vec3 cameraOriginPos{0, 0, 0};
    int m_ShakeCount = 0;
};

} // namespace Match3Engine
