/*
 * Reads from the save whether a guide is finished; without a record it isn't.
 */
#include "guide/guide_mgr.h"

#include <string>

#include "framework/core/saves/data_record.h"

namespace Tovin {

bool GuideMgr::IsGuideFinish(int guideID) const {
    return DataRecord::S->GetBool("guide_" + std::to_string(guideID), false);
}

} // namespace Tovin
