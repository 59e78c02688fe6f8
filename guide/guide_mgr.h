#pragma once

#include "framework/core/actors/singleton.h"

namespace Tovin {

// The guides and how far the player has come in each.
class GuideMgr final : public TSingleton<GuideMgr> {
public:
    // Completed or skipped.
    bool IsGuideFinish(int guideID) const;
};

} // namespace Tovin
