#pragma once

#include "framework/core/types.h"
#include "framework/tables/sheets/td_ad_placement_table.h"

namespace Tovin {

// An occasion for an ad, such as "MainReward", and when its last one was.
class AdPlacement final : public Object {
public:
    using DataPtr = TDAdPlacementTable::RowPtr;
    explicit AdPlacement(DataPtr data) : m_Data(std::move(data)) {}

    const TDAdPlacement& data() const { return *m_Data; }

    // Whether the least time between two shows has passed, of its own or of its group. The first one runs
    // from the start of the game.
    bool IsTimeShowAble() const;
    void RecordShowTime();
    // In real seconds since the start; 0 before the first.
    double lastShowTime() const;

    // Logs the interfaces that don't exist.
    void CheckAdInterfaceValid() const;

private:
    DataPtr m_Data;
    double m_RecordShowTime = 0;
};

} // namespace Tovin
