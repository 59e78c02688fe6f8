#pragma once

#include "framework/core/saves/data_record.h"
#include "framework/guide/guide_mgr.h"

constexpr int kGuides = 8; // numbered from 1

// A player who needs no guides any more. Before the game starts.
inline void KnowTheWay() {
    for (int guide = 1; guide <= kGuides; ++guide)
        Tovin::DataRecord::S->SetBool(Tovin::GuideMgr::GetGuideKey(guide), true);
}
