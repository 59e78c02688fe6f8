/*
 * Builds, changes and copies the records of a level. A level holds a board, the board its cells
 * and a cell its elements, all through shared pointers, so a plain copy still leads to the same
 * records. The DeepCopy methods therefore go down step by step and replace cells and elements with
 * new ones. Adding an element, fence, colour or target that is already there leaves the first as
 * it is. Cells are found by column plus row times width, so the size and the cell array must
 * change together.
 */
#include "match3/board/levels/level_data.h"

#include <algorithm>
#include <memory_resource>
#include <stdexcept>

#include "framework/core/log/log.h"
#include "match3/board/elements/element_type.h"
#include "match3/play/difficulty_adjust_data.h"
#include "match3/play/targets/target_data.h"
#include "match3/play/tutorial/tutorial_data.h"

namespace Match3Engine {

// The count passed in is dropped for the three kinds named here: Item_GoldfishBowl with 1 gets 5.
// For the others it isn't checked, so 0 or less would stay.
static int LayersOf(ElementSubType subType, int layers) {
    switch (subType) {
        case ElementSubType::Item_VendingMachine:
            return 6;
        case ElementSubType::Item_PenContainer:
            return 4;
        case ElementSubType::Item_GoldfishBowl:
            return 5;
        default:
            return layers;
    }
}

ElementData::ElementData(ElementType type, ElementSubType kind, int layers, int id)
    : elementType(type),
      elementSubType(kind),
      layerCount(LayersOf(kind, layers)),
      subId(id),
      color(kind == ElementSubType::Item_Normal ? id : kRandomSubId) {}

// Never goes, as records may outlive anything.
static std::pmr::unsynchronized_pool_resource& s_Memory = *new std::pmr::unsynchronized_pool_resource;

// The record and its reference count share one block of the pool, which takes it back when the
// last pointer goes. The pool has no lock, so records must be made and let go on one thread at a
// time.
std::shared_ptr<ElementData> ElementData::Make(ElementType type, ElementSubType subType, int layers, int id) {
    return std::allocate_shared<ElementData>(std::pmr::polymorphic_allocator<ElementData>(&s_Memory), type,
                                             subType, layers, id);
}

// --- what an entry cell lets in ---

void SquareFallWayData::AddFallWay(int index, const FallWayData& entry) {
    if (index >= 0 && static_cast<size_t>(index) < fallWayList.size())
        fallWayList[static_cast<size_t>(index)] = entry;
    else fallWayList.push_back(entry);
}

bool SquareFallWayData::IsHaveLimitElementInFallWayData(ElementSubType subType, int subId) const {
    // A list under Normal isn't used, so what stands in it doesn't count.
    if (squareFallWayEnum == SquareFallWayEnum::Normal) return false;
    return std::any_of(fallWayList.begin(), fallWayList.end(), [&](const FallWayData& entry) {
        const auto& ids = entry.subIdList;
        return entry.subType == subType &&
               (subId == -1 || std::find(ids.begin(), ids.end(), subId) != ids.end());
    });
}

// --- a cell ---

std::shared_ptr<SquareData> SquareData::DeepCopy() const {
    // The plain copy shares its elements with this cell. The loop then gives it its own, or layers
    // and colours written during play would show in the authored level.
    auto copy = std::make_shared<SquareData>(*this);
    for (auto& element : copy->elementDataList) element = std::make_shared<ElementData>(*element);
    return copy;
}

// Layers aren't compared: where a cell has a kind with sub-id 1 and 1 layer, the same with 3
// layers is dropped and the cell keeps 1 layer.
void SquareData::AddElementData(const std::shared_ptr<ElementData>& element) {
    for (const auto& known : elementDataList) {
        if (known->elementSubType == element->elementSubType && known->subId == element->subId) return;
    }
    elementDataList.push_back(element);
}

void SquareData::RemoveElementData(ElementSubType subType, int subId) {
    std::erase_if(elementDataList,
                  [&](const auto& e) { return e->elementSubType == subType && e->subId == subId; });
}

void SquareData::RemoveAllElementByType(ElementType type) {
    std::erase_if(elementDataList, [&](const auto& e) { return e->elementType == type; });
}

bool SquareData::HasGround() const {
    return std::any_of(elementDataList.begin(), elementDataList.end(),
                       [](const auto& e) { return e->elementType == ElementType::Ground; });
}

// --- fences ---

FenceDir FenceItem::GetDir() const {
    // Rows count downwards, so a smaller y is above: from (3,2) to (3,1) is Top. Cells that differ
    // in both column and row give None, and two equal cells end up as Right.
    if (square1Coord.y == square2Coord.y) {
        return square2Coord.x < square1Coord.x ? FenceDir::Left : FenceDir::Right;
    }
    if (square1Coord.x != square2Coord.x) return FenceDir::None;
    return square2Coord.y < square1Coord.y ? FenceDir::Top : FenceDir::Bottom;
}

const FenceItem* FenceData::GetFence(Vector2Int coord1, Vector2Int coord2) const {
    for (const FenceItem& fence : fenceDataList) {
        if (fence.IsBetween(coord1, coord2)) return &fence;
    }
    return nullptr;
}

void FenceData::AddFence(Vector2Int coord1, Vector2Int coord2) {
    if (!GetFence(coord1, coord2)) fenceDataList.push_back({coord1, coord2});
}

void FenceData::RemoveFence(Vector2Int coord1, Vector2Int coord2) {
    std::erase_if(fenceDataList, [&](const FenceItem& fence) { return fence.IsBetween(coord1, coord2); });
}

// --- the board ---

FieldBoardData::FieldBoardData() : TutorialData(std::make_shared<Match3Engine::TutorialData>()) {
    OnSizeChanged(true);
}

std::shared_ptr<FieldBoardData> FieldBoardData::DeepCopy() const {
    auto copy = std::make_shared<FieldBoardData>(*this);
    for (auto& square : copy->squareDataArray) square = square->DeepCopy();
    return copy;
}

void FieldBoardData::OnSizeChanged(bool init) {
    squareDataArray.clear();
    // Rows are the outer loop because ConvertToIndex counts that way: on a board 9 wide, column 2
    // of row 1 has index 2 + 1 * 9 = 11.
    for (int row = 0; row < maxRow; ++row) {
        for (int col = 0; col < maxCol; ++col) {
            auto square = std::make_shared<SquareData>(col, row);
            square->isEnterPoint = init && row == 0;
            square->AddElementData(
                ElementData::Make(ElementType::Ground, ElementSubType::Ground_Normal, 1, 1));
            squareDataArray.push_back(std::move(square));
        }
    }
}

void FieldBoardData::InitSize(int col, int row) {
    maxCol = col;
    maxRow = row;
    OnSizeChanged(true);
}

void FieldBoardData::SetCol(int col) {
    if (col != maxCol) InitSize(col, maxRow);
}

void FieldBoardData::SetRow(int row) {
    if (row != maxRow) InitSize(maxCol, row);
}

const std::shared_ptr<SquareData>& FieldBoardData::GetSquareData(int index) const {
    // A negative index turns into a huge one in the cast, so at() throws for it too.
    return squareDataArray.at(static_cast<size_t>(index));
}

const std::shared_ptr<SquareData>& FieldBoardData::GetSquareData(int col, int row) const {
    // The index alone wouldn't tell: on a board 9 wide, column 9 of row 0 gives index 9, which is
    // the first cell of row 1.
    if (!IsOnBoard({col, row})) throw std::out_of_range("No cell there");
    return GetSquareData(ConvertToIndex(col, row));
}

bool FieldBoardData::IsHaveLimitElementInFallWayData(ElementSubType subType, int subId) const {
    return std::any_of(squareDataArray.begin(), squareDataArray.end(), [&](const auto& square) {
        return square->IsHaveLimitElementInFallWayData(subType, subId);
    });
}

// --- the level ---

LevelData::LevelData()
    : fieldDBData(std::make_shared<FieldBoardData>()),
      targetData(std::make_shared<TargetData>()),
      difficultyAdjustData(std::make_shared<DifficultyAdjustData>()) {}

std::unique_ptr<LevelData> LevelData::DeepCopy() const {
    auto copy = std::make_unique<LevelData>();
    copy->SetName(Name());
    // Shares the board and the targets with this level for now. The copies further down must come
    // after it, or it would put the shared ones back.
    copy->SetData(*this);
    copy->maxMoveCount = maxMoveCount;
    copy->colorLimit = colorLimit;
    copy->elementCountLimitData = elementCountLimitData;
    copy->elementColorDataList = elementColorDataList;
    // Shared with this level, so a change made through the copy shows here too.
    copy->difficultyAdjustData = difficultyAdjustData;
    copy->fieldDBData = fieldDBData->DeepCopy();
    copy->targetData = std::make_shared<TargetData>(*targetData);
    return copy;
}

void LevelData::SetData(const LevelData& other) {
    level = other.level;
    fieldDBData = other.fieldDBData;
    targetData = other.targetData;
}

const std::vector<ElementColorData>& LevelData::GetElementColorDataList() {
    InitElementColorData();
    return elementColorDataList;
}

void LevelData::InitElementColorData() {
    // A list with entries stays as it is, so the call may be repeated. The four shares of 0.25
    // make 1.
    if (!elementColorDataList.empty()) return;
    for (int color = 1; color <= 4; ++color) {
        elementColorDataList.push_back({ElementSubType::Item_Normal, color, 0.25f});
    }
}

// The pointer leads into the vector, so adding or removing a colour may make it invalid.
ElementColorData* LevelData::GetElementColorDataByType(ElementSubType subType, int subId) {
    for (ElementColorData& entry : elementColorDataList) {
        if (entry.elementType == subType && entry.subId == subId) return &entry;
    }
    return nullptr;
}

// A colour named twice keeps the probability of its first entry.
void LevelData::AddElementColorData(const ElementColorData& entry) {
    if (!GetElementColorDataByType(entry.elementType, entry.subId)) elementColorDataList.push_back(entry);
}

void LevelData::RemoveElementColorData(const ElementColorData& entry) {
    std::erase_if(elementColorDataList, [&](const ElementColorData& known) {
        return known.elementType == entry.elementType && known.subId == entry.subId;
    });
}

void LevelData::UpdateElementColorDataProbality() {
    const float share = 1.0f / static_cast<float>(elementColorDataList.size());
    for (ElementColorData& entry : elementColorDataList) entry.UpdateProbability(share);
}

bool LevelData::IsHaveLimitElementInFallWayData() const {
    const ElementCountLimitData& limit = elementCountLimitData;
    return limit.subType == ElementSubType::None ||
           fieldDBData->IsHaveLimitElementInFallWayData(limit.subType, limit.subId);
}

// --- targets ---

bool LevelData::IsTargetEnabled(ElementSubType subType, int subId) const { return GetTarget(subType, subId); }

// The method is const but the target isn't: writing to it changes this level and each level that
// shares its targetData.
TargetItemData* LevelData::GetTarget(ElementSubType subType, int subId) const {
    return targetData ? targetData->GetTargetItem(subType, subId) : nullptr;
}

int LevelData::GetTargetCount(ElementSubType subType, int subId) const {
    const TargetItemData* const target = GetTarget(subType, subId);
    return target ? target->targetCount : -1;
}

void LevelData::AddTarget(const TargetItemData& target) {
    if (!targetData) targetData = std::make_shared<TargetData>();
    // The first target for a kind and sub-id stays with its count; a second one is logged, not
    // added up.
    if (GetTarget(target.elementSubType, target.subId)) {
        return Tovin::Log::w("Target is added before: " + Engine::EnumName(target.elementSubType));
    }
    targetData->AddTargetItem(target);
}

void LevelData::RemoveTarget(ElementSubType subType, int subId) {
    if (targetData) targetData->RemoveTargetItem(subType, subId);
}

} // namespace Match3Engine
