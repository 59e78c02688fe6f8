#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/config_asset.h"
#include "match3/types.h"

namespace Match3Engine {

enum class ElementSubType : int;
enum class ElementType : int;
struct DifficultyAdjustData;
struct TargetData;
struct TargetItemData;
struct TutorialData;

// A level as it is authored. content/README.md tells how one is written. What runs is a DeepCopy, so that
// play never shows in the next try.

// Colour or variant that is drawn when the piece is made.
inline constexpr int kRandomSubId = -1;

// One element in a cell. While the level runs, the element writes its layers and colour in here.
struct ElementData {
    ElementData() = default;
    // Vending machines, pen containers and goldfish bowls always start with all their layers.
    ElementData(ElementType type, ElementSubType subType, int layers, int id);
    // The same, on the memory of records that are no longer used.
    static std::shared_ptr<ElementData> Make(ElementType type, ElementSubType subType, int layers, int id);

    void SetSubId(int id) { subId = id; }

    ElementType elementType{};
    ElementSubType elementSubType{};
    int layerCount = 1;
    int subId = kRandomSubId;
    int color = kRandomSubId; // of plain pieces, else -1
};

// A colour that plain pieces come in.
struct ElementColorData {
    ElementSubType elementType{}; // the kind of piece
    int subId = 0;
    float probability = 0;

    void UpdateProbability(float value) { probability = value; }
    float GetProbability() const { return probability; }
};

// How often colours come, in percent.
struct ColorItemData {
    int color = 0;
    int percent = 0;
};
struct ColorData {
    std::vector<ColorItemData> colorItemList;
};

// The element that may only stand and come so many times.
struct ElementCountLimitData {
    ElementSubType subType{}; // None: there is no such element
    int subId = 1;            // -1 for any
    int BoardLimitCount = 0;
    int TotalLimitCount = 0;

    ElementSubType GetElementCountLimitSubType() const { return subType; }
    int GetElementCountLimitSubID() const { return subId; }
    int GetBoardLimitCount() const { return BoardLimitCount; }
    int GetTotalLimitCount() const { return TotalLimitCount; }
    void SetElementCountLimitSubType(ElementSubType type, int id) { subType = type, subId = id; }
    void SetBoardLimitCount(int count) { BoardLimitCount = count; }
    void SetTotalLimitCount(int count) { TotalLimitCount = count; }
};

struct TeleportData {
    static constexpr Vector2Int kNoLink{-1, -1};

    bool isTeleportEnterPoint = false; // pieces go on in the linked cell, not in the one below
    bool isTeleportExitPoint = false;  // pieces come only from the linked cell, not from above
    Vector2Int linkedTeleportCoordinates = kNoLink;
    bool isShowTeleportEffect = true;

    void SetTeleport(bool isEnter, bool isExit, Vector2Int linked) {
        isTeleportEnterPoint = isEnter, isTeleportExitPoint = isExit, linkedTeleportCoordinates = linked;
    }
    void DisableTeleport() { SetTeleport(false, false, kNoLink); }
    bool GetShowTeleportEffectValue() const { return isShowTeleportEffect; }
    void SetShowTeleportEffectValue(bool isShown) { isShowTeleportEffect = isShown; }
};

// One piece of the list that an entry cell lets in.
struct FallWayData {
    ElementSubType subType{};
    std::vector<int> subIdList; // one of them is drawn; -1 for any colour
    int layerCount = 1;
    std::string showName; // for editors
};

// How an entry cell goes through its list.
enum class SquareFallWayEnum {
    Normal, // without a list: plain pieces
    Circle,
    Disorder,
    RandomAfterExecuted, // once in order, then at random
    StopAfterExecuted,   // once in order, then plain pieces
};

struct SquareFallWayData {
    std::vector<FallWayData> fallWayList;
    SquareFallWayEnum squareFallWayEnum = SquareFallWayEnum::Normal;

