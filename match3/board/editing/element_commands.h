#pragma once

#include <memory>
#include <vector>

#include "match3/board/editing/i_command.h"
#include "match3/board/elements/element_selection.h"
#include "match3/board/levels/level_data.h"

// Not used by the game yet.
// Edits of what stands in a level's cells.

namespace Match3Engine {

using ElementRecord = std::shared_ptr<ElementData>;
using ElementRecords = std::vector<ElementRecord>;

// What a cell held before an edit.
struct CellBackup {
    explicit CellBackup(std::shared_ptr<SquareData> square)
        : square(std::move(square)),
          elements(this->square->elementDataList),
          linkedSquares(this->square->linkedSquareDataList) {}
    void Restore() const;

    std::shared_ptr<SquareData> square;
    ElementRecords elements;
    std::vector<Vector2Int> linkedSquares;
};

// A large piece goes into all cells that it covers. One of the same layer makes way, except that several
// parasitisms may share a cell.
class AddElementCmd final : public ICommand {
public:
    AddElementCmd(Ref<LevelData> level, std::shared_ptr<SquareData> square, ElementRecord element);
    void Execute() override;
    void Undo() override;

private:
    std::vector<Vector2Int> GetCoveredCells() const;
    SquareData& Touch(Vector2Int coord);

    Ref<LevelData> m_LevelData;
    std::shared_ptr<SquareData> m_SquareData;
    ElementRecord m_Element;
    std::vector<CellBackup> m_Backup;
};

// Takes out the cell's first element of the given one's layer, and with it all of that layer. A large piece
// goes from all its cells.
class RemoveElementCmd final : public ICommand {
public:
    RemoveElementCmd(Ref<LevelData> level, std::shared_ptr<SquareData> square, const ElementData& element);
    void Execute() override;
    void Undo() override;

private:
    Ref<LevelData> m_LevelData;
    std::shared_ptr<SquareData> m_SquareData;
    ElementType m_Layer;
    std::vector<CellBackup> m_Backup;
};

class RemoveAllElementCmd final : public ICommand {
public:
    explicit RemoveAllElementCmd(std::shared_ptr<SquareData> square) : m_SquareData(std::move(square)) {}
    void Execute() override;
    void Undo() override;

private:
    std::shared_ptr<SquareData> m_SquareData;
    ElementRecords m_Backup;
};

// One layer of the whole board.
class ClearElementCmd : public ICommand {
public:
    ClearElementCmd(Ref<LevelData> level, ElementType layer);
    void Execute() override;
    void Undo() override;

protected:
    void Clear(SquareData& square) const;

    Ref<LevelData> m_LevelData;
    ElementType m_Layer;

private:
    struct Layer {
        ElementRecords elements;
        std::vector<Vector2Int> linkedSquares;
    };
    std::vector<Layer> m_Backup; // by cell
};

// The selected element in every cell that has ground; ground itself everywhere.
class FillElementCmd final : public ClearElementCmd {
public:
    FillElementCmd(Ref<LevelData> level, ElementType layer, const ElementSelection& selection)
        : ClearElementCmd(level, layer), m_Selection(selection) {}
    void Execute() override;

private:
    ElementSelection m_Selection;
};

// One layer more; after the most it begins anew.
class ModifyElementLayerCountCmd final : public ICommand {
public:
    ModifyElementLayerCountCmd(ElementRecord element, int maximum, int minimum)
        : m_Element(std::move(element)),
          m_Maximum(maximum),
          m_Minimum(minimum),
          m_Origin(m_Element->layerCount) {}
    void Execute() override;
    void Undo() override { m_Element->layerCount = m_Origin; }

private:
    ElementRecord m_Element;
    int m_Maximum, m_Minimum, m_Origin;
};

class SelectElementCmd final : public ICommand {
public:
    // The selection outlives the command.
    SelectElementCmd(ElementSelection& selection, ElementSubType subType, int subId);
    void Execute() override { Select(m_New); }
    void Undo() override { Select(m_Origin); }

private:
    void Select(const ElementSelection& selected);

    ElementSelection& m_Selection;
    ElementSelection m_New, m_Origin;
};

} // namespace Match3Engine
