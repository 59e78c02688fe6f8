/*
 * Wraps a cell's level record for reading and adds whether the cell is enabled, a flag that isn't
 * written to the record.
 */
#pragma once

#include <memory>

#include "match3/board/levels/level_data.h"

namespace Match3Engine {

class SquareModel {
public:
    explicit SquareModel(std::shared_ptr<SquareData> data) : m_Data(std::move(data)) {}
    const SquareData& Data() const { return *m_Data; }
    // Down unless the level says otherwise.
    Vec2 GetDirection() const {
        // The default is stored in the shared record, so its other holders see it too after the
        // first call.
        if (m_Data->direction == Vec2(0, 0)) m_Data->direction = {0, -1};
        return m_Data->direction;
    }
    bool IsSquareEnabled() const { return m_IsSquareEnabled; }
    void SetSquareEnabled(bool isEnabled) { m_IsSquareEnabled = isEnabled; }

private:
    std::shared_ptr<SquareData> m_Data; // the level's own record
    bool m_IsSquareEnabled = true;
};

} // namespace Match3Engine