    void Reset() { *this = {}; }
    // Replaces the entry at the index, or appends where there is none.
    void AddFallWay(int index, const FallWayData& entry);
    void AddFallWay(const FallWayData& entry) { fallWayList.push_back(entry); }
    bool IsHaveLimitElementInFallWayData(ElementSubType subType, int subId) const;
};

// One cell.
struct SquareData {
    SquareData() = default;
    SquareData(int c, int r) : col(c), row(r), position{c, r} {}
    std::shared_ptr<SquareData> DeepCopy() const;

    int col = 0, row = 0;
    bool isEnterPoint = false;      // new pieces come in here
    bool isNuddleExitPoint = false; // drinks leave here
    Vec2 direction{0, 0};           // in which pieces fall; none is down
    Vector2Int position;
    Engine::Rect guiRect; // for editors
    std::vector<std::shared_ptr<ElementData>> elementDataList;
    TeleportData teleportData;
    SquareFallWayData squareFallWayData;
    std::vector<Vector2Int> linkedSquareDataList; // covered by the same large piece; for editors

    // Refused where the cell has one of the same kind and sub-id.
    void AddElementData(const std::shared_ptr<ElementData>& element);
    void RemoveElementData(ElementSubType subType, int subId);
    void RemoveAllElementByType(ElementType type);
    void RemoveAllElement() { elementDataList.clear(); }
    // Without ground a cell is a hole in the board.
    bool HasGround() const;

    bool IsNuddleExitPoint() const { return isNuddleExitPoint; }
    void SetNuddleExitPoint(bool isExit) { isNuddleExitPoint = isExit; }
    void SetIsEnterPoint(bool isEnter) { isEnterPoint = isEnter; }
    void SetDirection(float x, float y) { direction = {x, y}; }
    void SetLinkedSquareDataList(std::vector<Vector2Int> list) { linkedSquareDataList = std::move(list); }

    bool IsTeleportEnterPoint() const { return teleportData.isTeleportEnterPoint; }
    bool IsTeleportExitPoint() const { return teleportData.isTeleportExitPoint; }
    bool GetShowTeleportEffectValue() const { return teleportData.isShowTeleportEffect; }
    void SetShowTeleportEffectValue(bool isShown) { teleportData.isShowTeleportEffect = isShown; }
    Vector2Int GetLinkedTeleportCoord() const { return teleportData.linkedTeleportCoordinates; }
    bool HaveLinkedTeleport() const { return GetLinkedTeleportCoord() != TeleportData::kNoLink; }
    void DisableTeleport() { teleportData.DisableTeleport(); }
    void SetTeleport(bool isEnter, bool isExit, Vector2Int linked) {
        teleportData.SetTeleport(isEnter, isExit, linked);
    }

    bool IsSetFallWayData() const { return squareFallWayData.squareFallWayEnum != SquareFallWayEnum::Normal; }
    bool IsHaveLimitElementInFallWayData(ElementSubType subType, int subId) const {
        return squareFallWayData.IsHaveLimitElementInFallWayData(subType, subId);
    }
};

// On which side of a fence's first cell the second one lies.
enum class FenceDir { None, Top, Right, Bottom, Left };

// A wall between two neighbouring cells.
struct FenceItem {
    Vector2Int square1Coord, square2Coord;

    FenceDir GetDir() const;
    int GetCol() const { return square1Coord.x; }
    int GetRow() const { return square1Coord.y; }
    // In either order.
    bool IsBetween(Vector2Int coord1, Vector2Int coord2) const {
        return (square1Coord == coord1 && square2Coord == coord2) ||
               (square1Coord == coord2 && square2Coord == coord1);
    }
    bool operator==(const FenceItem&) const = default;
};

struct FenceData {
    std::vector<FenceItem> fenceDataList;

