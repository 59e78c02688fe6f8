/*
 * Wraps the level record of one board, so that the controller reads sizes, cells, fences and
 * tutorial through it. Init has to come first with a record, since each getter follows the pointer
 * without a check.
 */
#pragma once

#include "match3/board/levels/level_data.h"

namespace Match3Engine {

class FieldBoardModel {
public:
    void Init(std::shared_ptr<FieldBoardData> record) { m_DbData = std::move(record); }
    int GetMaxRow() const { return m_DbData->maxRow; }
    int GetMaxCol() const { return m_DbData->maxCol; }
    const std::shared_ptr<SquareData>& GetSquareDBData(int col, int row) const {
        return m_DbData->GetSquareData(col, row);
    }
    const FenceData& GetFenceData() const { return m_DbData->fenceData; }
    const std::shared_ptr<TutorialData>& GetTutorialData() const { return m_DbData->GetTutorialData(); }

private:
    std::shared_ptr<FieldBoardData> m_DbData;
};

} // namespace Match3Engine
