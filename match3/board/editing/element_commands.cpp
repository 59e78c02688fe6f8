/*
 * Edits the elements of a level's cells so that each edit can be taken back. Commands for single
 * cells copy the lists they are about to change in Execute, while the commands for the whole board
 * copy their layer once, in the constructor. Undo puts those copies back. The copies hold shared
 * pointers to the same elements, so they restore which elements stood in a cell, not values
 * changed inside them. A piece larger than one cell is entered in every cell it covers, and those
 * cells list each other as linked.
 */
#include "match3/board/editing/element_commands.h"

#include <algorithm>

#include "framework/core/log/log.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_type.h"

namespace Match3Engine {

// Works on a copy of the list, so the cell itself keeps its other layers.
static ElementRecords LayerOf(const SquareData& square, ElementType layer) {
    ElementRecords elements = square.elementDataList;
    std::erase_if(elements, [&](const ElementRecord& element) { return element->elementType != layer; });
    return elements;
}

// --- adding ---

AddElementCmd::AddElementCmd(Ref<LevelData> level, std::shared_ptr<SquareData> square, ElementRecord element)
    : m_LevelData(level), m_SquareData(std::move(square)), m_Element(std::move(element)) {}

// Empty where one of them lies off the board or has no ground.
std::vector<Vector2Int> AddElementCmd::GetCoveredCells() const {
    // Goes right and up in index from the command's own cell: size 2 by 2 at column 3, row 4 gives
    // (3,4), (3,5), (4,4), (4,5). Without a config the piece counts as one cell.
    std::vector<Vector2Int> covered;
    const auto* const config = ElementConfigMgr::S->GetElementItemConfig(m_Element->elementSubType);
    const Engine::Vector2Int size = config ? config->size : Engine::Vector2Int(1, 1);
    for (int i = 0; i < size.x; ++i) {
        for (int j = 0; j < size.y; ++j) {
            const Vector2Int coord{m_SquareData->col + i, m_SquareData->row + j};
            const FieldBoardData& board = *m_LevelData->fieldDBData;
            if (!board.IsOnBoard(coord) || !board.GetSquareData(coord.x, coord.y)->HasGround()) return {};
            covered.push_back(coord);
        }
    }
    return covered;
}

// Backs the cell up before handing it out for change. The reference stays good while m_Backup
// grows, because it points to the shared cell and not into the vector.
SquareData& AddElementCmd::Touch(Vector2Int coord) {
    return *m_Backup.emplace_back(m_LevelData->GetSquareData(coord.x, coord.y)).square;
}

void AddElementCmd::Execute() {
    m_Backup.clear();
    const ElementType layer = m_Element->elementType;
    const auto covered = layer == ElementType::Item ? GetCoveredCells() : std::vector<Vector2Int>();
    // Other layers than Item come here, and so does an item that does not fit: it goes into its
    // own cell alone.
    if (covered.empty()) {
        SquareData& square = Touch(m_SquareData->position);
        if (layer != ElementType::Parasitism) square.RemoveAllElementByType(layer);
        return square.AddElementData(m_Element);
    }

    // The old large piece leaves all its cells first. The loop runs over a copy, since it clears
    // the linked lists and the command's own cell may be among them.
    for (const Vector2Int coord : std::vector(m_SquareData->linkedSquareDataList)) {
        SquareData& square = Touch(coord);
        square.RemoveAllElementByType(layer);
        square.linkedSquareDataList.clear();
    }
    // A cell that the old piece covered too is backed up a second time here, already emptied. Undo
    // therefore has to restore from the back.
    for (const Vector2Int coord : covered) {
        SquareData& square = Touch(coord);
        square.RemoveAllElementByType(layer);
        // A piece of one cell gets no links.
        if (covered.size() > 1) square.SetLinkedSquareDataList(covered);
        square.AddElementData(m_Element);
    }
}

static void Undo(const std::vector<CellBackup>& backup) {
    // The first one of a cell is from before the edit.
    for (size_t i = backup.size(); i-- > 0;) backup[i].Restore();
}

// Qualified because the member's name hides the free function.
void AddElementCmd::Undo() { Match3Engine::Undo(m_Backup); }

void CellBackup::Restore() const {
    square->elementDataList = elements;
    square->linkedSquareDataList = linkedSquares;
}

// --- removing ---

RemoveElementCmd::RemoveElementCmd(Ref<LevelData> level, std::shared_ptr<SquareData> square,
                                   const ElementData& element)
    : m_LevelData(level), m_SquareData(std::move(square)), m_Layer(element.elementType) {}

void RemoveElementCmd::Execute() {
    m_Backup.clear();
    // With nothing of that layer the backup stays empty, and Undo changes nothing.
    if (LayerOf(*m_SquareData, m_Layer).empty()) return;
    // The own cell is named apart from the links, since a piece of one cell has none. Should the
    // links name it again, the backup from before the edit is still restored last.
    std::vector<Vector2Int> cells{m_SquareData->position};
    if (m_Layer == ElementType::Item) {
        const auto& linked = m_SquareData->linkedSquareDataList;
        cells.insert(cells.end(), linked.begin(), linked.end());
    }
    for (const Vector2Int coord : cells) {
        m_Backup.emplace_back(m_LevelData->GetSquareData(coord.x, coord.y))
            .square->RemoveAllElementByType(m_Layer);
    }
}

void RemoveElementCmd::Undo() { Match3Engine::Undo(m_Backup); }

void RemoveAllElementCmd::Execute() {
    m_Backup.insert(m_Backup.end(), m_SquareData->elementDataList.begin(),
                    m_SquareData->elementDataList.end());
    m_SquareData->RemoveAllElement();
}

void RemoveAllElementCmd::Undo() {
    for (const ElementRecord& element : m_Backup) m_SquareData->AddElementData(element);
}

// --- the whole board ---

ClearElementCmd::ClearElementCmd(Ref<LevelData> level, ElementType layer)
    : m_LevelData(level), m_Layer(layer) {
    // One entry for each cell, in board order. Undo finds them by index, so the number of cells
    // must be the same then as now.
    for (const auto& square : level->fieldDBData->squareDataArray)
        m_Backup.push_back({LayerOf(*square, layer), square->linkedSquareDataList});
}

void ClearElementCmd::Execute() {
    for (const auto& square : m_LevelData->fieldDBData->squareDataArray) Clear(*square);
}

void ClearElementCmd::Clear(SquareData& square) const {
    square.RemoveAllElementByType(m_Layer);
    // No large piece covers it any more.
    if (m_Layer == ElementType::Item) square.linkedSquareDataList.clear();
}

void ClearElementCmd::Undo() {
    for (size_t i = 0; i < m_Backup.size(); ++i) {
        SquareData& square = *m_LevelData->fieldDBData->GetSquareData(static_cast<int>(i));
        // Clears first, so that what FillElementCmd put in goes as well; it has no Undo of its own
        // and relies on this one.
        square.RemoveAllElementByType(m_Layer);
        for (const ElementRecord& element : m_Backup[i].elements) square.AddElementData(element);
        if (m_Layer == ElementType::Item) square.linkedSquareDataList = m_Backup[i].linkedSquares;
    }
}

void FillElementCmd::Execute() {
    for (const auto& square : m_LevelData->fieldDBData->squareDataArray) {
        // Cells without ground are skipped, except when ground itself is being filled in.
        if (m_Layer != ElementType::Ground && !square->HasGround()) continue;
        Clear(*square);
        square->AddElementData(ElementData::Make(m_Layer, m_Selection.subType, 1, m_Selection.subId));
    }
}

// --- one element ---

void ModifyElementLayerCountCmd::Execute() {
    // With a minimum of 1 and a maximum of 3 the count goes 1, 2, 3, 1. A count that is still
    // below the minimum after the step is raised to it.
    int layers = m_Element->layerCount + 1;
    if (layers > m_Maximum) layers = m_Minimum;
    m_Element->layerCount = std::max(m_Minimum, layers);
}

// m_Origin is copied before anything is selected; m_New takes effect only with Execute.
SelectElementCmd::SelectElementCmd(ElementSelection& selection, ElementSubType subType, int subId)
    : m_Selection(selection), m_Origin(selection) {
    m_New.Reset(subType, subId);
}

void SelectElementCmd::Select(const ElementSelection& selected) {
    Tovin::Log::i("Change selected element cmd, type: {0} id: {1}", Engine::EnumName(selected.subType),
                  selected.subId);
    m_Selection.Reset(selected.subType, selected.subId);
}

} // namespace Match3Engine