    // The first between the two, in either order; nothing when there is none. Valid until the list changes.
    const FenceItem* GetFence(Vector2Int coord1, Vector2Int coord2) const;
    void AddFence(Vector2Int coord1, Vector2Int coord2);
    void RemoveFence(Vector2Int coord1, Vector2Int coord2);
    void ClearAll() { fenceDataList.clear(); }
};

struct FieldBoardData {
    // 9 x 9
    FieldBoardData();
    std::shared_ptr<FieldBoardData> DeepCopy() const;

    int maxCol = 9, maxRow = 9;
    std::vector<std::shared_ptr<SquareData>> squareDataArray; // row by row from the top
    FenceData fenceData;
    std::shared_ptr<Match3Engine::TutorialData> TutorialData; // shared by copies

    // Fresh cells with nothing but ground. `init` makes the top row let pieces in.
    void OnSizeChanged(bool init);
    void InitSize(int col, int row);
    void SetCol(int col);
    void SetRow(int row);
    void SetSquareArray(std::vector<std::shared_ptr<SquareData>> squares) {
        squareDataArray = std::move(squares);
    }

    int ConvertToIndex(int col, int row) const { return col + row * maxCol; }
    int GetSquareCount() const { return static_cast<int>(squareDataArray.size()); }
    // Throws for a cell off the board.
    const std::shared_ptr<SquareData>& GetSquareData(int index) const;
    const std::shared_ptr<SquareData>& GetSquareData(int col, int row) const;
    bool IsOnBoard(Vector2Int c) const { return c.x >= 0 && c.y >= 0 && c.x < maxCol && c.y < maxRow; }
    const std::shared_ptr<Match3Engine::TutorialData>& GetTutorialData() const { return TutorialData; }
    bool IsHaveLimitElementInFallWayData(ElementSubType subType, int subId) const;
};

class LevelData final : public Engine::ConfigAsset {
public:
    LevelData();
    std::unique_ptr<LevelData> DeepCopy() const;
    // Takes over the level number, and shares board and targets with the other level.
    void SetData(const LevelData& other);

    int level = 0;
    int maxMoveCount = 0;
    int colorLimit = 0; // a run of one colour that helps the player comes in one of the first so many
    ElementCountLimitData elementCountLimitData;
    std::vector<ElementColorData> elementColorDataList;
    std::shared_ptr<FieldBoardData> fieldDBData;
    std::shared_ptr<TargetData> targetData;
    std::shared_ptr<DifficultyAdjustData> difficultyAdjustData;

    int GetCol() const { return fieldDBData->maxCol; }
    int GetRow() const { return fieldDBData->maxRow; }
    // Another size gives fresh cells.
    void SetCol(int col) { fieldDBData->SetCol(col); }
    void SetRow(int row) { fieldDBData->SetRow(row); }
    const std::shared_ptr<SquareData>& GetSquareData(int col, int row) const {
        return fieldDBData->GetSquareData(col, row);
    }
    const std::shared_ptr<FieldBoardData>& GetFieldBoardData() const { return fieldDBData; }
    const ElementCountLimitData& GetElementCountLimitData() const { return elementCountLimitData; }

    // An empty list becomes the colours 1 to 4, all alike.
    const std::vector<ElementColorData>& GetElementColorDataList();
    void InitElementColorData();
    // Nothing where there is none.
    ElementColorData* GetElementColorDataByType(ElementSubType subType, int subId);
    void AddElementColorData(const ElementColorData& entry);
    void RemoveElementColorData(const ElementColorData& entry);
    // Makes all colours equally likely.
    void UpdateElementColorDataProbality();

    // Whether an entry cell's own list brings in the count-limited element; also when there is no such
    // element.
    bool IsHaveLimitElementInFallWayData() const;

    bool IsTargetEnabled(ElementSubType subType, int subId) const;
    TargetItemData* GetTarget(ElementSubType subType, int subId) const;
    // -1 where it is no target.
    int GetTargetCount(ElementSubType subType, int subId) const;
    void AddTarget(const TargetItemData& target);
    void RemoveTarget(ElementSubType subType, int subId);
};

} // namespace Match3Engine
